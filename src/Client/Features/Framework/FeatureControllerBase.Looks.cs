namespace Kestrune.Client.Features.Framework;

/// <summary>The feature's pictures, sounds and views: those of the plan, or else the feature's own.</summary>
public abstract partial class FeatureControllerBase
{
    /// <summary>The seconds after which the feature's own looks replace those of a plan that aren't loaded yet.</summary>
    protected const float SkinTimeout = 6;

    /// <summary>The address of the loaded skin; empty when the feature's own looks replace the plan's.</summary>
    private string _skinAddress = "";

    /// <summary>
    /// The plan's asset paths as a cheat has changed them to try another skin, and a copy of the original ones; null for none.
    /// </summary>
    private (AssetsPaths Worn, AssetsPaths Own)? _simulated;

    /// <summary>The pictures, sounds and views of the lounge; null while they aren't loaded.</summary>
    public FeatureSkin? skin { get; private set; }

    /// <summary>Whether the plan's own looks are loaded, and not those that replace them.</summary>
    protected bool isPlanSkinWorn => skin != null && _skinAddress == loungeAddress;

    /// <summary>The name of the folder with the feature's own looks.</summary>
    public virtual string ownLooks => name;

    /// <summary>Whether the skin has a view that explains the feature.</summary>
    public bool hasInfo => info != null;

    /// <summary>The name of the view that explains the feature as it is in the present plan.</summary>
    protected virtual string infoView => "info";

    /// <summary>The view that explains the feature. A skin needs only the one that is called <c>info</c>.</summary>
    private Template? info =>
        skin?.viewTemplates.GetValueOrDefault(infoView) ?? skin?.viewTemplates.GetValueOrDefault("info");

    /// <summary>The path of the plan's looks, as the server writes it.</summary>
    internal string? loungePath => assetPaths?.loungePath;

    /// <summary>The full address of the plan's looks.</summary>
    protected internal string loungeAddress => Address(loungePath);

    /// <summary>The feature's icon as a tag for texts.</summary>
    public string iconTag => RichTextExtensions.GetSpriteAssetString(assetPaths?.iconImagePath ?? "");

    public string ResolveButtonImagePath() => Address(assetPaths?.buttonImagePath);

    public string ResolveButtonBundlePath() => Address(assetPaths?.buttonBundlePath);

    /// <summary>Gives a view in a game the plan's pictures, unless the plan has the feature's own looks.</summary>
    public void DressForGame(Node view)
    {
        if (assetPaths?.ingamePath is not { Length: > 0 } path || FeatureSkin.NameOf(path) == ownLooks)
            return;
        Bg.C.assetBundles.GetAllAssets(Address(path))
            .Done(
                found =>
                {
                    if (!view.IsDestroyed)
                        ImageUtils.PopulateDynamicImages(view, found.sprites);
                },
                error => Bg.ReportError($"{GetType().Name} something went wrong with bundle loading ,exception:{error}")
            );
    }

    /// <summary>Tries another skin until the next plan comes, or <see cref="StopSimulateLocalBundle"/> is called.</summary>
    public void SimulateLocalBundle(string folderName)
    {
        if (assetPaths is not { } paths)
            return;
        if (_simulated?.Worn != paths)
        {
            _simulated = (paths, new());
            Reflections.CopyPropertiesTo(paths, _simulated.Value.Own);
        }
        paths.loungePath = paths.ingamePath = folderName;
        (paths.iconImagePath, paths.buttonImagePath) = ($"{folderName}-icon", $"{folderName}-button");
        // The skin's files may have changed since they were loaded.
        if (!isLoungeOpen)
            skin = null;
        onPlanChanged.Raise();
    }

    /// <summary>Returns to the skin that the plan names.</summary>
    public void StopSimulateLocalBundle()
    {
        if (_simulated is not { } simulated)
            return;
        Reflections.CopyPropertiesTo(simulated.Own, simulated.Worn);
        _simulated = null;
        onPlanChanged.Raise();
    }

    /// <summary>Loads the small picture that stands for what the feature collects.</summary>
    public void LoadIcon(Action<Sprite> onLoaded) =>
        Bg
            .C.assetBundles.LoadSprite(Address(assetPaths?.iconImagePath))
            .Done(onLoaded, error => Bg.ReportError($"{GetType().Name} LoadIcon: {error.Message}"));

    /// <summary>Finds a view of the skin by its name; null, with an error in the log, when there is none.</summary>
    protected Template? FindTemplate(string name) =>
        Find(skin?.viewTemplates, name, "prefab could not be found in skin. prefab name: ");

    /// <summary>Finds a picture of the skin by its name; null, with an error in the log, when there is none.</summary>
    protected Sprite? FindSprite(string name) =>
        Find(skin?.sprites, name, $"{GetType().Name}: GetSprite: skin does not contain ");

    /// <summary>Loads the present plan's skin. If that fails or takes too long, the feature's own looks replace it.</summary>
    public IPromise<FeatureSkin> LoadSkin()
    {
        var address = loungeAddress;
        if (skin != null && address == _skinAddress)
            return Promise.Resolved(skin);
        var worn = address;
        return loungeHost
            .LoadViews()
            .Then(() => LoadSkin(address, () => worn = ""))
            .Then(found =>
            {
                // Another plan may have come meanwhile.
                if (address != loungeAddress)
                    return LoadSkin();
                _skinAddress = worn;
                return Promise.Resolved(skin = found);
            });
    }

    /// <summary>Loads a skin without using it for the lounge.</summary>
    /// <param name="onMissed">Called when the skin can't be had, and the feature's own looks replace it.</param>
    protected IPromise<FeatureSkin> LoadSkin(string address, Action? onMissed = null)
    {
        var load = LoadAssets(address);
        if (
            address == ""
            || FeatureSkin.NameOf(address) == ownLooks
            || FeatureSkin.Find(BgAssetsCollection.shipped, ownLooks) is not { } own
        )
            return load;
        return load.Then(found => found.LieOver(own))
            .SetTimeout(SkinTimeout)
            .Catch(error =>
            {
                Bg.ReportError($"{GetType().Name} wears its own looks: {error.Message}");
                onMissed?.Invoke();
                return own;
            });
    }

    protected virtual IPromise<FeatureSkin> LoadAssets(string address) => loungeHost.LoadAssets(address);

    protected static string Address(string? path) =>
        string.IsNullOrEmpty(path) ? "" : Bg.C.dynamicAssets.ResolveUploaderBundlePath(path);

    private static T? Find<T>(IReadOnlyDictionary<string, T>? looks, string name, string complaint)
        where T : class
    {
        if (looks?.GetValueOrDefault(name) is { } found)
            return found;
        QuillmarLogger.Error(complaint + name);
        return null;
    }
}
