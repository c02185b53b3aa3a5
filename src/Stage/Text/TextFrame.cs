namespace Kestrune.Stage;

/// <summary>Where lines stand. Start and end follow the reading direction, left and right don't.</summary>
public enum TextAlign
{
    Start,
    Center,
    End,
    Left,
    Right,
}

public enum VerticalAlign
{
    Top,

    /// <summary>Capitals stand in the middle, as the eye expects on buttons and bars.</summary>
    Middle,
    Bottom,
}

public enum TextDirection
{
    /// <summary>That of the first letter.</summary>
    Auto,
    LeftToRight,
    RightToLeft,
}

/// <summary>The room that a text gets and how it takes it.</summary>
public sealed record TextFrame
{
    public float Width { get; init; } = float.PositiveInfinity;

    public float Height { get; init; } = float.PositiveInfinity;

    /// <summary>Goes on in the next line where the width ends.</summary>
    public bool Wrap { get; init; }

    /// <summary>Ends with an ellipsis where the room does; otherwise the text runs over.</summary>
    public bool Ellipsis { get; init; }

    public int MaxLines { get; init; } = int.MaxValue;

    /// <summary>The type shrinks down to this size until the text fits; null keeps the size of the style.</summary>
    public float? MinSize { get; init; }

    public TextAlign Align { get; init; }

    public VerticalAlign VerticalAlign { get; init; }

    public TextDirection Direction { get; init; }

    /// <summary>
    /// The text stands on a page that is read from right to left. Without any word, as an amount with its coin, it is read like
    /// that page: its pictures change sides as they would in a row, its numbers don't.
    /// </summary>
    public bool IsMirrored { get; init; }

    /// <summary>Reads the tags of <see cref="RichText"/>; otherwise they are shown like any other text.</summary>
    public bool Rich { get; init; }

    /// <summary>Where the pictures in a rich text come from; those that it lacks come from <see cref="SpriteSheets"/>.</summary>
    public ISpriteSheet? Sprites { get; init; }
}
