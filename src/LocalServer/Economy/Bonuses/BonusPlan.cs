namespace Kestrune.LocalServer;

/// <summary>What the server gives away, and how often.</summary>
/// <param name="Interval">Seconds from one bonus to the next.</param>
/// <param name="Stages">Coins of the bonuses before the wheel.</param>
/// <param name="Wheel">What the wheel can stop at.</param>
/// <param name="Codes">What links can bring.</param>
/// <param name="Gift">Coins of a gift from a friend.</param>
/// <param name="GiftsGiven">How many a player can give in a day.</param>
/// <param name="GiftsReceived">How many he can get in a day.</param>
/// <param name="Invitation">Coins for a newcomer whom a player has brought.</param>
/// <param name="InvitationsPaid">How many of them he is paid for.</param>
/// <param name="Friend">Coins for each friend, on top of what the wheel brings.</param>
/// <param name="FriendsPaid">How many friends count for that.</param>
/// <param name="Rating">Coins for saying how many stars the game is worth.</param>
/// <param name="BestRating">Coins for all five.</param>
/// <param name="SignIn">Coins for whoever signs in for the first time.</param>
public sealed record BonusPlan(
    int Interval,
    int[] Stages,
    int[] Wheel,
    BonusCode[] Codes,
    int Gift = 0,
    int GiftsGiven = 0,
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
    /// <summary>Up to this measure bonuses are the same for everybody.</summary>
    private const long Usual = 1000;

    public static BonusPlan Load() => EmbeddedFile.Read<BonusPlan>("bonuses.json");

    /// <summary>What an amount is for somebody with this measure.</summary>
    public static int Grow(int coins, long measure) => (int)(coins * Math.Max(Usual, measure) / Usual);

    /// <summary>What an amount of the plan is for this player.</summary>
    public static int For(Account player, int coins) => Grow(coins, player.Measure);

    public BonusCode? Find(string code) =>
        Array.Find(Codes, known => known.Code.Equals(code, StringComparison.OrdinalIgnoreCase));
}

/// <summary>A code that gives each player coins once.</summary>
/// <param name="Code">What the link says.</param>
/// <param name="Coins">What it gives.</param>
/// <param name="Until">When it ends.</param>
/// <param name="Most">How many players can have it.</param>
public sealed record BonusCode(string Code, int Coins, DateTimeOffset? Until = null, int? Most = null);
