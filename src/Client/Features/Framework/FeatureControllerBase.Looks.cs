namespace Kestrune.Client.Features.Framework;

/// <summary>Pictures, sounds and views: those of the plan, or else the feature's own.</summary>
public abstract partial class FeatureControllerBase
{
    /// <summary>Seconds that a player waits for other looks than the feature's own.</summary>
    protected const float SkinPatience = 6;

    /// <summary>Where the present skin lies.</summary>
    private string _skinAddress = "";

    /// <summary>The plan's looks, and what they were before others were tried.</summary>
    private (AssetsPaths Worn, AssetsPaths Own)? _simulated;

    /// <summary>Pictures, sounds and views of the plan, once they were needed.</summary>
    public FeatureSkin? skin { get; private set; }

    /// <summary>The plan's own looks are there, not those that replace them.</summary>
    protected bool isPlanSkinWorn => skin != null && _skinAddress == loungeAddress;

    /// <summary>The folder of the feature's own looks, by which all that lies there is called.</summary>
    public virtual string ownLooks => name;

    /// <summary>Whether the skin explains the feature.</summary>
    public bool hasInfo => skin?.viewTemplates.ContainsKey("info") == true;

    /// <summary>Where the plan's looks lie, as its server says it.</summary>
    internal string? loungePath => assetPaths?.loungePath;

    /// <summary>The same as the game finds them.</summary>
    protected internal string loungeAddress => Address(loungePath);

    /// <summary>The feature's picture within a text.</summary>
    public string iconTag => RichTextExtensions.GetSpriteAssetString(assetPaths?.iconImagePath ?? "");

    public string ResolveButtonImagePath() => Address(assetPaths?.buttonImagePath);

    public string ResolveButtonBundlePath() => Address(assetPaths?.buttonBundlePath);

    /// <summary>Dresses what a game shows of the feature in the plan's looks, when they aren't those that it was drawn with.</summary>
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

    /// <summary>Wears another skin until the next plan comes, or <see cref="StopSimulateLocalBundle"/>.</summary>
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
        // Somebody may have changed its files since he saw it last.
        if (!isLoungeOpen)
            skin = null;
        onPlanChanged.Raise();
    }

    /// <summary>Wears again what the plan says.</summary>
    public void StopSimulateLocalBundle()
    {
        if (_simulated is not { } simulated)
            return;
        Reflections.CopyPropertiesTo(simulated.Own, simulated.Worn);
        _simulated = null;
        onPlanChanged.Raise();
    }

    /// <summary>The small picture that stands for what the feature collects.</summary>
    public void LoadIcon(Action<Sprite> onLoaded) =>
        Bg
            .C.assetBundles.LoadSprite(Address(assetPaths?.iconImagePath))
            .Done(onLoaded, error => Bg.ReportError($"{GetType().Name} LoadIcon: {error.Message}"));

    /// <summary>A view of the skin. The log says when it has none of this name.</summary>
    protected Template? FindTemplate(string name) =>
        Find(skin?.viewTemplates, name, "prefab could not be found in skin. prefab name: ");

    /// <inheritdoc cref="FindTemplate"/>
    protected Sprite? FindSprite(string name) =>
        Find(skin?.sprites, name, $"{GetType().Name}: GetSprite: skin does not contain ");

    /// <summary>That of the present plan. One that can't be had, or takes too long, leaves the feature's own looks.</summary>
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
                // Meanwhile there may be another plan.
                if (address != loungeAddress)
                    return LoadSkin();
                _skinAddress = worn;
                return Promise.Resolved(skin = found);
            });
    }

    /// <summary>Any other one, which the lounge doesn't put on.</summary>
    /// <param name="onMissed">It can't be had, and the feature's own looks come in its place.</param>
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
            .SetTimeout(SkinPatience)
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
