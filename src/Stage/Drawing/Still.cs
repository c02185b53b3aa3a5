using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Keeps a picture of its node and all below it, and draws that until something in it changes. For things that rest
/// while others move over them, and for panels that fly or grow as a whole.
/// </summary>
public sealed class Still : Wrapper
{
    private const float StrongBlur = 3;

    /// <summary>When more of the picture than this share has changed, it is painted as a whole.</summary>
    private const float MostlyNew = 0.75f;

    /// <summary>Knows what has changed in the picture, while <see cref="_isFollowed"/>.</summary>
    private readonly Survey _survey = new(isInPicture: true);
    private SKSurface? _surface;
    private SKImage? _image;
    private SKSizeI _pixels;
    private SKRect _area;
    private SKSize _size;
    private float _scale;
    private float _sharpness;
    private float _blur;
    private float _margin = 40;
    private double _lasts;
    private bool _isStale;
    private bool _isDue;
    private bool _isInAnother;
    private Alarm? _renewal;
    private bool _isFollowed;
    private bool _isStretched;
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

    /// <summary>Whoever is below it is part of its picture, and stands there.</summary>
    internal Survey? Survey => _isFollowed ? _survey : null;

    /// <summary>It was shown larger or smaller than it is painted.</summary>
    internal bool IsStretched => _isStretched;

    /// <summary>Something in it has changed, and nobody knows what.</summary>
    internal void Spoil()
    {
        _isStale = true;
        Leave();
    }

    /// <summary>The picture stays good, but somebody else follows from now on what is below.</summary>
    internal void Leave() => _isFollowed = false;

    /// <summary>Looks for what has changed in the picture; false when that isn't known.</summary>
    internal bool Follow(News news)
    {
        var view = ViewOfPicture();
        _isFollowed &= _size == Node.Size && !news.HasFlag(News.Looks) && view != null;
        if (!_isFollowed || !news.HasFlag(News.Below))
            return _isFollowed;
        _survey.Run(Node.Children, view!.Value, _pixels);
        _isStale |= _survey.Patches.All.Count > 0;
        return true;
    }

    /// <summary>What will be painted anew in a picture that was followed, in the node's units.</summary>
    internal IEnumerable<SKRect> Changes =>
        _survey.Patches.All.Select(patch =>
        {
            var soft = Soften(patch);
            return SKRect.Create(
                _area.Left + soft.Left / _sharpness,
                _area.Top + soft.Top / _sharpness,
                soft.Width / _sharpness,
                soft.Height / _sharpness
            );
        });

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
        if (_renewal is not { IsWaiting: true })
            _renewal = Scene.After(rest, () => Node.Report(News.Again));
        return false;
    }

    protected override void OnDisable()
    {
        _renewal?.Cancel();
        _image?.Dispose();
        _surface?.Dispose();
        (_image, _surface, _isFollowed) = (null, null, false);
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
            context.Canvas.Save();
            context.Canvas.ClipRect(Area);
            context.BeginGroup();
            return true;
        }
        if (scale != _scale && context.Rests)
            Paint(scale, context.IsKept);
        else if (isStale && _isFollowed)
            PaintChanges();
        else if (isStale)
            Paint(context.Rests ? scale : Math.Max(scale, Grows), context.IsKept);
        _isStretched = scale != _scale;
        if (_isStretched)
            context.DrawAgain();
        using var paint = new SKPaint { Color = context.Fade(SKColors.White) };
        Copy(context.Canvas, paint);
        return false;
    }

    protected internal override void End(DrawContext context)
    {
        if (_isInAnother)
            context.EndGroup();
        _isInAnother = false;
    }

    private void Copy(SKCanvas canvas, SKPaint paint)
    {
        var place = canvas.TotalMatrix.MapRect(_area);
        if (
            canvas.TotalMatrix is { SkewX: 0, SkewY: 0 }
            && Fits(place.Width, _image!.Width)
            && Fits(place.Height, _image.Height)
        )
            canvas.CopyPixels(_image, place.Location, paint);
        else
            canvas.DrawStretched(_image!, _area, paint);

        static bool Fits(float shown, int drawn) => MathF.Abs(shown - drawn) < 0.05f;
    }

    /// <param name="scale">Pixels that a unit covers.</param>
    /// <param name="isPartOfAnother">Then that one knows what changes.</param>
    private void Paint(float scale, bool isPartOfAnother)
    {
        _size = Node.Size;
        _area = Area;
        _scale = scale;
        // Half the pixels are enough for what is blurred strongly, and four times as fast.
        _sharpness = _blur * scale > StrongBlur ? scale / 2 : scale;
        _pixels = new SKSizeI(
            Math.Max(1, (int)MathF.Ceiling(_area.Width * _sharpness)),
            Math.Max(1, (int)MathF.Ceiling(_area.Height * _sharpness))
        );
        _area.Size = new SKSize(_pixels.Width / _sharpness, _pixels.Height / _sharpness);
        if (_surface == null || _surface.Canvas.DeviceClipBounds.Size != _pixels)
        {
            _surface?.Dispose();
            _surface = SKSurface.Create(new SKImageInfo(_pixels.Width, _pixels.Height));
        }
        var view = ViewOfPicture();
        _isFollowed = view != null && !isPartOfAnother;
        if (_isFollowed)
            _survey.Begin(Node.Children, view!.Value, _pixels);
        Paint([SKRectI.Create(_pixels)], view ?? SKMatrix.Identity);
    }

    private void PaintChanges()
    {
        var changed = _survey.Patches;
        IEnumerable<SKRectI> patches =
            changed.Area > MostlyNew * _pixels.Width * _pixels.Height ? [SKRectI.Create(_pixels)] : changed.All;
        if (ViewOfPicture() is { } view)
            Paint(patches, view);
        _survey.Clear();
    }

    private void Paint(IEnumerable<SKRectI> patches, SKMatrix view)
    {
        // As long as the picture is in use, the surface would copy all of it before the first stroke.
        _image?.Dispose();
        _image = null;
        var canvas = _surface!.Canvas;
        foreach (var patch in patches)
        {
            var kept = canvas.Save();
            canvas.ClipRect(Soften(patch));
            canvas.Clear();
            Paint(canvas, view);
            canvas.RestoreToCount(kept);
        }
        _image = _surface.Snapshot();
        _isStale = _isDue = false;
        _paintedAt = Scene.Clock.RealTime;
    }

    private void Paint(SKCanvas canvas, SKMatrix view)
    {
        using var soft = new SKPaint();
        if (_blur > 0)
        {
            soft.ImageFilter = SKImageFilter.CreateBlur(
                _blur * _sharpness,
                _blur * _sharpness,
                SKShaderTileMode.Clamp,
                null,
                SKRect.Create(_pixels.Width, _pixels.Height)
            );
            canvas.SaveLayer(soft);
        }
        var context = new DrawContext(canvas, view) { IsKept = true };
        foreach (var component in Node.Components)
            if (component is Graphic { IsLive: true } graphic)
                context.Draw(graphic);
        foreach (var child in Node.Children)
            context.Draw(child);
        context.DrawLifted();
    }

    /// <summary>As far as something is seen that is blurred.</summary>
    private SKRectI Soften(SKRectI patch)
    {
        var reach = (int)MathF.Ceiling(3 * _blur * _sharpness);
        return SKRectI.Inflate(patch, reach, reach).Within(SKRectI.Create(_pixels));
    }

    /// <summary>From the scene's units to the picture's pixels; null while the node has no extent.</summary>
    private SKMatrix? ViewOfPicture() =>
        Node.ToWorld.TryInvert(out var toNode)
            ? SKMatrix
                .CreateScale(_sharpness, _sharpness)
                .PreConcat(SKMatrix.CreateTranslation(-_area.Left, -_area.Top))
                .PreConcat(toNode)
            : null;
}
