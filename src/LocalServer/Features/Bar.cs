namespace Kestrune.LocalServer.Features;

/// <summary>
/// The base for a player's progress in a feature with a bar. Items from games fill the bar again and again.
/// </summary>
public abstract record Bar : PlanProgress
{
    /// <summary>All items that games have brought the player in this plan, also those that have filled the bar before.</summary>
    public int Items { get; set; }

    /// <summary>Adds items to the bar.</summary>
    /// <param name="bar">The number of items that fill the bar.</param>
    /// <returns>How many times these items have filled the bar.</returns>
    public int Fill(int items, int bar)
    {
        var before = Items / bar;
        Items += items;
        return Items / bar - before;
    }
}
