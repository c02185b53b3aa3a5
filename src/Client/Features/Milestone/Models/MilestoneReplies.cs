namespace Kestrune.Client.Features.Milestone;

/// <summary>What the wheel of a game brings, and how far that leads.</summary>
public sealed class MilestoneAwardDataModel : AwardDataModel
{
    /// <summary>Steps that the wheel gives.</summary>
    public int eventAwardedItems { get; set; }

    /// <summary>Steps on the present stage, with those.</summary>
    public long inGameItemsBalance { get; set; }

    public int inGameItemsThreshold { get; set; }

    /// <summary>What stands on the wedges of the wheel.</summary>
    public List<int> wheelConfiguration { get; set; } = [];

    /// <summary>The wedge that wins, counted from 0.</summary>
    public int selectedWheelIndex { get; set; }

    /// <summary>How many times as much the table gives.</summary>
    public float inGameFactor { get; set; }

    /// <summary>The turn of the opponent on which the wheel is shown, counted from 1; below that never.</summary>
    public int showWheelOnOpponentTurn { get; set; }

    /// <summary>A prize waits on the road.</summary>
    public bool hasCompletedStage { get; set; }
}

/// <summary>A prize was paid. Only that of a stage tells the tier's state and the stage.</summary>
public sealed class MilestoneCollectionModel
{
    public string planState { get; set; } = "";

    public string tierState { get; set; } = "";

    /// <summary>Counted from 1.</summary>
    public int stageOrderId { get; set; }

    public QuillmarGoodsList? awardedGoods { get; set; }
}
