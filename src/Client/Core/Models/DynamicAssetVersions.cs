namespace Kestrune.Client.Core;

/// <summary>The versions of the remote assets. They are part of the addresses, so that changed assets are downloaded.</summary>
public class DynamicAssetVersions
{
    public const string ALBUM = "collectables-";
    public const string ALBUM_CARDS = "albumCards-";
    public const string ALBUM_INFO = "collectablesInfo-";
    public const string QUEST_DICE = "seasonalDiceQuest";
    public const string QUEST_DICE_GAME = "questDiceGame";
    public const string QUEST_SAGA = "questSaga";
    public const string QUEST_SAGA_GAME = "questSagaGame";
    public const string QUEST_BOARD = "questBoard";
    public const string QUEST_BOARD_GAME = "questBoardGame";
    public const string QUEST_CANNON = "questCannon";
    public const string QUEST_CANNON_GAME = "questCannonGame";
    public const string COMMON_ATLAS = "commonAtlas";
    public const string TROPHY = "trophyAssets";
    public const string LANGUAGES_FOLDER = "langFolder";
    public const string GOODS_3D_BOARD = "board_texture_";
    public const string MINIGAME = "miniGame_0";
    public const string TOPICAL_CHEST = "topical_chest_";
    public const string TOPICAL_POPUP = "topical_popup_";
    public const string ALBUM_BUNDLE = "album_";
    public const string MINIGAME_BUNDLE = "minigame_";
    public const string QUEST_BUNDLE = "quest_";
    public const string ROLL_DICE = "rollDice/coloreddice_";
    public const string PICKER_BUNDLE = "picker_";

    /// <summary>The id of an asset that is the only one of its type.</summary>
    public const string NoId = "-1";

    private const string questAssetsVersion = "2";
    private const string trophiesAssetsVersion = "3";

    public Dictionary<string, string> assetVersionsMap { get; private set; } = [];

    public string platformKey => "and";

    public string remoteQuestsAssetsFolderPath => $"{Root}app_assets/textures/mobile_png/quests/{questAssetsVersion}/";

    public string remoteAssetsFolderPath_Trophies =>
        $"{Root}app_assets/textures/mobile_png/PNG/{trophiesAssetsVersion}/";

    public string remoteAssetsFolderPath_MiniGame => remoteAssetsFolderPath_Trophies;

    public string remoteAssetsFolderPath_Languages => $"{Root}app_assets/lang/";

    public string remoteAssetsFolderPath_3DGoods => $"{Root}app_assets/textures/mobile_png/goods3d/";

    public string remoteAssetsFolderPath_Bundles => $"{Root}platform/orvel_assets/bundles/{platformKey}/";

    private static string Root => Bg.M.view.assetPath.remote;

    /// <exception cref="ArgumentException">An asset is named twice.</exception>
    public void ParseVersionsMap(IEnumerable<KeyValuePair<string, string>>? versions)
    {
        var map = new Dictionary<string, string>();
        foreach (var (asset, version) in versions ?? [])
            map.Add(asset, version);
        assetVersionsMap = map;
    }

    /// <summary>The name of an asset's file, with its version. For the texts, which share a folder, the folder's name.</summary>
    public string GetAssetFileName(string assetType, string id)
    {
        var key =
            id == NoId ? assetType
            : assetType == QUEST_SAGA ? $"{assetType}{id}-6"
            : assetType + id;
        if (!assetVersionsMap.TryGetValue(key, out var version))
            return $"{key}-1";
        return key == LANGUAGES_FOLDER ? version : $"{key}-{version}";
    }
}
