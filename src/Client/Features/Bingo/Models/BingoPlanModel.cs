namespace Kestrune.Client.Features.Bingo;

/// <summary>A plan of the bingo, with the number of cards that have to be collected for its prize.</summary>
public sealed class BingoPlanModel : FeaturePlan<BingoProgressModel>
{
    public int totalTiersRequired { get; set; }

    /// <summary>How many balls are drawn at once in a draw of several balls.</summary>
    public int multiBallAmount { get; set; }

    public QuillmarGoodsList planJackpot { get; set; } = new();

    /// <summary>How many balls the player has; no longer updated once the progress is known.</summary>
    public int bingoItemsBalance { get; set; }

    /// <summary>How many balls a single draw costs; used until the progress is known.</summary>
    public int singleBallDrawCost { get; set; }
}

/// <summary>The player's progress: the cards, and all that helps to fill them.</summary>
public sealed class BingoProgressModel
{
    /// <summary>The player has collected all cards that the plan asks for, and the plan's prize waits.</summary>
    public const string STATE_COMPLETE = "C";

    /// <summary>The plan's prize was paid, and the player can fill further cards without end.</summary>
    public const string STATE_LOOP = "R";

    public string planState { get; set; } = "";

    public int gemsBalance { get; set; }

    public int bingoItemsBalance { get; set; }

    public int singleBallDrawCost { get; set; }

    public int multipleBallsDrawCost { get; set; }

    /// <summary>How many cards the player has collected in this plan.</summary>
    public int currentNumberOfTiers { get; set; }

    public List<BingoTierModel> tiers { get; set; } = [];

    public List<BingoMiniTierModel> miniTiers { get; set; } = [];

    public int duplicationBarPoints { get; set; }

    public int duplicationBarThreshold { get; set; }

    /// <summary>The name of the booster or crate that the bar for repeated numbers pays when it is full.</summary>
    public string? currentBarBooster { get; set; }

    public int currentBarBoosterQuantity { get; set; }

    /// <summary>The name of the booster or crate that the bar for repeated numbers pays after the present one.</summary>
    public string? nextBarBooster { get; set; }

    public Dictionary<string, int> boostersInventory { get; set; } = [];

    /// <summary>Whether the player has seen the introduction.</summary>
    public bool completedFtue { get; set; }

    /// <summary>The balls that the introduction gives. The player's number of balls already contains them.</summary>
    public int ftueAwardedBingoItems { get; set; }
}
