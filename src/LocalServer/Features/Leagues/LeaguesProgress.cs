namespace Kestrune.LocalServer.Features;

/// <summary>How a player stands in the leagues.</summary>
public sealed class LeaguesProgress
{
    /// <summary>The season that all of this is about.</summary>
    public int Season { get; set; }

    /// <summary>The lowest is 1. It is kept from one season to the next.</summary>
    public int League { get; set; } = 1;

    /// <summary>League points of the season.</summary>
    public long Points { get; set; }

    /// <summary>Those that he was shown last.</summary>
    public long Seen { get; set; }

    /// <summary>He has been in the lounge, whatever season that was.</summary>
    public bool IsKnown { get; set; }

    /// <summary>Milestones whose prize he has.</summary>
    public List<int> PaidMilestones { get; init; } = [];

    /// <summary>His present cycle, or the one that has just ended; none before he has joined one.</summary>
    public LeagueGroup? Group { get; set; }

    /// <summary>Cycles that have ended, without those in which he wasn't there.</summary>
    public List<LeagueResult> Results { get; init; } = [];

    /// <summary>He has heard of the latest result.</summary>
    public bool IsToldResult { get; set; } = true;

    /// <summary>What the lobby has told him in this cycle.</summary>
    public LeagueNotices Notices { get; set; }

    /// <summary>Won in a season that has ended and not collected then. He gets it with his next login.</summary>
    public List<Good> Owed { get; init; } = [];

    /// <summary>When he was last here.</summary>
    public DateTimeOffset Latest { get; set; }

    /// <summary>A developer has sent him so far into the future.</summary>
    public TimeSpan Ahead { get; set; }
}

/// <summary>The player and those with whom he competes in a cycle. All begin with the points that he had then.</summary>
public sealed class LeagueGroup
{
    public required int Cycle { get; init; }

    public required long Start { get; init; }

    /// <summary>Of the player when he joined it. What began before prizes were measured pays no less than the best of them then.</summary>
    public long Measure
    {
        get => field > 0 ? field : 15000;
        init;
    }

    public required List<LeagueRival> Rivals { get; init; }

    /// <summary>Points that the player has won in it.</summary>
    public long Points { get; set; }

    public DateTimeOffset LastGame { get; set; }
}

/// <summary>How a cycle has ended for a player.</summary>
/// <param name="Prize">None for the last places.</param>
public sealed record LeagueResult(int Cycle, int League, int Place, LeagueOutcome Outcome, Good[] Prize)
{
    public bool IsPaid { get; set; }

    /// <summary>The player wants to hear of it.</summary>
    public bool IsNews { get; init; } = true;

    public bool CanBePaid => !IsPaid && Prize.Length > 0;
}

[Flags]
public enum LeagueNotices
{
    None = 0,
    PromotionZone = 1,
    LastDay = 2,
    LastCycle = 4,
}
