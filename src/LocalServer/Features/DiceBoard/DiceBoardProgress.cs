namespace Kestrune.LocalServer.Features;

/// <summary>How a player stands in one plan of the dice board. Dates are in Unix seconds.</summary>
public sealed record DiceBoardProgress : BoardItems
{
    public bool IsWelcomed { get; set; }

    /// <summary>He has been shown how it goes.</summary>
    public bool IsGuided { get; set; }

    /// <summary>Counted from 0, and on without end.</summary>
    public int Tier { get; set; }

    /// <summary>What the boss of the tier has lost.</summary>
    public int Damage { get; set; }

    /// <summary>All tiers are collected, and the plan's prize waits.</summary>
    public bool IsWon { get; set; }

    /// <summary>It was paid.</summary>
    public bool IsPaid { get; set; }

    public int Tile { get; set; }

    /// <summary>0 when he is free.</summary>
    public long PrisonEnd { get; set; }

    public int PrisonPrice { get; set; }

    public long DoubleEnd { get; set; }

    /// <summary>In the go bar.</summary>
    public int Points { get; set; }

    /// <summary>What the next die shows; 0 for luck. Only developers set it.</summary>
    public int NextDie { get; set; }
}
