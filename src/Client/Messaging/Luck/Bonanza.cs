namespace Kestrune.Client.Messaging;

/// <summary>A game of luck that is ready to be shown.</summary>
/// <param name="obj">The game's view.</param>
/// <param name="logic">The component that runs the game.</param>
public sealed record BonanzaViewModel(
    Node obj,
    FeatureSkin skin,
    LuckPopupConfigModel config,
    BaseLuckPopupLogic logic,
    IMSInteractionZone iZone
);

/// <summary>
/// Makes games of luck from bundles, each with a view and a configuration that names the rules. A bundle that lacks
/// something gives no game.
/// </summary>
public static class Bonanza
{
    /// <summary>The name of the configuration in a bundle.</summary>
    public const string CONFIG_FILE_NAME = "config";

    private static readonly Dictionary<string, Func<BaseLuckPopupLogic>> Logics = new()
    {
        ["roulette"] = () => new BaseLuckPopupLogic_Roulette(),
        ["picker"] = () => new BaseLuckPopupLogic_Picker(),
    };

    public static async IPromise<BonanzaViewModel?> LoadView(IMSInteractionZone? iZone, IMarketingAdapter adapter)
    {
        if (
            iZone == null
            || await LoadBundleAsync(iZone, adapter.remoteAssetManager) is not { } skin
            || LoadConfigJson(skin) is not { } config
            || GetSubtypeLogic(config.logic) is not { } logic
            || FindTemplate(skin, config) is not { } template
        )
            return null;
        var view = template.Create(SceneObjectRef.Loose);
        try
        {
            if (logic.Init(view, iZone, config, adapter))
                return new(view, skin, config, logic, iZone);
        }
        catch (Exception)
        {
            view.Destroy();
            throw;
        }
        view.Destroy();
        return null;
    }

    public static async IPromise<FeatureSkin?> LoadBundleAsync(
        IMSInteractionZone iZone,
        QuillmarRemoteAssetManager remote
    )
    {
        if (await remote.LoadShippedOrRemoteSkin(iZone.Source) is { viewTemplates.Count: > 0 } skin)
            return skin;
        QuillmarLogger.Error("bad");
        return null;
    }

    /// <summary>
    /// Reads the configuration in the bundle of a game of luck or a quest; null when it is missing or isn't a JSON object.
    /// </summary>
    /// <param name="file">The name of the configuration in the bundle.</param>
    public static LuckPopupConfigModel? LoadConfigJson(FeatureSkin skin, string? file = CONFIG_FILE_NAME) =>
        skin.texts.TryGetValue(file ?? "", out var text) ? LuckPopupConfigModel.FromJson(text) : null;

    public static BaseLuckPopupLogic? GetSubtypeLogic(string? subtype)
    {
        if (string.IsNullOrEmpty(subtype))
            return null;
        if (Logics.TryGetValue(subtype, out var create))
            return create();
        QuillmarLogger.Error($"GetSubtypeLogic: can't find logic by name: {subtype}");
        return null;
    }

    internal static Template? FindTemplate(FeatureSkin skin, LuckPopupConfigModel config)
    {
        if (skin.viewTemplates.TryGetValue(config.templateName ?? "", out var template))
            return template;
        QuillmarLogger.Error($"LuckInteractivePopup: can't find prefab in skin. prefab: {config.templateName}");
        return null;
    }
}
