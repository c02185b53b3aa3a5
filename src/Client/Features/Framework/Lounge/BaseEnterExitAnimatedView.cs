using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Base of views that come and go by the states <c>Enter</c> and <c>Exit</c>, and know whether they are there. What begins with
/// <c>Try</c> does nothing when they are there, or gone, already.
/// </summary>
public abstract class BaseEnterExitAnimatedView : Component
{
    public const string ANIMATION_NAME_ENTER = "Enter";
    public const string ANIMATION_NAME_EXIT = "Exit";

    /// <summary>Whether it is there; the view says how it begins.</summary>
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

    /// <summary>It is there when it has entered wholly.</summary>
    public IEnumerator TryPlayEnterAnimationCoro()
    {
        if (isInside)
            yield break;
        yield return PlayEnterAnimationCoro();
        isInside = true;
    }

    /// <summary>It is gone when it has left wholly.</summary>
    public IEnumerator TryPlayExitAnimationCoro()
    {
        if (!isInside)
            yield break;
        yield return PlayExitAnimationCoro();
        isInside = false;
    }

    /// <summary>Comes if it isn't there, else goes.</summary>
    public IEnumerator ToggleAnimationCoro()
    {
        isInside = !isInside;
        return isInside ? PlayEnterAnimationCoro() : PlayExitAnimationCoro();
    }
}
