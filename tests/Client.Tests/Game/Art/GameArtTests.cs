/*
 * Paints single pieces through Sheet.Check, and whole boards on a surface of 1280 by 720 whose
 * colours are then measured. For a board, the room and the bare board come first, the contrast is
 * read from a snapshot, and only then are checkers set up and the picture saved. A board that
 * fails the contrast check therefore saves no picture in that run.
 */
using Kestrune.Client.Game.Art;
using Kestrune.Stage.Tests;
using SkiaSharp;

namespace Kestrune.Client.Tests.Game.Art;

/// <summary>How boards and all on them are painted. A picture of each board is written beside the tests' output.</summary>
public sealed class GameArtTests
{
    private static readonly SKSize Checker = new(58, 58);

    public static TheoryData<string> Boards => [.. Board.All.Select(b => b.Name)];

    [Fact]
    public void Everything_on_the_board_is_seen_and_stays_within_its_bleed()
    {
        foreach (var stone in Stone.All)
        {
            Sheet.Check(new CheckerPainter(stone), Checker);
            Sheet.Check(new CheckerPainter(stone) { Lift = 10, Count = 12 }, Checker);
            Sheet.Check(new CheckerPainter(stone) { Ghost = true }, Checker);
            Sheet.Check(new SlabPainter(stone), new SKSize(58, 17.5f));
        }
        // Value and skin advance together, skin 0 with value 1 up to skin 5 with value 6, so other
        // pairs aren't tried.
        for (var value = 1; value <= 6; value++)
            Sheet.Check(new DiePainter(Die.OfSkin(value - 1), value) { Turn = 45 }, new SKSize(54, 54));
        Sheet.Check(new HaloPainter(), Checker);
        Sheet.Check(new TargetPainter(13), BoardGeometry.PointBox(13).Size);
        Sheet.Check(new CubePainter(64), new SKSize(46, 46));
        Sheet.Check(new CubePainter("X2"), new SKSize(142, 142));
    }

    [Theory]
    [MemberData(nameof(Boards))]
    public void Points_stand_out_from_the_felt_and_from_each_other(string name)
    {
        var board = Board.All.Single(b => b.Name == name);
        using var surface = SKSurface.Create(new SKImageInfo(1280, 720));
        var canvas = surface.Canvas;
        new RoomPainter().Paint(canvas, SKRect.Create(1280, 720));
        new BoardPainter(board).Paint(canvas, BoardGeometry.Frame);

        using (var image = surface.Snapshot())
        using (var pixels = SKBitmap.FromImage(image))
        {
            // Points 3 and 4 are sampled 120 above the lower rail, and the felt 300 above it in
            // the column of point 4.
            var (odd, even, felt) = (Around(pixels, 3, 120), Around(pixels, 4, 120), Around(pixels, 4, 300));
            Assert.True(Distance(odd, felt) > 35, $"odd {odd} on {felt}");
            Assert.True(Distance(even, felt) > 120, $"even {even} on {felt}");
            Assert.True(Distance(odd, even) > 80, $"odd {odd} beside {even}");
        }
        SetUp(canvas);
        Sheet.Save(surface, "board-" + name);
    }

    /// <summary>
    /// Sets up the opening for both sides. Walnut mirrors ivory by 25 - point, so ivory's five on
    /// 13 face walnut's five on 12.
    /// </summary>
    private static void SetUp(SKCanvas canvas)
    {
        foreach (var (point, count) in new[] { (6, 5), (8, 3), (13, 5), (24, 2) })
            for (var index = 0; index < count; index++)
            {
                Put(
                    canvas,
                    new CheckerPainter(Stone.Ivory) { Grain = point + index },
                    BoardGeometry.CheckerAt(point, index)
                );
                Put(
                    canvas,
                    new CheckerPainter(Stone.Walnut) { Grain = point + index },
                    BoardGeometry.CheckerAt(25 - point, index)
                );
            }
    }

    private static void Put(SKCanvas canvas, Painter painter, SKPoint middle)
    {
        const float side = BoardGeometry.Checker;
        painter.Paint(canvas, SKRect.Create(middle.X - side / 2, middle.Y - side / 2, side, side));
    }

    /// <summary>
    /// Averages 7 by 7 pixels around the place, from x - 3, y - 3 to x + 3, y + 3, so that a single
    /// pixel of texture doesn't decide the result.
    /// </summary>
    private static SKColor Around(SKBitmap pixels, int point, int fromRail)
    {
        var (x, y) = ((int)BoardGeometry.PointX(point), (int)BoardGeometry.LeftField.Bottom - fromRail);
        var near = Enumerable.Range(0, 49).Select(i => pixels.GetPixel(x - 3 + i % 7, y - 3 + i / 7)).ToList();
        return new SKColor(
            (byte)near.Average(c => c.Red),
            (byte)near.Average(c => c.Green),
            (byte)near.Average(c => c.Blue)
        );
    }

    /// <summary>
    /// Straight distance in RGB without alpha: 0 for equal colours, about 441 from black to white.
    /// </summary>
    private static double Distance(SKColor a, SKColor b) =>
        Math.Sqrt(Math.Pow(a.Red - b.Red, 2) + Math.Pow(a.Green - b.Green, 2) + Math.Pow(a.Blue - b.Blue, 2));
}
