namespace Kestrune.Client.Features.Snakes;

/// <summary>A plan of snakes and ladders: boards that are walked one after the other.</summary>
public sealed class SnLPlanModel : FeaturePlan<SnLPlanProgressModel>
{
    /// <summary>How many rolls the player has. When the progress is known, its number is used instead.</summary>
    public int regularDiceBalance { get; set; }

    public bool isExclusiveStageActive { get; set; }

    /// <summary>Whether the introduction to this plan is over.</summary>
    public bool isFtueFinished { get; set; }

    /// <summary>
    /// The rolls that the introduction gives; 0 when it is over. The player's number of rolls already contains them.
    /// </summary>
    public int ftueAwardedDice { get; set; }

    /// <summary>How many rolls a full bar brings in a game.</summary>
    public int rollsAmountToBeAwarded { get; set; }

    /// <summary>The exclusive stage; null until the server has described it.</summary>
    public SnLExclusiveStageModel? exclusive { get; set; }
}

/// <summary>The player's progress in a plan of snakes and ladders, and on the board of the present tier.</summary>
public sealed class SnLPlanProgressModel
{
    /// <summary>The state of a tier or plan that is being played.</summary>
    public const string STATE_PLAYING = "I";

    /// <summary>The state of a tier or plan that is won, but whose prize wasn't collected yet.</summary>
    public const string STATE_COMPLETE = "C";

    /// <summary>The state of a plan whose prize was paid, and whose tiers go on without end.</summary>
    public const string STATE_LOOP = "R";

    public string planState { get; set; } = "";

    public string tierState { get; set; } = "";

    /// <summary>How many rolls the player has.</summary>
    public int regularDiceBalance { get; set; }

    /// <summary>The index of the tile that the player has reached on the regular board.</summary>
    public int playerCurrentTile { get; set; }

    /// <summary>The number of the present tier, from 1.</summary>
    public int currentTier { get; set; }

    public QuillmarGoodsList? planPrizes { get; set; }

    public QuillmarGoodsList? tierPrizes { get; set; }

    /// <summary>The seconds for which prizes still count twice, counted from the server's message.</summary>
    public long doublePrizeDuration { get; set; }

    /// <summary>The number of the tier with which the plan's prize is won.</summary>
    public int numberOfTiersToNextJackpot { get; set; }

    /// <summary>The points that fill the meter of the dice mania.</summary>
    public int diceManiaThreshold { get; set; }

    public int diceManaBalance { get; set; }

    /// <summary>The prizes of the wheel, one for each wedge.</summary>
    public List<QuillmarGoodsList> spinGoods { get; set; } = [];

    public int gemBalance { get; set; }

    /// <summary>The goods on each tile, in the order of the tiles.</summary>
    public List<QuillmarGoodsList> boardTiles { get; set; } = [];

    public bool isExclusiveStageActive { get; set; }
}

/// <summary>The player's progress in the exclusive stage of snakes and ladders.</summary>
public sealed class SnLExclusiveStageModel
{
    public string tierState { get; set; } = "";

    public QuillmarGoodsList? tierPrizes { get; set; }

    public List<QuillmarGoodsList> boardTiles { get; set; } = [];

    public int playerCurrentTile { get; set; }

    public int gemBalance { get; set; }

    /// <summary>The price of the next roll in gems; 0 for a free one.</summary>
    public int nextExclusiveSpinGemCost { get; set; }

    public int tier { get; set; }
}
