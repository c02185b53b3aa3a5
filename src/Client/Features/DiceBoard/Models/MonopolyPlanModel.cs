namespace Kestrune.Client.Features.DiceBoard;

/// <summary>A plan of the dice board: some tiers, each with a boss to beat, and a prize for all of them.</summary>
public sealed class MonopolyPlanModel : FeaturePlan<MonopolyProgressModel>
{
    /// <summary>Rolls that the player has until his progress is known.</summary>
    public int diceBalance { get; set; }

    /// <summary>What the chests of the go bar can hold; none when that isn't told.</summary>
    public List<ChestGoods>? goLegend { get; set; }

    /// <summary>Rolls that a full bar brings in games, until the progress says it.</summary>
    public int diceAmountToBeAwarded { get; set; }
}

/// <summary>What a chest of one rarity can hold. They are ordered by rarity.</summary>
public sealed record ChestGoods(int chestRarity, QuillmarGoodsList goods) : IComparable<ChestGoods>
{
    public int CompareTo(ChestGoods? other) => other is null ? 1 : chestRarity.CompareTo(other.chestRarity);
}

/// <summary>How the player stands on the board.</summary>
public sealed class MonopolyProgressModel
{
    /// <summary>It goes on.</summary>
    public const string STATE_PLAYING = "I";

    /// <summary>It is won, and its prize waits.</summary>
    public const string STATE_COMPLETE = "C";

    /// <summary>The plan's prize was paid; tiers go on without end.</summary>
    public const string STATE_LOOP = "R";

    public string tierState { get; set; } = "";

    public string planState { get; set; } = "";

    /// <summary>Counted from 1.</summary>
    public int currentTier { get; set; }

    public int tiersAmount { get; set; }

    /// <summary>Rolls that he has.</summary>
    public int diceAmount { get; set; }

    public int playerCurrentTile { get; set; }

    public int bossMaxHealth { get; set; }

    public int bossAccumulatedDamage { get; set; }

    /// <summary>What lies on each tile, the first one first.</summary>
    public List<QuillmarGoodsList>? tiles { get; set; }

    public QuillmarGoodsList? tierPrizes { get; set; }

    public QuillmarGoodsList? planPrizes { get; set; }

    /// <summary>What the last roll has won.</summary>
    public QuillmarGoodsList? tilePrize { get; set; }

    /// <summary>In Unix seconds; below 1 he is free.</summary>
    public long prisonEndDate { get; set; }

    /// <summary>Gems.</summary>
    public int outOfPrisonPrice { get; set; }

    /// <summary>The number that opens the prison.</summary>
    public int outOfPrisonRequiredRoll { get; set; }

    /// <summary>Until when prizes count twice, in Unix seconds; below 1 they don't.</summary>
    public long doublePrizeEndDate { get; set; }

    /// <summary>Points that fill the go bar.</summary>
    public int goThreshold { get; set; }

    public int goBalance { get; set; }

    /// <summary>What each wedge of the wheel wins.</summary>
    public List<QuillmarGoodsList>? spinGoods { get; set; }

    public int gemBalance { get; set; }

    /// <summary>Rolls that a full bar brings in games.</summary>
    public int diceAmountToBeAwarded { get; set; }

    public int bossRemainingHealth => Math.Max(0, bossMaxHealth - bossAccumulatedDamage);

    public bool bossIsDead => bossMaxHealth > 0 && bossAccumulatedDamage == bossMaxHealth;

    public bool isGoBarFull => goBalance >= goThreshold;

    public bool isInPrison => IsAhead(prisonEndDate);

    public bool isDoublePrizeActive => IsAhead(doublePrizeEndDate);

    private static bool IsAhead(long date) => date > 0 && DateUtils.UnixTimestamp() < date;
}
