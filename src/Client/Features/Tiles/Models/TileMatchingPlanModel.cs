namespace Kestrune.Client.Features.Tiles;

/// <summary>A plan of tile matching: several tiers, each of which is filled with stars, and a prize for all of them.</summary>
public sealed class TileMatchingPlanModel : FeaturePlan<TileMatchingProgressModel>
{
    public string planState { get; set; } = "";

    /// <summary>How many draws the player has left, also while the progress isn't known yet.</summary>
    public long mainCurrencyBalance { get; set; }

    /// <summary>How many draws the player gets for each bar that is filled in games.</summary>
    public int currencyAwardedUponCompletingIngameBar { get; set; }

    /// <summary>
    /// The factors by which the steps of the momentum multiply the stars of matches. The first is for no momentum.
    /// </summary>
    public List<int> momentumsList { get; set; } = [];
}

/// <summary>The player's progress in the plan of tile matching.</summary>
public sealed class TileMatchingProgressModel
{
    /// <summary>The tier or the plan is won, and its prize waits.</summary>
    public const string STATE_COMPLETE = "C";

    /// <summary>The tier or the plan is being played.</summary>
    public const string STATE_PLAYING = "I";

    public string planState { get; set; } = "";

    public string tierState { get; set; } = "";

    /// <summary>How many draws the player has left.</summary>
    public long mainCurrencyBalance { get; set; }

    /// <summary>How many of each booster the player has, by the code of its good.</summary>
    public Dictionary<string, int> boosters { get; set; } = [];

    /// <summary>The number of the player's current tier, from 1.</summary>
    public int currentTier { get; set; }

    public int maxTier { get; set; }

    public int reviveCostInGems { get; set; }

    /// <summary>The player's stars in the tier, and how many complete it.</summary>
    public ProgressModel tierProgress { get; set; } = new();

    /// <summary>The index of the player's lucky die: 0 for the die that shows a 1, 5 for the one that shows a 6.</summary>
    public int choosenLuckyDieIndex { get; set; }

    public TilesContainerModel tileContainer { get; set; } = new();

    public BoosterProgressModel boosterProgress { get; set; } = new();

    public QuillmarGoodsList? tierGoods { get; set; }

    public QuillmarGoodsList? planGoods { get; set; }

    public long gemBalance { get; set; }

    /// <summary>The tile that the next draw brings, whichever tower is clicked; null if the server keeps it secret.</summary>
    public TileMatchingTileModel? nextTile { get; set; }
}

/// <summary>A bar that is filled with points.</summary>
public class ProgressModel
{
    public int balance { get; set; }

    public int cap { get; set; }

    /// <summary>The number of points that the bar shows: <c>balance</c>, but never more than <c>cap</c>.</summary>
    public int shownBalance => Math.Clamp(balance, 0, cap);

    /// <summary>How full the bar is, from 0 to 1.</summary>
    public float progression => (float)shownBalance / Math.Max(1, cap);
}

/// <summary>The bar that booster tiles fill.</summary>
public sealed class BoosterProgressModel : ProgressModel
{
    /// <summary>The booster that the player gets when the bar is full.</summary>
    public QuillmarGoodsList boosterGood { get; set; } = new();
}
