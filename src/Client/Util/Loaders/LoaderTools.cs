using System.Text;

namespace Kestrune.Client.Util;

/// <summary>Where a downloaded picture is looked for first, and kept afterwards.</summary>
public readonly record struct ImageCache(bool onDisk, bool inRam)
{
    public static ImageCache None => new(false, false);

    public static ImageCache Disk => new(true, false);

    public static ImageCache Ram => new(false, true);

    public static ImageCache Full => new(true, true);
}

/// <summary>Downloads from the content server.</summary>
public static partial class LoaderTools
{
    private const int ChunkBytes = 64 * 1024;

    /// <summary>A server that says nothing for so long has given up.</summary>
    private static readonly TimeSpan MostSilence = TimeSpan.FromSeconds(30);

    private static readonly HttpClient Http = new();

    private static SpriteMemory Memory => Scene.Current.Single(() => new SpriteMemory());

    /// <param name="url">A web address.</param>
    /// <param name="onProgress">Hears the share that has arrived, from 0 to 1.</param>
    /// <param name="cache">Pictures on the disk go by the path of the address, those in memory by the whole of it.</param>
    public static IPromise<Sprite> LoadSprite(string url, Action<float>? onProgress, ImageCache cache)
    {
        if (cache.inRam && Memory.Sprites.TryGetValue(url, out var known))
            return Promise.Resolved(known);
        if (cache.onDisk && IOTools.LoadTextureFromDisk(url) is { } kept)
            return Promise.Resolved<Sprite>(Remember(kept));
        return LoadTexture2D(url, onProgress)
            .Then(texture =>
            {
                if (cache.onDisk)
                    IOTools.SaveImageToDisk(url, texture);
                return Remember(texture);
            });

        Sprite Remember(Sprite sprite)
        {
            if (cache.inRam)
                Memory.Sprites.TryAdd(url, sprite);
            return sprite;
        }
    }

    public static IPromise<FileSprite> LoadTexture2D(
        string url,
        Action<float>? onProgress = null,
        CancellationToken end = default
    ) =>
        WebRequestPromise(url, bytes => new FileSprite(bytes), onProgress, end)
            .Catch<FileSprite>(error => throw new Exception($"LoadTexture2D from:{url} {error.Message}", error));

    public static IPromise<string> LoadTextFile(
        string url,
        Action<float>? onProgress = null,
        CancellationToken end = default
    ) => WebRequestPromise(url, bytes => Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF'), onProgress, end);

    /// <summary>Fetches a file and makes something of it, both on another thread.</summary>
    public static IPromise<T> WebRequestPromise<T>(
        string url,
        Func<byte[], T> read,
        Action<float>? onProgress = null,
        CancellationToken end = default
    ) =>
        AsyncOperationHandlePromise(
                () => new LoadOperation<T>(async report => read(await Fetch(url, report, end))),
                onProgress
            )
            .Then(operation => operation.Result!);

    private static async Task<byte[]> Fetch(string url, Action<float> report, CancellationToken end)
    {
        using var silence = CancellationTokenSource.CreateLinkedTokenSource(end);
        silence.CancelAfter(MostSilence);
        using var response = await Http.GetAsync(url, HttpCompletionOption.ResponseHeadersRead, silence.Token);
        response.EnsureSuccessStatusCode();
        using var content = new MemoryStream();
        await using var stream = await response.Content.ReadAsStreamAsync(silence.Token);
        var chunk = new byte[ChunkBytes];
        for (int read; (read = await stream.ReadAsync(chunk, silence.Token)) > 0; )
        {
            silence.CancelAfter(MostSilence);
            content.Write(chunk, 0, read);
            if (response.Content.Headers.ContentLength is { } whole and > 0)
                report((float)content.Length / whole);
        }
        report(1);
        return content.ToArray();
    }

    /// <summary>Pictures that are shown again and again.</summary>
    private sealed class SpriteMemory
    {
        public Dictionary<string, Sprite> Sprites { get; } = [];
    }
}
