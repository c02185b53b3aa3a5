using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>The light under a checker of the player when a game begins.</summary>
public sealed record OwnGlowPainter : Painter
{
    private static readonly Shades Light = "rgba(120,255,214,.52), rgba(90,245,198,.21) 40%, rgba(90,245,198,0)";

    public override float Bleed => 20;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var radius = size.Width / 2;
        canvas.Fill(
            Shape.Circle(radius, radius, radius * 1.6f),
            Light.Around(radius, radius, radius * .8f, radius * 1.6f)
        );
    }
}

/// <summary>The rim around a checker of the player when a game begins.</summary>
public sealed record OwnRimPainter : Painter
{
    public override float Bleed => 2;

    public override void Paint(SKCanvas canvas, SKSize size) =>
        canvas.Stroke(Shape.Box(size, size.Width / 2).Grown(-1), 2.2f, Tone.Mint);
}

/// <summary>The shade over a checker of the opponent when a game begins.</summary>
public sealed record TheirDuskPainter : Painter
{
    public override float Bleed => 2;

    public override void Paint(SKCanvas canvas, SKSize size) =>
        canvas.Fill(Shape.Box(size, size.Width / 2).Grown(.5f).Moved(0, 1), "rgba(20,44,46,.2)");
}
