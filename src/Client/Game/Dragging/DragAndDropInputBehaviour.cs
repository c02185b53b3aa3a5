namespace Kestrune.Client.Game;

/// <summary>Tells an <see cref="IDragAndDropInputHandler"/> what the player does with the mouse or a finger.</summary>
public abstract class DragAndDropInputBehaviour : Component
{
    protected override void OnStart() => UpdateGestureBounds();

    /// <param name="handler">Receives the gestures.</param>
    /// <param name="bounds">The node in which gestures may begin.</param>
    public abstract void Init(IDragAndDropInputHandler handler, Node bounds);

    public abstract void UpdateGestureBounds();

    public abstract void Enable();

    public abstract void Disable();
}
