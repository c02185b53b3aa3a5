using System.Collections;

namespace Kestrune.Client.Features.Milestone;

/// <summary>The mist that covers the road while another tier is laid out behind it.</summary>
public sealed class MilestoneTransitionView : LoungeModule<BaseMilestoneController>
{
    private const float SecondsUntilTimeout = 20;
    private const float BeforeOpening = 1;

    private int _turns;

    /// <summary>
    /// Whether the lounge waits for the next tier. This stays true when the mist lifts because the wait takes too long.
    /// </summary>
    public bool isInside { get; private set; }

    private Animator Anim => Node.Get<Animator>()!;

    public IEnumerator TransitionToIdleOn()
    {
        isInside = true;
        services.PlaySound("mist");
        yield return Anim.PlaySingleState("MilestoneTransition_Close");
        var turn = ++_turns;
        Timer.Delay(SecondsUntilTimeout, GiveUp, () => turn != _turns || !IsLive);
    }

    public IEnumerator TransitionToIdleOff()
    {
        isInside = false;
        _turns++;
        yield return Wait.Seconds(BeforeOpening);
        yield return Anim.PlaySingleState("MilestoneTransition_Open");
    }

    protected override void OnModel() => Anim.Play("MilestoneTransition_Idle");

    private void GiveUp()
    {
        QuillmarLogger.Error($"{GetType().Name} Intermission window timed out after {SecondsUntilTimeout} seconds");
        Anim.Play("MilestoneTransition_Idle");
    }
}
