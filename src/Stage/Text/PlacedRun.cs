using SkiaSharp;
using Topten.RichTextKit;

namespace Kestrune.Stage;

/// <summary>Glyphs at their place in a text layout.</summary>
/// <param name="Run">The glyphs, all of the same font and look.</param>
/// <param name="Shift">The distance from the line breaker's place to the final one.</param>
internal sealed record PlacedRun(FontRun Run, int Line, SKPoint Shift)
{
    public TextRun Text => (TextRun)Run.Style;

    public float CaretAt(int codePoint) => Run.GetXCoordOfCodePointIndex(codePoint) + Shift.X;
}
