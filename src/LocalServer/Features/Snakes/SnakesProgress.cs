namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come in one plan of snakes and ladders.</summary>
public sealed record SnakesProgress : RollsProgress
{
    /// <summary>The points in the meter of the dice mania.</summary>
    public int Mania { get; set; }

    /// <summary>How many boxes that held something were opened on the present tier.</summary>
    public int Boxes { get; set; }

    /// <summary>How often the present tier has opened the exclusive stage.</summary>
    public int Doors { get; set; }

    /// <summary>Whether the player is in the exclusive stage.</summary>
    public bool IsInside { get; set; }

    /// <summary>How many exclusive stages the player has finished.</summary>
    public int Stage { get; set; }

    public int StageTile { get; set; }

    /// <summary>How often the player has rolled in the present exclusive stage.</summary>
    public int StageRolls { get; set; }

    /// <summary>The numbers that the next dice show instead of random ones. Only developers set them.</summary>
    public List<int> NextDice { get; set; } = [];
}
