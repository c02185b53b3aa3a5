using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// A curtain behind which a lounge lays out another plan or tier. It opens after a while even if the server doesn't answer.
/// </summary>
public sealed class TransitionScreenView : LoungeModule<FeatureControllerBase>
{
    private const float Most = 20;

    private int _turns;

    /// <summary>The name of the sound with which the curtain closes.</summary>
    public string EnterSound { get; set; } = "intermission enter";

    /// <summary>The name of the sound with which the curtain opens.</summary>
    public string ExitSound { get; set; } = "intermission exit";

    public bool isInside { get; private set; }

    private Animator Anim => Node.Get<Animator>()!;

    public IEnumerator TransitionToIdleOn()
    {
        isInside = true;
        var turn = ++_turns;
        services.PlaySound(EnterSound);
        yield return Anim.PlaySingleState("turnOn");
        Timer.Delay(Most, GiveUp, () => turn != _turns || !isInside || IsDestroyed);
    }

    public IEnumerator TransitionToIdleOff()
    {
        if (!isInside)
            yield break;
        isInside = false;
        services.PlaySound(ExitSound);
        yield return Anim.PlaySingleState("turnOff");
    }

    protected override void OnModel() { }

    private void GiveUp()
    {
        QuillmarLogger.Error($"{controller.GetType().Name} Intermission window timed out after {Most} seconds");
        services.StartRoutine(TransitionToIdleOff());
    }
}
