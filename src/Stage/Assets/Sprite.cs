using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A picture that can be shown at any size.</summary>
public abstract class Sprite
{
    /// <summary>Its natural size in units.</summary>
    public abstract SKSize Size { get; }

    /// <summary>The picture at exactly this size in pixels; null when it can't be had.</summary>
    public abstract SKImage? At(SKSizeI pixels);

    public static Sprite From(SKImage image) => new Loose(image);

    /// <summary>A picture from the bytes of its file, photographed or drawn.</summary>
    /// <exception cref="ContentException">They are no picture.</exception>
    public static Sprite From(byte[] file) => new Filed(Artwork.Load("picture", file));

    private sealed class Loose(SKImage image) : Sprite
    {
        private SKImage? _scaled;

        public override SKSize Size => new(image.Width, image.Height);

        public override SKImage At(SKSizeI pixels)
        {
            if (pixels.Width == image.Width && pixels.Height == image.Height)
                return image;
            if (_scaled?.Width == pixels.Width && _scaled.Height == pixels.Height)
                return _scaled;
            using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height));
            surface.Canvas.DrawImage(
                image,
                SKRect.Create(pixels.Width, pixels.Height),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
            );
            return _scaled = surface.Snapshot();
        }
    }

    private sealed class Filed(Artwork artwork) : Sprite
    {
        private SKImage? _shown;

        public override SKSize Size => artwork.Size;

        public override SKImage At(SKSizeI pixels) =>
            _shown?.Width == pixels.Width && _shown.Height == pixels.Height ? _shown : _shown = artwork.Render(pixels);
    }
}

/// <summary>A picture of a content package, by its name there.</summary>
public sealed class NamedSprite(Pictures pictures, string name) : Sprite
{
    public string Name => name;

    public override SKSize Size => pictures.SizeOf(name);

    public override SKImage? At(SKSizeI pixels) => pictures.Get(name, pixels);

    public override string ToString() => name;
}
