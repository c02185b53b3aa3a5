using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>An image in an <see cref="ImageStore"/>, made by the first thread that needs it.</summary>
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

    /// <summary>The image's place in the list of all images, which is ordered by their last use.</summary>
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
