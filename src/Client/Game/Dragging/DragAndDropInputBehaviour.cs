namespace Kestrune.Client.Game;

/// <summary>Turns the pointer's doings into the gestures of an <see cref="IDragAndDropInputHandler"/>.</summary>
public abstract class DragAndDropInputBehaviour : Component
{
    protected override void OnStart() => UpdateGestureBounds();

    /// <param name="handler">Is told of the gestures.</param>
    /// <param name="bounds">The node in which gestures may begin.</param>
    public abstract void Init(IDragAndDropInputHandler handler, Node bounds);

    public abstract void UpdateGestureBounds();

    public abstract void Enable();

    public abstract void Disable();
}
