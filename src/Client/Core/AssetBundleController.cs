namespace Kestrune.Client.Core;

/// <summary>The content of features: most of it is shipped, and what the server has beyond that is downloaded.</summary>
public class AssetBundleController
{
    private readonly BundleLoader _bundles = new(BgAssetsCollection.shipped);

    /// <summary>How much of a package has arrived, from 0 to 1, and its address.</summary>
    public event Action<float, string>? onLoadingProgress;

    public bool AreAllBundlesCached(IEnumerable<string>? paths) =>
        paths == null || paths.All(path => string.IsNullOrEmpty(path) || FindShipped(path) != null);

    /// <summary>The skin at an address; its last word is the skin's name.</summary>
    public IPromise<FeatureSkin> GetAllAssets(string path)
    {
        if (path == "")
            return Promise.Rejected<FeatureSkin>(new ArgumentException("bundle is null"));
        return FindShipped(path) is { } shipped
            ? Promise.Resolved(shipped)
            : _bundles
                .Load(path, default, progress => onLoadingProgress?.Invoke(progress, path))
                .Then(package =>
                    FeatureSkin.Find(package, NameOf(path)) ?? throw new InvalidDataException("bundle is null")
                );
    }

    /// <summary>A single picture of a feature, such as that of its button.</summary>
    public IPromise<Sprite> LoadSprite(string path) =>
        path == "" ? Promise.Rejected<Sprite>(new ArgumentException("there is no path"))
        : BgAssetsCollection.shipped.Pictures.Has(NameOf(path))
            ? Promise.Resolved(BgAssetsCollection.shipped.Sprite(NameOf(path)))
        : LoaderTools.LoadSprite(path, null, ImageCache.Full);

    private static FeatureSkin? FindShipped(string path) => FeatureSkin.Find(BgAssetsCollection.shipped, NameOf(path));

    private static string NameOf(string path) => path[(path.LastIndexOf('/') + 1)..];
}
