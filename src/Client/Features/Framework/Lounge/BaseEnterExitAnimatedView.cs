using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Base of views that come and go by the animations <c>Enter</c> and <c>Exit</c>, and know whether they are in sight. Methods
/// that begin with <c>Try</c> do nothing when the view is already where it should be.
/// </summary>
public abstract class BaseEnterExitAnimatedView : Component
{
    public const string ANIMATION_NAME_ENTER = "Enter";
    public const string ANIMATION_NAME_EXIT = "Exit";

    /// <summary>Whether the view is in sight. A view that begins hidden sets it to false.</summary>
    public bool isInside { get; set; } = true;

    public void PlayEnterAnimation() => Run(PlayEnterAnimationCoro());

    public void PlayExitAnimation() => Run(PlayExitAnimationCoro());

    public void TryPlayEnterAnimation()
    {
        if (!isInside)
            PlayEnterAnimation();
        isInside = true;
    }

    public void TryPlayExitAnimation()
    {
        if (isInside)
            PlayExitAnimation();
        isInside = false;
    }

    public IEnumerator PlayEnterAnimationCoro() => Node.Get<Animator>().PlaySingleState(ANIMATION_NAME_ENTER);

    public IEnumerator PlayExitAnimationCoro() => Node.Get<Animator>().PlaySingleState(ANIMATION_NAME_EXIT);

    /// <summary>Lets the view enter, and counts it as in sight when the animation has ended.</summary>
    public IEnumerator TryPlayEnterAnimationCoro()
    {
        if (isInside)
            yield break;
        yield return PlayEnterAnimationCoro();
        isInside = true;
    }

    /// <summary>Lets the view leave, and counts it as gone when the animation has ended.</summary>
    public IEnumerator TryPlayExitAnimationCoro()
    {
        if (!isInside)
            yield break;
        yield return PlayExitAnimationCoro();
        isInside = false;
    }

    /// <summary>Lets the view enter when it is gone, and leave when it is in sight.</summary>
    public IEnumerator ToggleAnimationCoro()
    {
        isInside = !isInside;
        return isInside ? PlayEnterAnimationCoro() : PlayExitAnimationCoro();
    }
}
