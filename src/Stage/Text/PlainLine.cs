using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// A fast layout for a text of one line whose letters simply stand side by side, as most do. Their places are looked up instead
/// of shaped, and the text looks exactly as in the complete layout.
/// </summary>
internal sealed class PlainLine
{
    private readonly string _text;
    private readonly LetterPairs _pairs;
    private readonly float _tracking;

    private PlainLine(string text, FontFace face, float size, float tracking)
    {
        _text = text;
        _pairs = face.Pairs;
        _tracking = tracking;
        Face = face;
        FontSize = face.SizeBeside(face, size);
    }

    public FontFace Face { get; }

    public float FontSize { get; }

    public float Width { get; private set; }

    /// <summary>Lays a text out; null when it needs the complete layout.</summary>
    public static PlainLine? Read(string text, FontFace face, TextStyle style, TextFrame frame)
    {
        // The complete layout ignores spaces at the end of a line.
        if (text.Length == 0 || text[^1] == ' ' || frame.MaxLines < 1)
            return null;
        var mayShrink = frame.MinSize < style.Size;
        if (face.IsJoined || (mayShrink && style.Size * style.LineHeight > frame.Height))
            return null;
        foreach (var letter in text)
            if (
                !IsPlain(letter, face)
                || (letter == '<' && frame.Rich)
                || (style.EvenDigits && char.IsAsciiDigit(letter))
            )
                return null;
        var line = new PlainLine(text, face, style.Size, style.Tracking);
        if (!line.Measure())
            return null;
        return line.Width <= frame.Width || !(mayShrink || frame.Wrap || frame.Ellipsis) ? line : null;
    }

    /// <summary>The distance from the start of the line to the left edge of a letter.</summary>
    public float LeftOf(int index)
    {
        var left = 0f;
        for (var i = 0; i < index; i++)
            left = After(left, Advance(i));
        return left;
    }

    public void Place(Span<ushort> glyphs, Span<SKPoint> positions, SKPoint start)
    {
        var left = 0f;
        for (var i = 0; i < _text.Length; i++)
        {
            glyphs[i] = _pairs.Glyph(_text[i]);
            positions[i] = new SKPoint(start.X + left, start.Y);
            left = After(left, Advance(i));
        }
    }

    private static bool IsPlain(char letter, FontFace face) =>
        letter is >= ' ' and < '\x7f' or > '\xa0' and < (char)LetterPairs.Count and not '\xad' && face.Has(letter);

    private bool Measure()
    {
        for (var i = 0; i < _text.Length; i++)
        {
            var advance = Advance(i);
            if (advance < 0)
                return false;
            Width = After(Width, advance);
        }
        return true;
    }

    private int Advance(int i) => _pairs.Advance(_text[i], i + 1 < _text.Length ? _text[i + 1] : '\0');

    /// <summary>Adds the distance to the next letter, rounded in the same way as by the line breaker.</summary>
    private float After(float left, int advance)
    {
        left += advance * FontSize / LetterPairs.Scale;
        return left + _tracking;
    }
}
