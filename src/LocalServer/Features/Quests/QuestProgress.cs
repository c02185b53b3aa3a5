namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come in a quest.</summary>
public sealed class QuestProgress
{
    /// <summary>The quest that developers have given him, by its place in the plan; otherwise all have the same.</summary>
    public int? Chosen { get; set; }

    public long Points { get; set; }

    /// <summary>He had points in an earlier quest.</summary>
    public bool HasPlayedBefore { get; set; }

    /// <summary>Stages whose prizes were collected, from 0.</summary>
    public List<int> Paid { get; set; } = [];

    /// <summary>Found in the running game.</summary>
    public int Bags { get; set; }

    /// <summary>Points since the player began to play without a long break.</summary>
    public int Momentum { get; set; }

    public DateTimeOffset MomentumEnd { get; set; }
}
