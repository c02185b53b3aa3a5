namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// The part of the village's controller that finds and opens the lounge's views, and finds pictures and templates in its skins.
/// </summary>
public abstract partial class BaseCraftingController
{
    private const string VillageBackground = "villageBg";
    private const string MainFtue = "CraftingMainFtue";
    private const string Icon = "icon_";

    /// <summary>The skin of the village on show; null until one is loaded.</summary>
    public FeatureSkin? tierSkin { get; private set; }

    public ISlotsView? GetSlotsView() => GetSubView<ISlotsView>();

    public IRaidViewHandler? GetRaidViewHandler() => GetSubView<IRaidViewHandler>();

    public IAttackViewHandler? GetAttackViewHandler() => GetSubView<IAttackViewHandler>();

    public IBuildingGroup? GetBuildingGroup() => GetSubView<IBuildingGroup>();

    public IBuildingDialogGroup? GetDialogGroupView() => GetSubView<IBuildingDialogGroup>();

    public ITierProgressBar? GetTierProgressBar() => GetSubView<ITierProgressBar>();

    public CraftingFeatureCameraView? GetCameraView() => GetSubView<CraftingFeatureCameraView>();

    /// <summary>The nodes in which the buildings stand.</summary>
    public IReadOnlyList<Node> GetBuildingContainers() => GetSubView<IVillageBackground>()?.GetBuildingAnchors() ?? [];

    public void OpenMap()
    {
        GetSubView<ICraftingMap>()?.ShowView();
        onMapOpen.Raise();
    }

    public void OpenNews()
    {
        GetSubView<ICraftingNewsFeed>()?.ShowView();
        onNewsFeedOpen.Raise();
    }

    public void OpenStore()
    {
        GetSlotsView()?.SetAutoFalse();
        GetSubView<IStoreCardGroup>()?.ShowView();
    }

    public void CloseNews() => GetSubView<ICraftingNewsFeed>()?.HideView();

    public void FadeOutUI()
    {
        if (GetSubView<ILoungeFade>() is { } around)
            baseFeature.StartRoutine(around.FadeOut());
    }

    public void FadeInUI()
    {
        if (GetSubView<ILoungeFade>() is { } around)
            baseFeature.StartRoutine(around.FadeIn());
    }

    public Sprite? GetSprite(string key)
    {
        if (Find(skin => skin.sprites, key) is { } sprite)
            return sprite;
        QuillmarLogger.Error($"{GetType().Name}: GetSprite: skin does not contain {key}");
        return null;
    }

    /// <summary>
    /// The picture of a building; null in a village without such pictures, whose buildings a <see cref="BuildingPainter"/>
    /// paints.
    /// </summary>
    /// <param name="number">The number of the building, from 1.</param>
    /// <param name="level">The level of the building, from 0 to 5.</param>
    public Sprite? GetBuildingSprite(int number, int level) =>
        Find(skin => skin.sprites, $"building_0{number}_0{level}");

    /// <param name="index">The number of the building, from 0.</param>
    public Template? GetBuildingTemplate(int index) => Find(skin => skin.viewTemplates, $"building_{index + 1}");

    public Template? GetBackgroundTemplate()
    {
        var template = Find(skin => skin.viewTemplates, VillageBackground);
        if (template == null)
            QuillmarLogger.Error($"no background object found with name: {VillageBackground}");
        return template;
    }

    public Template? GetMainFtueTemplate() => skin?.viewTemplates.GetValueOrDefault(MainFtue);

    /// <summary>The pictures on the slot machine's reels, each with its name.</summary>
    public IReadOnlyList<KeyValuePair<string, Sprite>> GetSpritesForSlot() =>
        Icons(tierSkin) is { Count: > 0 } own ? own : Icons(skin);

    private static List<KeyValuePair<string, Sprite>> Icons(FeatureSkin? skin) =>
        skin?.sprites.Where(sprite => sprite.Key.StartsWith(Icon, StringComparison.Ordinal)).ToList() ?? [];

    private T? Find<T>(Func<FeatureSkin, Dictionary<string, T>> things, string key)
        where T : class =>
        (tierSkin == null ? null : things(tierSkin).GetValueOrDefault(key))
        ?? (skin == null ? null : things(skin).GetValueOrDefault(key));

    /// <summary>Loads the skin of a village; null when it can't be loaded.</summary>
    private async IPromise<FeatureSkin?> AsyncLoadTierSkin(string? path)
    {
        if (string.IsNullOrEmpty(path))
            return null;
        try
        {
            return await LoadAssets(Address(path)).SetTimeout(SkinTimeout);
        }
        catch (Exception error)
        {
            Bg.ReportError($"{GetType().Name} has no looks for {path}: {error.Message}");
            return null;
        }
    }
}
