using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Kestrune.Stage;

/// <summary>
/// The distances between the most common Latin letters in one font. Each pair is shaped once and then remembered.
/// </summary>
internal sealed class LetterPairs
{
    /// <summary>The number of characters that are covered, from the code 0 on. All others always need the shaper.</summary>
    public const int Count = 0x180;

    /// <summary>
    /// The size at which letters are shaped. The line breaker uses the same, so that both give exactly the same places.
    /// </summary>
    public const int Scale = 512;

    private const short Unknown = 0;
    private const short Joined = -1;

    private readonly short[]?[] _advances = new short[Count][];
    private readonly ushort[] _glyphs = new ushort[Count];
    private readonly Font _font;
    private readonly Lock _shaping = new();

    public LetterPairs(SKTypeface typeface)
    {
        using var blob = typeface.OpenStream(out var index).ToHarfBuzzBlob();
        _font = new Font(new Face(blob, index));
        _font.SetScale(Scale, Scale);
        using var font = new SKFont(typeface);
        for (var i = 0; i < Count; i++)
            _glyphs[i] = font.GetGlyph(i);
    }

    public ushort Glyph(char letter) => _glyphs[letter];

    /// <summary>
    /// The distance from a letter to the next one, or to the end of the text for '\0', at the type size <see cref="Scale"/>. The
    /// result is negative when the two letters don't simply stand side by side.
    /// </summary>
    public int Advance(char letter, char next)
    {
        var known = (_advances[letter] ??= new short[Count])[next];
        return known != Unknown ? known : _advances[letter]![next] = Measure(letter, next);
    }

    /// <summary>
    /// Measures a pair as Latin letters and as neutral signs, since the text around them decides which applies to digits and
    /// signs. If the results differ, the pair always needs the shaper.
    /// </summary>
    private short Measure(char letter, char next)
    {
        var advance = Shape(letter, next, Script.Latin);
        return advance == Shape(letter, next, Script.Common) ? advance : Joined;
    }

    private short Shape(char letter, char next, Script script)
    {
        ReadOnlySpan<char> pair = next == '\0' ? [letter] : [letter, next];
        using var buffer = new HarfBuzzSharp.Buffer();
        buffer.AddUtf16(pair);
        buffer.GuessSegmentProperties();
        buffer.Script = script;
        lock (_shaping)
            _font.Shape(buffer);
        var glyphs = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        if (glyphs.Length != pair.Length)
            return Joined;
        for (var i = 0; i < glyphs.Length; i++)
            if (glyphs[i].Codepoint != _glyphs[pair[i]] || places[i].XOffset != 0 || places[i].YOffset != 0)
                return Joined;
        // The second letter's distance is looked up without the first letter, so the first one may not change it.
        var isMoved = next != '\0' && places[1].XAdvance != Advance(next, '\0');
        return isMoved || places[0].XAdvance <= 0 ? Joined : (short)places[0].XAdvance;
    }
}
