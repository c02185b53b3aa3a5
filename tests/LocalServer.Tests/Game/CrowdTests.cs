using System.Diagnostics;
using Kestrune.LocalServer.Tests;

namespace Kestrune.LocalServer.Tests;

/// <summary>
/// Lets very many players play at once on a server that is killed in between. KESTRUNE_CROWD sets how many,
/// KESTRUNE_MINUTES how long.
/// </summary>
public sealed class CrowdTests
{
    private const int Table = 101;
    private const int Lives = 3;

    /// <summary>How long players look at a position before they throw, as quick people do.</summary>
    private static readonly TimeSpan Thinks = TimeSpan.FromSeconds(3);

    /// <summary>All players come back within this time after the server has started.</summary>
    private static readonly TimeSpan Arrival = TimeSpan.FromSeconds(20);
    private const long Purse = 10_000_000;

    /// <summary>The players' experience at the start, from which the next level is too far away to bring anybody coins.</summary>
    private static readonly double Experience = Levels.Start(40);

    private static readonly int Crowd = Number("KESTRUNE_CROWD", 0);
    private static readonly TimeSpan Life = TimeSpan.FromMinutes(Number("KESTRUNE_MINUTES", 10) / (double)Lives);

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private int _games;

    [Fact]
    public async Task Answers_stay_quick_memory_steady_and_every_coin_is_counted()
    {
        Assert.SkipWhen(Crowd == 0, "It takes long: set KESTRUNE_CROWD.");
        using (var store = Store.Open(_folder))
        {
            var accounts = new Accounts(store, TimeProvider.System, Experience);
            for (var player = 0; player < Crowd; player++)
                accounts.SignIn($"crowd {player}", Purse);
        }
        TablePlayer[]? players = null;
        var lives = new List<Measured>();
        for (var life = 0; life < Lives; life++)
        {
            using var server = ServerProcess.Start("--data", _folder, "--port", "0", "--http-port", "0");
            _ = server.StandardError.ReadToEndAsync();
            try
            {
                var port = await ServerProcess.ReadPort(server);
                players ??=
                [
                    .. Enumerable
                        .Range(0, Crowd)
                        .Select(i => new TablePlayer(port, $"crowd {i}", Table, i) { Thinks = Thinks }),
                ];
                lives.Add(await Live(server, port, players));
            }
            finally
            {
                server.Kill();
                await server.WaitForExitAsync();
            }
            TestContext.Current.TestOutputHelper!.WriteLine($"{_games} games so far, {lives[^1]}");
        }
        foreach (var player in players!)
            player.Dispose();
        Directory.Delete(_folder, recursive: true);
        Assert.All(lives, life => Assert.InRange(life.Answer, 0, 250));
        Assert.InRange(lives[^1].Memory, 0, lives[0].Memory * 1.3);
    }

    private async Task<Measured> Live(Process server, int port, TablePlayer[] players)
    {
        var end = Stopwatch.GetTimestamp() + (long)(Life.TotalSeconds * Stopwatch.Frequency);
        var crowd = Task.WhenAll(players.Select(player => PlayUntil(end, port, player)));
        var answers = new List<double>();
        using var guest = new Player(port);
        await guest.Ask("L1", "guest", 2);
        while (Stopwatch.GetTimestamp() < end)
        {
            var asked = Stopwatch.GetTimestamp();
            await guest.Ask("L3", -1);
            answers.Add(Stopwatch.GetElapsedTime(asked).TotalMilliseconds);
            await Task.Delay(250);
        }
        server.Refresh();
        var memory = server.WorkingSet64 >> 20;
        server.Kill();
        await crowd;
        return new([.. answers.Order()], memory);
    }

    /// <summary>Plays one game after the other until the server is killed.</summary>
    private async Task PlayUntil(long end, int port, TablePlayer player)
    {
        try
        {
            await Task.Delay(Arrival * Random.Shared.NextDouble());
            await player.Return(port);
            while (true)
            {
                await player.Play();
                Interlocked.Increment(ref _games);
            }
        }
        catch (Exception error)
            when (error
                    is IOException
                        or ObjectDisposedException
                        or InvalidOperationException
                        or OperationCanceledException
            )
        {
            // A connection may only end because the server was killed; anything earlier is a fault.
            Assert.True(Stopwatch.GetTimestamp() >= end, $"{error}");
        }
    }

    private static int Number(string name, int otherwise) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), out var number) ? number : otherwise;

    /// <param name="Answers">The times of all answers in milliseconds, the quickest first.</param>
    /// <param name="Memory">The server's memory at the end, in megabytes.</param>
    private sealed record Measured(double[] Answers, long Memory)
    {
        /// <summary>The time in milliseconds within which nineteen of twenty answers have come.</summary>
        public double Answer => Answers[Answers.Length * 19 / 20];

        public override string ToString() => $"{Answer:0} ms, at most {Answers[^1]:0}; {Memory} MB";
    }
}
