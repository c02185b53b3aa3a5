using SkiaSharp;

namespace Kestrune.Client.Util;

/// <summary>A picture that keeps the bytes of its file, so that the file can be stored unchanged.</summary>
public sealed class FileSprite(byte[] file) : Sprite
{
    private readonly Sprite _picture = From(file);

    public byte[] File => file;

    public override SKSize Size => _picture.Size;

    public override SKImage? At(SKSizeI pixels) => _picture.At(pixels);
}
