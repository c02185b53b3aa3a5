namespace Kestrune.Client.Features.Picker;

/// <summary>A plan of the picker, with the number of the player's pickers.</summary>
public sealed class PickerPlanModel : FeaturePlan<PickerProgressModel>
{
    public int pickersAmount { get; set; }

    /// <summary>The pickers that the next full bar brings.</summary>
    public int pickerAmountToBeAwarded { get; set; }

    /// <summary>
    /// Whether the player has broken a box. Becomes false again with a new plan, and when games bring pickers.
    /// </summary>
    public bool boxWasBrokenInThisSession { get; set; }
}

/// <summary>The player's progress in the picker: the tier, its boxes, the small jackpots, and the bar that games fill.</summary>
public sealed class PickerProgressModel
{
    public const string TIER_STATE_COMPLETE = "C";

    /// <summary>The plan's prize is paid, and the last tier is played again.</summary>
    public const string TIER_STATE_LOOP = "L";

    /// <summary>The value of <see cref="sessionId"/> while the bar that games fill is empty.</summary>
    public const string EmptyBar = "-1";

    public string planState { get; set; } = "";

    public string tierState { get; set; } = "";

    /// <summary>How many items fill the bar in games.</summary>
    public int pickerItemThreshold { get; set; }

    public int pickerItemCollected { get; set; }

    public int pickerAmountToBeAwarded { get; set; }

    public int pickersAmount { get; set; }

    /// <summary>The most pickers that the player can spend on one box.</summary>
    public int maxPickerMultiplier { get; set; }

    /// <summary>The id of the bar that games fill now; empty while it isn't known.</summary>
    public string sessionId { get; set; } = "";

    /// <summary>The look of each box; 0 for a broken one.</summary>
    public List<int> boxesState { get; set; } = [];

    public int tiersAmount { get; set; }

    /// <summary>The number of the tier, from 1.</summary>
    public int currentTier { get; set; }

    public List<PickerMiniJackpot> miniJackpots { get; set; } = [];

    public QuillmarGoodsList tierJackpotGoods { get; set; } = new();

    public QuillmarGoodsList planJackpotGoods { get; set; } = new();

    public long gemBalance { get; set; }

    /// <summary>Whether a prize waits to be collected.</summary>
    public bool hasPrizeWaiting => TIER_STATE_COMPLETE == tierState || TIER_STATE_COMPLETE == planState;
}

/// <summary>A small jackpot: a number of gems of one kind that is worth a prize.</summary>
public sealed class PickerMiniJackpot
{
    /// <summary>The id of the jackpot's gems.</summary>
    public int type { get; set; }

    public int totalItems { get; set; }

    public int currentItems { get; set; }

    public QuillmarGoodsList goods { get; set; } = new();
}
