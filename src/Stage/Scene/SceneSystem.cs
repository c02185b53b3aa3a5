namespace Kestrune.Stage;

/// <summary>The part of a frame in which a system runs.</summary>
public enum Phase
{
    Input,
    Motion,
    Late,
}

/// <summary>
/// A service that a scene has once, such as the pointer, the tweens or the sounds. It is created when it is first requested, and
/// can do something in every frame.
/// </summary>
public abstract class SceneSystem : IDisposable
{
    protected SceneSystem() => StepAction = Step;

    /// <summary>The delegate for the system's step, kept because every frame needs it.</summary>
    internal Action StepAction { get; }

    public Scene Scene { get; internal set; } = null!;

    public virtual Phase Phase => Phase.Motion;

    /// <summary>
    /// The real time (see <see cref="Clock.RealTime"/>) at which the system needs a frame: 0 for the very next one, null for
    /// none.
    /// </summary>
    public virtual double? NextWake => null;

    /// <summary>Called when the system was created and its scene is set.</summary>
    protected internal virtual void OnCreate() { }

    protected internal virtual void Step() { }

    public virtual void Dispose() => GC.SuppressFinalize(this);
}
