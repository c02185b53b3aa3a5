using System.Text.Json.Serialization;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// What a player has reached in one season of the leagues. It is put away whole when the clock leads to another season, and taken out
/// again if a changed clock leads back.
/// </summary>
public record PlayedSeason
{
    /// <summary>The season's number.</summary>
    public int Season { get; set; }

    /// <summary>The player's league; the lowest is 1.</summary>
    public int League { get; set; } = 1;

    /// <summary>The player's league points in this season.</summary>
    public long Points { get; set; }

    /// <summary>The player's points in this season when the standings were last shown.</summary>
    public long Seen { get; set; }

    /// <summary>The milestones whose prizes the player has collected in this season, counted from 0.</summary>
    public List<int> PaidMilestones { get; init; } = [];

    /// <summary>The player's groups in this season, one for each cycle. The one that was entered last is at the end.</summary>
    public List<LeagueGroup> Groups { get; init; } = [];

    /// <summary>The group that the player has entered last; null before the first.</summary>
    [JsonIgnore]
    public LeagueGroup? Group => Groups.LastOrDefault();

    /// <summary>The only group in a document without <see cref="Groups"/>.</summary>
    [JsonPropertyName("group")]
    public LeagueGroup? OnlyGroup
    {
        init
        {
            if (value != null)
                Groups.Add(value);
        }
    }

    /// <summary>The player's results in the finished cycles of this season. A cycle that the player missed has none.</summary>
    public List<LeagueResult> Results { get; init; } = [];

    /// <summary>Whether the player has been told of the latest result, or needn't be.</summary>
    public bool IsToldResult { get; set; } = true;

    /// <summary>The present cycle's notices when they were last checked. The lobby is only told when they change.</summary>
    public LeagueNotices Notices { get; set; }
}

/// <summary>The player's present season in the leagues, and all that belongs to no single season.</summary>
public sealed record LeaguesProgress : PlayedSeason
{
    public LeaguesProgress() { }

    public LeaguesProgress(PlayedSeason season)
        : base(season) { }

    /// <summary>The other seasons in which the player was last. After the clock was set back, there can be later ones.</summary>
    public List<PlayedSeason> Past { get; init; } = [];

    /// <summary>Whether the standings have ever been shown to the player, who then counts as knowing the leagues.</summary>
    public bool IsKnown { get; set; }

    /// <summary>
    /// Whether the lobby is about to ask for the standings, to learn of a prize. The player doesn't see them then.
    /// </summary>
    public bool IsAskedByLobby { get; set; }

    /// <summary>Prizes from another season that weren't collected. The player gets them with the next season, or at the next login.</summary>
    public List<Good> Owed { get; init; } = [];

    /// <summary>Those of the <see cref="LeaguesPlan.Dice"/> that the player already has.</summary>
    [JsonIgnore]
    public int[] OwnDice { get; set; } = [];

    /// <summary>How far a cheat has moved the player into the future.</summary>
    public TimeSpan Ahead { get; set; }
}

/// <summary>The player's group in one cycle. Each rival begins the cycle with as many points as the player.</summary>
public sealed class LeagueGroup
{
    public required int Cycle { get; init; }

    /// <summary>The player's league when the group was drawn.</summary>
    public int League { get; init; }

    /// <summary>The player's points in the season without those won in the cycle.</summary>
    public required long Start { get; set; }

    /// <summary>The player's measure for prizes when the group was drawn.</summary>
    public long Measure { get; init; }

    public required List<LeagueRival> Rivals { get; init; }

    /// <summary>The points that the player has won in the cycle.</summary>
    public long Points { get; set; }

    public DateTimeOffset LastGame { get; set; }

    /// <summary>Whether the cycle's prize was paid before a changed clock has led back into the cycle.</summary>
    public bool IsPaid { get; set; }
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
