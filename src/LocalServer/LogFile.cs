namespace Kestrune.LocalServer;

/// <summary>
/// The log of a server on a player's machine. It is also a file, since a program that was started by its icon has no console, and
/// nobody else could look up what players have reported.
/// </summary>
/// <param name="path">The file, which begins anew when it is full. The last full one is kept beside it.</param>
public sealed class LogFile(string path, long limit = 1_000_000)
{
    /// <summary>How long an entry waits for the console.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);

    private readonly Lock _lock = new();
    private Task _shown = Task.CompletedTask;

    /// <summary>Writes an entry to the file and to the console's errors.</summary>
    public void Write(string text) => Write(text, Console.Error);

    /// <summary>Writes an entry to the file and to one of the console's outputs.</summary>
    internal void Write(string text, TextWriter console)
    {
        lock (_lock)
        {
            Show(text, console);
            // Windows moves no file that another program has open. The log then grows on.
            Try(() =>
            {
                if (new FileInfo(path) is { Exists: true } file && file.Length > limit)
                    file.MoveTo($"{path}.old", overwrite: true);
            });
            Try(() => File.AppendAllText(path, $"{DateTime.Now:s} {text}{Environment.NewLine}"));
        }
    }

    /// <summary>
    /// Shows an entry on the console. A terminal that is stopped, or in which text is being selected, keeps everybody who writes
    /// to it, so entries are only in the file until it goes on.
    /// </summary>
    private void Show(string text, TextWriter console)
    {
        if (!_shown.IsCompleted)
            return;
        _shown = Task.Factory.StartNew(
            () => Try(() => console.WriteLine(text)),
            CancellationToken.None,
            TaskCreationOptions.LongRunning,
            TaskScheduler.Default
        );
        _shown.Wait(Patience);
    }

    private static void Try(Action write)
    {
        try
        {
            write();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A full disk or a closed terminal is no reason to end a game.
        }
    }
}
