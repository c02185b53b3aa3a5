using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A line of a text that was laid out.</summary>
/// <param name="Start">The index of the line's first character in <see cref="TextLayout.Text"/>.</param>
/// <param name="Length">The number of characters, including spaces and the line feed at the end.</param>
/// <param name="Bounds">The area from the leftmost to the rightmost letter.</param>
/// <param name="Baseline">The distance from the top of the frame to the baseline, in units.</param>
public readonly record struct TextLine(int Start, int Length, SKRect Bounds, float Baseline)
{
    public int End => Start + Length;
}
