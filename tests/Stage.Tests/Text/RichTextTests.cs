/*
 * Lays out texts with tags and checks the text that remains, the widths and colours of letters,
 * and the room that pictures take. Most tests measure against a second layout without the feature
 * in question, so few numbers depend on the font. Sheet stands in for the pictures: it notes each
 * key it is asked for and returns the same sprite, or none, every time.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests the tags in texts, and the pictures that stand between their letters.</summary>
public sealed class RichTextTests
{
    private static readonly TextStyle Style = new() { Size = 20 };
    private static readonly TextFrame Rich = new() { Rich = true };

    /// <summary>In the expected texts, brackets hold the name or number of a picture.</summary>
    [Theory]
    [InlineData("Win <sprite=0> 500", "Win [0] 500")]
    [InlineData("<sprite index=3><sprite name=\"coin\">", "[3][coin]")]
    [InlineData("<sprite=\"dice\" index=1>", "[1]")]
    [InlineData("a<br>b", "a\nb")]
    [InlineData("<b>bold</b> <color=#ffcf57>gold</color>", "bold gold")]
    [InlineData("<size=30>a</size><size=50%>b</size>", "ab")]
    [InlineData("<color=#ff0000><b>mixed</color> up</b>", "mixed up")]
    [InlineData("1 < 2 > 0 <i>x</i> </b> <color=sand> <size=-3>", "1 < 2 > 0 <i>x</i> </b> <color=sand> <size=-3>")]
    public void Known_tags_work_and_all_else_is_text(string text, string expected)
    {
        var asked = new Queue<string>();
        using var layout = new TextLayout(text, Style, Rich with { Sprites = new Sheet(asked) });
        // Each picture leaves one no-break space in the text. Splitting there and putting the
        // asked keys between the parts, in order, gives the expected form: two sprites alone leave
        // three empty parts, which become \"[3][coin]\". No input may hold a no-break space of its
        // own.
        var shown = layout.Text.Split('\u00a0');
        var all = shown.SkipLast(1).Aggregate("", (before, part) => $"{before}{part}[{asked.Dequeue()}]") + shown[^1];
        Assert.Equal(expected, all);
    }

    [Fact]
    public void Tags_change_the_look_up_to_their_end()
    {
        // Five letters come out of this: one plain, three at double size of which the second is
        // bold, and one plain again. The colour ends before the size does, so the fourth letter is
        // large but white.
        using var layout = new TextLayout("i<size=200%><color=#ff0000>i<b>i</b></color>i</size>i", Style, Rich);
        using var plain = new TextLayout("i", Style, Rich);
        using var bold = new TextLayout("i", Style with { Weight = 800, Size = 40 }, Rich);
        using var surface = SKSurface.Create(new SKImageInfo(60, 40));
        layout.Draw(surface.Canvas);
        using var image = surface.PeekPixels();

        // Six caret places bound the five letters. Widths are taken relative to a plain letter, so
        // the large ones must give 2.
        var edges = Enumerable.Range(0, 6).Select(i => layout.CaretAt(i).Left).ToArray();
        var widths = edges.Skip(1).Zip(edges, (right, left) => MathF.Round((right - left) / plain.Size.Width, 2));
        Assert.Equal([1, 2, MathF.Round(bold.Size.Width / plain.Size.Width, 2), 2, 1], widths);
        // Takes the pixel halfway between the two edges of each letter. Row 28 has to cross the
        // stems of small and large letters alike.
        var colors = edges.Take(5).Select((x, i) => image.GetPixelColor((int)(x + edges[i + 1]) / 2, 28));
        Assert.Equal([SKColors.White, SKColors.Red, SKColors.Red, SKColors.White, SKColors.White], colors);
    }

    [Theory]
    [InlineData("<b>Kostas</b>")]
    [InlineData("<sprite=0>")]
    [InlineData("<<size=900>")]
    [InlineData("a \u202eb")]
    public void Escaped_text_is_shown_letter_by_letter(string name)
    {
        using var plain = new TextLayout(name, Style, new TextFrame());
        using var escaped = new TextLayout(RichText.Escape(name), Style, Rich);

        Assert.Equal(plain.Size.Width, escaped.Size.Width, 0.01f);
        // The last case holds a character that turns the direction of writing. The caret at the
        // start must still lie left of the one at the end.
        Assert.True(escaped.CaretAt(0).Left < escaped.CaretAt(escaped.Text.Length).Left);
    }

    [Fact]
    public void An_escaped_name_doesnt_pull_the_number_after_it_to_its_other_side()
    {
        // By the usual rules for mixed directions, digits after a Hebrew word join its run and
        // land on its left. Escaping has to keep them on the right.
        var text = $"{RichText.Escape("דוד")} 500";
        using var layout = new TextLayout(text, Style, new TextFrame { Direction = TextDirection.LeftToRight });

        Assert.True(layout.CaretAt(text.IndexOf('ו')).Left < layout.CaretAt(text.IndexOf('5')).Left);
    }

    [Fact]
    public void Pictures_take_room_in_their_own_shape()
    {
        using var image = SKImage.Create(new SKImageInfo(40, 20));
        var frame = Rich with { Sprites = new Sheet([], Sprite.From(image)) };
        using var with = new TextLayout("a<sprite=0>b", Style, frame);
        using var without = new TextLayout("ab", Style, frame);

        // The picture is twice as wide as high and stands 1.05 times the type size: 2 * 1.05 * 20
        // = 42 units wide. Its height of 21 must not make the line higher.
        Assert.Equal(2 * 1.05f * 20, with.Size.Width - without.Size.Width, 0.5f);
        Assert.Equal(without.Size.Height, with.Size.Height);
    }

    private sealed class Sheet(Queue<string> asked, Sprite? sprite = null) : ISpriteSheet
    {
        public Sprite? Find(string key)
        {
            asked.Enqueue(key);
            return sprite;
        }

        /// <summary>
        /// Numbers go through the same queue as names, so the order of all requests is kept.
        /// </summary>
        public Sprite? Find(int index) => Find(index.ToString());
    }
}
