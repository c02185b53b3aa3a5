using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>How a picture is fitted into its rectangle.</summary>
public enum PictureFit
{
    /// <summary>The whole picture fits into the rectangle and keeps its proportions.</summary>
    Inside,

    /// <summary>The picture covers the rectangle and keeps its proportions; what extends beyond is cut off.</summary>
    Cover,

    /// <summary>The picture is stretched to the rectangle's proportions.</summary>
    Stretch,

    /// <summary>
    /// The visible part of the picture is as large as fits and stands on the lower edge; its transparent margins may extend
    /// beyond.
    /// </summary>
    Standing,
}

/// <summary>Shows a <see cref="Sprite"/>.</summary>
public sealed class Picture : Graphic, IMeasured
{
    private const float ShadowRoom = 12;

    /// <summary>How many times larger than its image a picture may be shown while it grows.</summary>
    private const float MostStretch = 1.25f;

    private Sprite? _sprite;
    private float _scale;
    private PictureFit _fit;
    private float _fill = 1;
    private float _shadow;
    private float _saturation = 1;
    private bool _points;

    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            _sprite = value;
            Changed();
            Node?.RequestLayout();
        }
    }

    public PictureFit Fit
    {
        get => _fit;
        set
        {
            _fit = value;
            Changed();
        }
    }

    /// <summary>The share of the picture that is shown, from 0 to 1, beginning at the left.</summary>
    public float Fill
    {
        get => _fill;
        set
        {
            _fill = Math.Clamp(value, 0, 1);
            Changed();
        }
    }

    /// <summary>The opacity of a soft shadow straight below the picture, as if it lay on the table.</summary>
    public float Shadow
    {
        get => _shadow;
        set
        {
            _shadow = value;
            Changed();
        }
    }

    /// <summary>
    /// How much of the colour is left, from 0 (grey) to 1. This has no effect on a picture that is tinted by its
    /// <see cref="Graphic.Color"/>.
    /// </summary>
    public float Saturation
    {
        get => _saturation;
        set
        {
            _saturation = value;
            Changed();
        }
    }

    /// <summary>
    /// Whether the picture shows a direction, as an arrow does, and so is mirrored on a page that is read from right to left.
    /// </summary>
    public bool Points
    {
        get => _points;
        set
        {
            _points = value;
            Changed();
        }
    }

    /// <summary>Whether the sprite belongs to this picture alone and is disposed of with it.</summary>
    public bool OwnsSprite { get; set; }

    protected internal override float Bleed =>
        (_shadow > 0 ? ShadowRoom : 0) + (_fit == PictureFit.Standing ? Math.Max(Node.Width, Node.Height) / 2 : 0);

    /// <summary>Gives the node the natural size of the sprite.</summary>
    public void TakeNaturalSize()
    {
        if (_sprite != null)
            Node.Size = _sprite.Size;
    }

    /// <summary>Makes the image on another thread, so that it can be shown without delay.</summary>
    public Task Prepare()
    {
        var pixels = PixelsOf(Place(), Scene.PixelsPerUnit * Node.WorldScale);
        return Task.Run(() => _sprite?.At(pixels));
    }

    public SKSize Measure(float mostWidth) => Node.Size;

    protected internal override void Draw(DrawContext context)
    {
        if (_sprite == null || _fill <= 0 || Node.Width <= 0 || Node.Height <= 0)
            return;
        using var paint = Paint(context);
        var place = Place();
        var isTurned = _points && Node.IsMirrored;
        var count = context.Canvas.Save();
        if (isTurned)
            context.Canvas.Scale(-1, 1, Node.Width / 2, 0);
        if (_fit == PictureFit.Cover)
            context.Canvas.ClipRect(Node.Bounds);
        if (_fill < 1)
            context.Canvas.ClipRect(
                SKRect.Create(place.Left, place.Top, place.Width * _fill, place.Height),
                antialias: true
            );
        DrawSharp(context, place, paint);
        context.Canvas.RestoreToCount(count);
    }

    protected override void OnDestroy()
    {
        if (OwnsSprite)
            (_sprite as IDisposable)?.Dispose();
    }

    private SKPaint Paint(DrawContext context)
    {
        var paint = new SKPaint { Color = SKColors.White.WithAlpha(context.Fade(Color).Alpha) };
        if (Color.WithAlpha(255) != SKColors.White)
            paint.ColorFilter = SKColorFilter.CreateBlendMode(Color.WithAlpha(255), SKBlendMode.Modulate);
        else if (_saturation < 1)
            paint.ColorFilter = Tone.Dim(_saturation);
        return paint;
    }

    private static SKSizeI PixelsOf(SKRect place, float scale) =>
        new(Math.Max(1, (int)MathF.Round(place.Width * scale)), Math.Max(1, (int)MathF.Round(place.Height * scale)));

    private SKRect Place()
    {
        var size = _sprite?.Size ?? SKSize.Empty;
        var room = Node.Size;
        if (_fit == PictureFit.Stretch || size.Width <= 0 || size.Height <= 0)
            return SKRect.Create(room);
        float x = room.Width / size.Width,
            y = room.Height / size.Height;
        if (_fit == PictureFit.Standing)
            return Stand(size, _sprite!.Outline);
        var scale = _fit == PictureFit.Inside ? Math.Min(x, y) : Math.Max(x, y);
        var shown = new SKSize(size.Width * scale, size.Height * scale);
        return SKRect.Create(
            (room.Width - shown.Width) / 2,
            (room.Height - shown.Height) / 2,
            shown.Width,
            shown.Height
        );
    }

    private SKRect Stand(SKSize size, SKRect seen)
    {
        var scale = Math.Min(Node.Width / (size.Width * seen.Width), Node.Height / (size.Height * seen.Height));
        var (width, height) = (size.Width * scale, size.Height * scale);
        return SKRect.Create(Node.Width / 2 - seen.MidX * width, Node.Height - seen.Bottom * height, width, height);
    }

    /// <summary>
    /// Draws the picture from an image with exactly as many pixels as the picture covers. While the node grows or shrinks, an
    /// image of a similar size is stretched.
    /// </summary>
    private void DrawSharp(DrawContext context, SKRect place, SKPaint paint)
    {
        var scale = ScaleOfImage(context);
        if (_sprite!.At(PixelsOf(place, scale)) is not { } image)
            return;
        if (_shadow > 0)
        {
            image = WithShadow(image, scale);
            place.Inflate(ShadowRoom, ShadowRoom);
        }
        if (_shadow > 0 && paint.ColorFilter == null)
            context.Canvas.DrawStretched(image, place, paint);
        else
            context.Canvas.DrawImage(image, place, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    private float ScaleOfImage(DrawContext context)
    {
        var scale = context.PixelsPerUnit;
        if (!context.IsRescaling || scale < _scale / 2)
            _scale = scale;
        else if (scale > _scale * MostStretch)
            _scale = Math.Max(scale, context.UsualPixelsPerUnit);
        if (_scale != scale)
            context.DrawAgain();
        return _scale;
    }

    /// <summary>Draws the picture and its shadow into one image, since blurring in every frame would be slow.</summary>
    private SKImage WithShadow(SKImage image, float scale)
    {
        var room = ShadowRoom * scale;
        var pixels = new SKSizeI((int)MathF.Round(image.Width + 2 * room), (int)MathF.Round(image.Height + 2 * room));
        return ImageStore.Shared.Get((_sprite, _shadow, scale), pixels, Shade);

        SKImage Shade()
        {
            using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height));
            using var paint = new SKPaint
            {
                ImageFilter = SKImageFilter.CreateDropShadow(
                    0,
                    5 * scale,
                    2 * scale,
                    2 * scale,
                    SKColors.Black.WithAlpha((byte)(255 * _shadow))
                ),
            };
            surface.Canvas.DrawImage(image, room, room, new SKSamplingOptions(SKFilterMode.Nearest), paint);
            return surface.Snapshot();
        }
    }
}
