using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// A text that fits into one line and whose letters simply stand side by side, as most do: where they stand is looked up
/// instead of breaking lines, finding directions and shaping. It looks exactly the same.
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

    /// <summary>Null when the text needs more than this.</summary>
    public static PlainLine? Read(string text, FontFace face, TextStyle style, TextFrame frame)
    {
        // Spaces at the end of a line take no room.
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

    /// <summary>How far the place before a letter is from the start of the line.</summary>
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

    /// <summary>Rounds after each step as the line breaker does.</summary>
    private float After(float left, int advance)
    {
        left += advance * FontSize / LetterPairs.Scale;
        return left + _tracking;
    }
}
