using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>Receives the player's gestures with the mouse or a finger. All points are in the scene's coordinates.</summary>
public interface IDragAndDropInputHandler
{
    void OnSelectGesture(SKPoint point);

    void OnDragGestureStart(SKPoint point);

    void OnTapGesture(SKPoint point);

    void OnMoveGesture(SKPoint point, SKPoint delta);

    void OnDragGesture(SKPoint point, SKPoint delta);

    void OnDragGestureComplete();

    /// <summary>Gives up the drag, if one is under way.</summary>
    void OnDragGestureCancel();

    bool isDragging { get; }
}
