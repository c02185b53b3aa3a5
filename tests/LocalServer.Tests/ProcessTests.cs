/*
 * Starts the server as a child process on a temporary data folder and ends it by a kill, by a
 * signal or by a bad command line. The tests read the port that the process has chosen, talk to it
 * through Player, and check what a later start finds in the same folder or what exit code and text
 * remain. They wait for the process to exit before they start the next one or let Dispose delete
 * the folder.
 */
using System.Runtime.InteropServices;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests the server as a program of its own, also when it is killed.</summary>
public sealed class ProcessTests : IDisposable
{
    private const int SIGTERM = 15;

    /// <summary>
    /// xUnit makes a new instance for each test case, so server starts share data within one case
    /// but not between cases.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task What_was_confirmed_survives_a_kill()
    {
        // Each run after the first must find the name that the run before it had confirmed.
        for (var name = 0; name < 3; name++)
        {
            using var server = ServerProcess.Start("--data", _folder, "--port", "0", "--http-port", "0");
            try
            {
                using var player = new Player(await ServerProcess.ReadPort(server));
                var login = await player.Ask("L1", "device");
                if (name > 0)
                    Assert.Equal($"Name{name - 1}", login.GetString(1));
                // Ask returns after the server's answer, so the kill below comes after the
                // confirmation.
                await player.Ask("L4", $"Name{name}", "a3.png");
            }
            finally
            {
                // Disposing a process object doesn't end the process, so it is killed even when an
                // assertion fails.
                server.Kill();
                await server.WaitForExitAsync();
            }
        }
    }

    [Fact]
    public async Task A_game_is_paid_out_once_whenever_the_server_dies()
    {
        // Counts the games begun. With three begun and the last still running, two are paid: the
        // loser has 2000 - 200 = 1800 coins and 2 finished games.
        var started = 0;
        for (var attempt = 0; attempt < 8; attempt++)
        {
            using var server = ServerProcess.Start("--data", _folder, "--port", "0", "--http-port", "0");
            var port = await ServerProcess.ReadPort(server);
            using var winner = new Player(port);
            using var loser = new Player(port);
            var login = await loser.Ask("L1", "loser");
            var last = login.GetLong(7);
            // The login also leads to a finished game, since its result wasn't confirmed.
            var isRunning = last != 0 && (await loser.Ask("G1", last)).GetInt(1) == 0;
            // Each game was paid out as a whole or is still running: never half, never twice.
            var paid = isRunning ? started - 1 : started;
            Assert.Equal((2000 - 100 * paid, paid), (login.GetLong(3), login.GetInt(11)));
            Assert.Equal(paid, (await winner.Ask("L1", "winner")).GetInt(11));
            // A game that survived the kill is given up in this round instead of starting another.
            if (!isRunning)
            {
                started++;
                await winner.Ask("L2", 101);
                await loser.Ask("L2", 101);
                await loser.Receive("G2");
            }
            // Sent without waiting for an answer; the delay grows from 0 to 7 milliseconds, so the
            // kill can strike at different stages of the payout.
            loser.Send("G6", 0, "C");
            await Task.Delay(attempt);
            server.Kill();
            await server.WaitForExitAsync();
        }
    }

    [Fact]
    public async Task It_ends_when_it_is_asked_to_while_it_starts()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows has no such signal.");
        using var server = ServerProcess.Start("--data", _folder, "--port", "0", "--http-port", "0");
        // The database file shows that the start is under way, though not that it is complete.
        while (!File.Exists(Path.Combine(_folder, "server.db")))
            await Task.Delay(5);
        Assert.Equal(0, Kill(server.Id, SIGTERM));
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(30));
        await server.WaitForExitAsync(patience.Token);
        // A process ended by the signal itself would report 143 (128 + 15), so 0 shows that the
        // server handled it.
        Assert.Equal(0, server.ExitCode);
    }

    [Fact]
    public async Task Players_are_told_when_it_is_asked_to_end()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows has no such signal.");
        using var server = ServerProcess.Start("--data", _folder, "--port", "0", "--http-port", "0");
        using var player = new Player(await ServerProcess.ReadPort(server));
        await player.Ask("L1", "device");
        Assert.Equal(0, Kill(server.Id, SIGTERM));
        // Receive throws if the connection ends before L7, so the message has to come first.
        Assert.Equal(1, (await player.Receive("L7")).GetInt(0));
        await server.WaitForExitAsync();
    }

    /// <summary>
    /// Exit code 2 stands for a command line that can't be understood, 1 for a valid one with which
    /// the server can't start.
    /// </summary>
    [Theory]
    [InlineData("--help", 0, "--http-port N")]
    [InlineData("--port", 2, "--port needs a value")]
    [InlineData("--prot", 2, "no option --prot")]
    [InlineData("--port 65536", 2, "up to 65535")]
    [InlineData("--listen 203.0.113.1", 1, "address")]
    public async Task The_command_line_explains_itself(string options, int exitCode, string text)
    {
        using var server = ServerProcess.Start(["--data", _folder, .. options.Split(' ')]);
        // Read to the end before waiting, since a process whose output pipe is full would block
        // and not exit.
        var output = await server.StandardOutput.ReadToEndAsync() + await server.StandardError.ReadToEndAsync();
        await server.WaitForExitAsync();
        Assert.Contains(text, output);
        Assert.Equal(exitCode, server.ExitCode);
    }

    [DllImport("libc", EntryPoint = "kill")]
    private static extern int Kill(int process, int signal);
}
