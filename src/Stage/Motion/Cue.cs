using System.Xml.Linq;

namespace Kestrune.Stage;

/// <summary>An action at one moment of an animation state.</summary>
internal abstract record Cue(double At)
{
    /// <summary>
    /// Whether the cue runs even if the state begins at a later point; true for cues that change how the view looks.
    /// </summary>
    public virtual bool IsLasting => false;

    public abstract void Run(Animator animator);
}

/// <summary>Calls the callbacks that <see cref="Animator.On(string, Action)"/> registered under the cue's name.</summary>
internal sealed record CallCue(double At, string Name, string With) : Cue(At)
{
    public override void Run(Animator animator) => animator.Call(Name, With);
}

internal sealed record SoundCue(double At, Sound Sound) : Cue(At)
{
    public override void Run(Animator animator) => Scene.Current.System<Sounds>().Play(Sound);
}

/// <summary>Sets a property, as an attribute in a view does.</summary>
internal sealed record SetCue(double At, string? Of, string What, string Text, Package Package, XElement Source)
    : Cue(At)
{
    public override bool IsLasting => true;

    public override void Run(Animator animator)
    {
        var (owner, property) = Dial.FindProperty(animator.Find(Of), What);
        property.SetValue(owner, Package.Read(property.PropertyType, Text));
    }
}
