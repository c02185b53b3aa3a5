using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;

namespace Kestrune.Desktop;

/// <summary>
/// Receives the links that are opened while the game is running. Most desktops start another process for each link. That
/// process sends the link through a pipe, and ends; without a link, it sends an empty text. Only the same user can use the pipe.
/// </summary>
internal sealed class LinkBox : IDisposable
{
    private const PipeOptions Private = PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly;
    private const int LongestLink = 4096;
    private static readonly TimeSpan ReadTimeout = TimeSpan.FromSeconds(2);

    /// <summary>How long a second process waits for the first one, which may still be starting after a double click.</summary>
    private static readonly TimeSpan LongestStart = TimeSpan.FromSeconds(10);

    private readonly CancellationTokenSource _end = new();
    private readonly Action<string> _open;
    private readonly string _name;

    /// <param name="folder">The data folder, which only one running program uses.</param>
    /// <param name="open">Called with each link, on any thread.</param>
    public LinkBox(string folder, Action<string> open)
    {
        (_name, _open) = (NameOf(folder), open);
        _ = Task.Run(Serve);
    }

    /// <summary>
    /// Passes a link to the program that runs with this data folder. Returns false when no program takes the link.
    /// </summary>
    public static bool Leave(string folder, string link)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", NameOf(folder), PipeDirection.Out, Private);
            pipe.Connect(LongestStart);
            pipe.Write(Encoding.UTF8.GetBytes(link));
            return true;
        }
        catch (Exception error) when (error is IOException or TimeoutException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    public void Dispose() => _end.Cancel();

    private async Task Serve()
    {
        try
        {
            while (!_end.IsCancellationRequested)
                await Take();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"Links that are opened from now on can't be taken: {error.Message}");
        }
        catch (OperationCanceledException)
        {
            // The program ends.
        }
    }

    private async Task Take()
    {
        await using var pipe = new NamedPipeServerStream(
            _name,
            PipeDirection.In,
            maxNumberOfServerInstances: 1,
            PipeTransmissionMode.Byte,
            Private
        );
        await pipe.WaitForConnectionAsync(_end.Token);
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(_end.Token);
        limit.CancelAfter(ReadTimeout);
        var link = new byte[LongestLink];
        try
        {
            var length = await pipe.ReadAtLeastAsync(link, LongestLink, throwOnEndOfStream: false, limit.Token);
            _open(Encoding.UTF8.GetString(link, 0, length));
        }
        catch (OperationCanceledException) when (!_end.IsCancellationRequested)
        {
            // A process that connects but sends nothing must not block the others.
        }
    }

    /// <summary>The pipe's name, which is the same however the folder is written.</summary>
    private static string NameOf(string folder)
    {
        var path = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        if (!OperatingSystem.IsLinux())
            path = path.ToUpperInvariant();
        return $"kestrune-{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(path)))[..16]}";
    }
}
