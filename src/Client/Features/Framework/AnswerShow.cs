using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Runs the steps with which a lounge shows an answer of the server, one show at a time. The lounge accepts no input meanwhile.
/// </summary>
public sealed class AnswerShow(FeatureControllerBase feature)
{
    private Routine? _routine;
    private LoungeHold? _hold;

    /// <summary>Starts a show, and breaks off the one that still runs.</summary>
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

    /// <summary>
    /// Frees the lounge, so that what follows the show can start. Called by the show itself when it has nothing more to show.
    /// </summary>
    public void End()
    {
        _routine = null;
        _hold?.Dispose();
    }

    /// <summary>Breaks off the show that still runs, if there is one.</summary>
    public void Cut()
    {
        if (_routine is { IsDone: false } running)
            feature.baseFeature.StopRoutine(running);
        _routine = null;
    }
}
