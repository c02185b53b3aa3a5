using SkiaSharp;

namespace Kestrune.Stage;

public enum PointerButton
{
    Primary,
    Secondary,
    Middle,
}

/// <summary>What the mouse or a finger just did. All places are in the scene's units.</summary>
public sealed record PointerEvent
{
    /// <summary>0 is the mouse; fingers count from 1.</summary>
    public int Id { get; init; }

    public PointerButton Button { get; init; }

    public SKPoint Position { get; init; }

    /// <summary>Way since this pointer's last event.</summary>
    public SKPoint Delta { get; init; }

    /// <summary>Where the press began.</summary>
    public SKPoint PressedAt { get; init; }

    /// <summary>Way since the press began.</summary>
    public SKPoint Travel => Position - PressedAt;

    /// <summary>Notches of the wheel; y is positive towards the end of what is scrolled.</summary>
    public SKPoint Wheel { get; init; }

    /// <summary>2 for the second press in quick succession at the same place, and so on.</summary>
    public int Clicks { get; init; }

    /// <summary>The topmost thing under the pointer.</summary>
    public Node? Hit { get; init; }

    /// <summary>The press or drag ended without a release: its thing was disabled, a drag took over, the window paused.</summary>
    public bool IsCancelled { get; init; }

    public bool IsTouch => Id > 0;
}
