using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>How a text looks. A plain value: another one is made of it with <c>with</c>.</summary>
public sealed record TextStyle
{
    public string Family { get; init; } = Fonts.Latin;

    /// <summary>Type size in units.</summary>
    public float Size { get; init; } = 24;

    /// <summary>What a label's type may shrink to where it has none of its own; see <see cref="TextFrame.MinSize"/>.</summary>
    public float? MinSize { get; init; }

    public int Weight { get; init; } = 700;

    /// <summary>Extra room after each character, in units.</summary>
    public float Tracking { get; init; }

    /// <summary>From one line to the next, in parts of the size.</summary>
    public float LineHeight { get; init; } = 1;

    public SKColor Color { get; init; } = SKColors.White;

    /// <summary>Colours from the top of each line to its foot, instead of <see cref="Color"/>.</summary>
    public Shades? Gradient { get; init; }

    /// <summary>The first one lies on top. Those with a blur lie below all that have none.</summary>
    public IReadOnlyList<TextShadow> Shadows { get; init; } = [];

    /// <summary>Width of a line around the letters.</summary>
    public float Outline { get; init; }

    public SKColor OutlineColor { get; init; } = SKColors.Black;

    /// <summary>All digits take the same room, so that a running clock or a growing sum doesn't tremble.</summary>
    public bool EvenDigits { get; init; }

    /// <summary>How far shadows and outline reach beyond the letters.</summary>
    internal float Reach => Shadows.Aggregate(Outline, (most, s) => Math.Max(most, s.Reach));
}
