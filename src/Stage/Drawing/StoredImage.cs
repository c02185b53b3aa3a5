using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>An image of an <see cref="ImageStore"/>, made by whoever wants it first.</summary>
internal sealed class StoredImage
{
    private readonly Lazy<SKImage> _image;

    public StoredImage((object Subject, SKSize Size) key, float scale, long bytes, Func<SKImage> make)
    {
        (Key, Scale, Bytes) = (key, scale, bytes);
        _image = new(make);
        Place = new(this);
    }

    public (object Subject, SKSize Size) Key { get; }

    /// <summary>Among all, in the order of their use.</summary>
    public LinkedListNode<StoredImage> Place { get; }

    public float Scale { get; }

    public long Bytes { get; }

    public long LastUse { get; set; }

    public bool IsMade => _image.IsValueCreated;

    public SKImage Image => _image.Value;

    public void Release()
    {
        if (IsMade)
            Image.Dispose();
    }
}
