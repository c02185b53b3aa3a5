namespace Kestrune.LocalServer.Features;

/// <summary>How a player stands in one plan of the tile matching.</summary>
public sealed record TilesProgress
{
    public bool IsWelcomed { get; set; }

    /// <summary>Counted from 0, and on without end.</summary>
    public int Tier { get; set; }

    /// <summary>Of the tier. What is more than it takes counts for the next one.</summary>
    public int Stars { get; set; }

    /// <summary>All tiers are collected, and the plan's prize waits.</summary>
    public bool IsWon { get; set; }

    /// <summary>It was paid.</summary>
    public bool IsPaid { get; set; }

    /// <summary>Those that wait for others like them, from the left.</summary>
    public List<Tile> Bar { get; set; } = [];

    /// <summary>The last place is open for the rest of the tier.</summary>
    public bool IsWide { get; set; }

    /// <summary>Tiles that are still to be drawn; the last one comes next.</summary>
    public List<Tile> Pile { get; set; } = [];

    /// <summary>The step of the momentum; 0 for none.</summary>
    public int Momentum { get; set; }

    /// <summary>In Unix seconds.</summary>
    public long MomentumEnd { get; set; }

    /// <summary>In the booster bar.</summary>
    public int Points { get; set; }

    /// <summary>Boosters that it has brought.</summary>
    public int Boosters { get; set; }

    /// <summary>The number that the player has chosen for his games.</summary>
    public int Die { get; set; } = 6;

    /// <summary>Won in games so far.</summary>
    public int Items { get; set; }

    /// <summary>The game he is in, or was in last.</summary>
    public long Game { get; set; }

    /// <summary>Throws of that game that have counted.</summary>
    public int Throws { get; set; }

    /// <summary>Draws that the game has brought; he gets them at its end.</summary>
    public int Owed { get; set; }
}
