using System.Collections;

namespace Kestrune.Stage;

/// <summary>
/// Behaviour attached to a node. <see cref="OnCreate"/> is called when the component is first active in a scene,
/// <see cref="OnEnable"/> and <see cref="OnDisable"/> whenever it or its node is switched on or off, <see cref="OnStart"/> once
/// before its first update, and <see cref="OnDestroy"/> at its end.
/// </summary>
public abstract class Component
{
    private bool _enabled = true;
    private bool _isEnabling;
    private List<Routine>? _routines;
    private Scene? _scene;

    /// <summary>The node that carries this component, always the same one.</summary>
    public Node Node { get; internal set; } = null!;

    /// <summary>The node's scene, or its last one if the node was detached.</summary>
    public Scene Scene => Node.SceneOrNull ?? _scene ?? Node.Scene;

    /// <summary>Whether this component is switched on. <see cref="Node.Active"/> switches the whole node.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value)
                return;
            _enabled = value;
            Node.Refresh(this);
        }
    }

    public bool IsDestroyed { get; private set; }

    /// <summary>Whether the component is at work: true between <see cref="OnEnable"/> and <see cref="OnDisable"/>.</summary>
    public bool IsLive { get; private set; }

    /// <summary>
    /// Whether the component's node is put aside (see <see cref="Node.PutsAside"/>): its routines and animations pause until it is
    /// moved back.
    /// </summary>
    public bool IsPutAside => !IsLive && Node.IsPutAside;

    /// <summary>
    /// Whether <see cref="OnUpdate"/> and <see cref="OnLateUpdate"/> have nothing to do now, so that the scene may sleep.
    /// Frames that run for other reasons still call them.
    /// </summary>
    protected internal virtual bool Idle => false;

    /// <summary>
    /// Whether the motion in <see cref="OnUpdate"/> never ends, such as that of a blinking light. It may pause while nobody
    /// watches.
    /// </summary>
    protected internal virtual bool IsEndless => false;

    internal bool IsCreated { get; private set; }

    internal bool IsStarted { get; private set; }

    protected virtual void OnCreate() { }

    protected virtual void OnEnable() { }

    protected virtual void OnStart() { }

    protected virtual void OnUpdate() { }

    protected virtual void OnLateUpdate() { }

    protected virtual void OnDisable() { }

    protected virtual void OnDestroy() { }

    /// <summary>
    /// Called when the window was minimised (true) and when it is back (false). After the machine has slept, both calls follow
    /// each other.
    /// </summary>
    protected virtual void OnPause(bool paused) { }

    /// <summary>Called when the size of the node has changed.</summary>
    protected virtual void OnResize() { }

    /// <summary>
    /// Starts a routine that stops when this component is disabled. While the component is only put aside, the routine pauses
    /// instead. A routine started in <see cref="OnEnable"/> stops even then, since <see cref="OnEnable"/> will start it
    /// again.
    /// </summary>
    public Routine Run(IEnumerator steps)
    {
        var wasLive = IsLive;
        var routine = Scene.Routines.Start(steps, this);
        routine.IsRenewed = _isEnabling;
        // The routine's first steps may have disabled this component.
        if (IsDestroyed || (wasLive && !IsLive && !IsPutAside))
            routine.Stop();
        if (!routine.IsDone)
            (_routines ??= []).Add(routine);
        return routine;
    }

    public void StopRoutines()
    {
        foreach (var routine in _routines?.ToArray() ?? [])
            routine.Stop();
    }

    /// <summary>
    /// Removes this component from its node at the end of the frame. Does nothing for a node outside a scene.
    /// </summary>
    public void Destroy() => Node.SceneOrNull?.DestroyLater(this);

    public override string ToString() => $"{GetType().Name} of '{Node?.Path}'";

    internal void Forget(Routine routine) => _routines?.Remove(routine);

    internal void GoLive()
    {
        _scene = Node.Scene;
        if (!IsCreated)
        {
            IsCreated = true;
            Scene.Guard(static self => self.OnCreate(), this);
            if (IsDestroyed || !Node.WantsLive(this))
                return;
        }
        IsLive = _isEnabling = true;
        Scene.Register(this);
        Scene.Guard(static self => self.OnEnable(), this);
        _isEnabling = false;
    }

    internal void Disable()
    {
        IsLive = false;
        Scene.Unregister(this);
        Scene.Guard(static self => self.OnDisable(), this);
        foreach (var routine in _routines?.ToArray() ?? [])
            if (!IsPutAside || routine.IsRenewed)
                routine.Stop();
    }

    internal void StartOnce()
    {
        IsStarted = true;
        Scene.Guard(static self => self.OnStart(), this);
    }

    internal void Update() => Scene.Guard(static self => self.OnUpdate(), this);

    internal void LateUpdate() => Scene.Guard(static self => self.OnLateUpdate(), this);

    internal void Pause(bool paused) => Scene.Guard(() => OnPause(paused), this);

    internal void Resized() => Scene.Guard(static self => self.OnResize(), this);

    internal void End()
    {
        if (IsDestroyed)
            return;
        if (IsLive)
            Disable();
        StopRoutines();
        IsDestroyed = true;
        if (IsCreated)
            Scene.Guard(static self => self.OnDestroy(), this);
    }
}
