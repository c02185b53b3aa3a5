namespace Kestrune.LocalServer.Features;

/// <summary>A player's present race, and when the next one can be joined.</summary>
public sealed class RaceProgress
{
    public const string Open = "P";
    public const string Running = "I";
    public const string Over = "C";
    public const string Paid = "A";

    /// <summary>How many races the player has finished. A race counts once its prize is collected.</summary>
    public int Finished { get; set; }

    /// <summary>The player's present race; null when there is none.</summary>
    public Race? Race { get; set; }

    /// <summary>The moment from which the next race can be joined.</summary>
    public DateTimeOffset Next { get; set; }

    /// <summary>The moment until which the player can join the winners' race.</summary>
    public DateTimeOffset InvitedUntil { get; set; }

    /// <summary>What the last race has paid, for a client that missed the reply; null once the next race has begun.</summary>
    public PaidPrize? LastPrize { get; set; }

    /// <summary>Whether the present race is the winners' race.</summary>
    public bool IsWinnersRace { get; set; }

    public string StateAt(DateTimeOffset now) =>
        Race != null
            ? Race.IsOver(now)
                ? Over
                : Running
            : now < Next
                ? Paid
                : Open;
}

/// <summary>The prize that a race has paid.</summary>
/// <param name="IsWinners">Whether the prize was for a place, and not the consolation.</param>
public sealed record PaidPrize(bool IsWinners, Good[] Goods);
