namespace Kestrune.Client.Features.Milestone;

/// <summary>What the wheel of a game brings, and the progress with it.</summary>
public sealed class MilestoneAwardDataModel : AwardDataModel
{
    /// <summary>The steps that the wheel brings.</summary>
    public int eventAwardedItems { get; set; }

    /// <summary>The steps on the present stage, including those from the wheel.</summary>
    public long inGameItemsBalance { get; set; }

    public int inGameItemsThreshold { get; set; }

    /// <summary>The numbers on the wedges of the wheel.</summary>
    public List<int> wheelConfiguration { get; set; } = [];

    /// <summary>The number of the winning wedge, from 0.</summary>
    public int selectedWheelIndex { get; set; }

    /// <summary>How many times as much the table gives.</summary>
    public float inGameFactor { get; set; }

    /// <summary>The turn of the opponent in which the wheel is shown, from 1; below that, never.</summary>
    public int showWheelOnOpponentTurn { get; set; }

    /// <summary>Whether a prize waits on the road.</summary>
    public bool hasCompletedStage { get; set; }
}

/// <summary>The answer to a collected prize. Only that of a stage tells the state of the tier, and the stage.</summary>
public sealed class MilestoneCollectionModel
{
    public string planState { get; set; } = "";

    public string tierState { get; set; } = "";

    /// <summary>The number of the stage, from 1.</summary>
    public int stageOrderId { get; set; }

    public QuillmarGoodsList? awardedGoods { get; set; }
}
