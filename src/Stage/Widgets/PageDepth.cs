using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Makes the page of a carousel smaller and darker the further it stands from the middle.</summary>
public sealed class PageDepth : Wrapper, ICarouselPage
{
    /// <summary>How far shadows reach out of a page.</summary>
    private const float Margin = 40;

    private float _light = 1;

    /// <summary>Size of a page that stands one place aside.</summary>
    public float SideScale { get; set; } = 0.84f;

    /// <summary>Brightness of such a page; 1 leaves it as it is.</summary>
    public float SideLight { get; set; } = 0.55f;

    public void OnPageMove(float distance)
    {
        var aside = Math.Min(1, MathF.Abs(distance));
        var scale = Mix.Number(1, SideScale, aside);
        Node.Scale = new SKPoint(scale, scale);
        _light = Mix.Number(1, SideLight, aside);
        Node.Changed();
    }

    protected internal override bool Begin(DrawContext context)
    {
        if (_light >= 1)
            return true;
        var shade = (byte)(255 * _light);
        using var paint = new SKPaint
        {
            ColorFilter = SKColorFilter.CreateLighting(new SKColor(shade, shade, shade), SKColors.Black),
        };
        context.Canvas.SaveLayer(SKRect.Inflate(Node.Bounds, Margin, Margin), paint);
        return true;
    }
}
