using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>The pictures of a downloaded sheet. Once the skin is disposed of, no view can show these pictures any more.</summary>
public sealed class TexturePackerSkin : IDisposable
{
    private readonly Dictionary<string, Sprite> _sprites = [];
    private readonly TextureAtlas _layout;
    private Sprite? _sheet;

    public TexturePackerSkin(TextureAtlas layout, Sprite sheet)
    {
        (_layout, _sheet) = (layout, sheet);
        foreach (var picture in layout.subTextures)
        {
            if (_sprites.ContainsKey(picture.name))
                QuillmarLogger.Warn($"Duplicate image name:{picture.name} in texture:{layout.id}");
            _sprites[picture.name] = new Cutting(this, picture);
        }
    }

    /// <summary>The pictures of the sheet by their names, in a new dictionary.</summary>
    public Dictionary<string, Sprite> sprites => new(_sprites);

    /// <summary>Replaces the pictures below a node by those of the same name on the sheet.</summary>
    public void Apply(Node root) => ImageUtils.PopulateDynamicImages(root, _sprites);

    public void Dispose()
    {
        _sprites.Clear();
        _sheet = null;
    }

    /// <summary>Draws a picture of the sheet upright.</summary>
    private sealed class Cutting(TexturePackerSkin skin, SubTexture part) : Sprite
    {
        public override SKSize Size => part.rotated ? new(part.height, part.width) : new(part.width, part.height);

        public override SKImage? At(SKSizeI pixels) => skin._sheet == null ? null : Keep(pixels, () => Cut(pixels));

        private SKImage Cut(SKSizeI pixels)
        {
            using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height));
            var (canvas, size) = (surface.Canvas, skin._sheet!.Size.ToSizeI());
            var place = SKRect.Create(pixels.Width, pixels.Height);
            if (part.rotated)
            {
                canvas.Translate(0, pixels.Height);
                canvas.RotateDegrees(-90);
                place = SKRect.Create(pixels.Height, pixels.Width);
            }
            var top = skin._layout.height - part.height - part.y;
            canvas.DrawImage(
                skin._sheet.At(size),
                SKRect.Create(part.x, top, part.width, part.height),
                place,
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
            );
            return surface.Snapshot();
        }
    }
}
