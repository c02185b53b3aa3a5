namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come in one plan of the dice board. Moments are in Unix seconds.</summary>
public sealed record DiceBoardProgress : RollsProgress
{
    /// <summary>The health that the tier's boss has lost.</summary>
    public int Damage { get; set; }

    /// <summary>When the prison lets the player out by itself; 0, or a moment in the past, for a player who is free.</summary>
    public long PrisonEnd { get; set; }

    public int PrisonPrice { get; set; }

    /// <summary>The points in the bar that brings chests.</summary>
    public int Points { get; set; }

    /// <summary>The number that the next roll shows; 0 for a random one. Only developers set this.</summary>
    public int NextDie { get; set; }
}
