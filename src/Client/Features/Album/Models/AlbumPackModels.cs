namespace Kestrune.Client.Features.Album;

/// <summary>The player's jokers, and the packs that they haven't opened yet.</summary>
public sealed class AlbumInventoryModel
{
    public const int Rarities = 6;

    /// <summary>The packs by rarity, the lowest first.</summary>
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

/// <summary>The player's packs of one rarity.</summary>
public sealed class AlbumPackInventoryModel
{
    /// <summary>The rarity of the pack, which at least one of its cards has.</summary>
    public int maxRarity { get; init; }

    public int packsAmount { get; set; }

    /// <summary>How many of the packs also hold bingo balls.</summary>
    public int bingoPacksAmount { get; set; }
}

/// <summary>A joker, which can replace a missing card.</summary>
/// <param name="maxRarity">The highest rarity of a card that the joker can replace.</param>
/// <param name="endDate">When the joker ends, in Unix seconds; 0 for never.</param>
public sealed record AlbumJokerInventoryModel(int id, int maxRarity, long endDate);

/// <summary>What is known of a pack apart from its cards.</summary>
public class AlbumPackDataModel
{
    public int id { get; set; }

    public int maxRarity { get; set; }

    public int numOfCardsInPack { get; set; }

    /// <summary>The number of extra cards that the pack holds besides its usual ones.</summary>
    public int bonusCards { get; set; }

    /// <summary>By how much the rarity of the pack was raised.</summary>
    public int bonusRarity { get; set; }

    public bool isAceBoost { get; set; }

    /// <summary>Whether the opened pack also held bingo balls.</summary>
    public bool isBingo => additionalItems.Exists(item => item.type == eAdditionalPackItemType.bingo);

    public List<AdditionalPackItem> additionalItems { get; set; } = [];
}

/// <summary>What a pack can hold besides cards.</summary>
public enum eAdditionalPackItemType
{
    none = 0,
    bingo = 1,
}

/// <summary>Something in a pack that belongs to another feature, such as bingo balls.</summary>
public sealed record AdditionalPackItem(eAdditionalPackItemType type, int quantity);

/// <summary>A pack or a joker that a game has brought.</summary>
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

    /// <summary>The number of the pack's picture.</summary>
    public string spriteId => $"{maxRarity + (isJoker ? JokerSprites : 0)}";
}

/// <summary>The content of an opened pack, and the state of the album afterwards.</summary>
public sealed class AlbumOpenPackModel
{
    public AlbumPackDataModel packDataModel { get; set; } = new();

    public List<AlbumSetStateModel> setStates { get; set; } = [];

    public List<AlbumCardDrawingModel> obtainedCards { get; set; } = [];

    public string albumState { get; set; } = "";

    public int openGiftBalance { get; set; }

    public CardsProgressionModel cardProgression { get; set; } = new(0, 0);
}

/// <summary>A card that the player has got from a pack.</summary>
public sealed class AlbumCardDrawingModel
{
    public int cardId { get; set; }

    public int setId { get; set; }

    public bool isNew { get; set; }

    /// <summary>Whether the card came in addition to the pack's usual ones.</summary>
    public bool isCardBoom { get; set; }
}

/// <summary>The answer to the use of a joker.</summary>
public sealed class AlbumUseJokerModel
{
    public int albumId { get; set; }

    public int jokerId { get; set; }

    /// <summary>The card that the joker has become; -1 when it became stars for the gift box.</summary>
    public int cardId { get; set; }

    public List<AlbumSetStateModel> setStates { get; set; } = [];

    public string albumState { get; set; } = "";

    public CardsProgressionModel cardProgression { get; set; } = new(0, 0);

    public int openGiftBalance { get; set; } = -1;

    public int openGiftDelta { get; set; } = -1;

    public int maxRarity { get; set; }
}
