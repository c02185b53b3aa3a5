namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come in one plan of the special stickers.</summary>
public sealed record StickersProgress : GameGoodsProgress
{
    /// <summary>Whether the player has got the picks of this day, or the plan's first ones instead.</summary>
    public bool HasDaily { get; set; }

    /// <summary>How many walls the player has finished.</summary>
    public int Tier { get; set; }

    /// <summary>
    /// What lies behind each door, as an index into the wall's prizes; the index after the last prize stands for the sticker.
    /// Shuffled when the player looks at the wall, and empty until then.
    /// </summary>
    public List<int> Behind { get; set; } = [];

    /// <summary>The opened doors, in the order in which they were opened.</summary>
    public List<int> Opened { get; set; } = [];

    /// <summary>The set whose sticker this wall hides, if a developer has chosen it; otherwise null.</summary>
    public int? Sticker { get; set; }

    /// <summary>How many stickers the player has found again since the bar for them was last full.</summary>
    [OutlastsPlan]
    public int Doubles { get; set; }

    [OutlastsPlan]
    public int BarsFilled { get; set; }
}
