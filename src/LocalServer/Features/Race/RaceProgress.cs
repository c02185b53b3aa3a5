namespace Kestrune.LocalServer.Features;

/// <summary>A player's races: the present one, and when there is another.</summary>
public sealed class RaceProgress
{
    public const string Open = "P";
    public const string Running = "I";
    public const string Over = "C";
    public const string Paid = "A";

    /// <summary>Races whose prize was collected.</summary>
    public int Finished { get; set; }

    /// <summary>None between two races.</summary>
    public Race? Race { get; set; }

    /// <summary>The next race can't be joined before.</summary>
    public DateTimeOffset Next { get; set; }

    /// <summary>Until when the race of the winners can be joined.</summary>
    public DateTimeOffset InvitedUntil { get; set; }

    /// <summary>What the last race has paid, for whoever didn't hear the answer. None once he races again.</summary>
    public PaidPrize? LastPrize { get; set; }

    /// <summary>The present race is that of the winners.</summary>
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

/// <param name="IsWinners">Not for taking part alone.</param>
public sealed record PaidPrize(bool IsWinners, Good[] Goods);
