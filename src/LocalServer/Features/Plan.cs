namespace Kestrune.LocalServer.Features;

/// <summary>
/// A plan: one round of a side feature, some days long. The next one follows at once, and players mostly start anew.
/// </summary>
public sealed record Plan(int Id, DateTimeOffset Start, DateTimeOffset End)
{
    /// <summary>The plan that runs at a moment.</summary>
    /// <param name="shift">By how many days this feature's plans begin later than others, so that not all change at once.</param>
    public static Plan At(DateTimeOffset moment, int days, int shift = 0) =>
        Of((int)((moment - DateTimeOffset.UnixEpoch.AddDays(shift)).TotalDays / days), days, shift);

    /// <summary>The plan with this id.</summary>
    /// <inheritdoc cref="At"/>
    public static Plan Of(int id, int days, int shift = 0)
    {
        var start = DateTimeOffset.UnixEpoch.AddDays(shift + (double)id * days);
        return new(id, start, start.AddDays(days));
    }

    /// <summary>
    /// Whether this plan or day is neither the given one nor the one before it. Only then do a player's day and a bought pass end, since
    /// the clock may have been ahead when they began.
    /// </summary>
    public bool Replaces(int other) => other != Id && other != Id + 1;
}
