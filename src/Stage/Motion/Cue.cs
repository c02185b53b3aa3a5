using System.Xml.Linq;

namespace Kestrune.Stage;

/// <summary>Something that a state does at one moment.</summary>
internal abstract record Cue(double At)
{
    /// <summary>It changes the look, and so is made up for when the state begins later than that.</summary>
    public virtual bool IsLasting => false;

    public abstract void Run(Animator animator);
}

/// <summary>Calls what was given to <see cref="Animator.On"/> under this name.</summary>
internal sealed record CallCue(double At, string Name, string With) : Cue(At)
{
    public override void Run(Animator animator) => animator.Call(Name, With);
}

internal sealed record SoundCue(double At, Sound Sound) : Cue(At)
{
    public override void Run(Animator animator) => Scene.Current.System<Sounds>().Play(Sound);
}

/// <summary>Sets a property as an attribute in a view does.</summary>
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
