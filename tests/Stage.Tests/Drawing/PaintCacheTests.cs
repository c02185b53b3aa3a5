using Microsoft.Extensions.Time.Testing;
using SkiaSharp;

namespace Kestrune.Stage.Tests;

public sealed class PaintCacheTests
{
    private static readonly SKSize Size = new(30, 20);
    private readonly FakeTimeProvider _time = new();

    [Fact]
    public async Task Equal_painters_share_one_picture_a_scale_even_when_threads_race_for_it()
    {
        using var cache = new PaintCache();
        var first = cache.Get(new Square { Face = "#fff, #000" }, Size, 2);
        await Task.WhenAll(
            Enumerable.Range(0, 8).Select(_ => cache.Prepare(new Square { Face = "#123456, #000" }, Size, 1))
        );

        Assert.Same(first, cache.Get(new Square { Face = "#fff, #000" }, Size, 2));
        Assert.NotSame(first, cache.Get(new Square { Face = "#fff, #000" }, Size, 1));
        Assert.Equal((60 + 2 * 6, 40 + 2 * 6), (first.Width, first.Height));
        Assert.Equal(1, Square.Painted.Count(c => c == Css.Color("#123456")));
    }

    [Fact]
    public void Pictures_leave_when_nobody_asks_for_them_or_when_there_are_too_many()
    {
        using var cache = new PaintCache(mostBytes: 3 * 36 * 26 * 4, _time);
        var old = cache.Get(new Square { Face = "#aaa, #000" }, Size, 1);
        _time.Advance(TimeSpan.FromSeconds(20));
        foreach (var face in new[] { "#bbb, #000", "#ccc, #000" })
            cache.Get(new Square { Face = face }, Size, 1);
        Assert.NotEqual(0, old.Handle);

        cache.Get(new Square { Face = "#ddd, #000" }, Size, 1);
        Assert.Equal(0, old.Handle);
        Assert.Equal(3 * 36 * 26 * 4, cache.Bytes);

        _time.Advance(TimeSpan.FromMinutes(4));
        cache.Tidy();
        Assert.Equal(0, cache.Bytes);
    }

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
