using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// What a lounge shows of an answer, step by step. Meanwhile it accepts no input, and never for longer: whatever ends the show
/// early frees it again.
/// </summary>
/// <param name="feature">Whose lounge it is.</param>
/// <param name="onCut">Sets right what was left in the middle.</param>
public sealed class AnswerShow(FeatureControllerBase feature, Action? onCut = null)
{
    private Routine? _routine;

    public bool isOn => _routine is { IsDone: false };

    /// <summary>Shows these steps instead of whatever is on; they free the lounge when it is to be free.</summary>
    public void Run(IEnumerator steps)
    {
        Cut();
        feature.isInteractable = false;
        _routine = feature.baseFeature.StartRoutine(Guard(steps));
    }

    /// <summary>Ends it. The next answer says how everything stands.</summary>
    public void Cut()
    {
        var routine = _routine;
        _routine = null;
        if (routine is { IsDone: false })
            feature.baseFeature.StopRoutine(routine);
    }

    private IEnumerator Guard(IEnumerator steps)
    {
        var isSeen = false;
        try
        {
            yield return steps;
            isSeen = true;
        }
        finally
        {
            if (!isSeen)
            {
                onCut?.Invoke();
                feature.isInteractable = true;
            }
        }
    }
}
