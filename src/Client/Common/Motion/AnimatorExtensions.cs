using System.Collections;

namespace Kestrune.Client.Common;

/// <summary>Plays the states of an animator and waits for them: <c>yield return _animator.PlaySingleState("intro")</c>.</summary>
public static class AnimatorExtensions
{
    public static IEnumerator PlaySingleState(this Animator? animator, string animationState, int stateLayer = 0) =>
        animator.PlayStates(animationState, 1, stateLayer);

    /// <summary>
    /// Plays a state, and waits until the given number of states is over: this one, and those that follow it on the layer.
    /// </summary>
    public static IEnumerator PlayStates(
        this Animator? animator,
        string animationState,
        int numberOfStatesToWait,
        int stateLayer = 0
    )
    {
        if (!animator.TryPlayAnimation(animationState, stateLayer))
            yield break;
        var layer = animator!.Layer(stateLayer);
        for (var i = 0; i < numberOfStatesToWait; i++)
        {
            var state = layer.State;
            yield return animator.WaitWhilePlaying(() => layer.State == state && layer.Time < 1);
        }
    }

    /// <summary>Plays a state. If that isn't possible, logs the reason and returns false.</summary>
    public static bool TryPlayAnimation(this Animator? animator, string animationState, int stateLayer = 0)
    {
        if (animator == null || animator.IsDestroyed)
            return Fail("animator is null cannot start animation");
        if (animator is { IsLive: false, IsPutAside: false })
            return Fail($"{animator} is inactive cannot start animation");
        if (!animator.Has(animationState, stateLayer))
            return Fail(
                $"could not find a state matching the string {animationState} on layer {stateLayer} in animator {animator.Node.Name}"
            );
        animator.Play(animationState, stateLayer);
        return true;
    }

    /// <summary>
    /// The seconds until the layer's state is over or begins its next round. For a state that has ended, this is its whole
    /// length.
    /// </summary>
    public static float GetCurrentStateRemainingAnimationTime(this Animator animator, int layer = 0) =>
        animator.Layer(layer) is { State: { } state } playing ? (float)(state.Length * (1 - playing.Time % 1)) : 0;

    /// <summary>Waits for the given seconds of game time; 0 is a single frame.</summary>
    public static IEnumerator WaitForAnimation(float animationTimeToWait)
    {
        yield return animationTimeToWait == 0 ? null : Wait.Seconds(animationTimeToWait);
    }

    public static void KeepStateOnDisable(this Animator anim, bool keepState) => anim.KeepsState = keepState;

    /// <summary>
    /// Plays a state from a point of its length, from 0 to 1, and waits until it reaches another point. The state isn't stopped
    /// there.
    /// </summary>
    public static async Task PlayFromToNormalizedTime(
        this Animator animator,
        string stateName,
        float startTimeNormalized,
        float endTimeNormalized,
        int layer = 0
    )
    {
        animator.Speed = 1;
        animator.Play(stateName, layer, startTimeNormalized);
        while (animator.Layer(layer).Time < endTimeNormalized)
        {
            await FrameHooks.OnEnterFrame();
            ObjectDisposedException.ThrowIf(animator.IsDestroyed, animator);
        }
    }

    /// <summary>
    /// Plays a state from a point of its length, from 0 to 1, and returns the seconds until it reaches another point.
    /// </summary>
    public static float PlayFromToNormalizedTimeAndReturnDuration(
        this Animator animator,
        string stateName,
        float startTimeNormalized,
        float endTimeNormalized,
        int layer = 0
    )
    {
        _ = animator.PlayFromToNormalizedTime(stateName, startTimeNormalized, endTimeNormalized, layer);
        return (endTimeNormalized - startTimeNormalized) * (float)(animator.Layer(layer).State?.Length ?? 0);
    }

    private static IEnumerator WaitWhilePlaying(this Animator animator, Func<bool> isPlaying)
    {
        yield return Wait.While(() => !animator.IsDestroyed && isPlaying());
    }

    private static bool Fail(string why)
    {
        QuillmarLogger.Error(why);
        return false;
    }
}
