namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come in the festival of lanterns.</summary>
public sealed record TopicalProgress : PlanProgress
{
    public int Items { get; set; }

    /// <summary>The chest that the player can open next, by its place in the plan.</summary>
    public int Chest { get; set; }

    public int Hearts { get; set; }

    /// <summary>The checkpoints whose prizes were collected, counted from 0.</summary>
    public List<int> Paid { get; set; } = [];

    [OutlastsPlan]
    public long Game { get; set; }

    /// <summary>The lanterns that the present <see cref="Game"/> has brought.</summary>
    [OutlastsPlan]
    public int InGame { get; set; }
}
