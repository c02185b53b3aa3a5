namespace Kestrune.Client.UI;

/// <summary>Starts an animation at a random moment of its cycle, so that equal ones side by side don't move in step.</summary>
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
