using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// A picture of a content package, by its name there. Two sprites with the same package and name are equal, so that they share
/// images.
/// </summary>
public sealed class NamedSprite(Pictures pictures, string name) : Sprite, IEquatable<NamedSprite>
{
    private readonly Pictures _pictures = pictures;

    public string Name => name;

    public override SKSize Size => _pictures.SizeOf(name);

    public override SKRect Outline => _pictures.OutlineOf(name);

    public override SKImage? At(SKSizeI pixels) => _pictures.Get(name, pixels);

    public override string ToString() => name;

    public bool Equals(NamedSprite? other) => other != null && other._pictures == _pictures && other.Name == name;

    public override bool Equals(object? other) => Equals(other as NamedSprite);

    public override int GetHashCode() => name.GetHashCode();
}
