using System.Text.Json.Serialization;

namespace Kestrune.LocalServer;

/// <summary>
/// The bonuses that the server gives away, and how often. Players with a high measure get more coins than these amounts, except
/// for codes.
/// </summary>
/// <param name="Interval">The seconds from one hourly bonus to the next.</param>
/// <param name="Stages">The coins of the hourly bonuses that come before a turn of the wheel.</param>
/// <param name="Wheel">The coins on the wedges of the wheel.</param>
/// <param name="Codes">The bonus codes that links can contain.</param>
/// <param name="Gift">The coins of a gift from a friend.</param>
/// <param name="GiftsReceived">How many gifts a player can get in a day.</param>
/// <param name="Invitation">The coins that a player gets for each newcomer whom they have invited.</param>
/// <param name="InvitationsPaid">For how many newcomers a player is paid at most.</param>
/// <param name="Friend">The coins for each friend, on top of what the wheel brings.</param>
/// <param name="FriendsPaid">For how many friends the wheel adds coins at most.</param>
/// <param name="Rating">The coins for rating the game.</param>
/// <param name="BestRating">The coins for rating the game with five stars.</param>
/// <param name="SignIn">The coins for signing in with an outside account for the first time.</param>
public sealed record BonusPlan(
    int Interval,
    int[] Stages,
    int[] Wheel,
    BonusCode[] Codes,
    int Gift = 0,
    int GiftsReceived = 0,
    int Invitation = 0,
    int InvitationsPaid = 0,
    int SignIn = 0,
    int Friend = 0,
    int FriendsPaid = 0,
    int Rating = 0,
    int BestRating = 0
)
{
    /// <summary>The measure up to which bonuses are the same for everybody.</summary>
    private const long Usual = 1000;

    /// <summary>The random numbers for the wheel. Tests can set their seed.</summary>
    [JsonIgnore]
    public Random Chance { get; init; } = Random.Shared;

    public static BonusPlan Load() => EmbeddedFile.Read<BonusPlan>("bonuses.json");

    /// <summary>Converts an amount of the plan to coins for players with this measure.</summary>
    public static int Grow(int coins, long measure) => (int)(coins * Math.Max(Usual, measure) / Usual);

    /// <summary>Converts an amount of the plan to coins for this player.</summary>
    public static int For(Account player, int coins) => Grow(coins, player.Measure);

    public BonusCode? Find(string code) =>
        Array.Find(Codes, known => known.Code.Equals(code, StringComparison.OrdinalIgnoreCase));
}

/// <summary>A code that gives each player coins once.</summary>
/// <param name="Code">The code as it stands in the link.</param>
/// <param name="Coins">The coins that the code gives, the same for everybody.</param>
/// <param name="Until">The moment from which on the code is no longer accepted; null for never.</param>
/// <param name="Most">
/// After how many players the code is used up, not counting those who have never played; null for never.
/// </param>
public sealed record BonusCode(string Code, int Coins, DateTimeOffset? Until = null, int? Most = null);
