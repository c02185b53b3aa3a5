namespace Kestrune.Client.Features.Album;

/// <summary>Packs that wait to be opened, and jokers.</summary>
public sealed class AlbumInventoryModel
{
    public const int Rarities = 6;

    /// <summary>One entry for each rarity, the lowest first.</summary>
    public List<AlbumPackInventoryModel> packs { get; } =
    [.. Enumerable.Range(1, Rarities).Select(rarity => new AlbumPackInventoryModel { maxRarity = rarity })];

    public SortedDictionary<int, List<AlbumJokerInventoryModel>> jokers { get; } =
        new()
        {
            [4] = [],
            [5] = [],
            [6] = [],
        };
}

public sealed class AlbumPackInventoryModel
{
    /// <summary>The best card that can be in such a pack.</summary>
    public int maxRarity { get; init; }

    public int packsAmount { get; set; }

    /// <summary>How many of them also hold something for the bingo.</summary>
    public int bingoPacksAmount { get; set; }
}

/// <summary>A card for a missing one.</summary>
/// <param name="maxRarity">The best card for which it stands.</param>
/// <param name="endDate">0 for one that stays.</param>
public sealed record AlbumJokerInventoryModel(int id, int maxRarity, long endDate);

/// <summary>A pack, as far as it can be told from outside.</summary>
public class AlbumPackDataModel
{
    public int id { get; set; }

    public int maxRarity { get; set; }

    public int numOfCardsInPack { get; set; }

    /// <summary>Cards more than usual.</summary>
    public int bonusCards { get; set; }

    /// <summary>By how much the rarity was raised.</summary>
    public int bonusRarity { get; set; }

    public bool isAceBoost { get; set; }

    /// <summary>Whether it also holds something for the bingo.</summary>
    public bool isBingo => additionalItems.Exists(item => item.type == eAdditionalPackItemType.bingo);

    public List<AdditionalPackItem> additionalItems { get; set; } = [];
}

public enum eAdditionalPackItemType
{
    none = 0,
    bingo = 1,
}

/// <summary>What a pack brings another feature.</summary>
public sealed record AdditionalPackItem(eAdditionalPackItemType type, int quantity);

/// <summary>A pack that a game has brought.</summary>
public class AlbumAwardPackModel : AlbumPackDataModel
{
    private const int JokerSprites = 10;

    public int userId { get; set; }

    public long gameId { get; set; }

    public int albumId { get; set; }

    public int packId { get; set; }

    public bool isJoker { get; set; }

    public long endDate { get; set; }

    public bool isCardBoom => bonusCards > 0;

    public bool isBonusRarity => bonusRarity > 0;

    /// <summary>Which picture of a pack it has.</summary>
    public string spriteId => $"{maxRarity + (isJoker ? JokerSprites : 0)}";
}

/// <summary>What was in a pack, and what has come of it.</summary>
public sealed class AlbumOpenPackModel
{
    public AlbumPackDataModel packDataModel { get; set; } = new();

    public List<AlbumSetStateModel> setStates { get; set; } = [];

    public List<AlbumCardDrawingModel> obtainedCards { get; set; } = [];

    public string albumState { get; set; } = "";

    public int openGiftBalance { get; set; }

    public CardsProgressionModel cardProgression { get; set; } = new(0, 0);
}

public sealed class AlbumCardDrawingModel
{
    public int cardId { get; set; }

    public int setId { get; set; }

    public bool isNew { get; set; }

    /// <summary>One of the cards more than usual.</summary>
    public bool isCardBoom { get; set; }
}

/// <summary>What has become of a joker.</summary>
public sealed class AlbumUseJokerModel
{
    public int albumId { get; set; }

    public int jokerId { get; set; }

    /// <summary>-1 when it became stars for the gift box.</summary>
    public int cardId { get; set; }

    public List<AlbumSetStateModel> setStates { get; set; } = [];

    public string albumState { get; set; } = "";

    public CardsProgressionModel cardProgression { get; set; } = new(0, 0);

    public int openGiftBalance { get; set; } = -1;

    public int openGiftDelta { get; set; } = -1;

    public int maxRarity { get; set; }
}
