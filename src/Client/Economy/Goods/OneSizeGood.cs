using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>Lets what an item shows, its "face", grow and shrink with the item.</summary>
public sealed class OneSizeGood : Component
{
    [FromView]
    private readonly Node _face = null!;

    /// <summary>Width divided by height.</summary>
    public float Ratio => _face.Width / _face.Height;

    public void SetHeight(float height)
    {
        var wish = Node.GetOrAdd<LayoutItem>();
        (wish.Width, wish.Height) = (height * Ratio, height);
        Node.Size = new SKSize(height * Ratio, height);
        var scale = height / _face.Height;
        _face.Scale = new SKPoint(scale, scale);
    }
}
