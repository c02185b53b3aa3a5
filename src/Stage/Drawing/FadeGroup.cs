using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Fades its node and everything below it as one picture, so that overlapping parts don't show through each other.
/// </summary>
public sealed class FadeGroup : Wrapper
{
    protected internal override bool IsOnePicture(float alpha) => alpha < 1;

    protected internal override bool Begin(DrawContext context)
    {
        if (context.Alpha >= 1)
            return true;
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(context.Alpha * 255)) };
        context.Canvas.SaveLayer(paint);
        context.AlphaOfGroup *= context.Alpha;
        context.Alpha = 1;
        return true;
    }
}
