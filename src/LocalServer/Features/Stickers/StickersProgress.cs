namespace Kestrune.LocalServer.Features;

/// <summary>How a player stands in one plan of the special stickers.</summary>
public sealed record StickersProgress : Bar
{
    public bool IsWelcomed { get; set; }

    /// <summary>He has got the picks of this day.</summary>
    public bool HasDaily { get; set; }

    /// <summary>Walls that he has behind him.</summary>
    public int Tier { get; set; }

    /// <summary>Which prize lies behind each door; empty before the first look.</summary>
    public List<int> Behind { get; set; } = [];

    /// <summary>Doors, in the order in which they were opened.</summary>
    public List<int> Opened { get; set; } = [];

    /// <summary>The set whose sticker this wall has; only developers say so beforehand.</summary>
    public int? Sticker { get; set; }

    /// <summary>Double stickers in the bar.</summary>
    public int Doubles { get; set; }

    public int BarsFilled { get; set; }

    /// <summary>The game he is in, or was in last.</summary>
    public long Game { get; set; }

    /// <summary>Of that game, as far as they count.</summary>
    public int Hits { get; set; }

    /// <summary>Picks that it has brought so far. They are his when it ends.</summary>
    public int GamePicks { get; set; }
}
