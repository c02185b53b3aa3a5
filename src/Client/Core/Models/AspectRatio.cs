using SkiaSharp;

namespace Kestrune.Client.Core;

/// <summary>A ratio of width to height for which the client has a layout.</summary>
[Serializable]
public sealed class AspectRatio : Enumeration
{
    public static readonly AspectRatio Widescreen = new("16x9", 16, 9, new SKSize(1280, 720));
    public static readonly AspectRatio Tablet = new("4x3", 4, 3, new SKSize(1280, 960));

    private AspectRatio(string name, int width, int height, SKSize size)
        : base(name)
    {
        this.width = width;
        this.height = height;
        this.size = size;
    }

    public int width { get; }

    public int height { get; }

    /// <summary>The size of the layout, in units of the scene.</summary>
    public SKSize size { get; }

    public float aspect => (float)width / height;

    /// <summary>The supported ratio that is closest to a given one; the wider of two that are equally close.</summary>
    public static AspectRatio ClosestTo(float aspect) => GetAll<AspectRatio>().MinBy(a => Math.Abs(a.aspect - aspect))!;

    public override string ToString() => $"width:{width} height:{height} aspect:{aspect}";
}
