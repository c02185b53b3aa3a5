using System.Text;
using SkiaSharp;
using Topten.RichTextKit;

namespace Kestrune.Stage;

/// <summary>
/// A piece of text in one look and one font, or a picture between letters, in the form that the line breaker needs.
/// </summary>
internal sealed class TextRun : Style
{
    /// <summary>The height of a picture, as a fraction of the type size.</summary>
    private const float PictureHeight = 1.05f;

    /// <summary>The character that stands for a picture in the text; no line is broken beside it.</summary>
    public const string Placeholder = "\u00a0";

    private TextRun(string text, FontFace face, TextSpan span, FontFace main)
    {
        Text = text;
        Face = face;
        Size = span.Size;
        Color = span.Color;
        FontSize = face.SizeBeside(main, span.Size);
    }

    public string Text { get; }

    public FontFace Face { get; }

    /// <summary>
    /// The type size of the surrounding text. Letters of another font are scaled so that they look equally high.
    /// </summary>
    public float Size { get; }

    public SKColor? Color { get; }

    /// <summary>The glyph to draw instead of the font's usual one; null for the usual one.</summary>
    public ushort? Glyph { get; private init; }

    public SKSize? PictureSize { get; private init; }

    public Sprite? Picture { get; private init; }

    /// <summary>Splits a text into pieces of one look and one font.</summary>
    public static IEnumerable<TextRun> Split(List<TextSpan> spans, TextStyle style, float scale)
    {
        foreach (var span in spans)
        {
            var scaled = span with { Size = span.Size * scale };
            var main = Fonts.Find(style.Family, span.Weight);
            if (span.IsPicture)
                yield return OfPicture(scaled, main);
            else
                foreach (var run in Split(scaled, main, style.Tracking * scale, style.EvenDigits))
                    yield return run;
        }
    }

    private static IEnumerable<TextRun> Split(TextSpan span, FontFace main, float tracking, bool evenDigits)
    {
        var text = span.Text;
        var face = main;
        var start = 0;
        for (var i = 0; i < text.Length; )
        {
            Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out var length);
            var isEven = evenDigits && char.IsAsciiDigit(text[i]);
            var next = JoinsAny(rune) ? face : Fonts.For(rune.Value, main, span.Weight);
            if ((isEven || next != face) && i > start)
            {
                yield return Of(text[start..i]);
                start = i;
            }
            face = next;
            i += length;
            if (!isEven)
                continue;
            var digit = face.Even(text[start]);
            yield return new TextRun(text[start..i], face, span, main)
            {
                Glyph = digit.Glyph,
                LetterSpacing = tracking + digit.Extra * span.Size,
            };
            start = i;
        }
        if (start < text.Length)
            yield return Of(start == 0 ? text : text[start..]);

        TextRun Of(string part) =>
            // Additional space would tear connected letters apart.
            new(part, face, span, main) { LetterSpacing = face.IsJoined ? 0 : tracking };
    }

    private static TextRun OfPicture(TextSpan span, FontFace main)
    {
        var shape = span.Picture is { Size: { Width: > 0, Height: > 0 } size } ? size.Width / size.Height : 1;
        var height = span.Size * PictureHeight;
        return new TextRun(Placeholder, main, span, main)
        {
            Picture = span.Picture,
            PictureSize = new SKSize(height * shape, height),
            LetterSpacing = height * shape - main.SpaceWidth * span.Size,
        };
    }

    /// <summary>Whether a character can stay in the font of the text before it: spaces, accents and invisible marks.</summary>
    private static bool JoinsAny(Rune rune) =>
        Rune.IsWhiteSpace(rune)
        || Rune.GetUnicodeCategory(rune)
            is System.Globalization.UnicodeCategory.NonSpacingMark
                or System.Globalization.UnicodeCategory.EnclosingMark
                or System.Globalization.UnicodeCategory.Format;
}
