namespace Kestrune.LocalServer.Features;

/// <summary>Base of a progress with a bar that games fill again and again.</summary>
public abstract record Bar
{
    /// <summary>Won in games so far.</summary>
    public int Items { get; set; }

    /// <summary>Counts what was won.</summary>
    /// <returns>How many bars it has filled.</returns>
    public int Fill(int items, int bar)
    {
        var before = Items / bar;
        Items += items;
        return Items / bar - before;
    }
}
