using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.LavaQuest;

/// <summary>A picture on a little foot.</summary>
public sealed class LavaFigure : Component
{
    private const float Share = .8f;

    /// <summary>Height of the picture's middle above the foot, as a part of the width.</summary>
    private const float Middle = .63f;

    [FromView]
    private readonly Picture _face = null!;

    /// <summary>Shows a picture when there is one.</summary>
    public void Show(Sprite? picture)
    {
        if (picture != null && !IsDestroyed)
            _face.Sprite = picture;
    }

    /// <summary>Makes it so wide.</summary>
    public void SetWidth(float width)
    {
        Node.Size = new(width, width * 81 / 68);
        PlaceFace();
    }

    protected override void OnCreate() => PlaceFace();

    private void PlaceFace()
    {
        var (width, height) = (Node.Width, Node.Height);
        var side = width * Share;
        _face.Node.At((width - side) / 2, height - width * Middle - side / 2, side, side);
    }
}

/// <summary>Shows of a stone only what lies above the lava.</summary>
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

/// <summary>Drifts to and fro, a whole unit at a time: little has to be drawn anew for what is this large.</summary>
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
