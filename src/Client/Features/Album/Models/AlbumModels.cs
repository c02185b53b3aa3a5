namespace Kestrune.Client.Features.Album;

/// <summary>The size of the prizes in an album that can replace a full one; none for the season's own album.</summary>
public enum eDifficulty
{
    none = -1,
    easy = 0,
    medium = 1,
    hard = 2,
}

/// <summary>What all models of an album have in common: its id, dates and name.</summary>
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

/// <summary>The values of an album that are both in the list of albums and in the album's own message.</summary>
public abstract class PreviewAndProgressAlbumSharedData : AlbumModelBase
{
    public string state { get; set; } = "";

    /// <summary>When the album is announced, in Unix seconds.</summary>
    public long previewDate { get; set; }

    /// <summary>Until when the lobby's album button opens the ended album if no other is running, in Unix seconds.</summary>
    public long postViewDate { get; set; }

    public int clientDisplayOrder { get; set; }

    public int clientAsset { get; set; }

    public AlbumAssetPaths? albumAssetPaths { get; set; }
}

/// <summary>
/// The paths of an album's skin and of its pictures outside the lounge, relative to the root of the remote assets.
/// </summary>
public sealed record AlbumAssetPaths(
    string loungePath = "",
    string trophyImagePath = "",
    string newContentImagePath = "",
    string buttonImagePath = ""
);

/// <summary>An album as the list of all albums describes it.</summary>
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

/// <summary>How many different cards of an album the player has, and how many the album has.</summary>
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

    /// <summary>The best prize that the gift box can hold.</summary>
    public QuillmarGoodsList? giftBestPrizeGoods { get; set; }

    /// <summary>Whether another album may replace this one when its prize is collected.</summary>
    public bool isReactivatable { get; set; }

    /// <summary>The special stickers; null as long as the server has told of none.</summary>
    public AlbumStickersProgressModel? stickersProgressModel { get; set; }
}

/// <summary>The letters that stand for the state of an album, a set or a special sticker.</summary>
public static class AlbumStates
{
    public const string InProgress = "I";

    /// <summary>The player has all cards, but hasn't collected the prize.</summary>
    public const string Complete = "C";

    /// <summary>The prize was collected.</summary>
    public const string Awarded = "A";

    /// <summary>Another album has replaced this one.</summary>
    public const string Replaced = "R";

    /// <summary>The set doesn't take part in this album.</summary>
    public const string NotParticipating = "N";

    /// <summary>The player has the special sticker, but hasn't collected its prize.</summary>
    public const string Owned = "O";

    public static bool IsFull(string? state) => state is Complete or Awarded;
}

/// <summary>The id and the prize of a set. Albums that are only offered to the player tell no more of their sets.</summary>
public class AlbumMinimalSetModel
{
    public int id { get; set; }

    public QuillmarGoodsList? goods { get; set; }
}

/// <summary>A set with its cards.</summary>
public sealed class AlbumSetModel : AlbumMinimalSetModel
{
    public string name { get; set; } = "";

    public string state { get; set; } = "";

    public List<AlbumCardModel> cards { get; set; } = [];

    /// <summary>The number in the names of the set's pictures.</summary>
    public int assetIndex { get; set; }
}

/// <summary>A card of the album, also one that the player doesn't have.</summary>
public sealed class AlbumCardModel
{
    public int id { get; set; }

    /// <summary>The card's place in the set, from 0.</summary>
    public int index { get; set; }

    public int setId { get; set; }

    public int setIndex { get; set; }

    public string name { get; set; } = "";

    /// <summary>The card's rarity, from 1 for the most common cards to 6 for aces.</summary>
    public int rarity { get; set; }

    /// <summary>How many times the player has got this card.</summary>
    public int counter { get; set; }

    /// <summary>Whether the player has got their first copy of the card since the server last described the album.</summary>
    public bool isNew { get; set; }
}

/// <summary>The new state of a set.</summary>
public sealed record AlbumSetStateModel(int id, string state);

/// <summary>All that the client knows of albums.</summary>
public sealed class AlbumFeatureModel
{
    public List<AlbumPreviewModel> previewAlbums { get; set; } = [];

    /// <summary>The album that is shown, which may be a past one.</summary>
    public AlbumProgressModel? currentlyViewedAlbum { get; set; }

    public AlbumProgressModel? currentActiveAlbum { get; set; }

    public AlbumTablePlanConfigModel? tableModel { get; set; }

    public AlbumInventoryModel? inventory { get; set; }

    /// <summary>The last pack that the player has opened since entering the album; null without one.</summary>
    public AlbumOpenPackModel? openPack { get; set; }

    public ReactivationModel? lastReactivationModelSelections { get; set; }

    public int packsAmount { get; set; }

    public int jokersAmount { get; set; }
}
