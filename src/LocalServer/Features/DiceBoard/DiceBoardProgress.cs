namespace Kestrune.LocalServer.Features;

/// <summary>How a player stands in one plan of the dice board. Dates are in Unix seconds.</summary>
public sealed record DiceBoardProgress : RollsProgress
{
    /// <summary>What the boss of the tier has lost.</summary>
    public int Damage { get; set; }

    /// <summary>0 when he is free.</summary>
    public long PrisonEnd { get; set; }

    public int PrisonPrice { get; set; }

    /// <summary>In the go bar.</summary>
    public int Points { get; set; }

    /// <summary>What the next die shows; 0 for luck. Only developers set it.</summary>
    public int NextDie { get; set; }
}
