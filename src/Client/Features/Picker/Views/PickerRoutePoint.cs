using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>The point of a tier on the path through all tiers of the picker.</summary>
public sealed class PickerRoutePoint : Component
{
    /// <summary>Whether the player has won a tier, is on it, or hasn't reached it yet.</summary>
    public enum State
    {
        Completed = 0,
        Current = 1,
        Unreached = 2,
    }

    [FromView]
    private readonly Label _numberText = null!;

    private Animator Anim => Node.Get<Animator>()!;

    public void SetNumberText(int number) => _numberText.Text = $"{number}";

    public void SetState(State state)
    {
        Anim.KeepsState = true;
        Anim.Play($"{state}".ToLowerInvariant());
    }

    /// <summary>Shows with an animation that the tier's state has changed.</summary>
    public IEnumerator Turn(State state) => Anim.PlaySingleState($"turn{state}");
}
