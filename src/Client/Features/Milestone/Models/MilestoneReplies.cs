namespace Kestrune.Client.Features.Milestone;

/// <summary>What the wheel of a game brings, and the player's progress with it.</summary>
public sealed class MilestoneAwardDataModel : AwardDataModel
{
    /// <summary>The steps that the wheel brings.</summary>
    public int eventAwardedItems { get; set; }

    /// <summary>The steps on the present stage, including those from the wheel.</summary>
    public long inGameItemsBalance { get; set; }

    public int inGameItemsThreshold { get; set; }

    /// <summary>The steps on each wedge of the wheel, before the table's factor multiplies them.</summary>
    public List<int> wheelConfiguration { get; set; } = [];

    /// <summary>The number of the winning wedge, from 0.</summary>
    public int selectedWheelIndex { get; set; }

    /// <summary>The factor by which the table multiplies the steps.</summary>
    public float inGameFactor { get; set; }

    /// <summary>The opponent's turn in which the wheel is due, counted from 1; 0 if it never appears.</summary>
    public int showWheelOnOpponentTurn { get; set; }

    /// <summary>Whether any prize waits to be collected.</summary>
    public bool hasCompletedStage { get; set; }
}

/// <summary>
/// The answer when a prize was collected. Only the prize of a stage comes with the tier's state and the stage's number.
/// </summary>
public sealed class MilestoneCollectionModel
{
    public string planState { get; set; } = "";

    public string tierState { get; set; } = "";

    /// <summary>The number of the stage, from 1.</summary>
    public int stageOrderId { get; set; }

    public QuillmarGoodsList? awardedGoods { get; set; }
}
