namespace Kestrune.Stage;

/// <summary>The alignment of lines. Start and end depend on the direction in which the text is read.</summary>
public enum TextAlign
{
    Start,
    Center,
    End,
    Left,
    Right,
}

/// <summary>The vertical place of a text in its room.</summary>
public enum VerticalAlign
{
    Top,

    /// <summary>The capital letters are centred, which looks right on buttons and bars.</summary>
    Middle,
    Bottom,
}

/// <summary>The direction in which a text is read.</summary>
public enum TextDirection
{
    /// <summary>The direction of the first letter.</summary>
    Auto,
    LeftToRight,
    RightToLeft,
}

/// <summary>The room for a text, and how the text is fitted into it.</summary>
public sealed record TextFrame
{
    public float Width { get; init; } = float.PositiveInfinity;

    public float Height { get; init; } = float.PositiveInfinity;

    /// <summary>Whether the text continues on the next line when the width is used up.</summary>
    public bool Wrap { get; init; }

    /// <summary>Whether a text that is too long ends with an ellipsis; otherwise it may extend beyond its room.</summary>
    public bool Ellipsis { get; init; }

    public int MaxLines { get; init; } = int.MaxValue;

    /// <summary>The size to which the type may shrink until the text fits; null doesn't let it shrink.</summary>
    public float? MinSize { get; init; }

    public TextAlign Align { get; init; }

    public VerticalAlign VerticalAlign { get; init; }

    public TextDirection Direction { get; init; }

    /// <summary>
    /// Whether the text is on a page that is read from right to left. In a price with its coin, the coin then
    /// changes sides, but the number stays as it is.
    /// </summary>
    public bool IsMirrored { get; init; }

    /// <summary>Whether the tags of <see cref="RichText"/> are interpreted; otherwise they are shown as text.</summary>
    public bool Rich { get; init; }

    /// <summary>The pictures for the tags of a rich text; null for those of <see cref="SpriteSheets.Default"/>.</summary>
    public ISpriteSheet? Sprites { get; init; }
}
