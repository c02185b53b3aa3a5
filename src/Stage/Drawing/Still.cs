using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Draws its node and everything below it from a picture that it keeps, instead of painting them anew in each frame. For things
/// that rest while others move over them, and for panels that move or grow as a whole.
/// </summary>
public sealed class Still : Wrapper
{
    private const float StrongBlur = 3;

    /// <summary>The changed share of the picture above which the whole picture is painted anew.</summary>
    private const float MostlyNew = 0.75f;

    /// <summary>Finds out what has changed in the picture, as long as <see cref="_isFollowed"/> holds.</summary>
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

    /// <summary>How far the picture extends beyond the node's rectangle, in units, for example for shadows.</summary>
    public float Margin
    {
        get => _margin;
        set
        {
            _margin = value;
            Node?.Changed();
        }
    }

    /// <summary>The blur of the picture: the sigma of the Gaussian in units, or 0 for a sharp picture.</summary>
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

    /// <summary>
    /// The least number of seconds for which a picture is kept, however much moves in it; infinity keeps it until its size
    /// changes or the component is disabled.
    /// </summary>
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

    /// <summary>
    /// The least scale, relative to the usual one, at which the picture is painted while the node grows or shrinks, so that it
    /// stays sharp.
    /// </summary>
    public float Grows { get; set; }

    /// <summary>
    /// Whether the picture is always painted at the node's usual size, however large the node is shown: for things that are larger
    /// only briefly.
    /// </summary>
    public bool IsUsualSize { get; set; }

    protected internal override bool SortsWithin => true;

    /// <summary>The area that the picture covers, in the node's coordinates.</summary>
    internal SKRect Area => SKRect.Inflate(Node.Bounds, _margin, _margin);

    /// <summary>
    /// The changes below the node; null while they aren't followed, so that any change makes the whole picture out of date.
    /// </summary>
    internal Survey? Survey => _isFollowed ? _survey : null;

    /// <summary>Whether the last drawing had to stretch or shrink the picture.</summary>
    internal bool IsStretched => _isStretched;

    /// <summary>Marks the whole picture as out of date, since something unknown in it has changed.</summary>
    internal void Spoil()
    {
        _isStale = true;
        Leave();
    }

    /// <summary>Stops following the changes below the node. This alone doesn't make the picture out of date.</summary>
    internal void Leave() => _isFollowed = false;

    /// <summary>
    /// Looks for changes in the picture; false when they can't be followed, so that any change makes the whole picture out of
    /// date.
    /// </summary>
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

    /// <summary>The parts of the picture that will be painted anew, in the node's units.</summary>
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
    /// Whether the next drawing has to paint the picture anew. Changed content has to wait while <see cref="Lasts"/> keeps the
    /// picture.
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
        // When another picture is being painted and this one isn't up to date, the content is drawn straight into the other one.
        _isInAnother = context.IsKept && _blur == 0 && (isStale || scale != _scale);
        if (_isInAnother)
        {
            context.Canvas.Save();
            context.Canvas.ClipRect(Area);
            context.BeginGroup();
            return true;
        }
        if (scale != _scale && !context.IsRescaling)
            Paint(scale, context.IsKept);
        else if (isStale && _isFollowed)
            PaintChanges();
        else if (isStale)
            Paint(context.IsRescaling ? Math.Max(scale, Grows * context.UsualPixelsPerUnit) : scale, context.IsKept);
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

    /// <param name="scale">The number of pixels that one unit covers.</param>
    /// <param name="isPartOfAnother">Whether the picture is painted as a part of another one.</param>
    private void Paint(float scale, bool isPartOfAnother)
    {
        _size = Node.Size;
        _area = Area;
        _scale = scale;
        // For a strong blur, half the resolution is enough and four times as fast.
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
        // While the image is in use, the surface would copy all of it before the first stroke.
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

    /// <summary>Enlarges a patch by the distance over which the blur spreads it.</summary>
    private SKRectI Soften(SKRectI patch)
    {
        var reach = (int)MathF.Ceiling(3 * _blur * _sharpness);
        return SKRectI.Inflate(patch, reach, reach).Within(SKRectI.Create(_pixels));
    }

    /// <summary>Converts the scene's units to the picture's pixels; null while the node is scaled to nothing.</summary>
    private SKMatrix? ViewOfPicture() =>
        Node.ToWorld.TryInvert(out var toNode)
            ? SKMatrix
                .CreateScale(_sharpness, _sharpness)
                .PreConcat(SKMatrix.CreateTranslation(-_area.Left, -_area.Top))
                .PreConcat(toNode)
            : null;
}
