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
    private float _blur;
    private float _margin = 40;
    private double _lasts;
    private bool _isStale;
    private bool _isDue;
    private bool _isInAnother;
    private bool _isAwaited;
    private double _paintedAt;

    /// <summary>How far shadows and the like reach beyond the node's rectangle.</summary>
    public float Margin
    {
        get => _margin;
        set
        {
            _margin = value;
            Node?.Changed();
        }
    }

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

    /// <summary>Seconds that a picture is good for at the least, however much moves in it; infinite for as long as it is wanted.</summary>
    public double Lasts
    {
        get => _lasts;
        set
        {
            if (_lasts == value)
                return;
            _lasts = value;
            Node?.Changed();
        }
    }

    /// <summary>As many times its usual size the picture is sharp, for what will grow before it rests.</summary>
    public float Grows { get; set; }

    /// <summary>
    /// The picture is that of the node's usual size, however near a camera is: for what is seen larger only in passing.
    /// </summary>
    public bool IsUsualSize { get; set; }

    protected internal override bool SortsWithin => true;

    /// <summary>What the picture covers.</summary>
    internal SKRect Area => SKRect.Inflate(Node.Bounds, _margin, _margin);

    /// <summary>Something in it has changed.</summary>
    internal void Spoil() => _isStale = true;

    /// <summary>
    /// Whether the next drawing needs another picture. One that must last longer is left as it is, and drawn anew as soon
    /// as its time is over.
    /// </summary>
    internal bool Refresh()
    {
        if (_image == null || _size != Node.Size)
            return true;
        if (!_isStale)
            return false;
        var rest = _paintedAt + Lasts - Scene.Clock.RealTime;
        if (rest <= 0)
            return _isDue = true;
        if (double.IsPositiveInfinity(rest))
            return false;
        if (!_isAwaited)
            Scene.After(
                rest,
                () =>
                {
                    _isAwaited = false;
                    Node.Report(News.Again);
                }
            );
        _isAwaited = true;
        return false;
    }

    protected override void OnDisable()
    {
        _image?.Dispose();
        _image = null;
    }

    protected internal override bool Begin(DrawContext context)
    {
        var scale = IsUsualSize ? context.UsualPixelsPerUnit : context.PixelsPerUnit;
        if (scale <= 0)
            return false;
        var isStale = _image == null || _size != Node.Size || (context.IsKept ? _isStale : _isDue);
        // A picture of a picture: what isn't at hand is drawn straight into it.
        _isInAnother = context.IsKept && _blur == 0 && (isStale || scale != _scale);
        if (_isInAnother)
        {
            context.BeginGroup();
            return true;
        }
        if (isStale || (scale != _scale && context.Rests))
            Paint(context.Rests ? scale : Math.Max(scale, Grows));
        if (scale != _scale)
            context.DrawAgain();
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(context.Alpha * 255 + 0.5f)) };
        Copy(context.Canvas, paint);
        return false;
    }

    protected internal override void End(DrawContext context)
    {
        if (_isInAnother)
            context.EndGroup();
        _isInAnother = false;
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
            canvas.DrawStretched(_image!, _area, paint);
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
        _area = Area;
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
        _isStale = _isDue = false;
        _paintedAt = Scene.Clock.RealTime;
    }
}
