using System.Xml;
using SkiaSharp;
using Svg;
using Svg.Skia;

namespace Kestrune.Stage;

/// <summary>The original of a picture (a drawing or a photo), from which the images at all sizes are made.</summary>
internal abstract class Artwork
{
    /// <summary>The width and height, in pixels, of the small image that is searched for the picture's outline.</summary>
    private const int Fineness = 128;

    private const byte Faintest = 40;

    private readonly Lazy<SKRect> _outline;

    protected Artwork() => _outline = new(FindOutline);

    public abstract SKSize Size { get; }

    /// <summary>The rectangle around all but the faintest pixels of the picture, as fractions of its width and height.</summary>
    public SKRect Outline => _outline.Value;

    /// <summary>
    /// The picture at exactly this size in pixels, rendered only when the <see cref="ImageStore"/> doesn't have it.
    /// </summary>
    public SKImage At(SKSizeI pixels) => ImageStore.Shared.Get(this, pixels, () => Render(pixels));

    protected abstract SKImage Render(SKSizeI pixels);

    public static Artwork Load(string file, byte[] bytes)
    {
        if (bytes.AsSpan().TrimStart("\uFEFF \r\n\t"u8) is [(byte)'<', ..])
            return new Drawn(file, bytes);
        if (!PictureLimits.AllowPhoto(bytes))
            throw new ContentException(file, 0, "the picture is too large");
        return new Photographed(
            SKImage.FromEncodedData(bytes) ?? throw new ContentException(file, 0, "this is not a picture")
        );
    }

    private SKRect FindOutline()
    {
        // Not disposed of here, since the image may be the artwork's own.
        var image = Render(new SKSizeI(Fineness, Fineness));
        using var bitmap = SKBitmap.FromImage(image);
        var pixels = bitmap.Pixels;
        var (left, top, right, bottom) = (Fineness, Fineness, 0, 0);
        for (var y = 0; y < Fineness; y++)
        for (var x = 0; x < Fineness; x++)
        {
            if (pixels[y * Fineness + x].Alpha < Faintest)
                continue;
            (left, right) = (Math.Min(left, x), Math.Max(right, x + 1));
            (top, bottom) = (Math.Min(top, y), Math.Max(bottom, y + 1));
        }
        const float all = Fineness;
        return right == 0 ? new SKRect(0, 0, 1, 1) : new SKRect(left / all, top / all, right / all, bottom / all);
    }

    private sealed class Photographed(SKImage image) : Artwork
    {
        public override SKSize Size => new(image.Width, image.Height);

        protected override SKImage Render(SKSizeI pixels) =>
            pixels.Width == image.Width && pixels.Height == image.Height
                ? image.ToRasterImage(true)
                : image.Scaled(pixels);
    }

    private sealed class Drawn : Artwork
    {
        private readonly SKPicture _picture;

        /// <summary>
        /// Keeps drawings to what is in their own file: they can neither use the network nor read files of the machine.
        /// </summary>
        static Drawn() =>
            SvgDocument.ResolveExternalImages =
                SvgDocument.ResolveExternalElements =
                SvgDocument.ResolveExternalXmlEntites =
                    ExternalType.None;

        public Drawn(string file, byte[] bytes)
        {
            try
            {
                PictureLimits.CheckDrawing(bytes);
                using var reader = XmlReader.Create(
                    new MemoryStream(bytes),
                    new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null }
                );
                _picture = new SKSvg().Load(reader) ?? throw new ContentException(file, 0, "this is not a drawing");
            }
            catch (XmlException error)
            {
                throw new ContentException(file, error.LineNumber, error.Message, error);
            }
            catch (Exception error) when (error is not ContentException)
            {
                throw new ContentException(file, 0, $"this can't be drawn: {error.Message}", error);
            }
        }

        public override SKSize Size => _picture.CullRect.Size;

        protected override SKImage Render(SKSizeI pixels)
        {
            using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height));
            surface.Canvas.Scale(pixels.Width / Size.Width, pixels.Height / Size.Height);
            surface.Canvas.Translate(-_picture.CullRect.Left, -_picture.CullRect.Top);
            surface.Canvas.DrawPicture(_picture);
            return surface.Snapshot();
        }
    }
}
