/*
 * Lays out short texts and checks the numbers that come back: line ranges and bounds, caret
 * places, covered rectangles, font size and whether something was cut. Most tests build a
 * TextLayout from a text, a style and a frame, and compare places with each other or with the
 * frame rather than with fixed glyph widths, which depend on the fonts. CaretAt and Cover turn an
 * index into a place, and IndexAt goes back. Only the shadow test paints, and reads pixels.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests where the lines and letters of a text stand, in all directions of reading.</summary>
public sealed class TextLayoutTests
{
    /// <summary>
    /// At this size a line is 20 high, which the checks on heights and line tops below use.
    /// </summary>
    private static readonly TextStyle Style = new() { Size = 20 };

    [Theory]
    [InlineData("Hi!", true)]
    [InlineData("مرحبا!", false)]
    public void A_full_stop_ends_its_sentence_in_whichever_language_the_rest_is(string text, bool isRight)
    {
        using var layout = new TextLayout(
            text,
            new TextStyle(),
            new TextFrame { Direction = TextDirection.RightToLeft }
        );

        // The end lying right of the start means the text is read from the left. If the frame's
        // direction ruled "Hi!", its mark would jump to the left of the word.
        Assert.Equal(isRight, layout.CaretAt(text.Length).Left > layout.CaretAt(0).Left);
    }

    [Theory]
    [InlineData("one two three", 80, "one two |three")]
    [InlineData("one\ntwo", 500, "one\n|two")]
    [InlineData("one\n\ntwo\n", 500, "one\n|\n|two\n|")]
    [InlineData("Backgammonspieler", 100, "Backgamm|onspieler")]
    [InlineData("a\tb\u0007c\r\nd", 500, "a bc\n|d")]
    [InlineData("", 500, "")]
    public void Lines_end_at_spaces_line_feeds_and_where_the_room_does(string text, float width, string expected)
    {
        using var layout = new TextLayout(text, Style, new TextFrame { Width = width, Wrap = true });

        // Ranges are cut from layout.Text, not from the input, because the layout cleans it: the
        // tab becomes a space, the bell character goes and "\r\n" becomes one "\n". Spaces and
        // line feeds belong to the line they end.
        Assert.Equal(expected, string.Join('|', layout.Lines.Select(l => layout.Text.Substring(l.Start, l.Length))));
        // The width must fit even where the line's range ends in a space.
        Assert.All(layout.Lines, l => Assert.InRange(l.Bounds.Width, 0, width));
        Assert.Equal(20 * layout.Lines.Count, layout.Size.Height, 0.01f);
    }

    /// <summary>
    /// Breaks prefer the end of a sentence or lines of similar length over filling the first line.
    /// In the third row "is" does stand alone, since the only other space to break at comes after
    /// "A".
    /// </summary>
    [Theory]
    [InlineData("Nothing was paid. Try it once again.", 300, "Nothing was paid. |Try it once again.")]
    [InlineData("Go on\nor leave with all that you have now", 300, "Go on\n|or leave with all |that you have now")]
    [InlineData("A fairytalecharacter is", 190, "A fairytalecharacter |is")]
    [InlineData("Nobody was paid for this. Try again!", 250, "Nobody was paid for this. |Try again!")]
    public void No_word_is_left_alone_below_centred_lines(string text, float width, string expected)
    {
        var frame = new TextFrame
        {
            Width = width,
            Wrap = true,
            Align = TextAlign.Center,
        };
        using var layout = new TextLayout(text, Style, frame);

        Assert.Equal(expected, string.Join('|', layout.Lines.Select(l => layout.Text.Substring(l.Start, l.Length))));
    }

    [Theory]
    [InlineData("Play", 200, 40, false, 40, 40)]
    [InlineData("Play for free today", 200, 40, false, 15, 25)]
    [InlineData("Play for free today", 200, 80, true, 30, 40)]
    [InlineData("Glückwunschtelegramm", 200, 200, true, 15, 20)]
    [InlineData("Far too long for such a very small box", 60, 20, true, 10, 10)]
    public void Type_shrinks_until_the_text_fits(
        string text,
        float width,
        float height,
        bool wrap,
        float least,
        float most
    )
    {
        var frame = new TextFrame
        {
            Width = width,
            Height = height,
            Wrap = wrap,
            Ellipsis = true,
            MinSize = 10,
        };
        using var layout = new TextLayout(text, Style with { Size = 40 }, frame);

        Assert.InRange(layout.FontSize, least, most);
        // Shrinking stops at exactly MinSize, 10, and only there may text be cut. Of these rows
        // only the last gets so far; the others fit at a larger size and must stay whole.
        Assert.Equal(layout.FontSize == 10, layout.IsCut);
        Assert.InRange(layout.Size.Width, 1, width + 0.1f);
        Assert.InRange(layout.Size.Height, 1, height + 0.1f);
    }

    [Fact]
    public void What_finds_no_room_is_left_out_only_when_that_is_wished()
    {
        // A height of 45 has room for two lines of 20 but not for three, hence the two lines of
        // the wrapped layout.
        var frame = new TextFrame { Width = 100, Height = 45 };
        const string text = "Nobody knows how long this name will be";

        using var over = new TextLayout(text, Style, frame);
        using var cut = new TextLayout(text, Style, frame with { Ellipsis = true });
        using var lines = new TextLayout(text, Style, frame with { Ellipsis = true, Wrap = true });
        using var two = new TextLayout(
            text,
            Style,
            new TextFrame
            {
                Width = 100,
                Wrap = true,
                MaxLines = 2,
            }
        );

        // Without Ellipsis and Wrap the text runs past its 100 units, and IsCut stays false.
        Assert.True(over.Size.Width > 100 && !over.IsCut);
        Assert.True(cut.Size.Width <= 100 && cut.IsCut && cut.Lines.Count == 1);
        Assert.True(lines.IsCut && lines.Lines.Count == 2);
        Assert.Equal(2, two.Lines.Count);
    }

    [Theory]
    [InlineData("שלום", TextDirection.Auto, TextAlign.Start, 1)]
    [InlineData("שלום", TextDirection.Auto, TextAlign.End, 0)]
    [InlineData("שלום", TextDirection.Auto, TextAlign.Left, 0)]
    [InlineData("مرحبا 123", TextDirection.Auto, TextAlign.Start, 1)]
    [InlineData("123", TextDirection.RightToLeft, TextAlign.Start, 1)]
    [InlineData("Ines", TextDirection.Auto, TextAlign.Start, 0)]
    [InlineData("Ines", TextDirection.Auto, TextAlign.Right, 1)]
    [InlineData("Ines", TextDirection.Auto, TextAlign.Center, 0.5)]
    public void Lines_start_where_reading_does(string text, TextDirection direction, TextAlign align, double side)
    {
        var frame = new TextFrame
        {
            Width = 300,
            Direction = direction,
            Align = align,
        };
        using var layout = new TextLayout(text, Style, frame);

        var line = layout.Lines[0].Bounds;
        Assert.Equal(side * (300 - line.Width), line.Left, 0.01);
    }

    [Fact]
    public void Lines_that_are_read_from_the_right_begin_below_one_another_also_in_a_text_at_the_left()
    {
        using var layout = new TextLayout(
            "مرحبا بكم في اللعبة\nشكرا",
            Style,
            new TextFrame { Width = 400, Align = TextAlign.Left }
        );

        // The longer line touches the left edge, and the shorter one shares its right edge, not
        // its left.
        Assert.Equal(0, layout.Lines[0].Bounds.Left, 0.01f);
        Assert.Equal(layout.Lines[0].Bounds.Right, layout.Lines[1].Bounds.Right, 0.01f);
    }

    [Fact]
    public void Directions_mix_in_a_later_line_as_in_the_first()
    {
        const string line = "Kostas זכה 5 and 7";
        using var alone = new TextLayout(line, Style, new TextFrame());
        using var last = new TextLayout($"Ines\nMia\nNoah\n{line}", Style, new TextFrame());

        // Counted back from the end, so the same letters are compared whatever stands before them.
        // Only the left edges are compared, since the tops differ by three lines.
        var start = last.Text.Length - line.Length;
        Assert.Equal(
            alone.Cover(0, line.Length).Select(r => r.Left),
            last.Cover(start, last.Text.Length).Select(r => r.Left)
        );
    }

    /// <summary>The expected text has the words as they are seen from left to right.</summary>
    [Theory]
    [InlineData("שלום Kostas ועוד 120 מטבעות", "מטבעות 120 ועוד Kostas שלום")]
    [InlineData("Kostas זכה 1,000 מטבעות today", "Kostas מטבעות 1,000 זכה today")]
    [InlineData("Kostas זכה 5 and 7", "Kostas 5 זכה and 7")]
    [InlineData("مرحبا Ines 7", "Ines 7 مرحبا")]
    public void Names_and_numbers_keep_their_place_where_directions_mix(string text, string expected)
    {
        using var layout = new TextLayout(text, Style, new TextFrame());
        var words = text.Split(' ');

        // Sorts the words by their leftmost covered edge, which gives the order in which they are
        // seen. Each word is found by its first occurrence, so a row must not repeat a word or
        // hold it inside an earlier one.
        var seen = words.OrderBy(w =>
            layout
                .Cover(text.IndexOf(w, StringComparison.Ordinal), text.IndexOf(w, StringComparison.Ordinal) + w.Length)
                .Min(r => r.Left)
        );

        Assert.Equal(expected, string.Join(' ', seen));
    }

    /// <summary>The expected text has the letters as they are seen from left to right, with a space for the coin.</summary>
    [Theory]
    [InlineData("<sprite=0>12K", "12K ")]
    [InlineData("<sprite=0>+500", "+500 ")]
    [InlineData("<sprite=0>400+", "400+ ")]
    [InlineData("3/5<sprite=0>", " 3/5")]
    [InlineData("<sprite=0>GO", " GO")]
    public void An_amount_without_words_is_read_like_its_page_and_keeps_its_numbers(string text, string expected)
    {
        // On a mirrored page the coin that comes first stands at the right, while "12K" keeps its
        // own order. "GO" is a word, so that row is read from the left and its coin stays there.
        using var layout = new TextLayout(text, Style, new TextFrame { Rich = true, IsMirrored = true });

        var seen = Enumerable
            .Range(0, layout.Text.Length)
            .Where(i => layout.Text[i] != '\u200e')
            .OrderBy(i => layout.Cover(i, i + 1).First().MidX)
            .Select(i => layout.Text[i] == '\u00a0' ? ' ' : layout.Text[i]);

        Assert.Equal(expected, string.Concat(seen));
    }

    [Theory]
    [InlineData("Kostas, AV")]
    [InlineData("two\nlines\n")]
    [InlineData("שלום")]
    [InlineData("a 🦊 b")]
    public void A_point_on_a_caret_finds_it_again(string text)
    {
        using var layout = new TextLayout(text, Style, new TextFrame { Width = 400, Align = TextAlign.Center });
        for (var i = 0; i <= text.Length; i++)
        {
            // Skips the place between the two halves of a surrogate pair, where no caret can
            // stand: in "a 🦊 b" that is index 3.
            if (i > 0 && char.IsHighSurrogate(text[i - 1]))
                continue;
            var caret = layout.CaretAt(i);
            // The middle of the caret's height picks the line, which matters for the index after a
            // last line feed.
            Assert.Equal(i, layout.IndexAt(new SKPoint(caret.Left, caret.MidY)));
        }
    }

    [Fact]
    public void A_selection_covers_its_letters_in_every_line()
    {
        using var layout = new TextLayout("one two", Style, new TextFrame { Width = 50, Wrap = true });

        // The text wraps before "two", so indices 1 to 5 cover "ne " in the first line and "t" in
        // the second.
        var parts = layout.Cover(1, 5).ToArray();

        Assert.Equal([0, 20], parts.Select(p => p.Top).Distinct());
        Assert.Equal([layout.CaretAt(1).Left, layout.CaretAt(4).Left], [parts[0].Left, parts[^1].Left]);
        Assert.Equal(layout.CaretAt(5).Left, parts[^1].Right, 0.01f);
    }

    [Fact]
    public void Even_digits_make_all_clocks_equally_wide()
    {
        float Width(string text, bool even)
        {
            using var layout = new TextLayout(text, Style with { EvenDigits = even }, new TextFrame());
            return layout.Size.Width;
        }

        Assert.Equal(Width("00:47", true), Width("11:11", true), 0.2f);
        // The 5 is a number of decimal places, not a tolerance like the 0.2 above: without even
        // digits the widths must differ once rounded to five places.
        Assert.NotEqual(Width("00:47", false), Width("11:11", false), 5);
    }

    [Fact]
    public void Neighbours_stand_on_one_line_whatever_their_fonts()
    {
        using var latin = new TextLayout("Ines", Style, new TextFrame());
        using var mixed = new TextLayout("Ines שלום مرحبا Ελλάδα 勝", Style, new TextFrame());

        // Fonts that step in for other scripts must not move the baseline or make the line higher,
        // or text would jump when a foreign name appears.
        Assert.Equal(latin.Lines[0].Baseline, mixed.Lines[0].Baseline);
        Assert.Equal(latin.Size.Height, mixed.Size.Height);
    }

    [Fact]
    public void A_shadow_is_as_large_as_the_letters_with_their_outline()
    {
        var style = Style with { Outline = 8 };

        // A shadow 8 lower must reach exactly 8 rows further down. If it were cast by the bare
        // letters, without the outline, it would gain less.
        Assert.Equal(BottomOf(style) + 8, BottomOf(style with { Shadows = TextShadow.ParseAll("0 8 #000") }));
    }

    /// <summary>
    /// Finds the lowest row with any paint in it. The pixels run row by row, so an index divided by
    /// the width of 50 is its row: 2017 gives 40. With no paint at all, -1 / 50 gives 0.
    /// </summary>
    private static int BottomOf(TextStyle style)
    {
        using var layout = new TextLayout("H", style, new TextFrame());
        using var picture = new SKBitmap(50, 80);
        using (var canvas = new SKCanvas(picture))
        {
            // Leaves room above and to the left, so that the outline isn't clipped by the
            // picture's edge.
            canvas.Translate(20, 20);
            layout.Draw(canvas);
        }
        return Array.FindLastIndex(picture.Pixels, pixel => pixel.Alpha > 0) / picture.Width;
    }
}
