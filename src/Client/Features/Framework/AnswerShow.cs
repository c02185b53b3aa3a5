using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>What a lounge shows of an answer, step by step. Meanwhile it accepts no input; the next answer ends it.</summary>
/// <param name="feature">Whose lounge it is.</param>
public sealed class AnswerShow(FeatureControllerBase feature)
{
    private Routine? _routine;
    private LoungeHold? _hold;

    /// <summary>Shows these steps instead of whatever is on.</summary>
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

    /// <summary>All of it was seen: whatever its last step leads to finds the lounge free.</summary>
    public void End()
    {
        _routine = null;
        _hold?.Dispose();
    }

    /// <summary>Ends it. The next answer says how everything stands.</summary>
    public void Cut()
    {
        if (_routine is { IsDone: false } running)
            feature.baseFeature.StopRoutine(running);
        _routine = null;
    }
}
