namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come in a feature with a board on which rolls lead from tile to tile.</summary>
public abstract record RollsProgress : BoardItems
{
    /// <summary>Whether the player has seen the introduction to the feature in this plan.</summary>
    public bool IsGuided { get; set; }

    /// <summary>The player's tier, counted from 0. After the last tier of the plan further ones follow without end.</summary>
    public int Tier { get; set; }

    public int Tile { get; set; }

    /// <summary>Whether the player has collected the prizes of all tiers, and the plan's prize waits.</summary>
    public bool IsWon { get; set; }

    /// <summary>Whether the plan's prize was paid.</summary>
    public bool IsPaid { get; set; }

    /// <summary>The end of the time in which prizes count twice, in Unix seconds.</summary>
    public long DoubleEnd { get; set; }
}
