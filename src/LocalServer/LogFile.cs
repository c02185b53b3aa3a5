namespace Kestrune.LocalServer;

/// <summary>
/// The log of a server on a player's machine. It is also a file, since a program that was started by its icon has no console, and
/// nobody else could look up what players have reported.
/// </summary>
/// <param name="path">The file, which begins anew when it is full. The last full one is kept beside it.</param>
public sealed class LogFile(string path, long limit = 1_000_000)
{
    private readonly Lock _lock = new();

    /// <summary>Writes an entry to the file and to the console's errors.</summary>
    public void Write(string text) => Write(text, Console.Error);

    /// <summary>Writes an entry to the file and to one of the console's outputs.</summary>
    internal void Write(string text, TextWriter console)
    {
        Try(() => console.WriteLine(text));
        lock (_lock)
            Try(() =>
            {
                if (new FileInfo(path) is { Exists: true } file && file.Length > limit)
                    file.MoveTo($"{path}.old", overwrite: true);
                File.AppendAllText(path, $"{DateTime.Now:s} {text}{Environment.NewLine}");
            });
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
