namespace Kestrune.LocalServer.Features;

/// <summary>One round of a feature. When it ends, the next one begins, and everybody starts anew.</summary>
public sealed record Plan(int Id, DateTimeOffset Start, DateTimeOffset End)
{
    /// <summary>The plan that runs at a moment, when each takes so many days.</summary>
    /// <param name="shift">Days by which this feature's plans begin later than others, so that not all change at once.</param>
    public static Plan At(DateTimeOffset moment, int days, int shift = 0)
    {
        var first = DateTimeOffset.UnixEpoch.AddDays(shift);
        var id = (int)((moment - first).TotalDays / days);
        var start = first.AddDays((double)id * days);
        return new(id, start, start.AddDays(days));
    }

    /// <summary>
    /// Whether this plan has taken the place of one in which a player was. A clock that was wrong by a day may have led him into
    /// the next one: he goes on in that, since nothing of it may be lost.
    /// </summary>
    public bool Replaces(int other) => other != Id && other != Id + 1;
}
