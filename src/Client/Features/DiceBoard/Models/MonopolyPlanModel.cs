namespace Kestrune.Client.Features.DiceBoard;

/// <summary>A plan of the dice board: several tiers, each with a boss to beat, and a prize for all of them.</summary>
public sealed class MonopolyPlanModel : FeaturePlan<MonopolyProgressModel>
{
    /// <summary>How many rolls the player has.</summary>
    public int diceBalance { get; set; }

    /// <summary>What the chests of the go bar can hold; null or empty when the server doesn't tell.</summary>
    public List<ChestGoods>? goLegend { get; set; }

    /// <summary>How many rolls the player wins for filling the dice board's bar in a game.</summary>
    public int diceAmountToBeAwarded { get; set; }
}

/// <summary>What a chest of one rarity can hold. Chests compare by their rarity.</summary>
public sealed record ChestGoods(int chestRarity, QuillmarGoodsList goods) : IComparable<ChestGoods>
{
    public int CompareTo(ChestGoods? other) => other is null ? 1 : chestRarity.CompareTo(other.chestRarity);
}

/// <summary>The player's progress on the board.</summary>
public sealed class MonopolyProgressModel
{
    /// <summary>The state of a plan that isn't won yet, or of a tier that has no prize to collect.</summary>
    public const string STATE_PLAYING = "I";

    /// <summary>The state of a won tier or plan whose prize can be collected.</summary>
    public const string STATE_COMPLETE = "C";

    /// <summary>The state of a plan whose prize was collected, and whose tiers go on without end.</summary>
    public const string STATE_LOOP = "R";

    public string tierState { get; set; } = "";

    public string planState { get; set; } = "";

    /// <summary>The number of the player's present tier, from 1.</summary>
    public int currentTier { get; set; }

    public int tiersAmount { get; set; }

    /// <summary>How many rolls the player has.</summary>
    public int diceAmount { get; set; }

    public int playerCurrentTile { get; set; }

    public int bossMaxHealth { get; set; }

    public int bossAccumulatedDamage { get; set; }

    /// <summary>The goods on each tile, by the tile's id.</summary>
    public List<QuillmarGoodsList>? tiles { get; set; }

    public QuillmarGoodsList? tierPrizes { get; set; }

    public QuillmarGoodsList? planPrizes { get; set; }

    /// <summary>The prize of the last roll since the progress was loaded; null or empty for none.</summary>
    public QuillmarGoodsList? tilePrize { get; set; }

    /// <summary>
    /// The time until which the player is in prison, in Unix seconds. For a player who is free, it is 0 or in the past.
    /// </summary>
    public long prisonEndDate { get; set; }

    /// <summary>The price of leaving the prison, in gems.</summary>
    public int outOfPrisonPrice { get; set; }

    /// <summary>The number that has to be rolled to leave the prison.</summary>
    public int outOfPrisonRequiredRoll { get; set; }

    /// <summary>The time until which prizes count twice, in Unix seconds; 0 or in the past when they count once.</summary>
    public long doublePrizeEndDate { get; set; }

    /// <summary>How many points fill the go bar.</summary>
    public int goThreshold { get; set; }

    public int goBalance { get; set; }

    /// <summary>The prizes of the wheel, one for each wedge.</summary>
    public List<QuillmarGoodsList>? spinGoods { get; set; }

    public int gemBalance { get; set; }

    /// <summary>How many rolls the player wins for filling the dice board's bar in a game.</summary>
    public int diceAmountToBeAwarded { get; set; }

    public int bossRemainingHealth => Math.Max(0, bossMaxHealth - bossAccumulatedDamage);

    public bool bossIsDead => bossMaxHealth > 0 && bossAccumulatedDamage == bossMaxHealth;

    public bool isGoBarFull => goBalance >= goThreshold;

    public bool isInPrison => IsAhead(prisonEndDate);

    public bool isDoublePrizeActive => IsAhead(doublePrizeEndDate);

    private static bool IsAhead(long date) => date > 0 && DateUtils.UnixTimestamp() < date;
}
