using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>What has changed on a node since it was last drawn.</summary>
[Flags]
internal enum News : byte
{
    None = 0,

    /// <summary>A node below this one has news.</summary>
    Below = 1,

    /// <summary>The node's graphics were drawn provisionally and have to be drawn again.</summary>
    Again = 2,

    /// <summary>The node's graphics look different, or its wrappers change everything below differently.</summary>
    Looks = 4,

    /// <summary>The node was added, shown, hidden, moved or faded, and everything below it too.</summary>
    Place = 8,
}

/// <summary>The place that a node had in the picture when it was last drawn, in pixels, and its news since then.</summary>
internal struct Trace
{
    public News News;

    /// <summary>The area that the node's own graphics covered.</summary>
    public SKRectI Own;

    /// <summary>The area that the node's graphics and everything below it covered.</summary>
    public SKRectI All;

    /// <summary>The number of pixels that one unit of the node covered.</summary>
    public float Scale;

    /// <summary>The number of the last drawing in which <see cref="Scale"/> changed.</summary>
    public long RescaledIn;

    public void Leave() => Own = All = SKRectI.Empty;
}
