/*
 * Paints the landscape behind a village from back to front, on a picture that is 552 units high
 * and as wide as the canvas's shape asks for. LandPainter scales the canvas and hands it, with
 * that width and the village's colours, to a Picture that serves for one painting. The steps cover
 * one another: each hill is filled down to the bottom edge, so the water shows only above the
 * hills that follow it, and the paths lie on top.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Crafting;

/// <summary>The land under a village: sky, far hills, water, meadows and the paths between the houses.</summary>
public sealed record LandPainter : Painter
{
    private const float Height = 552;

    /// <summary>The village on this land: 1 by the sea, 2 in the desert, 3 in the snow.</summary>
    public int Village { get; init; } = 1;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Scale(size.Height / Height);
        var width = size.Width * Height / size.Height;
        // A canvas of 382 by 276 has a scale of one half and so a width of 764 units. Villages
        // below 1 or above 3 get the colours of the nearest one.
        new Picture(canvas, width, LandTones.All[Math.Clamp(Village, 1, LandTones.All.Length) - 1]).Paint();
    }

    private sealed class Picture(SKCanvas canvas, float width, LandTones tones)
    {
        /// <summary>
        /// Stretches x positions that are laid out for a width of 764. Heights, clouds and strokes
        /// keep their size, so a wider canvas moves things apart without distorting them.
        /// </summary>
        private readonly float _spread = width / 764;

        public void Paint()
        {
            PaintSky();
            Hill([170, 120, 158, 110, 176], tones.Far, 100, 220);
            PaintWater();
            Hill([186, 176, 200, 232, 262, 250], tones.Back, 170, 330);
            Hill([286, 268, 300, 290, 316], tones.Middle, 270, 420);
            Hill([420, 392, 372, 396, 430], tones.Front, 372, Height);
            PaintPaths();
        }

        private void PaintSky()
        {
            canvas.Fill(0, 0, width, Height, tones.Sky.Down(0, 220));
            var sun = 250 * _spread;
            Shades light = "rgba(255,248,214,.95), rgba(255,244,200,.5) 14%, rgba(255,244,200,0)";
            canvas.Fill(Shape.Circle(sun, 120, 240), light.Around(sun, 120, 10, 240));
            foreach (var (x, y, size) in ((float, float, float)[])[(120, 66, 1.2f), (420, 44, .9f), (640, 84, 1.1f)])
            foreach (
                var (left, up, w, h) in ((float, float, float, float)[])
                    [(0, 0, 46, 9), (-14, -8, 18, 11), (12, -11, 22, 15)]
            )
            {
                // Here left and up give the oval's middle, and w and h its half sizes. With a
                // spread of 1, the first cloud's second oval runs from 81.6 to 124.8, around 120 -
                // 14 * 1.2 = 103.2.
                var puff = SKRect.Create(
                    x * _spread + (left - w) * size,
                    y + (up - h) * size,
                    2 * w * size,
                    2 * h * size
                );
                using var oval = new SKRoundRect(puff, w * size, h * size);
                canvas.Fill(oval, "rgba(255,255,255,.75)");
            }
        }

        private void PaintWater()
        {
            var shore = FormattableString.Invariant(
                $"M{430 * _spread} 262 C{470 * _spread} 236 {462 * _spread} 184 {540 * _spread} 178 L{width} 178 V300 H{430 * _spread} Z"
            );
            using var water = SKPath.ParseSvgPathData(shore);
            canvas.Fill(water, tones.Water.Down(176, 262));
            // The fixed seed gives the same glints at every painting. Each glint takes four
            // numbers in turn, for x, y, width and opacity, so another order of the calls would
            // change the picture.
            var chance = new Random(5);
            for (var i = 0; i < 40; i++)
                canvas.Fill(
                    Shape.Box(
                        (530 + chance.NextSingle() * 230) * _spread,
                        186 + chance.NextSingle() * 70,
                        6 + chance.NextSingle() * 22,
                        1.6f,
                        1
                    ),
                    Css.White(.2f + chance.NextSingle() * .4f)
                );
        }

        /// <summary>
        /// Paints a hill. Its outline runs from the left edge to the right, through points at these distances from the top.
        /// </summary>
        private void Hill(ReadOnlySpan<float> heights, Shades ground, float top, float foot)
        {
            using var builder = new SKPathBuilder();
            builder.MoveTo(0, Height);
            builder.LineTo(0, heights[0]);
            var step = width / (heights.Length - 1);
            for (var i = 0; i < heights.Length - 1; i++)
            {
                var middle = (i + .5f) * step;
                // Both control points lie halfway across, at the heights of their own ends, so the
                // curve is level at each point and the pieces join without a kink. In a width of
                // 764, five heights give steps of 191, with the first middle at 95.5.
                builder.CubicTo(middle, heights[i], middle, heights[i + 1], (i + 1) * step, heights[i + 1]);
            }
            builder.LineTo(width, Height);
            builder.Close();
            using var hill = builder.Detach();
            canvas.Fill(hill, ground.Down(top, foot));
        }

        private void PaintPaths()
        {
            using var paths = new SKPathBuilder();
            Path(130, 250, 170, 330, 330, 262, 400, 256);
            // These curves go on from (400, 256), where the first call stopped, as no MoveTo comes
            // between. The two later calls start at (380, 350) and (400, 256), points on this
            // path, and so branch off it.
            paths.CubicTo(At(470, 262), At(430, 330), At(380, 350));
            paths.CubicTo(At(300, 380), At(220, 400), At(206, 470));
            Path(380, 350, 470, 360, 530, 390, 540, 470);
            Path(400, 256, 500, 290, 600, 240, 664, 246);
            using var path = paths.Detach();
            // The darker, wider stroke goes first and shows 2.5 units on either side of the
            // lighter one. All paths share one outline, so no dark rim crosses a junction.
            foreach (var (thick, color) in ((float, SKColor)[])[(27, tones.Path.Dim(.25f)), (22, tones.Path)])
            {
                using var paint = ((Ink)color).Stroke(thick);
                paint.StrokeCap = SKStrokeCap.Round;
                paint.StrokeJoin = SKStrokeJoin.Round;
                canvas.DrawPath(path, paint);
            }

            SKPoint At(float x, float y) => new(x * _spread, y);

            void Path(float x0, float y0, float x1, float y1, float x2, float y2, float x3, float y3)
            {
                paths.MoveTo(At(x0, y0));
                paths.CubicTo(At(x1, y1), At(x2, y2), At(x3, y3));
            }
        }
    }

    private sealed record LandTones(
        Shades Sky,
        Shades Far,
        Shades Water,
        Shades Back,
        Shades Middle,
        Shades Front,
        SKColor Path
    )
    {
        /// <summary>
        /// Ordered by village, which is the index plus 1. Strings convert to Shades, so two swapped
        /// colours would still compile.
        /// </summary>
        public static readonly LandTones[] All =
        [
            new(
                "#6fbcd8, #bfe3e4, #fdeccb",
                "#a9cfd0, #8fbfae",
                "#7fcbd6, #3d93a6",
                "#b9d98a, #86b85c",
                "#9ccb68, #63994a",
                "#86b85c, #4c7f3e",
                Css.Color("#f0dcae")
            ),
            new(
                "#f39a6b, #fbc98c, #fff0cc",
                "#d9a06c, #c98a5c",
                "#6fd0c2, #2d8f92",
                "#f3cf8a, #e0ae62",
                "#eabb70, #cf9148",
                "#dba457, #a96a34",
                Css.Color("#fff0cf")
            ),
            new(
                "#7a9be0, #c3d4f6, #ffe9e4",
                "#b7c6ea, #a3b6dd",
                "#a9dcf2, #5f9ccb",
                "#f1f6ff, #cfdcf3",
                "#e6eeff, #b8c8ea",
                "#dbe6fc, #93a9d6",
                Css.Color("#c9b79c")
            ),
        ];
    }
}
