namespace Kestrune.LocalServer.Features;

/// <summary>How a player stands in one plan of snakes and ladders.</summary>
public sealed record SnakesProgress : BoardItems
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

    /// <summary>In the meter of the dice mania.</summary>
    public int Mania { get; set; }

    /// <summary>Until when prizes count twice, in Unix seconds.</summary>
    public long DoubleEnd { get; set; }

    /// <summary>Boxes of this tier that were opened.</summary>
    public int Boxes { get; set; }

    /// <summary>How many times this tier has opened the exclusive stage.</summary>
    public int Doors { get; set; }

    /// <summary>He is in the exclusive stage.</summary>
    public bool IsInside { get; set; }

    /// <summary>Exclusive stages that he has finished.</summary>
    public int Stage { get; set; }

    public int StageTile { get; set; }

    /// <summary>Rolled there since he has come.</summary>
    public int StageRolls { get; set; }

    /// <summary>What the next dice show, before luck decides. Only developers set them.</summary>
    public List<int> NextDice { get; set; } = [];
}
