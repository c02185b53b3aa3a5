namespace Kestrune.Stage;

/// <summary>When in a frame a system runs.</summary>
public enum Phase
{
    Input,
    Motion,
    Late,
}

/// <summary>
/// Something that a scene has one of and that works every frame: the pointer, the tweens, the sounds. A scene makes it
/// when it is first asked for.
/// </summary>
public abstract class SceneSystem : IDisposable
{
    protected SceneSystem() => StepAction = Step;

    /// <summary>Kept, since every frame takes it.</summary>
    internal Action StepAction { get; }

    public Scene Scene { get; internal set; } = null!;

    public virtual Phase Phase => Phase.Motion;

    /// <summary>Real time (see <see cref="Clock.RealTime"/>) of the next frame it needs: 0 for the very next, null for none.</summary>
    public virtual double? NextWake => null;

    /// <summary>The scene is set and the system may look around in it.</summary>
    protected internal virtual void OnCreate() { }

    protected internal virtual void Step() { }

    public virtual void Dispose() => GC.SuppressFinalize(this);
}
