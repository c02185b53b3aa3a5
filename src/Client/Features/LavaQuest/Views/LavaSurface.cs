using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.LavaQuest;

/// <summary>Hides what lies below the surface of the lava around a stone.</summary>
public sealed class LavaSurface : Wrapper
{
    private const float Far = 400;

    protected override bool Begin(DrawContext context)
    {
        var (width, height) = (Node.Width, Node.Height);
        var face = width * StonePainter.Face;
        using var builder = new SKPathBuilder();
        builder.AddRect(new SKRect(-Far, -Far, width + Far, height - face));
        builder.AddOval(new SKRect(0, height - 2 * face, width, height));
        using var above = builder.Detach();
        context.Canvas.Save();
        context.Canvas.ClipPath(above, antialias: true);
        return true;
    }

    protected override void End(DrawContext context) => context.Canvas.Restore();
}

/// <summary>
/// Lets the lava drift to and fro, one unit at a time. A smooth motion would draw its large picture anew all the time.
/// </summary>
public sealed class LavaDrift : Component
{
    private const int Reach = 12;
    private const double OneWay = 4.5;

    protected override void OnCreate() => Run(Drift());

    private IEnumerator Drift()
    {
        for (var step = 0; ; step = (step + 1) % (2 * Reach))
        {
            Node.Offset = new(Reach - Math.Abs(step - Reach), 0);
            yield return Wait.Seconds(OneWay / Reach);
        }
    }
}
