using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>What a lounge shows of an answer, step by step. Meanwhile it accepts no input; the next answer ends it.</summary>
/// <param name="feature">Whose lounge it is.</param>
public sealed class AnswerShow(FeatureControllerBase feature)
{
    private Routine? _routine;

    /// <summary>Shows these steps instead of whatever is on.</summary>
    public void Run(string reason, IEnumerator steps)
    {
        var hold = feature.Hold(reason);
        Cut();
        _routine = feature.baseFeature.StartRoutine(Show());

        IEnumerator Show()
        {
            using (hold)
                yield return steps;
        }
    }

    /// <summary>Ends it. The next answer says how everything stands.</summary>
    public void Cut()
    {
        if (_routine is { IsDone: false } running)
            feature.baseFeature.StopRoutine(running);
        _routine = null;
    }
}
