namespace Kestrune.Client.Core;

/// <summary>Builds the addresses of remote assets, most of them with a version, and loads sheets of pictures.</summary>
public class DynamicAssetsController
{
    private const int SettingsView = 1;

    private readonly SheetLoader _sheets = new();

    private static DynamicAssetVersions Versions => Bg.M.dynamicAssetVersions;

    private static string Images => Bg.M.view.remoteImagesFolderPath;

    /// <summary>The full address of the remote asset at a path.</summary>
    public string ResolveUploaderBundlePath(string path) => Bg.M.view.assetPath.remote + path;

    public string ResolveBundlePath(string bundleName, string id = DynamicAssetVersions.NoId) =>
        Versions.remoteAssetsFolderPath_Bundles + Versions.GetAssetFileName(bundleName, id);

    public string ResloveDynamicLanguagePath(string iso) =>
        $"{Versions.remoteAssetsFolderPath_Languages}{FileName(DynamicAssetVersions.LANGUAGES_FOLDER)}/textmap_{iso}.xml";

    public string ResolveCommonAtlasPath() =>
        Versions.remoteAssetsFolderPath_Trophies + FileName(DynamicAssetVersions.COMMON_ATLAS);

    public string ResolveDynamicTrophiesPath() =>
        Versions.remoteAssetsFolderPath_Trophies + FileName(DynamicAssetVersions.TROPHY);

    public string ResolveDynamic3DGoodsBoardPath(int id) =>
        Versions.remoteAssetsFolderPath_3DGoods
        + Versions.GetAssetFileName(DynamicAssetVersions.GOODS_3D_BOARD, $"{id}");

    public string ResolveDiceIconPath(int diceId, int viewType) =>
        Icon(viewType == SettingsView ? "diceSettings" : "diceTrophies", $"dice_{diceId}");

    public string ResolveCupIconPath(int cupId) => Icon("cups", $"cup_{cupId}");

    public string ResolveRingIconPath(int ringId) => Icon("trophyRings", $"ring_{ringId}");

    public string ResolveTrophyBoardIconPath(int boardId) => Icon("trophyBoards", $"board_icon_{boardId}");

    /// <summary>The address of the gift calendar's background.</summary>
    public string ResolveGiftCalendarPath() =>
        $"{Images}giftCalendar/1/giftCalendar_BG-{VersionOf("giftCalendar_bg")}.png";

    public string ResolveRollDiceBundlePath(int diceId) => Bundle("rollDice", $"coloreddice_{diceId}");

    public string ResolveBoardAtlasBundlePath(int boardId, AspectRatio aspectRatio) =>
        Bundle($"boards/{aspectRatio.name}", $"board_{boardId}");

    /// <summary>Downloads the latest texts of a language from the server.</summary>
    public IPromise<string> GetLanguageFile(string iso)
    {
        var address = ResloveDynamicLanguagePath(iso);
        Bg.Report($"Loading Dynamic Lang at path:{address}");
        return LoaderTools.LoadTextFile(address);
    }

    /// <param name="textureAtlasURL">The address of the picture, without ".png".</param>
    public IPromise<Sprite> LoadTexture(string textureAtlasURL) =>
        textureAtlasURL == ""
            ? Promise.Rejected<Sprite>(new ArgumentException("texture atlas url is empty"))
            : LoaderTools.LoadSprite($"{textureAtlasURL}.png", null, ImageCache.Full);

    /// <summary>Loads the pictures of goods that are newer than this version of the game.</summary>
    public IPromise<TexturePackerSkin> GetCommonAtlas() => LoadTexturePackerSkin(ResolveCommonAtlasPath());

    /// <param name="textureAtlasURL">The address of the sheet and its description, without ".png" and ".xml".</param>
    public IPromise<TexturePackerSkin> LoadTexturePackerSkin(string textureAtlasURL) =>
        _sheets.Load(textureAtlasURL, ImageCache.Disk);

    private static string FileName(string asset) => Versions.GetAssetFileName(asset, DynamicAssetVersions.NoId);

    private static string Icon(string folder, string name) => $"{Images}{folder}/{VersionOf(folder)}/{name}.png";

    private static string Bundle(string folder, string name) =>
        $"{Versions.remoteAssetsFolderPath_Bundles}{folder}/{name}-{VersionOf(name)}";

    private static string VersionOf(string key) => Versions.assetVersionsMap.GetValueOrDefault(key, "1");
}
