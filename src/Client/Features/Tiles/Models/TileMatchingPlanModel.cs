namespace Kestrune.Client.Features.Tiles;

/// <summary>A plan of the tile matching: some tiers, each filled with stars, and a prize for all of them.</summary>
public sealed class TileMatchingPlanModel : FeaturePlan<TileMatchingProgressModel>
{
    public string planState { get; set; } = "";

    /// <summary>Draws that the player has, until his progress is known.</summary>
    public long mainCurrencyBalance { get; set; }

    /// <summary>Draws that a full bar brings in games.</summary>
    public int currencyAwardedUponCompletingIngameBar { get; set; }

    /// <summary>How many times as much matches pay at each step of the momentum; the first is that without any.</summary>
    public List<int> momentumsList { get; set; } = [];
}

/// <summary>How the player stands in the plan.</summary>
public sealed class TileMatchingProgressModel
{
    /// <summary>It is won, and its prize waits.</summary>
    public const string STATE_COMPLETE = "C";

    /// <summary>It goes on.</summary>
    public const string STATE_PLAYING = "I";

    public string planState { get; set; } = "";

    public string tierState { get; set; } = "";

    /// <summary>Draws that he has.</summary>
    public long mainCurrencyBalance { get; set; }

    /// <summary>How many he has of each booster, by the code of its good.</summary>
    public Dictionary<string, int> boosters { get; set; } = [];

    /// <summary>Counted from 1.</summary>
    public int currentTier { get; set; }

    public int maxTier { get; set; }

    public int reviveCostInGems { get; set; }

    /// <summary>Stars of the tier.</summary>
    public ProgressModel tierProgress { get; set; } = new();

    /// <summary>Counted from 0; the server counts from 1.</summary>
    public int choosenLuckyDieIndex { get; set; }

    public TilesContainerModel tileContainer { get; set; } = new();

    public BoosterProgressModel boosterProgress { get; set; } = new();

    public QuillmarGoodsList? tierGoods { get; set; }

    public QuillmarGoodsList? planGoods { get; set; }

    public long gemBalance { get; set; }

    /// <summary>What the next draw brings, from whichever tower; none when the server doesn't tell.</summary>
    public TileMatchingTileModel? nextTile { get; set; }
}

/// <summary>A bar that fills.</summary>
public class ProgressModel
{
    public int balance { get; set; }

    public int cap { get; set; }

    /// <summary>What is seen of it; a full bar may hold more.</summary>
    public int shownBalance => Math.Clamp(balance, 0, cap);

    /// <summary>From 0 to 1.</summary>
    public float progression => (float)shownBalance / Math.Max(1, cap);
}

/// <summary>The bar that booster tiles fill.</summary>
public sealed class BoosterProgressModel : ProgressModel
{
    /// <summary>What it brings when it is full.</summary>
    public QuillmarGoodsList boosterGood { get; set; } = new();
}
