namespace Kestrune.Client.Economy;

/// <summary>A good that the player lacks, and the ways to get more of it.</summary>
/// <param name="Good">The code of the good.</param>
/// <param name="Name">The good's name in the keys of the popup's texts, such as "out of NAME title".</param>
/// <param name="Picture">The picture on the popup, and beside amounts.</param>
public sealed record Shortage(string Good, string Name, string Picture)
{
    /// <summary>
    /// The key of the popup's title. Most goods have another one for players who still have some left or have asked for more.
    /// </summary>
    public string Title =>
        (IsAskedFor || Shortages.Count(Good) > 0) && Bg.M.text.GetText($"more {Name} title") != ""
            ? $"more {Name} title"
            : $"out of {Name} title";

    /// <summary>
    /// Whether the player has asked for more of the good, even with some left. The popup then has a button to the store.
    /// </summary>
    public bool IsAskedFor { get; init; }

    /// <summary>A view that stands on the popup in place of the picture; null for the picture.</summary>
    public SceneObjectRef? View { get; init; }

    /// <summary>A package of the store that the shortage suggests; null for none.</summary>
    public CashierItem? Package { get; init; }

    /// <summary>The key of the popup's text.</summary>
    public string Text { get; init; } = $"out of {Name} text";

    /// <summary>The values that are filled into the popup's text.</summary>
    public object[] Values { get; init; } = [];

    /// <summary>The bar that games fill, and that brings the good when it is full; null without one.</summary>
    public BarState? Bar { get; init; }

    /// <summary>The amount that a full bar brings.</summary>
    public int Reward { get; init; }

    /// <summary>A way to get more of the good other than games; null without one.</summary>
    public ShortageWay? Way { get; init; }

    /// <summary>Free things, such as the hourly bonus, for a player who has hardly any coins left.</summary>
    public IReadOnlyList<FreeThing> Things { get; init; } = [];

    /// <summary>The ranges of tables that are shown, the cheapest first.</summary>
    public IReadOnlyList<StakeStep> Steps { get; init; } = [];

    /// <summary>The table to which the popup's button leads when there are no <see cref="Steps"/>; null for none.</summary>
    public TableModel? Table { get; init; }
}

/// <summary>A range of tables at which a game brings equally much.</summary>
/// <param name="From">The lowest stake of the range.</param>
/// <param name="Brings">What a game brings, as the player reads it; empty for packs, and when only the stake matters.</param>
/// <param name="Table">The table to which the plate leads; null when all are closed to the player.</param>
/// <param name="Level">The level that opens the first table of the range.</param>
public sealed record StakeStep(long From, string Brings, TableModel? Table, int Level)
{
    /// <summary>The rarities of the sticker packs that games bring.</summary>
    public IReadOnlyList<int> Packs { get; init; } = [];
}

/// <summary>A button that leads to more of a good.</summary>
/// <param name="Key">The key of the button's text.</param>
/// <param name="Go">Leads to more of the good.</param>
public sealed record ShortageWay(string Key, Action Go);
