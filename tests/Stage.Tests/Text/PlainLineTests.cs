/*
 * Lays out the same text twice, once plainly and once inside a tag without effect, and demands
 * equal results. Compare looks at text, sizes, lines, carets, hits and covered widths, and for the
 * chosen cases also at the painted bytes. The chosen cases go through styles and frames one by
 * one, while the random ones try many neighbouring letters in four font families. A change to
 * either way of layout that the other doesn't follow shows up here.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>
/// Tests that the quick layout of short texts looks like the full one, which is used when a text has a tag, even one
/// without effect.
/// </summary>
public sealed class PlainLineTests
{
    /// <summary>
    /// The pool for the random texts. Adding or removing a letter changes the texts that come from
    /// the fixed seed.
    /// </summary>
    private const string Letters =
        " !\"#$%&'()*+,-./0123456789:;=>?@ABCDEFGHIJKLMNOPQRSTUVWXYZ[]_abcdefghijklmnopqrstuvwxyz{|}~¡£«°½¿ÀÇÉÑÖØßàçéñöøÿĄćěğİıłŃőśşŽž";

    private static readonly TextStyle Style = new() { Size = 23, Weight = 700 };

    /// <summary>
    /// The texts bring letters that fonts like to kern or join, such as AV, To, ffi and fj, and a
    /// word in Hebrew. Wrapping is tried with too little room and with plenty, and shrinking once
    /// for width and once for height.
    /// </summary>
    public static TheoryData<string, TextStyle, TextFrame> Cases =>
        new()
        {
            { "AVATAR To. 1,234", Style, new TextFrame() },
            { "office, flow, fjord, off", Style, new TextFrame() },
            {
                " (spaces  around) ",
                Style,
                new TextFrame { Width = 300, Align = TextAlign.End }
            },
            { "1:20", Style with { EvenDigits = true }, new TextFrame() },
            { "Ines שלום Žofia", Style, new TextFrame() },
            {
                "Tracked 11",
                Style with
                {
                    Size = 11,
                    Tracking = 1.3f,
                },
                new TextFrame
                {
                    Width = 200,
                    Height = 50,
                    Align = TextAlign.Center,
                    VerticalAlign = VerticalAlign.Middle,
                }
            },
            {
                "From the right!",
                Style with
                {
                    LineHeight = 1.2f,
                },
                new TextFrame
                {
                    Width = 300,
                    Height = 60,
                    Direction = TextDirection.RightToLeft,
                    VerticalAlign = VerticalAlign.Bottom,
                }
            },
            {
                "Wraps where the room ends",
                Style,
                new TextFrame { Width = 120, Wrap = true }
            },
            {
                "Wraps where the room ends",
                Style,
                new TextFrame { Width = 500, Wrap = true }
            },
            {
                "Is cut where the room ends",
                Style,
                new TextFrame { Width = 120, Ellipsis = true }
            },
            {
                "Shrinks",
                Style,
                new TextFrame { Width = 50, MinSize = 8 }
            },
            {
                "Shrinks",
                Style,
                new TextFrame
                {
                    Width = 500,
                    Height = 15,
                    MinSize = 8,
                }
            },
            { "Fredoka fitting", Style with { Family = Fonts.Hebrew }, new TextFrame() },
            { "Cairo 1,000", Style with { Family = Fonts.Arabic }, new TextFrame() },
            { "Rounded 1,000 V.", Style with { Family = Fonts.World }, new TextFrame() },
            {
                "Gilded",
                Style with
                {
                    Gradient = "#fff3c4 18%, #eda02b 88%",
                    Outline = 2,
                    Shadows = TextShadow.ParseAll("0 3 4 #000"),
                },
                new TextFrame()
            },
        };

    [Theory]
    [MemberData(nameof(Cases), DisableDiscoveryEnumeration = true)]
    public void The_quick_way_leads_to_the_same_picture(string text, TextStyle style, TextFrame frame) =>
        Compare(text, style, frame, hasPicture: true);

    [Theory]
    [InlineData(Fonts.Latin)]
    [InlineData(Fonts.Hebrew)]
    [InlineData(Fonts.Arabic)]
    [InlineData(Fonts.World)]
    public void Any_letters_beside_each_other_stand_where_the_shaper_puts_them(string family)
    {
        // The fixed seed gives the same 400 texts on every run, so a failure can be repeated.
        var chance = new Random(7);
        for (var i = 0; i < 400; i++)
        {
            var text = new string(chance.GetItems<char>(Letters, chance.Next(1, 14)));
            // The upper bounds of Next are excluded: texts have 1 to 13 letters, sizes go from 9
            // to 39.5 in steps of a half, and weights from 400 to 800.
            var style = Style with
            {
                Family = family,
                Size = chance.Next(18, 80) / 2f,
                Weight = chance.Next(4, 9) * 100,
            };
            // No pictures here, because Paint demands a visible pixel and a random text may be
            // nothing but a space.
            Compare(text, style, new TextFrame { Width = 200, Align = TextAlign.Center }, hasPicture: false);
        }
    }

    private static void Compare(string text, TextStyle style, TextFrame frame, bool hasPicture)
    {
        using var quick = new TextLayout(text, style, frame);
        // The tag leaves the size as it is, but it forces the full layout. Rich must be on, or the
        // tag would be shown as letters and the texts would differ.
        using var full = new TextLayout($"<size=100%>{text}</size>", style, frame with { Rich = true });
        Assert.Equal(full.Text, quick.Text);
        Assert.Equal((full.Size, full.FontSize, full.IsCut), (quick.Size, quick.FontSize, quick.IsCut));
        Assert.Equal(full.Lines, quick.Lines);
        // The end is included, since a text of n letters has n + 1 places for the caret. The
        // points for IndexAt are 9 apart and may lie beyond the text, where both layouts must
        // still agree.
        for (var i = 0; i <= text.Length; i++)
        {
            Assert.Equal(full.CaretAt(i).Left, quick.CaretAt(i).Left, 0.001f);
            Assert.Equal(full.IndexAt(new SKPoint(i * 9, 5)), quick.IndexAt(new SKPoint(i * 9, 5)));
        }
        // Only the sum of the widths is compared, so the two may split the same stretch into
        // different numbers of rectangles.
        Assert.Equal(
            full.Cover(1, text.Length).Sum(r => r.Width),
            quick.Cover(1, text.Length).Sum(r => r.Width),
            0.001f
        );
        if (hasPicture)
            Assert.Equal(Paint(full), Paint(quick));
    }

    private static byte[] Paint(TextLayout layout)
    {
        using var bitmap = new SKBitmap(600, 120);
        using var canvas = new SKCanvas(bitmap);
        // The fractions put the letters between whole pixels, so the comparison also covers how
        // their edges are smoothed.
        canvas.Translate(20.3f, 20.6f);
        Assert.True(layout.Draw(canvas));
        // Two empty pictures would be equal too, so each must show something before the comparison
        // means anything.
        Assert.Contains(bitmap.Bytes, b => b != 0);
        return bitmap.Bytes;
    }
}
