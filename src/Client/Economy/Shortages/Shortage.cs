namespace Kestrune.Client.Economy;

/// <summary>Something that the player lacks, and how he comes by more of it.</summary>
/// <param name="Good">The code of its good.</param>
/// <param name="Name">Of its texts, such as "out of NAME title" and mostly "out of NAME text".</param>
/// <param name="Picture">What stands on the popup, and beside amounts.</param>
public sealed record Shortage(string Good, string Name, string Picture)
{
    /// <summary>
    /// The key of what stands above it. Where one is enough, who has some left hasn't run out: he has asked for more.
    /// </summary>
    public string Title =>
        (IsAskedFor || Shortages.Count(Good) > 0) && Bg.M.text.GetText($"more {Name} title") != ""
            ? $"more {Name} title"
            : $"out of {Name} title";

    /// <summary>The player wants more of it, whether he has some or not. The whole store is a click away, too.</summary>
    public bool IsAskedFor { get; init; }

    /// <summary>Stands on the popup in place of the picture.</summary>
    public SceneObjectRef? View { get; init; }

    /// <summary>What the store has of it.</summary>
    public CashierItem? Package { get; init; }

    /// <summary>The key of what is said of it.</summary>
    public string Text { get; init; } = $"out of {Name} text";

    /// <summary>What stands in the places of the text.</summary>
    public object[] Values { get; init; } = [];

    /// <summary>The bar that games fill; none when they bring it at once.</summary>
    public BarState? Bar { get; init; }

    /// <summary>What a full bar brings.</summary>
    public int Reward { get; init; }

    /// <summary>Where more of it comes from than games.</summary>
    public ShortageWay? Way { get; init; }

    /// <summary>What brings more of it and costs nothing, for whoever hasn't enough for games.</summary>
    public IReadOnlyList<FreeThing> Things { get; init; } = [];

    /// <summary>What games bring at which tables, the cheapest first.</summary>
    public IReadOnlyList<StakeStep> Steps { get; init; } = [];
}

/// <summary>Tables at which a game brings equally much.</summary>
/// <param name="From">The stake from which on it does.</param>
/// <param name="Brings">As the player reads it; none when it is about the stake itself.</param>
/// <param name="Table">The one to which it leads; none when all are closed to the player.</param>
/// <param name="Level">That opens the first of them.</param>
public sealed record StakeStep(long From, string Brings, TableModel? Table, int Level)
{
    /// <summary>Packs of stickers, by their rarity.</summary>
    public IReadOnlyList<int> Packs { get; init; } = [];
}

/// <summary>A button that leads to more.</summary>
/// <param name="Key">Of its text.</param>
/// <param name="Go">What it does where the player is.</param>
public sealed record ShortageWay(string Key, Action Go);
