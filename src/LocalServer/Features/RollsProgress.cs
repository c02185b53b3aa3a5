namespace Kestrune.LocalServer.Features;

/// <summary>How a player stands on a board on which he rolls on.</summary>
public abstract record RollsProgress : BoardItems
{
    public bool IsWelcomed { get; set; }

    /// <summary>He has been shown how it goes.</summary>
    public bool IsGuided { get; set; }

    /// <summary>Counted from 0, and on without end.</summary>
    public int Tier { get; set; }

    public int Tile { get; set; }

    /// <summary>All tiers are collected, and the plan's prize waits.</summary>
    public bool IsWon { get; set; }

    /// <summary>It was paid.</summary>
    public bool IsPaid { get; set; }

    /// <summary>Until when prizes count twice, in Unix seconds.</summary>
    public long DoubleEnd { get; set; }
}
