namespace Kestrune.Client.Features.Bingo;

/// <summary>A plan of the bingo: so many cards have to be collected for its prize.</summary>
public sealed class BingoPlanModel : FeaturePlan<BingoProgressModel>
{
    public int totalTiersRequired { get; set; }

    /// <summary>Balls of a multiple draw.</summary>
    public int multiBallAmount { get; set; }

    public QuillmarGoodsList planJackpot { get; set; } = new();

    /// <summary>What the player has until his progress is known.</summary>
    public int bingoItemsBalance { get; set; }

    /// <inheritdoc cref="bingoItemsBalance"/>
    public int singleBallDrawCost { get; set; }
}

/// <summary>The player's cards, and all that helps to fill them.</summary>
public sealed class BingoProgressModel
{
    /// <summary>All cards are collected, and the plan's prize waits.</summary>
    public const string STATE_COMPLETE = "C";

    /// <summary>The prize was paid; cards go on without end.</summary>
    public const string STATE_LOOP = "R";

    public string planState { get; set; } = "";

    public int gemsBalance { get; set; }

    public int bingoItemsBalance { get; set; }

    public int singleBallDrawCost { get; set; }

    public int multipleBallsDrawCost { get; set; }

    /// <summary>Cards collected so far.</summary>
    public int currentNumberOfTiers { get; set; }

    public List<BingoTierModel> tiers { get; set; } = [];

    public List<BingoMiniTierModel> miniTiers { get; set; } = [];

    public int duplicationBarPoints { get; set; }

    public int duplicationBarThreshold { get; set; }

    /// <summary>What the full bar pays.</summary>
    public string? currentBarBooster { get; set; }

    public int currentBarBoosterQuantity { get; set; }

    /// <summary>What it pays the time after.</summary>
    public string? nextBarBooster { get; set; }

    public Dictionary<string, int> boostersInventory { get; set; } = [];

    /// <summary>The player has seen how it goes.</summary>
    public bool completedFtue { get; set; }

    /// <summary>What he was given to begin with.</summary>
    public int ftueAwardedBingoItems { get; set; }
}
