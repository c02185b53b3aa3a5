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
                () => new LoadOperation<T>(async report => read(await new Download(url).Fetch(report, end))),
                onProgress
            )
            .Then(operation => operation.Result!);

    /// <summary>Pictures that are shown again and again.</summary>
    private sealed class SpriteMemory
    {
        public Dictionary<string, Sprite> Sprites { get; } = [];
    }
}
