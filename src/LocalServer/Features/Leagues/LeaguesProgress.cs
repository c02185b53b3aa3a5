using System.Text.Json.Serialization;

namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come in the leagues.</summary>
public sealed class LeaguesProgress
{
    /// <summary>The number of the season to which the points, the group and the results belong.</summary>
    public int Season { get; set; }

    /// <summary>The player's league; the lowest is 1. The player may begin a new season in a lower one.</summary>
    public int League { get; set; } = 1;

    /// <summary>The player's league points in this season.</summary>
    public long Points { get; set; }

    /// <summary>The player's points in this season when the standings were last shown.</summary>
    public long Seen { get; set; }

    /// <summary>Whether the standings have ever been shown to the player, who then counts as knowing the leagues.</summary>
    public bool IsKnown { get; set; }

    /// <summary>The milestones whose prizes the player has collected in this season, counted from 0.</summary>
    public List<int> PaidMilestones { get; init; } = [];

    /// <summary>The player's latest group in this season; null before the first.</summary>
    public LeagueGroup? Group { get; set; }

    /// <summary>The player's results in the finished cycles of this season. A cycle that the player missed has none.</summary>
    public List<LeagueResult> Results { get; init; } = [];

    /// <summary>Whether the player has been told of the latest result, or needn't be.</summary>
    public bool IsToldResult { get; set; } = true;

    /// <summary>
    /// Whether the lobby is about to ask for the standings, to learn of a prize. The player doesn't see them then.
    /// </summary>
    public bool IsAskedByLobby { get; set; }

    /// <summary>The present cycle's notices when they were last checked. The lobby is only told when they change.</summary>
    public LeagueNotices Notices { get; set; }

    /// <summary>Prizes from an earlier season that weren't collected; the player gets them at the next login.</summary>
    public List<Good> Owed { get; init; } = [];

    /// <summary>Those of the <see cref="LeaguesPlan.Dice"/> that the player already has.</summary>
    [JsonIgnore]
    public int[] OwnDice { get; set; } = [];

    /// <summary>
    /// The time at which the player's progress was last used. If the clock is then set back by less than a cycle, the player's
    /// time stands still until the clock has caught up.
    /// </summary>
    public DateTimeOffset Latest { get; set; }

    /// <summary>How far a cheat has moved the player into the future.</summary>
    public TimeSpan Ahead { get; set; }
}

/// <summary>The player's group in one cycle. Each rival begins the cycle with as many points as the player.</summary>
public sealed class LeagueGroup
{
    public required int Cycle { get; init; }

    public required long Start { get; init; }

    /// <summary>The player's measure for prizes when the group was drawn.</summary>
    public long Measure { get; init; }

    public required List<LeagueRival> Rivals { get; init; }

    /// <summary>The points that the player has won in the cycle.</summary>
    public long Points { get; set; }

    public DateTimeOffset LastGame { get; set; }
}

/// <summary>A player's result in a cycle.</summary>
/// <param name="Prize">The prize for the place, without the season's jackpot; empty for the last places.</param>
public sealed record LeagueResult(int Cycle, int League, int Place, LeagueOutcome Outcome, Good[] Prize)
{
    public bool IsPaid { get; set; }

    /// <summary>Whether the result is worth telling the player.</summary>
    public bool IsNews { get; init; } = true;

    public bool CanBePaid => !IsPaid && Prize.Length > 0;
}

/// <summary>What the lobby can tell a player of the present cycle, in any combination.</summary>
[Flags]
public enum LeagueNotices
{
    None = 0,
    PromotionZone = 1,
    LastDay = 2,
    LastCycle = 4,
}
