namespace Kestrune.Client.Features.Album;

/// <summary>Kinds of prizes; those of a higher number are shown first.</summary>
public enum eCollectType
{
    album = 0,
    stickerAndAlbum = 1,
    set = 2,
    sticker = 3,
    stickerAndSet = 4,
}

/// <summary>A prize that was paid.</summary>
/// <param name="id">Of the set.</param>
public sealed record AlbumCollectModel(eCollectType type, QuillmarGoodsList goods, long coinsBalance, int id = 0);

/// <summary>A prize that waits to be collected.</summary>
/// <param name="index">Of the set, whose sticker has the same.</param>
/// <param name="mainGoods">All of it.</param>
/// <param name="stickerGoods">What stickers add to it.</param>
/// <param name="otherGoods">What it would be without them.</param>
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

/// <summary>What was in the gift box, and how it goes on.</summary>
public sealed class AlbumOpenGiftModel
{
    public int albumId { get; set; }

    public QuillmarGoodsList receivedGoods { get; set; } = new();

    /// <summary>What was in the others.</summary>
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

/// <summary>Albums that may take the place of a finished one.</summary>
public sealed class ReactivationModel
{
    public List<AlbumReactivationModel> reactivationAlbums { get; set; } = [];

    public long minEndDate { get; set; }

    /// <summary>Days that the player gains at least.</summary>
    public long minDaysDelta { get; set; }
}

public sealed class AlbumReactivationModel : AlbumModelBase
{
    public QuillmarGoodsList goods { get; set; } = new();

    public List<AlbumMinimalSetModel> sets { get; set; } = [];
}

public sealed record AlbumAssignedNewAlbumModel(int completedAlbumId, int newlyReactivateAlbumId);

/// <summary>For some time each set also has a sticker, which adds to its prize.</summary>
public sealed class AlbumStickersProgressModel
{
    public List<StickerSetModel> stickersSets { get; set; } = [];

    /// <summary>For having them all.</summary>
    public QuillmarGoodsList? stickerAlbumPrize { get; set; }

    public long stickersEndDate { get; set; }
}

public sealed class StickerSetModel
{
    public QuillmarGoodsList? goods { get; set; }

    public string state { get; set; } = "";
}

public sealed record AlbumCollectSetStickersModel(
    int setIndex,
    QuillmarGoodsList stickerPrize,
    QuillmarGoodsList? setPrize
);

public sealed record AlbumCollectAlbumStickerModel(QuillmarGoodsList stickerPrize, QuillmarGoodsList albumPrize);
