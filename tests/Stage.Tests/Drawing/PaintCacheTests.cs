/*
 * Checks PaintCache and the ImageStore beneath it by counting paintings, comparing picture
 * instances and reading the bytes held. Square is the painter throughout: it notes the first
 * colour of its face each time it paints. That list is static and shared by the tests, so a test
 * that counts needs a colour no other test uses.
 */
using Microsoft.Extensions.Time.Testing;
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests when painted pictures are shared, dropped and painted anew.</summary>
public sealed class PaintCacheTests
{
    /// <summary>
    /// With a bleed of 3 on each side, a picture measures 36 by 26 at scale 1 and 72 by 52 at scale
    /// 2.
    /// </summary>
    private static readonly SKSize Size = new(30, 20);
    private readonly FakeTimeProvider _time = new();

    [Fact]
    public async Task Equal_painters_share_one_picture_a_scale_even_when_threads_race_for_it()
    {
        using var store = new ImageStore();
        using var drawing = store.BeginDrawing();
        var cache = new PaintCache(store);
        var first = cache.Get(new Square { Face = "#fff, #000" }, Size, 2);
        // Eight equal but separate painters ask at once, and the count below allows only one
        // painting among them.
        await Task.WhenAll(
            Enumerable.Range(0, 8).Select(_ => cache.Prepare(new Square { Face = "#123456, #000" }, Size, 1))
        );

        Assert.Same(first, cache.Get(new Square { Face = "#fff, #000" }, Size, 2));
        Assert.NotSame(first, cache.Get(new Square { Face = "#fff, #000" }, Size, 1));
        Assert.Equal((60 + 2 * 6, 40 + 2 * 6), (first.Width, first.Height));
        Assert.Equal(1, Square.Painted.Count(c => c == Css.Color("#123456")));
    }

    /// <summary>
    /// The store has room for three pictures of four bytes a pixel. While a drawing is open it may
    /// exceed that: four new ones push out the old one, yet all four stay usable.
    /// </summary>
    [Fact]
    public void Pictures_leave_when_there_are_too_many_or_nobody_asks_for_them()
    {
        const int one = 36 * 26 * 4;
        using var store = new ImageStore(mostBytes: 3 * one, _time);
        var cache = new PaintCache(store);
        var old = Paint("#aaa, #000");
        _time.Advance(TimeSpan.FromMilliseconds(16));
        using (store.BeginDrawing())
        {
            // ToArray paints all four here, within the drawing, and only once; a lazy query would
            // paint again at each pass.
            var shown = new[] { "#bbb, #000", "#ccc, #000", "#ddd, #000", "#eee, #000" }.Select(Paint).ToArray();
            // A handle of zero marks a disposed picture.
            Assert.Equal(0, old.Handle);
            Assert.DoesNotContain(shown, picture => picture.Handle == 0);
        }
        _time.Advance(TimeSpan.FromMilliseconds(16));
        // With the drawing closed, one more picture brings the store back to its limit.
        Paint("#fff, #000");
        Assert.Equal(3 * one, store.Bytes);

        _time.Advance(TimeSpan.FromMinutes(5));
        Assert.Equal(0, store.Bytes);

        SKImage Paint(string face) => cache.Get(new Square { Face = face }, Size, 1);
    }

    /// <summary>
    /// While the scale changes from draw to draw, the first picture is stretched, and the scene
    /// keeps asking for another draw. The first draw at an unchanged scale paints the second, sharp
    /// picture and ends the asking.
    /// </summary>
    [Fact]
    public void A_growing_panel_takes_the_picture_it_has_and_is_sharp_once_it_rests()
    {
        using var stage = new Headless(100, 100);
        var node = new Node("panel", stage.Root) { Position = new(10, 10), Size = new(300, 200) };
        node.Add<Panel>().Painter = new Square { Face = "#0a0b0c, #000" };
        foreach (var scale in new[] { 1f, 1.5f, 2f })
        {
            node.Scale = new(scale, scale);
            stage.Draw().Dispose();
        }
        Assert.Equal(1, Square.Painted.Count(c => c == Css.Color("#0a0b0c")));
        Assert.True(stage.Scene.NeedsDraw);

        stage.Draw().Dispose();
        Assert.Equal(2, Square.Painted.Count(c => c == Css.Color("#0a0b0c")));
        Assert.False(stage.Scene.NeedsDraw);
    }

    /// <summary>
    /// Being a record, two squares with the same face are equal, which is what lets the cache share
    /// their picture.
    /// </summary>
    private sealed record Square : Painter
    {
        public static System.Collections.Concurrent.ConcurrentBag<SKColor> Painted { get; } = [];

        public Shades Face { get; init; } = "#fff, #000";

        public override float Bleed => 3;

        public override void Paint(SKCanvas canvas, SKSize size)
        {
            Painted.Add(Face[0]);
            canvas.Fill(Shape.Box(size, 4), Face.Down(0, size.Height));
        }
    }
}
