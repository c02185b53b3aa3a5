using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>What has changed on a node since it was last drawn.</summary>
[Flags]
internal enum News : byte
{
    None = 0,

    /// <summary>A node below this one has news, or was removed.</summary>
    Below = 1,

    /// <summary>The node has to be drawn again, for example because it was drawn only provisionally.</summary>
    Again = 2,

    /// <summary>The node's graphics look different, or a wrapper now draws everything below the node differently.</summary>
    Looks = 4,

    /// <summary>The node was added, shown, hidden, moved or faded, together with everything below it.</summary>
    Place = 8,
}

/// <summary>The place that a node had in the picture when it was last drawn, in pixels, and its news since then.</summary>
internal struct Trace
{
    public News News;

    /// <summary>The pixels that the node's own graphics covered when they were last drawn.</summary>
    public SKRectI Own;

    /// <summary>The pixels that the node and everything below it covered when they were last drawn.</summary>
    public SKRectI All;

    /// <summary>The number of pixels that one unit of the node covered when it was last drawn.</summary>
    public float Scale;

    /// <summary>The number of the scene's drawing in which <see cref="Scale"/> last changed.</summary>
    public long RescaledIn;

    public void Leave() => Own = All = SKRectI.Empty;
}
