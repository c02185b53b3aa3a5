using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer;

/// <summary>
/// Tells which day it is for a player, for things that there are once a day. A clock that was moved on and back brings nothing
/// twice: a day that the player has had doesn't begin again. Only the last few days are remembered, so that nobody waits long for
/// the next one after the clock was wrong.
/// </summary>
internal static class Days
{
    private const string Kind = "days";
    private const int Remembered = 7;

    /// <summary>
    /// The day that has begun last for the player. It can be another than today's after the clock was set back. Days begin at
    /// midnight, universal time.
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
