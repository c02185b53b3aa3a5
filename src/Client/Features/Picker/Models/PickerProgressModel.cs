namespace Kestrune.Client.Features.Picker;

/// <summary>A plan of the picker.</summary>
public sealed class PickerPlanModel : FeaturePlan<PickerProgressModel>
{
    public int pickersAmount { get; set; }

    /// <summary>What the next full bar brings.</summary>
    public int pickerAmountToBeAwarded { get; set; }

    /// <summary>Since games have last brought pickers.</summary>
    public bool boxWasBrokenInThisSession { get; set; }
}

/// <summary>How far the player is in a plan.</summary>
public sealed class PickerProgressModel
{
    public const string TIER_STATE_COMPLETE = "C";

    /// <summary>The plan's prize is paid, and the last tier is played again.</summary>
    public const string TIER_STATE_LOOP = "L";

    /// <summary>The session of a bar in which nothing was collected yet.</summary>
    public const string EmptyBar = "-1";

    public string planState { get; set; } = "";

    public string tierState { get; set; } = "";

    /// <summary>Items that fill the bar during games.</summary>
    public int pickerItemThreshold { get; set; }

    public int pickerItemCollected { get; set; }

    public int pickerAmountToBeAwarded { get; set; }

    public int pickersAmount { get; set; }

    /// <summary>Most pickers for one box.</summary>
    public int maxPickerMultiplier { get; set; }

    /// <summary>Names the bar that games fill now.</summary>
    public string sessionId { get; set; } = "";

    /// <summary>0 for a broken box, else the number of its look.</summary>
    public List<int> boxesState { get; set; } = [];

    public int tiersAmount { get; set; }

    /// <summary>Counted from 1.</summary>
    public int currentTier { get; set; }

    public List<PickerMiniJackpot> miniJackpots { get; set; } = [];

    public QuillmarGoodsList tierJackpotGoods { get; set; } = new();

    public QuillmarGoodsList planJackpotGoods { get; set; } = new();

    public long gemBalance { get; set; }

    /// <summary>A prize waits to be collected.</summary>
    public bool hasPrizeWaiting => TIER_STATE_COMPLETE == tierState || TIER_STATE_COMPLETE == planState;
}

/// <summary>So many gems of one kind are worth a prize.</summary>
public sealed class PickerMiniJackpot
{
    /// <summary>The id of its gems.</summary>
    public int type { get; set; }

    public int totalItems { get; set; }

    public int currentItems { get; set; }

    public QuillmarGoodsList goods { get; set; } = new();
}
