namespace Kestrune.Client.Debug;

/// <summary>Plays a part of an animation that a view has.</summary>
[CheatClass("Animation")]
public static class AnimationTester
{
    /// <param name="node">Name of the view.</param>
    /// <param name="stateName">One of its states.</param>
    /// <param name="startTimeNormalized">From 0 to 1.</param>
    /// <param name="endTimeNormalized">From 0 to 1.</param>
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
