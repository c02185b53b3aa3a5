/*
 * Paints a strongbox from back to front, so that later layers cover parts of earlier ones: ground
 * shadow, feet, body, door, hinges, wheel. Paint puts x = 0 on the vertical centre line, sizes the
 * parts by the picture's width s and places them upwards from its height. PaintDoor works in those
 * coordinates. PaintWheel expects the origin at the middle of the body, so Paint moves it there
 * just before that call.
 */
using SkiaSharp;

namespace Kestrune.Client.UI.Art;

/// <summary>A strongbox with golden hinges and a wheel on its door. It stands on the lower edge of the picture.</summary>
public sealed record SafePainter : Painter
{
    private static readonly Shades Foot = "#3b4f63, #141e2a";
    private static readonly Shades Body = "#b4c6d4, #869eb1 12%, #5b7288 60%, #3b4f63";
    private static readonly Shades Door = "#9fb4c4, #6f889d 50%, #4d647a";
    private static readonly Shades Hinge = "#ffe9a8, #e0a436, #8a5a14";
    private static readonly Shades Hollow = "#33465a, #5b7288";
    private static readonly Shades Spoke = "#fff0b8, #eeb440, #b97a1e";
    private static readonly Shades Wheel = "#fff0b8, #f0b944, #a86d18";
    private static readonly Shades InnerRim = "#8a5a14, #ffe9a8";
    private static readonly Shades Hub = "#fff6d0, #f2bd49, #a86d18";
    private static readonly Shades HubDish = "#c98a2a, #ffe08a";
    private static readonly Shades Ground = "rgba(2,4,10,.75), rgba(2,4,10,0)";

    /// <summary>Whether light comes through the seam of the door.</summary>
    public bool Lit { get; init; }

    public override float Bleed => 60;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (s, foot) = (size.Width, size.Height);
        var height = s * .92f;
        // The body ends .05 s above the lower edge. For a picture 100 wide and 200 high, top is
        // 200 - 92 - 5 = 103 and the body's bottom is 195. A height below .97 s puts the top
        // outside the picture.
        var top = foot - height - s * .05f;
        var middle = top + height / 2;
        canvas.Save();
        canvas.Translate(s / 2, 0);
        canvas.Fill(
            Shape.Box(-s * .68f, foot - s * .09f, s * 1.36f, s * .18f, 999),
            Ground.Oval(0, foot, s * .68f, s * .09f)
        );
        foreach (var x in new[] { -.3f, .3f })
            canvas.Fill(
                Shape.Box(x * s - s * .09f, foot - s * .09f, s * .18f, s * .09f, s * .03f),
                Foot.Down(foot - s * .07f, foot)
            );
        var body = Shape.Box(-s / 2, top, s, height, s * .15f);
        canvas.Fill(body.Moved(0, s * .025f), "#1c2a3a");
        canvas.Fill(body, Body.Down(top, top + height));
        canvas.InnerShadow(body, s * .015f, 0, Css.White(.6f));
        canvas.InnerShadow(body, -s * .02f, 0, "rgba(8,16,28,.4)");
        PaintDoor(canvas, s, top, height);
        foreach (var way in new[] { -1, 1 })
        {
            // Both hinges are on the left. They stick out .02 s past the body's edge at -.5 s and
            // end .03 s before the door's edge at -.415 s.
            var hinge = Shape.Box(-s * .52f, middle + way * s * .2f - s * .075f, s * .075f, s * .15f, s * .03f);
            canvas.Shadow(hinge, 2, 3, "rgba(4,10,20,.5)");
            canvas.Fill(hinge, Hinge.Down(hinge.Rect.Top, hinge.Rect.Bottom));
        }
        canvas.Translate(0, middle);
        PaintWheel(canvas, s);
        canvas.Restore();
    }

    private void PaintDoor(SKCanvas canvas, float s, float top, float height)
    {
        var seam = s * .085f;
        var door = Shape.Box(-s / 2 + seam, top + seam, s - 2 * seam, height - 2 * seam, s * .099f);
        if (Lit)
            canvas.Shadow(door.Grown(s * .01f), 0, s * .07f, "#ffb93c");
        // The door is painted over this larger copy, so just a rim of it shows as the seam.
        canvas.Fill(door.Grown(s * .014f), Lit ? "#fff3c4" : "#22344a");
        canvas.Fill(door, Door.Down(door.Rect.Top, door.Rect.Bottom));
        canvas.InnerShadow(door, s * .014f, 0, Css.White(.5f));
        canvas.InnerShadow(door, -s * .014f, 0, "rgba(8,16,28,.35)");
    }

    private static void PaintWheel(SKCanvas canvas, float s)
    {
        Disc(s * .215f, Hollow);
        // The passes are the outer loop, so that all dark spokes, moved down by .018 s, lie under
        // all golden ones and no shadow falls on a finished spoke.
        foreach (var depth in new[] { s * .018f, 0 })
        {
            using var pen = (depth > 0 ? (Ink)"rgba(16,12,4,.5)" : Spoke.Down(-s * .22f, s * .22f)).Stroke(s * .062f);
            for (var i = 0; i < 3; i++)
            {
                // As y grows downwards, -90 degrees points straight up; the other spokes follow at
                // 30 and 150 degrees.
                var (sin, cos) = MathF.SinCos((i * 120 - 90) * MathF.PI / 180);
                canvas.DrawLine(0, depth, cos * s * .22f, sin * s * .22f + depth, pen);
            }
        }
        canvas.Stroke(Shape.Circle(0, s * .022f, s * .23f), s * .06f, "rgba(4,10,20,.35)");
        // The ring covers the radii from .2 s to .26 s and so hides the spokes' ends at .22 s.
        canvas.Stroke(Shape.Circle(0, 0, s * .23f), s * .06f, Wheel.Down(-s * .26f, s * .26f));
        canvas.Stroke(Shape.Circle(0, 0, s * .204f), s * .008f, InnerRim.Down(-s * .2f, s * .2f));
        Disc(s * .08f, Hub);
        Disc(s * .042f, HubDish);

        void Disc(float radius, Shades tones) => canvas.Fill(Shape.Circle(0, 0, radius), tones.Down(-radius, radius));
    }
}
