namespace Kestrune.Client.Features.Snakes;

/// <summary>A plan of snakes and ladders: boards to walk, one after the other.</summary>
public sealed class SnLPlanModel : FeaturePlan<SnLPlanProgressModel>
{
    /// <summary>Rolls that the player has until his progress is known.</summary>
    public int regularDiceBalance { get; set; }

    public bool isExclusiveStageActive { get; set; }

    /// <summary>The player has been shown how it goes.</summary>
    public bool isFtueFinished { get; set; }

    /// <summary>Rolls that the guide gives. He owns them already.</summary>
    public int ftueAwardedDice { get; set; }

    /// <summary>Rolls that a full bar brings in games.</summary>
    public int rollsAmountToBeAwarded { get; set; }

    /// <summary>None until the player has been there.</summary>
    public SnLExclusiveStageModel? exclusive { get; set; }
}

/// <summary>How the player stands on the board of his tier.</summary>
public sealed class SnLPlanProgressModel
{
    /// <summary>It goes on.</summary>
    public const string STATE_PLAYING = "I";

    /// <summary>It is won, and its prize waits.</summary>
    public const string STATE_COMPLETE = "C";

    /// <summary>The plan's prize was paid; tiers go on without end.</summary>
    public const string STATE_LOOP = "R";

    public string planState { get; set; } = "";

    public string tierState { get; set; } = "";

    /// <summary>Rolls that he has.</summary>
    public int regularDiceBalance { get; set; }

    /// <summary>Counted from 0.</summary>
    public int playerCurrentTile { get; set; }

    /// <summary>Counted from 1.</summary>
    public int currentTier { get; set; }

    public QuillmarGoodsList? planPrizes { get; set; }

    public QuillmarGoodsList? tierPrizes { get; set; }

    /// <summary>Seconds for which prizes still count twice.</summary>
    public long doublePrizeDuration { get; set; }

    /// <summary>The tier with which the plan's prize is won.</summary>
    public int numberOfTiersToNextJackpot { get; set; }

    /// <summary>What fills the meter of the dice mania.</summary>
    public int diceManiaThreshold { get; set; }

    public int diceManaBalance { get; set; }

    /// <summary>What each wedge of the wheel wins.</summary>
    public List<QuillmarGoodsList> spinGoods { get; set; } = [];

    public int gemBalance { get; set; }

    /// <summary>What lies on each tile, the first one first.</summary>
    public List<QuillmarGoodsList> boardTiles { get; set; } = [];

    public bool isExclusiveStageActive { get; set; }
}

/// <summary>How the player stands on the board whose rolls cost gems.</summary>
public sealed class SnLExclusiveStageModel
{
    public string tierState { get; set; } = "";

    public QuillmarGoodsList? tierPrizes { get; set; }

    public List<QuillmarGoodsList> boardTiles { get; set; } = [];

    public int playerCurrentTile { get; set; }

    public int gemBalance { get; set; }

    /// <summary>0 when the next roll costs nothing.</summary>
    public int nextExclusiveSpinGemCost { get; set; }

    public int tier { get; set; }
}
