namespace Kestrune.Client.UI;

/// <summary>Lets equal animations begin at different places, so that a row of things doesn't move as one.</summary>
public class RandomAnimationCycle : Component
{
    public string CycleOffsetValueName { get; set; } = "CycleOffsetValue";

    public Animator? anim { get; private set; }

    protected override void OnEnable()
    {
        anim ??= Node.Find<Animator>(includeInactive: true);
        anim?.Set(CycleOffsetValueName, Random.Shared.NextSingle());
    }
}
