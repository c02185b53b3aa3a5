using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>The doubling cube: ivory in a rim of gold, with a short text, which may be empty.</summary>
public sealed record CubePainter(string Text) : Painter
{
    private static readonly Shades Shadow = "rgba(10,3,0,.66), rgba(10,3,0,.36) 50%, rgba(10,3,0,0)";

    private static readonly Shades FaintShadow = "rgba(10,3,0,.3), rgba(10,3,0,.14) 50%, rgba(10,3,0,0)";

    /// <summary>The size of the cube's text as a share of its side, by the number of characters.</summary>
    private static readonly float[] LetterSizes = [.66f, .52f, .41f, .33f];

    public CubePainter(int number)
        : this(number.ToString(System.Globalization.CultureInfo.InvariantCulture)) { }

    /// <summary>Whether the cube's shadow is faint, since it lies on something bright.</summary>
    public bool HasFaintShadow { get; init; }

    public override float Bleed => 60;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var side = size.Width;
        var half = side / 2;
        var rim = MathF.Max(4, side * .085f);
        canvas.Save();
        canvas.Translate(half, half);
        canvas.Fill(
            Shape.Circle(0, 7, side * .84f),
            (HasFaintShadow ? FaintShadow : Shadow).Around(0, 7, side * .3f, side * .84f)
        );

        var body = Shape.Box(-half, -half, side, side, side * .2f);
        canvas.Fill(body.Moved(0, MathF.Max(4.5f, side * .09f)), Lip.Down(half - 4, half + side * .1f));
        canvas.Fill(body, Gold.Down(-half, half));
        var face = Shape.Box(-half + rim, -half + rim, side - 2 * rim, side - 2 * rim, side * .144f);
        canvas.Fill(face, Ivory.Down(-half + rim, half - rim));
        canvas.Stroke(face, 1, "rgba(120,74,14,.6)");
        canvas.Stroke(body.Grown(-.6f), 1.2f, Edge.Down(-half, half));

        var letters = side * LetterSizes[Math.Clamp(Text.Length, 1, LetterSizes.Length) - 1];
        Numerals.Draw(canvas, Text, 0, letters * .335f + 1.2f, letters, SKColors.White);
        Numerals.Draw(canvas, Text, 0, letters * .335f, letters, Css.Color("#3a2010"));
        canvas.Restore();
    }

    private static readonly Shades Lip = "#c08a2e, #6b4714";
    private static readonly Shades Gold = "#ffe9a8, #f6c750 45%, #d9972a";
    private static readonly Shades Ivory = "#fffaf0, #f0dcb8";
    private static readonly Shades Edge = "rgba(255,255,255,.95), rgba(120,70,10,.5)";
}
