namespace Kestrune.Client.Features.Leagues;

/// <summary>How the player stands in a season.</summary>
public sealed class LeaguesProgressModel
{
    /// <summary>Of the present cycle; the letters stand in <see cref="LeaguesCycleModel"/>.</summary>
    public string cycleState { get; set; } = "";

    /// <summary>Counted from 0.</summary>
    public int currentCycleIndex { get; set; }

    public int currentLeagueRank { get; set; }

    public List<LeaguesCycleModel> seasonHistory { get; set; } = [];

    /// <summary>In ascending order.</summary>
    public List<LeaguesProgressBarStageModel> progressBarStages { get; set; } = [];

    /// <summary>Counted from 1.</summary>
    public int currentCyclePosition { get; set; }

    /// <summary>The player's group, he himself among them, in the order of its places.</summary>
    public List<LeaguesCompetitorModel> leagueCompetitors { get; set; } = [];

    /// <summary>League points that the player was shown last.</summary>
    public long lastLpSeen { get; set; }
}

/// <summary>What a cycle does to somebody at its end, numbered as on the wire. 0 when the server said nothing that is known.</summary>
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

    /// <summary>Its prize waits.</summary>
    public const string STATE_COMPLETE = "C";

    /// <summary>It begins after the pause that there is now.</summary>
    public const string STATE_COOLDOWN = "D";

    /// <summary>Its prize was collected.</summary>
    public const string STATE_AWARDED = "A";

    /// <summary>It is yet to come.</summary>
    public const string STATE_LOCKED = "L";

    /// <summary>It has ended without a prize.</summary>
    public const string STATE_PARTICIPATED = "P";

    /// <summary>The player wasn't there.</summary>
    public const string STATE_MISSED = "M";

    public int cycleIndex { get; set; }

    public bool isCollected { get; set; }

    /// <summary>What the player's place has won.</summary>
    public QuillmarGoodsList? jackpot { get; set; }

    /// <summary>In which league it was played.</summary>
    public int leagueRank { get; set; }

    public int finalPosition { get; set; }

    public string cycleState { get; set; } = "";

    public ePromotionState cyclePromotionState { get; set; }

    public bool isFinished => cycleState is not (STATE_IN_PROGRESS or STATE_LOCKED or STATE_COOLDOWN);

    public bool hasGoods => jackpot is { Goods.Count: > 0 };
}

/// <summary>So many league points win something.</summary>
public sealed class LeaguesProgressBarStageModel
{
    public const string STATE_COMPLETE = "C";
    public const string STATE_AWARDED = "A";

    public int threshold { get; set; }

    public QuillmarGoodsList? goods { get; set; }

    /// <summary>Any other letter than those above says that the points aren't reached.</summary>
    public string state { get; set; } = "";
}

/// <summary>Somebody in the player's group, or he himself.</summary>
public sealed class LeaguesCompetitorModel
{
    /// <summary>Counted from 1.</summary>
    public int currentPosition { get; set; }

    public string userName { get; set; } = "";

    public string fbId { get; set; } = "";

    public string avatarId { get; set; } = "";

    public long lpBalance { get; set; }

    /// <summary>What this place wins.</summary>
    public QuillmarGoodsList? goods { get; set; }

    public ePromotionState promotionState { get; set; }
}
