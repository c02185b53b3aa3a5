using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Keeps a picture of its node and all below it, and draws that until something in it changes. For things that rest
/// while others move over them, and for panels that fly or grow as a whole.
/// </summary>
public sealed class Still : Wrapper
{
    private const float StrongBlur = 3;

    private SKImage? _image;
    private SKRect _area;
    private SKSize _size;
    private float _scale;
    private float _lastScale;
    private float _blur;
    private bool _isStale;
    private bool _isAwaited;
    private double _paintedAt;

    /// <summary>How far shadows and the like reach beyond the node's rectangle.</summary>
    public float Margin { get; set; } = 40;

    /// <summary>Softens the picture by so many units, as what lies behind a popup.</summary>
    public float Blur
    {
        get => _blur;
        set
        {
            if (_blur == value)
                return;
            _blur = value;
            Node?.Changed();
        }
    }

    /// <summary>Seconds that a picture is good for at the least, however much moves in it.</summary>
    public double Lasts { get; set; }

    protected internal override bool SortsWithin => true;

    internal void Spoil() => _isStale = true;

    protected override void OnEnable() => Scene.CountStills(1);

    protected override void OnDisable()
    {
        Scene.CountStills(-1);
        _image?.Dispose();
        _image = null;
    }

    protected internal override bool Begin(DrawContext context)
    {
        var scale = context.PixelsPerUnit;
        if (scale <= 0)
            return false;
        var moving = scale != _lastScale;
        if (_image == null || _size != Node.Size || (scale != _scale && !moving) || (_isStale && IsDue()))
            Paint(scale);
        if (scale != _scale)
            Scene.NeedsDraw = true;
        _lastScale = scale;
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(context.Alpha * 255 + 0.5f)) };
        Copy(context.Canvas, paint);
        return false;
    }

    /// <summary>Whether the time for another picture has come; if not, it is drawn as soon as it has.</summary>
    private bool IsDue()
    {
        var rest = _paintedAt + Lasts - Scene.Clock.RealTime;
        if (rest <= 0)
            return true;
        if (!_isAwaited)
            Scene.After(
                rest,
                () =>
                {
                    _isAwaited = false;
                    Scene.NeedsDraw = true;
                }
            );
        _isAwaited = true;
        return false;
    }

    /// <summary>Where a pixel of the picture is one of the canvas, copying them is far faster than mixing neighbours.</summary>
    private void Copy(SKCanvas canvas, SKPaint paint)
    {
        var place = canvas.TotalMatrix.MapRect(_area);
        if (
            canvas.TotalMatrix is not { SkewX: 0, SkewY: 0 }
            || !Fits(place.Width, _image!.Width)
            || !Fits(place.Height, _image.Height)
        )
        {
            canvas.DrawImage(_image, _area, new SKSamplingOptions(SKFilterMode.Linear), paint);
            return;
        }
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(_image, MathF.Round(place.Left), MathF.Round(place.Top), SKSamplingOptions.Default, paint);
        canvas.Restore();

        static bool Fits(float shown, int drawn) => MathF.Abs(shown - drawn) < 0.05f;
    }

    private void Paint(float scale)
    {
        _size = Node.Size;
        _area = Node.Bounds;
        _area.Inflate(Margin, Margin);
        _scale = scale;
        // Half the pixels are enough for what is blurred strongly, and four times as fast.
        scale = _blur * scale > StrongBlur ? scale / 2 : scale;
        var size = new SKSizeI((int)MathF.Ceiling(_area.Width * scale), (int)MathF.Ceiling(_area.Height * scale));
        _area.Size = new SKSize(size.Width / scale, size.Height / scale);
        using var surface = SKSurface.Create(new SKImageInfo(Math.Max(1, size.Width), Math.Max(1, size.Height)));
        Node.ToWorld.TryInvert(out var toNode);
        var view = SKMatrix
            .CreateScale(scale, scale)
            .PreConcat(SKMatrix.CreateTranslation(-_area.Left, -_area.Top))
            .PreConcat(toNode);
        using var soft = new SKPaint();
        if (_blur > 0)
            soft.ImageFilter = SKImageFilter.CreateBlur(
                _blur * scale,
                _blur * scale,
                SKShaderTileMode.Clamp,
                null,
                SKRect.Create(size.Width, size.Height)
            );
        var layers = _blur > 0 ? surface.Canvas.SaveLayer(soft) : surface.Canvas.Save();
        var context = new DrawContext(surface.Canvas, view) { IsKept = true };
        foreach (var component in Node.Components)
            if (component is Graphic { IsLive: true } graphic)
                context.Draw(graphic);
        foreach (var child in Node.Children)
            context.Draw(child);
        context.DrawLifted();
        surface.Canvas.RestoreToCount(layers);
        _image?.Dispose();
        _image = surface.Snapshot();
        _isStale = false;
        _paintedAt = Scene.Clock.RealTime;
    }
}
