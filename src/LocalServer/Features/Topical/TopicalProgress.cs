namespace Kestrune.LocalServer.Features;

/// <summary>How far a player is in the festival.</summary>
public sealed class TopicalProgress
{
    public int Items { get; set; }

    /// <summary>The one that stands before him, counted from 0.</summary>
    public int Chest { get; set; }

    public int Hearts { get; set; }

    /// <summary>Checkpoints that are paid, counted from 0.</summary>
    public List<int> Paid { get; set; } = [];

    public long Game { get; set; }

    /// <summary>Lanterns of that game.</summary>
    public int InGame { get; set; }
}
