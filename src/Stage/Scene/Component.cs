using System.Collections;

namespace Kestrune.Stage;

/// <summary>
/// Behaviour attached to a node. Its life: <see cref="OnCreate"/> when its node is first active in a scene,
/// <see cref="OnEnable"/> and <see cref="OnDisable"/> each time it comes and goes, <see cref="OnStart"/> once before its
/// first update, <see cref="OnDestroy"/> at the end of the frame in which it was destroyed.
/// </summary>
public abstract class Component
{
    private bool _enabled = true;
    private bool _isEnabling;
    private List<Routine>? _routines;
    private Scene? _scene;

    /// <summary>The node that carries this component; set for its whole life.</summary>
    public Node Node { get; internal set; } = null!;

    /// <summary>The scene that the node is in, or was in before it was detached.</summary>
    public Scene Scene => Node.SceneOrNull ?? _scene ?? Node.Scene;

    /// <summary>Switches this component alone; <see cref="Node.Active"/> switches the whole node.</summary>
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

    /// <summary>True between <see cref="OnEnable"/> and <see cref="OnDisable"/>.</summary>
    public bool IsLive { get; private set; }

    /// <summary>Its node lies on a shelf: its routines and animations rest, and go on when it is taken back.</summary>
    public bool IsPutAside => !IsLive && Node.IsPutAside;

    /// <summary>
    /// True while <see cref="OnUpdate"/> has nothing to do, so that a still scene may sleep.
    /// Updates still arrive with every frame that others ask for.
    /// </summary>
    protected internal virtual bool Idle => false;

    /// <summary>
    /// True while what <see cref="OnUpdate"/> does never comes to an end, such as a light that blinks. It rests while
    /// nobody watches.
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

    /// <summary>The window was minimised or the machine slept (true), or is back (false).</summary>
    protected virtual void OnPause(bool paused) { }

    /// <summary>The node's rectangle has another size than before.</summary>
    protected virtual void OnResize() { }

    /// <summary>
    /// Starts a routine that ends with this component: it stops when the component is disabled. While that is only put aside, the
    /// routine rests, unless <see cref="OnEnable"/> starts it anew.
    /// </summary>
    public Routine Run(IEnumerator steps)
    {
        var wasLive = IsLive;
        var routine = Scene.Routines.Start(steps, this);
        routine.IsRenewed = _isEnabling;
        // Its first steps may have switched this component off.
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

    /// <summary>Removes this component from its node at the end of the frame.</summary>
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

    internal void Rest()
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
            Rest();
        StopRoutines();
        IsDestroyed = true;
        if (IsCreated)
            Scene.Guard(static self => self.OnDestroy(), this);
    }
}
