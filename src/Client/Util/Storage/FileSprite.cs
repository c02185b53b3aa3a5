using SkiaSharp;

namespace Kestrune.Client.Util;

/// <summary>A picture that came as a file, which it keeps so that it can be stored as it came.</summary>
/// <exception cref="ContentException">The file is no picture.</exception>
public sealed class FileSprite(byte[] file) : Sprite
{
    private readonly Sprite _picture = From(file);

    public byte[] File => file;

    public override SKSize Size => _picture.Size;

    public override SKImage? At(SKSizeI pixels) => _picture.At(pixels);
}
