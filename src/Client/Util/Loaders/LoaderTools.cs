using System.Text;

namespace Kestrune.Client.Util;

/// <summary>Where a downloaded picture is kept for the next time: on the disk, in memory, in both or nowhere.</summary>
public readonly record struct ImageCache(bool onDisk, bool inRam)
{
    public static ImageCache None => new(false, false);

    public static ImageCache Disk => new(true, false);

    public static ImageCache Ram => new(false, true);

    public static ImageCache Full => new(true, true);
}

/// <summary>Downloads texts, pictures and other files.</summary>
public static partial class LoaderTools
{
    private static SpriteMemory Memory => Scene.Current.Single(() => new SpriteMemory());

    /// <param name="onProgress">Called with the share of the file that has arrived, from 0 to 1.</param>
    /// <param name="cache">
    /// Where the picture is looked for and kept. On the disk, addresses that differ only in their server are the same picture.
    /// </param>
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

    /// <summary>Downloads a file and converts it, both on another thread.</summary>
    public static IPromise<T> WebRequestPromise<T>(
        string url,
        Func<byte[], T> read,
        Action<float>? onProgress = null,
        CancellationToken end = default
    ) =>
        AsyncOperationHandlePromise(
                () => new LoadOperation<T>(async report => read(await new Download(url).Fetch(report, end))),
                onProgress
            )
            .Then(operation => operation.Result!);

    /// <summary>The pictures that are kept in memory, by their addresses.</summary>
    private sealed class SpriteMemory
    {
        public Dictionary<string, Sprite> Sprites { get; } = [];
    }
}
