namespace Kestrune.LocalServer.Features;

/// <summary>The base of a progress with a bar that the items from games fill again and again.</summary>
public abstract record Bar
{
    /// <summary>
    /// All items that games have brought in this plan. The bar holds what is left of them after its last filling.
    /// </summary>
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
