namespace Kestrune.Client.UI;

/// <summary>Starts an animation at a random place, so that a row of equal ones doesn't move in step.</summary>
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
