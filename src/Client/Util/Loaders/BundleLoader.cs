using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Client.Util;

/// <summary>
/// Loads archives with views, pictures and sounds, such as those of a feature. An archive that is stored on this device isn't
/// downloaded again, so a new version needs another address. A bundle leaves the memory when nothing shows its content any more.
/// </summary>
/// <param name="below">Other content whose assets the archives can use.</param>
public sealed class BundleLoader(Package? below = null) : LoaderBase<string, Package, NoCacheOptions>
{
    public const string bundlesFolder = "bundles/";

    private readonly Dictionary<string, WeakReference<Package>> _loaded = [];

    /// <summary>Whether a bundle is stored on this device.</summary>
    public bool IsKept(string url) => File.Exists(PathOf(url));

    /// <summary>Downloads a bundle, unless it is loaded or stored on this device. The download can be cancelled.</summary>
    public async IPromise Fetch(string url, Action<float>? onProgress = null, CancellationToken end = default)
    {
        var path = PathOf(url);
        if (!File.Exists(path) && !GetCachedAsset(url, default, out _))
            await LoaderTools.WebRequestPromise(url, bytes => Keep(path, bytes), onProgress, end);
    }

    /// <summary>Deletes a bundle that can't be used, so that it is downloaded again when it is next needed.</summary>
    public void Discard(Package bundle)
    {
        if (
            _loaded.Keys.FirstOrDefault(key => GetCachedAsset(key, default, out var known) && known == bundle)
            is not { } url
        )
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

    protected override bool GetCachedAsset(string key, NoCacheOptions options, [MaybeNullWhen(false)] out Package value)
    {
        value = null;
        return _loaded.TryGetValue(key, out var loaded) && loaded.TryGetTarget(out value);
    }

    protected override void CacheAsset(string key, Package value, NoCacheOptions options) => _loaded[key] = new(value);

    private static string PathOf(string url) =>
        Path.Combine(IOTools.GetPersistentDataPath() ?? Path.GetTempPath(), bundlesFolder, IOTools.Mark(url) + ".zip");

    private static bool Keep(string path, byte[] archive)
    {
        IOTools.Write(path, archive);
        return true;
    }
}

/// <summary>Options for loaders that need none.</summary>
public readonly record struct NoCacheOptions;
