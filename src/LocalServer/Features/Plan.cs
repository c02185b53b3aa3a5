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
    /// Whether this plan replaces the one in which a player was. A player whom a wrong clock has led into the next plan stays
    /// there, so that nothing is lost.
    /// </summary>
    public bool Replaces(int other) => other != Id && other != Id + 1;
}
