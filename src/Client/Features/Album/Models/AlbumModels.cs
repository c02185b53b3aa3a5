namespace Kestrune.Client.Features.Album;

/// <summary>How hard an album is to fill; its name ends with it.</summary>
public enum eDifficulty
{
    none = -1,
    easy = 0,
    medium = 1,
    hard = 2,
}

/// <summary>What every album has.</summary>
public abstract class AlbumModelBase
{
    public int id { get; set; }

    public long startDate { get; set; }

    public long endDate { get; set; }

    public string name { get; set; } = "";

    public eDifficulty difficulty =>
        name.ToLowerInvariant() switch
        {
            var low when low.EndsWith("easy", StringComparison.Ordinal) => eDifficulty.easy,
            var low when low.EndsWith("medium", StringComparison.Ordinal) => eDifficulty.medium,
            var low when low.EndsWith("hard", StringComparison.Ordinal) => eDifficulty.hard,
            _ => eDifficulty.none,
        };
}

/// <summary>What the list of albums tells of one, and the album itself, too.</summary>
public abstract class PreviewAndProgressAlbumSharedData : AlbumModelBase
{
    public string state { get; set; } = "";

    /// <summary>From when on it is announced.</summary>
    public long previewDate { get; set; }

    /// <summary>Until when it can still be looked at.</summary>
    public long postViewDate { get; set; }

    public int clientDisplayOrder { get; set; }

    public int clientAsset { get; set; }

    public AlbumAssetPaths? albumAssetPaths { get; set; }
}

/// <summary>Where the pictures of an album lie.</summary>
public sealed record AlbumAssetPaths(
    string loungePath = "",
    string trophyImagePath = "",
    string newContentImagePath = "",
    string buttonImagePath = ""
);

/// <summary>An album in the list of all.</summary>
public sealed class AlbumPreviewModel : PreviewAndProgressAlbumSharedData
{
    public AlbumPreviewModel() { }

    public AlbumPreviewModel(AlbumProgressModel album, int cardsThreshold)
    {
        (id, name, startDate, endDate) = (album.id, album.name, album.startDate, album.endDate);
        (state, previewDate, postViewDate) = (album.state, album.previewDate, album.postViewDate);
        (clientDisplayOrder, clientAsset) = (album.clientDisplayOrder, album.clientAsset);
        albumAssetPaths = album.albumAssetPaths;
        cardProgression = new(0, cardsThreshold);
    }

    public CardsProgressionModel cardProgression { get; set; } = new(0, 0);
}

/// <summary>How many different cards there are of how many.</summary>
public sealed record CardsProgressionModel(int cardsBalance, int cardsThreshold);

/// <summary>An album with all its sets, and its gift box.</summary>
public sealed class AlbumProgressModel : PreviewAndProgressAlbumSharedData
{
    public QuillmarGoodsList? goods { get; set; }

    public int openGiftBalance { get; set; }

    public int openGiftThreshold { get; set; }

    public long giftsCooldownEndDate { get; set; }

    public List<AlbumSetModel> sets { get; set; } = [];

    public Dictionary<int, AlbumSetModel> setIdMap { get; } = [];

    public Dictionary<int, AlbumCardModel> cardIdMap { get; } = [];

    public int giftLevel { get; set; }

    public int giftLevelBalance { get; set; }

    public int giftLevelThreshold { get; set; }

    /// <summary>The best that the gift box can hold.</summary>
    public QuillmarGoodsList? giftBestPrizeGoods { get; set; }

    /// <summary>Whether another album may take its place once its prize is collected.</summary>
    public bool isReactivatable { get; set; }

    /// <summary>None while no stickers can be won.</summary>
    public AlbumStickersProgressModel? stickersProgressModel { get; set; }
}

/// <summary>Letters for how far an album or a set is.</summary>
public static class AlbumStates
{
    public const string InProgress = "I";

    /// <summary>Full; the prize waits.</summary>
    public const string Complete = "C";

    /// <summary>The prize was collected.</summary>
    public const string Awarded = "A";

    /// <summary>Another album has taken its place.</summary>
    public const string Replaced = "R";

    /// <summary>The set doesn't take part.</summary>
    public const string NotParticipating = "N";

    /// <summary>A sticker that the player has.</summary>
    public const string Owned = "O";

    public static bool IsFull(string? state) => state is Complete or Awarded;
}

/// <summary>A set with no more than its prize.</summary>
public class AlbumMinimalSetModel
{
    public int id { get; set; }

    public QuillmarGoodsList? goods { get; set; }
}

public sealed class AlbumSetModel : AlbumMinimalSetModel
{
    public string name { get; set; } = "";

    public string state { get; set; } = "";

    public List<AlbumCardModel> cards { get; set; } = [];

    /// <summary>Which pictures it has.</summary>
    public int assetIndex { get; set; }
}

public sealed class AlbumCardModel
{
    public int id { get; set; }

    /// <summary>Its place in the set.</summary>
    public int index { get; set; }

    public int setId { get; set; }

    public int setIndex { get; set; }

    public string name { get; set; } = "";

    /// <summary>From 1 to 6, the aces.</summary>
    public int rarity { get; set; }

    /// <summary>How many the player has of it.</summary>
    public int counter { get; set; }

    /// <summary>It has come since the album was opened.</summary>
    public bool isNew { get; set; }
}

/// <summary>A set's new letter.</summary>
public sealed record AlbumSetStateModel(int id, string state);

/// <summary>All that the client knows of albums.</summary>
public sealed class AlbumFeatureModel
{
    public List<AlbumPreviewModel> previewAlbums { get; set; } = [];

    /// <summary>The one on show; it may be a past one.</summary>
    public AlbumProgressModel? currentlyViewedAlbum { get; set; }

    public AlbumProgressModel? currentActiveAlbum { get; set; }

    public AlbumTablePlanConfigModel? tableModel { get; set; }

    public AlbumInventoryModel? inventory { get; set; }

    /// <summary>What was in the pack that was opened last.</summary>
    public AlbumOpenPackModel? openPack { get; set; }

    public ReactivationModel? lastReactivationModelSelections { get; set; }

    public int packsAmount { get; set; }

    public int jokersAmount { get; set; }
}
