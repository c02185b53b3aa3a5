using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>The look of a text. It never changes; variants are made using <c>with</c>.</summary>
public sealed record TextStyle
{
    public string Family { get; init; } = Fonts.Latin;

    /// <summary>The type size in units.</summary>
    public float Size { get; init; } = 24;

    /// <summary>
    /// The size to which a label's type may shrink if the label sets none itself; see <see cref="TextFrame.MinSize"/>.
    /// </summary>
    public float? MinSize { get; init; }

    public int Weight { get; init; } = 700;

    /// <summary>The additional space after each character, in units.</summary>
    public float Tracking { get; init; }

    /// <summary>The distance between lines, as a factor of the type size.</summary>
    public float LineHeight { get; init; } = 1;

    public SKColor Color { get; init; } = SKColors.White;

    /// <summary>The colours from the top to the bottom of each line, which replace <see cref="Color"/>.</summary>
    public Shades? Gradient { get; init; }

    /// <summary>The shadows, the topmost first. Blurred shadows always lie below the sharp ones.</summary>
    public IReadOnlyList<TextShadow> Shadows { get; init; } = [];

    /// <summary>The width of the line around the letters, in units.</summary>
    public float Outline { get; init; }

    public SKColor OutlineColor { get; init; } = SKColors.Black;

    /// <summary>Whether all digits have the same width, so that a running clock or a growing sum doesn't jitter.</summary>
    public bool EvenDigits { get; init; }

    /// <summary>How far the shadows and the outline extend beyond the letters, in units.</summary>
    internal float Reach => Outline + Shadows.Select(s => s.Reach).DefaultIfEmpty().Max();
}
