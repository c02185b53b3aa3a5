using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer;

/// <summary>
/// Tells which day it is for a player, for things that happen once a day. After the clock was moved on and back, no day that
/// the player has had begins again. Only the last few days are remembered, so that nobody waits long for the next day after the
/// clock was wrong.
/// </summary>
internal static class Days
{
    private const string Kind = "days";
    private const int Remembered = 7;

    /// <summary>
    /// The day that began last for the player. After the clock was set back, this may not be today. Days begin at midnight,
    /// universal time.
    /// </summary>
    public static Plan Of(Transaction work, long player)
    {
        var today = Plan.At(work.Time.GetUtcNow(), days: 1);
        var had = work.Read<List<int>>(Kind, player) ?? [];
        if (had.Count == 0 || today.Replaces(had[^1]) && !had.Contains(today.Id))
        {
            had.Add(today.Id);
            // Nothing may be written for a player who has just been deleted.
            if (Accounts.Exists(work, player))
                work.Write(Kind, player, had.TakeLast(Remembered).ToList());
        }
        return today with { Id = had[^1] };
    }

    /// <summary>The player's present day as a date.</summary>
    public static DateOnly DateOf(Transaction work, long player) =>
        DateOnly.FromDateTime(DateTime.UnixEpoch).AddDays(Of(work, player).Id);
}
