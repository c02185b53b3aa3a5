using SkiaSharp;
using Topten.RichTextKit;

namespace Kestrune.Stage;

/// <param name="Run">Glyphs of one font and look.</param>
/// <param name="Line">Number of its line.</param>
/// <param name="Shift">From where the line breaker put it to where it stands.</param>
internal sealed record PlacedRun(FontRun Run, int Line, SKPoint Shift)
{
    public TextRun Text => (TextRun)Run.Style;

    public float CaretAt(int codePoint) => Run.GetXCoordOfCodePointIndex(codePoint) + Shift.X;
}
