/*
 * Checks that the log keeps its newest reports in the file whatever happens around it: the file
 * grows too large, its folder is missing, or the terminal that also gets the reports fails or
 * blocks. Two fake terminals stand in for the last two cases, one that throws and one that never
 * returns until it is disposed.
 */
namespace Kestrune.LocalServer.Tests;

public sealed class LogFileTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void The_log_keeps_what_was_reported_last_and_never_stops_the_game()
    {
        var path = Path.Combine(_folder, "log.txt");
        // The first report alone exceeds the limit and moves to the .old file. The other two take
        // about 70 characters, with 20 in front of each text, and stay together.
        var log = new LogFile(path, limit: 100);
        foreach (var report in new[] { new string('a', 100), "the board is gone", "it is back" })
            log.Write(report);
        Assert.Equal(["the board is gone", "it is back"], File.ReadLines(path).Select(line => line[20..]));
        Assert.EndsWith("aaa", File.ReadAllText($"{path}.old").TrimEnd());

        // The folder doesn't exist, and the test passes if Write throws nothing.
        new LogFile(Path.Combine(_folder, "missing", "log.txt")).Write("nowhere");
    }

    /// <summary>A server that was started in the background goes on when its terminal is closed, and so does its log.</summary>
    [Fact]
    public void The_log_outlives_its_terminal()
    {
        var path = Path.Combine(_folder, "log.txt");
        new LogFile(path).Write("still here", new ClosedTerminal());
        Assert.EndsWith("still here", File.ReadAllText(path).TrimEnd());
    }

    /// <summary>A terminal that was stopped with Ctrl+S, or in which text is being selected, keeps whoever writes to it.</summary>
    [Fact]
    public async Task The_log_goes_on_while_its_terminal_is_stopped()
    {
        var path = Path.Combine(_folder, "log.txt");
        var log = new LogFile(path);
        using var terminal = new StoppedTerminal();
        var writing = Task.Run(() =>
        {
            foreach (var report in new[] { "one", "two", "three" })
                log.Write(report, terminal);
        });
        // Writing runs on another thread, so a log that waits for its terminal fails here after 20
        // seconds instead of hanging the test.
        await writing.WaitAsync(TimeSpan.FromSeconds(20));
        Assert.Equal(["one", "two", "three"], File.ReadLines(path).Select(line => line[20..]));
    }

    private sealed class StoppedTerminal : StringWriter
    {
        private readonly ManualResetEventSlim _goesOn = new();

        public override void WriteLine(string? value) => _goesOn.Wait();

        /// <summary>
        /// Disposing releases any thread that still waits in WriteLine, so none stays blocked after
        /// the test.
        /// </summary>
        protected override void Dispose(bool disposing) => _goesOn.Set();
    }

    private sealed class ClosedTerminal : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("Input/output error");
    }
}
