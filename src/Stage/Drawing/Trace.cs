using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>What has happened to a node since it was last drawn.</summary>
[Flags]
internal enum News : byte
{
    None = 0,

    /// <summary>Something below it has news.</summary>
    Below = 1,

    /// <summary>Its own graphics were drawn for the time being and want to be drawn again.</summary>
    Again = 2,

    /// <summary>Its own graphics look different, or what its wrappers do to everything below.</summary>
    Looks = 4,

    /// <summary>It has come, gone, moved or faded, and everything below with it.</summary>
    Place = 8,
}

/// <summary>What a node left on the picture when it was last drawn, in pixels.</summary>
internal struct Trace
{
    public News News;

    /// <summary>Covered by its own graphics.</summary>
    public SKRectI Own;

    /// <summary>Covered by these and by everything below.</summary>
    public SKRectI All;

    /// <summary>Pixels that a unit covered.</summary>
    public float Scale;

    /// <summary>The drawing for which that was another number than before.</summary>
    public long RescaledIn;

    public void Leave() => Own = All = SKRectI.Empty;
}
