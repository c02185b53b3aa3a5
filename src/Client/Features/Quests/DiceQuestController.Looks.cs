namespace Kestrune.Client.Features.Quests;

/// <summary>The looks of the present quest, which may have pictures and a text of its own from the content server.</summary>
public sealed partial class DiceQuestController
{
    private const string OwnLooks = "quests";

    /// <summary>The most seconds that a player waits for the quest's own looks.</summary>
    private const float SkinTimeout = 6;

    /// <summary>
    /// The quest that gets the points of found bags: the running one, or else the quest of the present game. Null for none.
    /// </summary>
    public QuestModel? boostedQuest => GetRunningDiceQuest() ?? GetDiceQuestById(Bg.M.game.currentDiceQuestId);

    public static string ResolveBundlePath(QuestModel quest) => Address(quest.loungeBundlePath);

    public static string ResolveInGameBundlePath(QuestModel quest) => Address(quest.inGameBundlePath);

    public static string ResolveButtonImagePath(QuestModel quest) => Address(quest.buttonImagePath);

    /// <summary>Puts a quest's own pictures into a view. If they are missing or late, the view stays as it is.</summary>
    /// <param name="path">The address of the skin with the pictures; empty for none.</param>
    /// <returns>The skin's text in the player's language; empty when it has none.</returns>
    public static IPromise<string> Dress(Node view, string path) =>
        path == "" || FeatureSkin.NameOf(path) == OwnLooks
            ? Promise.Resolved("")
            : Bg
                .C.assetBundles.GetAllAssets(path)
                .SetTimeout(SkinTimeout)
                .Then(skin =>
                {
                    if (!view.IsDestroyed)
                        ImageUtils.PopulateDynamicImages(view, skin.sprites);
                    return skin.bundleTextMap?.GetText(Bg.M.text.lang?.iso ?? "") ?? "";
                })
                .Catch(error =>
                {
                    Bg.ReportError($"The quest wears its usual looks: {error.Message}");
                    return "";
                });

    /// <summary>
    /// Loads the icon of the quest for which the player finds bags with points in games. The callback isn't called when there is
    /// no quest or icon.
    /// </summary>
    public void GetQuestBoostImage(Action<Sprite> callback)
    {
        if (boostedQuest is not { } quest)
            Bg.ReportError($"{nameof(DiceQuestController)}: GetQuestBoostImage: No active quest");
        else if (quest.boostIconPath == "")
            Bg.ReportError("GetQuestBoostImage boostIconPath is null or empty");
        else
            Bg.C.assetBundles.LoadSprite(Address(quest.boostIconPath))
                .Done(callback, error => Bg.ReportError($"GetQuestBoostImage: {error.Message}"));
    }

    private static string Address(string path) => path == "" ? "" : Bg.C.dynamicAssets.ResolveUploaderBundlePath(path);
}
