using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Kestrune.Stage;

/// <summary>One weight of a font, with the metrics for laying out text, as fractions of the type size.</summary>
internal sealed class FontFace
{
    private const int Common = 0x180;

    /// <summary>The type size at which the font is measured, so large that rounding doesn't matter.</summary>
    private const float Large = 1000;

    private readonly SKFont _large;
    private readonly bool[] _common = new bool[Common];
    private readonly Lazy<EvenDigit[]> _evenDigits;
    private readonly Lazy<LetterPairs> _pairs;

    public FontFace(SKTypeface typeface, bool isJoined = false)
    {
        Typeface = typeface;
        IsJoined = isJoined;
        _large = new SKFont(typeface, Large) { Subpixel = true, LinearMetrics = true };
        _evenDigits = new Lazy<EvenDigit[]>(ShapeDigits);
        _pairs = new Lazy<LetterPairs>(() => new LetterPairs(typeface));
        for (var i = 0; i < Common; i++)
            _common[i] = _large.ContainsGlyph(i);
        var metrics = _large.Metrics;
        Ascent = -metrics.Ascent / Large;
        Descent = metrics.Descent / Large;
        CapHeight = metrics.CapHeight > 0 ? metrics.CapHeight / Large : 0.7f;
        XHeight = metrics.XHeight > 0 ? metrics.XHeight / Large : 0.5f;
        SpaceWidth = _large.MeasureText("\u00a0") / Large;
    }

    public SKTypeface Typeface { get; }

    /// <summary>Whether the letters of a word are connected, as in Arabic.</summary>
    public bool IsJoined { get; }

    public float Ascent { get; }

    public float Descent { get; }

    public float CapHeight { get; }

    public float XHeight { get; }

    public float SpaceWidth { get; }

    public LetterPairs Pairs => _pairs.Value;

    /// <summary>The size at which this font's letters look as high as those of another font at the given size.</summary>
    public float SizeBeside(FontFace other, float size) =>
        size * (other.CapHeight + other.XHeight) / (CapHeight + XHeight);

    public bool Has(int codePoint) => codePoint < Common ? _common[codePoint] : _large.ContainsGlyph(codePoint);

    /// <summary>A digit in the form in which all digits are equally wide.</summary>
    public EvenDigit Even(char digit) => _evenDigits.Value[digit - '0'];

    private EvenDigit[] ShapeDigits()
    {
        const string digits = "0123456789";
        using var blob = Typeface.OpenStream(out var index).ToHarfBuzzBlob();
        using var face = new Face(blob, index);
        using var font = new Font(face);
        font.SetScale((int)Large, (int)Large);
        using var buffer = new HarfBuzzSharp.Buffer();
        buffer.AddUtf8(digits);
        buffer.GuessSegmentProperties();
        font.Shape(buffer, Feature.Parse("tnum"));
        var (glyphs, places) = (buffer.GlyphInfos, buffer.GlyphPositions);
        var usual = _large.GetGlyphWidths(digits);
        var even = new EvenDigit[digits.Length];
        for (var i = 0; i < even.Length; i++)
            even[i] = new EvenDigit((ushort)glyphs[i].Codepoint, (places[i].XAdvance - usual[i]) / Large);
        return even;
    }
}

/// <param name="Glyph">The glyph of the digit, instead of the usual one.</param>
/// <param name="Extra">The additional width compared with the usual glyph, as a fraction of the type size.</param>
internal readonly record struct EvenDigit(ushort Glyph, float Extra);
