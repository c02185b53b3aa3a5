namespace Kestrune.Client.Util;

/// <summary>Downloads a whole file, with limits for its time and size.</summary>
public sealed class Download(string url)
{
    private const int ChunkBytes = 64 * 1024;

    private static readonly HttpClient Http = new();

    /// <summary>The most bytes that the file may have. The game's files are far smaller.</summary>
    public long MostBytes { get; init; } = 100_000_000;

    /// <summary>The time without any data after which the download fails.</summary>
    public TimeSpan MostSilence { get; init; } = TimeSpan.FromSeconds(30);

    public TimeSpan MostTime { get; init; } = TimeSpan.FromMinutes(10);

    /// <param name="report">Called with the share that has arrived, from 0 to 1.</param>
    /// <param name="end">Cancels the download.</param>
    /// <exception cref="IOException">The file is too large.</exception>
    /// <exception cref="OperationCanceledException">The download takes too long, or was cancelled.</exception>
    public async Task<byte[]> Fetch(Action<float>? report = null, CancellationToken end = default)
    {
        using var whole = new CancellationTokenSource(MostTime);
        using var silence = CancellationTokenSource.CreateLinkedTokenSource(end, whole.Token);
        silence.CancelAfter(MostSilence);
        using var response = await Http.GetAsync(url, HttpCompletionOption.ResponseHeadersRead, silence.Token);
        response.EnsureSuccessStatusCode();
        using var content = new MemoryStream();
        await using var stream = await response.Content.ReadAsStreamAsync(silence.Token);
        var chunk = new byte[ChunkBytes];
        for (int read; (read = await stream.ReadAsync(chunk, silence.Token)) > 0; )
        {
            silence.CancelAfter(MostSilence);
            if (content.Length + read > MostBytes)
                throw new IOException($"{url} has more than {MostBytes} bytes");
            content.Write(chunk, 0, read);
            if (response.Content.Headers.ContentLength is { } length and > 0)
                report?.Invoke((float)content.Length / length);
        }
        report?.Invoke(1);
        return content.ToArray();
    }
}
