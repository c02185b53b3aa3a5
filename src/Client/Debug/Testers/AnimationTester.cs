namespace Kestrune.Client.Debug;

/// <summary>Cheats that play a part of an animation in a view.</summary>
[CheatClass("Animation")]
public static class AnimationTester
{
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
}
