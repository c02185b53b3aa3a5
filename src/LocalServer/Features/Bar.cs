namespace Kestrune.LocalServer.Features;

/// <summary>The base of a feature's progress with a bar that games fill again and again.</summary>
public abstract record Bar
{
    /// <summary>The items in the bar, won in games so far.</summary>
    public int Items { get; set; }

    /// <summary>Adds items to the bar.</summary>
    /// <returns>How many times the bar was filled by them.</returns>
    public int Fill(int items, int bar)
    {
        var before = Items / bar;
        Items += items;
        return Items / bar - before;
    }
}
