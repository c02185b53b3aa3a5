namespace Kestrune.Client.Core;

/// <summary>Loads the content of features. Most of it is shipped with the game; the rest is downloaded from the server.</summary>
public class AssetBundleController
{
    /// <summary>The extension in the address of a sheet of pictures. Other addresses lead to packages.</summary>
    private const string Sheet = ".xml";

    /// <summary>Bundles from folders of this machine, by their skins' names. They replace shipped and downloaded ones.</summary>
    private readonly Dictionary<string, Package> _simulated = [];

    /// <summary>Raised while a package is loading, with the share that has arrived (0 to 1) and its address.</summary>
    public event Action<float, string>? onLoadingProgress;

    public AssetBundleController() =>
        QuillmarRemoteAssetManager.onLoadingProgress.Add(part =>
            onLoadingProgress?.Invoke(part.Progress, part.Address)
        );

    /// <summary>The names of the skins that <see cref="GetAllAssets"/> has loaded, for error reports.</summary>
    public SortedSet<string> loadedBundles { get; } = [];

    public QuillmarRemoteAssetManager remoteAssetManager =>
        field ??= new QuillmarRemoteAssetManager(Bg.M.view.assetPath.remote, below: BgAssetsCollection.shipped);

    /// <summary>Deletes the downloaded bundles from this device.</summary>
    public void ClearBundleCache() =>
        Bg.Report($"Clearing all cache, status: {IOTools.Clear(BundleLoader.bundlesFolder)}");

    public bool AreAllBundlesCached(IEnumerable<string>? paths) =>
        paths == null
        || paths.All(path => path == "" || FindShipped(path) != null || remoteAssetManager.IsBundleCached(path));

    /// <summary>Loads the skin at an address, whose last part is the skin's name.</summary>
    public async IPromise<FeatureSkin> GetAllAssets(string path)
    {
        if (path == "")
            throw new ArgumentException("AssetBundle url is empty");
        var skin =
            FindShipped(path)
            ?? (
                path.EndsWith(Sheet, StringComparison.Ordinal)
                    ? new((await Bg.C.dynamicAssets.LoadTexturePackerSkin(path[..^Sheet.Length])).sprites)
                    : await remoteAssetManager.LoadFeatureSkin(path)
            )
            ?? throw new InvalidDataException($"AssetBundle return null from loading at path {path}");
        loadedBundles.Add(FeatureSkin.NameOf(path));
        return skin;
    }

    /// <summary>Merges the skins at several addresses. Those that can't be loaded are left out; null when none can.</summary>
    public async IPromise<FeatureSkin?> LoadBundles(IReadOnlyCollection<string> paths)
    {
        FeatureSkin? merged = null;
        var loads = paths.Select(path => (path, skin: GetAllAssets(path))).ToList();
        foreach (var (path, load) in loads)
            try
            {
                var skin = await load;
                merged ??= new FeatureSkin();
                merged.AddFromAnotherSkin(skin);
            }
            catch (Exception)
            {
                Bg.ReportError($"LoadBundles: bundle was unable to load{path}");
            }
        return merged;
    }

    /// <summary>Uses a folder in place of a downloaded bundle, so that it can be tried before it is on a server.</summary>
    /// <param name="directory">The folder of the skin, which has the skin's name.</param>
    /// <returns>The name of the skin. Rejected when something in the folder is wrong.</returns>
    public async IPromise<string> SimulateBundleFromDirectory(string directory)
    {
        Bg.Report($"Simulate local bundle at path {directory}");
        var name = new DirectoryInfo(directory).Name;
        _simulated[name] = await Package.Load(directory, BgAssetsCollection.shipped);
        return name;
    }

    /// <summary>Loads a single picture of a feature, such as that of its button.</summary>
    public IPromise<Sprite> LoadSprite(string path) =>
        path == "" ? Promise.Rejected<Sprite>(new ArgumentException("there is no path"))
        : Packages.FirstOrDefault(package => package.Pictures.Has(FeatureSkin.NameOf(path))) is { } found
            ? Promise.Resolved(found.Sprite(FeatureSkin.NameOf(path)))
        : LoaderTools.LoadSprite(path, null, ImageCache.Full);

    private IEnumerable<Package> Packages => _simulated.Values.Append(BgAssetsCollection.shipped);

    private FeatureSkin? FindShipped(string path)
    {
        var name = FeatureSkin.NameOf(path);
        return FeatureSkin.Find(_simulated.GetValueOrDefault(name, BgAssetsCollection.shipped), name);
    }
}
