using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>An image of an <see cref="ImageStore"/>, made by whoever wants it first.</summary>
internal sealed class StoredImage(float scale, long bytes, Func<SKImage> make)
{
    private readonly Lazy<SKImage> _image = new(make);

    public float Scale => scale;

    public long Bytes => bytes;

    public long LastUse { get; set; }

    public bool IsMade => _image.IsValueCreated;

    public SKImage Image => _image.Value;

    public void Release()
    {
        if (IsMade)
            Image.Dispose();
    }
}
