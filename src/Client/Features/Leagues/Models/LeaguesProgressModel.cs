namespace Kestrune.Client.Features.Leagues;

/// <summary>The player's progress in a season.</summary>
public sealed class LeaguesProgressModel
{
    /// <summary>The state of the present cycle, a letter of <see cref="LeaguesCycleModel"/>.</summary>
    public string cycleState { get; set; } = "";

    /// <summary>The number of the present cycle, from 0.</summary>
    public int currentCycleIndex { get; set; }

    public int currentLeagueRank { get; set; }

    public List<LeaguesCycleModel> seasonHistory { get; set; } = [];

    /// <summary>The milestones, in ascending order.</summary>
    public List<LeaguesProgressBarStageModel> progressBarStages { get; set; } = [];

    /// <summary>The player's place in the cycle, from 1.</summary>
    public int currentCyclePosition { get; set; }

    /// <summary>The competitors of the player's group, including the player, by their places.</summary>
    public List<LeaguesCompetitorModel> leagueCompetitors { get; set; } = [];

    /// <summary>The player's league points as the lounge last showed them. Its bar grows from there.</summary>
    public long lastLpSeen { get; set; }
}

/// <summary>
/// Whether a competitor rises, falls or stays at the end of a cycle. The server sends these numbers; 0 stands for unknown.
/// </summary>
public enum ePromotionState
{
    promote = 1,
    demote = 2,
    stay = 3,
}

/// <summary>A cycle of the season.</summary>
public sealed class LeaguesCycleModel
{
    public const string STATE_IN_PROGRESS = "I";

    /// <summary>The cycle has ended, and its prize waits.</summary>
    public const string STATE_COMPLETE = "C";

    /// <summary>The cycle begins after the present pause.</summary>
    public const string STATE_COOLDOWN = "D";

    /// <summary>The prize of the cycle was collected.</summary>
    public const string STATE_AWARDED = "A";

    /// <summary>The cycle is still to come.</summary>
    public const string STATE_LOCKED = "L";

    /// <summary>The cycle has ended without a prize.</summary>
    public const string STATE_PARTICIPATED = "P";

    /// <summary>The player didn't take part in the cycle.</summary>
    public const string STATE_MISSED = "M";

    public int cycleIndex { get; set; }

    public bool isCollected { get; set; }

    /// <summary>The prize for the player's place in the ended cycle; null when there is none.</summary>
    public QuillmarGoodsList? jackpot { get; set; }

    /// <summary>The league in which the cycle was played; the player's present one for a later cycle, 0 for a missed one.</summary>
    public int leagueRank { get; set; }

    public int finalPosition { get; set; }

    public string cycleState { get; set; } = "";

    public ePromotionState cyclePromotionState { get; set; }

    public bool isFinished => cycleState is not (STATE_IN_PROGRESS or STATE_LOCKED or STATE_COOLDOWN);

    public bool hasGoods => jackpot is { Goods.Count: > 0 };
}

/// <summary>A milestone: a number of league points that brings a prize.</summary>
public sealed class LeaguesProgressBarStageModel
{
    public const string STATE_COMPLETE = "C";
    public const string STATE_AWARDED = "A";

    public int threshold { get; set; }

    public QuillmarGoodsList? goods { get; set; }

    /// <summary>The state of the milestone: complete, awarded, or any other letter while its points aren't reached.</summary>
    public string state { get; set; } = "";
}

/// <summary>A competitor in the player's group, or the player.</summary>
public sealed class LeaguesCompetitorModel
{
    /// <summary>The competitor's place, from 1.</summary>
    public int currentPosition { get; set; }

    public string userName { get; set; } = "";

    public string fbId { get; set; } = "";

    public string avatarId { get; set; } = "";

    public long lpBalance { get; set; }

    /// <summary>The prize for the competitor's place.</summary>
    public QuillmarGoodsList? goods { get; set; }

    public ePromotionState promotionState { get; set; }
}
