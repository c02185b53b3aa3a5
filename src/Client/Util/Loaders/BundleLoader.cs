using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Client.Util;

/// <summary>
/// Loads content that arrives later as an archive: the views, pictures and sounds of a feature. What an address once gave
/// is kept on the device, since another version has another address.
/// </summary>
/// <param name="below">The content over which it lies, and of which it may use everything.</param>
public sealed class BundleLoader(Package? below = null) : LoaderBase<string, Package, NoCacheOptions>
{
    public const string bundlesFolder = "bundles/";

    private readonly BiDictionary<string, Package> _loaded = [];

    /// <summary>Whether it lies on the device.</summary>
    public bool IsKept(string url) => File.Exists(PathOf(url));

    /// <summary>Brings a bundle onto the device, unless it is there. That can be broken off.</summary>
    public async IPromise Fetch(string url, Action<float>? onProgress = null, CancellationToken end = default)
    {
        var path = PathOf(url);
        if (!File.Exists(path) && !GetCachedAsset(url, default, out _))
            await LoaderTools.WebRequestPromise(url, bytes => Keep(path, bytes), onProgress, end);
    }

    /// <summary>Throws away a bundle that can't be used, also from the device: the next one who asks gets it anew.</summary>
    public void Discard(Package bundle)
    {
        if (!_loaded.TryGetValue(bundle, out var url))
            return;
        _loaded.Remove(url);
        bundle.Dispose();
        File.Delete(PathOf(url));
    }

    protected override async IPromise<Package> LoadAsset(string key, Action<float>? onProgress)
    {
        await Fetch(key, onProgress);
        var path = PathOf(key);
        try
        {
            var bundle = await Package.Load(path, below);
            foreach (var file in bundle.Source.Doubles)
                QuillmarLogger.Error(
                    $"object with the name of {Path.GetFileNameWithoutExtension(file)} of type {Path.GetExtension(file)}"
                        + $" already exist: {file} in {key}"
                );
            return bundle;
        }
        catch (ContentException)
        {
            File.Delete(path);
            throw;
        }
    }

    protected override bool GetCachedAsset(
        string key,
        NoCacheOptions options,
        [MaybeNullWhen(false)] out Package value
    ) => _loaded.TryGetValue(key, out value);

    protected override void CacheAsset(string key, Package value, NoCacheOptions options) => _loaded.Add(key, value);

    private static string PathOf(string url) =>
        Path.Combine(IOTools.GetPersistentDataPath() ?? Path.GetTempPath(), bundlesFolder, IOTools.Mark(url) + ".zip");

    private static bool Keep(string path, byte[] archive)
    {
        IOTools.Write(path, archive);
        return true;
    }
}

/// <summary>For loaders that need to know nothing.</summary>
public readonly record struct NoCacheOptions;
