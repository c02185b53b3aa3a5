using SkiaSharp;

namespace Kestrune.Stage;

/// <param name="Start">Place of its first character in <see cref="TextLayout.Text"/>.</param>
/// <param name="Length">Number of its characters, spaces and the line feed at its end included.</param>
/// <param name="Bounds">Where it stands, from its leftmost letter to its rightmost.</param>
/// <param name="Baseline">Where its letters stand.</param>
public readonly record struct TextLine(int Start, int Length, SKRect Bounds, float Baseline)
{
    public int End => Start + Length;
}
