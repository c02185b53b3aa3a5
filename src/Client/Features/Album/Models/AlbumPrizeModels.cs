namespace Kestrune.Client.Features.Album;

/// <summary>The kinds of prizes in the album. Those with a higher number are shown first.</summary>
public enum eCollectType
{
    album = 0,
    stickerAndAlbum = 1,
    set = 2,
    sticker = 3,
    stickerAndSet = 4,
}

/// <summary>A prize of the album that the player has collected.</summary>
/// <param name="id">The id of the set; 0 for the album's prize.</param>
public sealed record AlbumCollectModel(eCollectType type, QuillmarGoodsList goods, long coinsBalance, int id = 0);

/// <summary>A prize of the album that waits to be collected.</summary>
/// <param name="index">The index of the set and of its special sticker; 0 for the album's prize.</param>
/// <param name="mainGoods">The whole prize.</param>
/// <param name="stickerGoods">The special stickers' part of a prize that has two parts; null in other prizes.</param>
/// <param name="otherGoods">The other part of a prize that has two parts; null in other prizes.</param>
public sealed record AlbumAwaitingCollectionModel(
    eCollectType type,
    int index,
    QuillmarGoodsList mainGoods,
    QuillmarGoodsList? stickerGoods = null,
    QuillmarGoodsList? otherGoods = null
) : IComparable<AlbumAwaitingCollectionModel>
{
    public int CompareTo(AlbumAwaitingCollectionModel? other) =>
        other == null ? 1
        : type == other.type ? index.CompareTo(other.index)
        : other.type.CompareTo(type);
}

/// <summary>The content of an opened gift box, and the state of the next one.</summary>
public sealed class AlbumOpenGiftModel
{
    public int albumId { get; set; }

    public QuillmarGoodsList receivedGoods { get; set; } = new();

    /// <summary>The content of the boxes that the player didn't choose.</summary>
    public List<QuillmarGoodsList> remainingGoods { get; set; } = [];

    public int openGiftBalance { get; set; }

    public int openGiftThreshold { get; set; }

    public long giftsCooldownEndDate { get; set; }

    public int giftLevel { get; set; }

    public int giftLevelBalance { get; set; }

    public int giftLevelThreshold { get; set; }

    public QuillmarGoodsList? giftBestPrizeGoods { get; set; }

    public long coinsBalance { get; set; }
}

/// <summary>The albums that may replace a finished one.</summary>
public sealed class ReactivationModel
{
    public List<AlbumReactivationModel> reactivationAlbums { get; set; } = [];

    public long minEndDate { get; set; }

    /// <summary>How many days after the finished album the first of the offered ones ends; 0 when this isn't known.</summary>
    public long minDaysDelta { get; set; }
}

/// <summary>An album that the player can choose after finishing another.</summary>
public sealed class AlbumReactivationModel : AlbumModelBase
{
    public QuillmarGoodsList goods { get; set; } = new();

    public List<AlbumMinimalSetModel> sets { get; set; } = [];
}

/// <summary>The answer to the choice of an album that follows a finished one.</summary>
public sealed record AlbumAssignedNewAlbumModel(int completedAlbumId, int newlyReactivateAlbumId);

/// <summary>An album's special stickers: for a limited time, each set has one that adds to the set's prize.</summary>
public sealed class AlbumStickersProgressModel
{
    public List<StickerSetModel> stickersSets { get; set; } = [];

    /// <summary>The prize for having all special stickers.</summary>
    public QuillmarGoodsList? stickerAlbumPrize { get; set; }

    public long stickersEndDate { get; set; }
}

/// <summary>The special sticker of a set, and its prize.</summary>
public sealed class StickerSetModel
{
    public QuillmarGoodsList? goods { get; set; }

    public string state { get; set; } = "";
}

/// <summary>
/// The goods paid for a set's special sticker, and for the full set if these weren't paid before.
/// </summary>
public sealed record AlbumCollectSetStickersModel(
    int setIndex,
    QuillmarGoodsList stickerPrize,
    QuillmarGoodsList? setPrize
);

/// <summary>What the player has got for all special stickers and for the full album.</summary>
public sealed record AlbumCollectAlbumStickerModel(QuillmarGoodsList stickerPrize, QuillmarGoodsList albumPrize);
