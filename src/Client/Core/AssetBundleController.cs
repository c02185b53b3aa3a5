namespace Kestrune.Client.Core;

/// <summary>The content of features: most of it is shipped, and what the server has beyond that is downloaded.</summary>
public class AssetBundleController
{
    /// <summary>Ends the address of a sheet of pictures, where others have a package.</summary>
    private const string Sheet = ".xml";

    /// <summary>Bundles from folders of this machine, by the names of their skins, which are worn before any others.</summary>
    private readonly Dictionary<string, Package> _simulated = [];

    /// <summary>How much of a package has arrived, from 0 to 1, and its address.</summary>
    public event Action<float, string>? onLoadingProgress;

    public AssetBundleController() =>
        QuillmarRemoteAssetManager.onLoadingProgress.Add(part =>
            onLoadingProgress?.Invoke(part.Progress, part.Address)
        );

    /// <summary>Names of the skins that were needed so far, for reports.</summary>
    public SortedSet<string> loadedBundles { get; } = [];

    public QuillmarRemoteAssetManager remoteAssetManager =>
        field ??= new QuillmarRemoteAssetManager(Bg.M.view.assetPath.remote, below: BgAssetsCollection.shipped);

    /// <summary>Forgets what was downloaded for the next starts. What is in use stays.</summary>
    public void ClearBundleCache() =>
        Bg.Report($"Clearing all cache, status: {IOTools.Clear(BundleLoader.bundlesFolder)}");

    public bool AreAllBundlesCached(IEnumerable<string>? paths) =>
        paths == null
        || paths.All(path => path == "" || FindShipped(path) != null || remoteAssetManager.IsBundleCached(path));

    /// <summary>The skin at an address; its last word is the skin's name.</summary>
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

    /// <summary>One skin of several; what can't be had is left out. None when nothing can.</summary>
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

    /// <summary>Takes a folder for a bundle that was downloaded, so that it can be tried before it lies on a server.</summary>
    /// <param name="directory">It is called like the skin in it.</param>
    /// <returns>The skin's name. Rejected when something in the folder is wrong.</returns>
    public async IPromise<string> SimulateBundleFromDirectory(string directory)
    {
        Bg.Report($"Simulate local bundle at path {directory}");
        var name = new DirectoryInfo(directory).Name;
        _simulated[name] = await Package.Load(directory, BgAssetsCollection.shipped);
        return name;
    }

    /// <summary>A single picture of a feature, such as that of its button.</summary>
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
