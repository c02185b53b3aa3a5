/*
 * Lowers and raises a curtain, with _isDown as the guard that lets each lowering be undone once.
 * Whoever calls TurnOn normally calls TurnOff too; a timer does it otherwise.
 */
using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>A curtain over the boxes. It never stays down, whatever the server does.</summary>
public sealed class PickerIntermissionScreenView : LoungeModule<PickerControllerBase>, IIntermissionScreen
{
    private const float Most = 20;

    private bool _isDown;

    private Animator Anim => Node.Get<Animator>()!;

    public IEnumerator TurnOn()
    {
        _isDown = true;
        services.PlaySound("intermission enter");
        yield return Anim.PlaySingleState("turnOn");
        // The last condition is true once the curtain is up or the view is gone, when nothing is
        // left to raise.
        Timer.Delay(Most, () => services.StartRoutine(TurnOff()), () => !_isDown || !IsLive);
    }

    public IEnumerator TurnOff()
    {
        if (!_isDown)
            yield break;
        // Cleared before the animation, so that a second call meanwhile ends at once.
        _isDown = false;
        services.PlaySound("intermission exit");
        yield return Anim.PlaySingleState("turnOff");
    }

    protected override void OnModel() { }
}
