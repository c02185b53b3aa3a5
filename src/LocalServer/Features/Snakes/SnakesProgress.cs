namespace Kestrune.LocalServer.Features;

/// <summary>How a player stands in one plan of snakes and ladders.</summary>
public sealed record SnakesProgress : RollsProgress
{
    /// <summary>In the meter of the dice mania.</summary>
    public int Mania { get; set; }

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
