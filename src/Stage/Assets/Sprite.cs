using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A picture that can be shown at any size.</summary>
public abstract class Sprite
{
    /// <summary>The picture's natural size in units.</summary>
    public abstract SKSize Size { get; }

    /// <summary>
    /// The rectangle around what can be seen of the picture, as fractions of its width and height; by default all of it.
    /// </summary>
    public virtual SKRect Outline => new(0, 0, 1, 1);

    /// <summary>
    /// The picture at exactly this size in pixels; null when it isn't available. The image is valid until the current drawing
    /// ends.
    /// </summary>
    public abstract SKImage? At(SKSizeI pixels);

    public static Sprite From(SKImage image) => new Loose(image);

    /// <summary>Creates a sprite from the bytes of an image file, such as PNG, JPEG or SVG.</summary>
    /// <exception cref="ContentException">The bytes are no picture, or too large a one.</exception>
    public static Sprite From(byte[] file) => new Filed(Artwork.Load("picture", file));

    /// <summary>The sprite's image at this size, made only when the <see cref="ImageStore"/> doesn't have it.</summary>
    protected SKImage Keep(SKSizeI pixels, Func<SKImage> make) => ImageStore.Shared.Get(this, pixels, make);

    private sealed class Loose(SKImage image) : Sprite, IDisposable
    {
        public override SKSize Size => new(image.Width, image.Height);

        public override SKImage At(SKSizeI pixels) =>
            pixels.Width == image.Width && pixels.Height == image.Height
                ? image
                : Keep(pixels, () => image.Scaled(pixels));

        public void Dispose()
        {
            ImageStore.Shared.Forget(this);
            image.Dispose();
        }
    }

    private sealed class Filed(Artwork artwork) : Sprite
    {
        public override SKSize Size => artwork.Size;

        public override SKRect Outline => artwork.Outline;

        public override SKImage At(SKSizeI pixels) => artwork.At(pixels);
    }
}
