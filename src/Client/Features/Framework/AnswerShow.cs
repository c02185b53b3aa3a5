using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// What a lounge shows of the server's answer, step by step. The lounge accepts no input meanwhile, and the next answer ends the
/// show.
/// </summary>
/// <param name="feature">The feature whose lounge shows the answer.</param>
public sealed class AnswerShow(FeatureControllerBase feature)
{
    private Routine? _routine;
    private LoungeHold? _hold;

    /// <summary>Shows these steps in place of those that are still being shown.</summary>
    public void Run(string reason, IEnumerator steps)
    {
        var hold = feature.Hold(reason);
        Cut();
        _hold = hold;
        _routine = feature.baseFeature.StartRoutine(Show());

        IEnumerator Show()
        {
            using (hold)
                yield return steps;
        }
    }

    /// <summary>Ends the show after its last step, so that whatever this step leads to finds the lounge free.</summary>
    public void End()
    {
        _routine = null;
        _hold?.Dispose();
    }

    /// <summary>Breaks the show off. The next answer says how everything stands.</summary>
    public void Cut()
    {
        if (_routine is { IsDone: false } running)
            feature.baseFeature.StopRoutine(running);
        _routine = null;
    }
}
