using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>Hears what the player does with the mouse or a finger. Points are places of the scene.</summary>
public interface IDragAndDropInputHandler
{
    void OnSelectGesture(SKPoint point);

    void OnDragGestureStart(SKPoint point);

    void OnTapGesture(SKPoint point);

    void OnMoveGesture(SKPoint point, SKPoint delta);

    void OnDragGesture(SKPoint point, SKPoint delta);

    void OnDragGestureComplete();

    /// <summary>Called when the drag ended without a release, for instance because the window was minimised.</summary>
    void OnDragGestureCancel();

    bool isDragging { get; }
}
