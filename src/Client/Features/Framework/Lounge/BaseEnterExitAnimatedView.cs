using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>Base of views that come and go by the states <c>Enter</c> and <c>Exit</c>, and know whether they are there.</summary>
public abstract class BaseEnterExitAnimatedView : Component
{
    public const string ANIMATION_NAME_ENTER = "Enter";
    public const string ANIMATION_NAME_EXIT = "Exit";

    public bool isInside { get; private set; } = true;

    /// <summary>Enters, unless it is there already.</summary>
    public IEnumerator TryPlayEnterAnimationCoro() => Go(true, ANIMATION_NAME_ENTER);

    /// <summary>Leaves, unless it has left already.</summary>
    public IEnumerator TryPlayExitAnimationCoro() => Go(false, ANIMATION_NAME_EXIT);

    public void TryPlayEnterAnimation() => Run(TryPlayEnterAnimationCoro());

    public void TryPlayExitAnimation() => Run(TryPlayExitAnimationCoro());

    private IEnumerator Go(bool inside, string state)
    {
        if (isInside == inside)
            yield break;
        isInside = inside;
        yield return Node.Get<Animator>().PlaySingleState(state);
    }
}
