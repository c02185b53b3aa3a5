namespace Kestrune.Client.Debug;

/// <summary>Cheats that play a part of an animation in a view.</summary>
[CheatClass("Animation")]
public static class AnimationTester
{
    /// <summary>Logs from now on what a stack of pages does, or stops that.</summary>
    /// <param name="node">The name of the stack's node.</param>
    [CheatMethod]
    public static void FollowPages(string node, bool isFollowed)
    {
        if (Find<DirectionalPageStack>(node) is { } pages)
            pages.debugMode = isFollowed;
    }

    /// <summary>Sets in how many seconds a page has to be flung to turn.</summary>
    /// <param name="node">The name of the stack's node.</param>
    [CheatMethod]
    public static void SetSwipeTime(string node, float seconds)
    {
        if (Find<DirectionalPageStackInput>(node) is not { } input)
            return;
        input.maxTimeToSwipe = seconds;
        input.UpdateGestureParams();
    }

    /// <param name="node">The name of the node with the animation.</param>
    /// <param name="stateName">The name of the animation's state.</param>
    /// <param name="startTimeNormalized">The point in the animation at which it starts, from 0 to 1.</param>
    /// <param name="endTimeNormalized">The point in the animation at which it ends, from 0 to 1.</param>
    [CheatMethod(ClosesPanel = true)]
    public static async void PlayAnimationFromTo(
        string node,
        string stateName,
        float startTimeNormalized,
        float endTimeNormalized
    )
    {
        var part = FormattableString.Invariant(
            $"animation '{stateName}' from {startTimeNormalized} to {endTimeNormalized} normalized time."
        );
        try
        {
            var animator =
                Scene.Current.Root.Descendant(node)?.Get<Animator>()
                ?? throw new ArgumentException($"{node} has no animations.");
            Bg.Report($"Playing {part}");
            await animator.PlayFromToNormalizedTime(stateName, startTimeNormalized, endTimeNormalized);
            Bg.Report($"Finished playing {part}");
        }
        catch (Exception error)
        {
            Bg.ReportError(error.Message);
        }
    }

    private static T? Find<T>(string node)
        where T : Component
    {
        var found = Scene.Current.Root.Descendant(node)?.Get<T>();
        if (found == null)
            Bg.ReportError($"{node} has no {typeof(T).Name}.");
        return found;
    }
}
