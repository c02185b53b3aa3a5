using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>The buttons of a mouse. A finger counts as the primary one.</summary>
public enum PointerButton
{
    Primary,
    Secondary,
    Middle,
}

/// <summary>An action of the mouse or a finger. All places are in the scene's units.</summary>
public sealed record PointerEvent
{
    /// <summary>The pointer's number: 0 for the mouse; fingers count from 1.</summary>
    public int Id { get; init; }

    public PointerButton Button { get; init; }

    public SKPoint Position { get; init; }

    /// <summary>How far the pointer has moved since its previous event.</summary>
    public SKPoint Delta { get; init; }

    public SKPoint PressedAt { get; init; }

    /// <summary>How far the pointer has moved since the press began.</summary>
    public SKPoint Travel => Position - PressedAt;

    /// <summary>The notches by which the wheel was turned; a positive y scrolls towards the end.</summary>
    public SKPoint Wheel { get; init; }

    /// <summary>The number of presses in quick succession at the same place: 2 for a double click.</summary>
    public int Clicks { get; init; }

    /// <summary>The topmost node under the pointer; null when there is none.</summary>
    public Node? Hit { get; init; }

    /// <summary>
    /// Whether the press or drag ended without a release, for example because the node was disabled, a drag or gesture took over,
    /// or the window was minimised.
    /// </summary>
    public bool IsCancelled { get; init; }

    public bool IsTouch => Id > 0;
}
