using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>A tier on the path through all of them.</summary>
public sealed class PickerRoutePoint : Component
{
    /// <summary>How far the player has come with a point of the route.</summary>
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

    /// <summary>Changes the state with an animation.</summary>
    public IEnumerator Turn(State state) => Anim.PlaySingleState($"turn{state}");
}
