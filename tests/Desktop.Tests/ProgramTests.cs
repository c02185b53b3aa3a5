using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Kestrune.Desktop.Tests;

/// <summary>Tests the program as a process of its own, with a window that nobody sees.</summary>
public sealed class ProgramTests : IDisposable
{
    private const int SIGTERM = 15;
    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(60);

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("--help", 0, "--http ADDRESS")]
    [InlineData("--data", 2, "--data needs a value")]
    [InlineData("--level", 2, "--level needs a value")]
    [InlineData("--dta", 2, "no option --dta")]
    public async Task The_command_line_explains_itself(string option, int exitCode, string text)
    {
        using var program = Start(option);
        Assert.Contains(text, await Read(program));
        Assert.Equal(exitCode, program.ExitCode);
    }

    [Fact]
    public async Task A_wrong_address_or_damaged_accounts_are_told_in_a_sentence()
    {
        using var ftp = Start("--http", "ftp://a.example");
        Assert.Single((await Read(ftp)).Trim().Split('\n'));
        Assert.Equal(2, ftp.ExitCode);

        Directory.CreateDirectory(Path.Combine(_folder, "server"));
        await File.WriteAllTextAsync(Path.Combine(_folder, "server", "server.db"), "these are no accounts");
        using var damaged = Start("--data", _folder);
        Assert.Contains("are damaged", Assert.Single((await Read(damaged)).Trim().Split('\n')));
        Assert.Equal(1, damaged.ExitCode);
    }

    [Fact]
    public async Task It_plays_once_in_a_folder_and_ends_cleanly_when_asked_to()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows has no such signal.");
        using var first = Start("--data", _folder);
        // The client writes this file, so the program runs when it is there.
        await WaitUntil(() => File.Exists(Path.Combine(_folder, "preferences.json")));

        // Another start, or a link that is opened meanwhile, goes to the program that runs.
        foreach (string[] link in new string[][] { [], ["game://play?bc=ABC"] })
        {
            using var second = Start(["--data", _folder, .. link]);
            Assert.Equal("", await Read(second));
            Assert.Equal(0, second.ExitCode);
        }
        using var guest = Start("--data", _folder, "--http", "http://192.168.0.7:7401/");
        Assert.Contains("close it first", await Read(guest));

        Assert.Equal(0, Kill(first.Id, SIGTERM));
        Assert.Equal("", await Read(first));
        Assert.Equal(0, first.ExitCode);
    }

    [Fact]
    public async Task It_runs_a_server_that_other_machines_reach_at_the_address_it_shows()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows has no such signal.");
        var start = Prepare("--serve --listen 0.0.0.0 --port 0 --http-port 0".Split(' '));
        start.Environment["HOME"] = start.Environment["XDG_DATA_HOME"] = _folder;
        using var server = Process.Start(start)!;
        await server.StandardOutput.ReadLineAsync();
        var address = (await server.StandardOutput.ReadLineAsync())!.Trim();
        using var network = new HttpClient(new HttpClientHandler { UseProxy = false });
        // The server lets friends play with each other.
        Assert.Contains("<pvf sts=\"1\" />", await network.GetStringAsync($"{address}config.xml"));
        Assert.Equal(0, Kill(server.Id, SIGTERM));
        // A machine in several networks has an address in each. After them, the server names its folder, and at last its end.
        var others = (await Read(server)).Split('\n', StringSplitOptions.RemoveEmptyEntries);
        Assert.All(others.SkipLast(2), other => Assert.StartsWith("  http://", other));
        Assert.Contains(_folder, others[^2]);
        Assert.Equal(0, server.ExitCode);
        // Where Windows gives the program no console, players find the address here.
        var log = Assert.Single(Directory.GetFiles(_folder, "log.txt", SearchOption.AllDirectories));
        Assert.Contains(address, File.ReadAllText(log));
        // There, the game that its player plays alone has its accounts.
        Assert.NotEqual("server", Path.GetFileName(Path.GetDirectoryName(log)));
    }

    [Fact]
    public async Task It_opens_the_loudspeaker()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows has no such signal.");
        var recording = Path.Combine(_folder, "recording");
        // The loudspeaker is opened only when something plays, so the music, which is off at first, is turned on.
        await File.WriteAllTextAsync(Path.Combine(_folder, "preferences.json"), """{"kestrunebg_bgSound":"1"}""");
        var start = Prepare("--data", _folder, "--level", "12");
        start.Environment["SDL_AUDIODRIVER"] = "disk";
        start.Environment["SDL_AUDIO_DISK_OUTPUT_FILE"] = recording;
        using var program = Process.Start(start)!;
        await WaitUntil(() => File.Exists(recording));
        Assert.Equal(0, Kill(program.Id, SIGTERM));
        await Read(program);
    }

    private static Process Start(params string[] arguments) => Process.Start(Prepare(arguments))!;

    private static ProcessStartInfo Prepare(params string[] arguments)
    {
        var program = Path.ChangeExtension(
            typeof(Options).Assembly.Location,
            OperatingSystem.IsWindows() ? "exe" : null
        );
        var start = new ProcessStartInfo(program, arguments)
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        start.Environment["SDL_VIDEODRIVER"] = "dummy";
        start.Environment["SDL_AUDIODRIVER"] = "dummy";
        // A proxy that isn't there must not keep the program from its own server.
        start.Environment["http_proxy"] = "http://127.0.0.1:9";
        return start;
    }

    private static async Task<string> Read(Process program)
    {
        using var limit = new CancellationTokenSource(Timeout);
        var output = program.StandardOutput.ReadToEndAsync(limit.Token);
        var errors = program.StandardError.ReadToEndAsync(limit.Token);
        var text = await output + await errors;
        await program.WaitForExitAsync(limit.Token);
        return text;
    }

    private static async Task WaitUntil(Func<bool> condition)
    {
        for (var watch = Stopwatch.StartNew(); !condition(); await Task.Delay(50))
            Assert.True(watch.Elapsed < Timeout);
    }

    [DllImport("libc", EntryPoint = "kill")]
    private static extern int Kill(int process, int signal);
}
