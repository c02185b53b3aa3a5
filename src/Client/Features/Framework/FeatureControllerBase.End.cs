using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>How a plan ends for whoever is in its lounge.</summary>
public abstract partial class FeatureControllerBase
{
    /// <summary>Seconds between two looks at whether all was seen.</summary>
    private const double Breath = 0.25;

    private bool _isTimeUpTold;

    /// <summary>The plan has ended, and the player has seen all that was shown of it: the lounge says so, and leads him out.</summary>
    public Signal onTimeUp { get; } = new();

    /// <summary>The lounge still belongs to a plan that has ended, and shows nothing of the next one.</summary>
    protected bool isTimeUp { get; private set; }

    /// <summary>Something goes on in the lounge, or lies over it until the player has read or taken it.</summary>
    private bool isOnStage =>
        isLoungeOpen
        && (!isInteractable || popup!.Node.Find<NoticeFrame>() != null || popup.Node.Find<GreatMoment>() != null);

    /// <summary>
    /// Does what takes away all that the lounge shows: at once when the player isn't there, else when he has seen that to its end, and
    /// has taken what waits for him.
    /// </summary>
    protected internal void WhenSeen(Action act)
    {
        if (isLoungeOpen)
            FrameHooks.StartRoutine(SeeAndAct());
        else
            act();

        IEnumerator SeeAndAct()
        {
            yield return SeeToTheEnd();
            act();
        }
    }

    /// <summary>The plan's time is up. Whoever is in the lounge sees it to its end, hears that, and leaves.</summary>
    /// <param name="then">Done when he has left; at once when he isn't there.</param>
    protected void EndTime(Action then)
    {
        if (isTimeUp)
            return;
        isTimeUp = isLoungeOpen;
        if (isTimeUp)
            FrameHooks.StartRoutine(LeadOut());
        else
            then();

        IEnumerator LeadOut()
        {
            yield return SeeToTheEnd();
            if (isLoungeOpen && !_isTimeUpTold)
                SayThatTimeIsUp();
            yield return Wait.Until(() => popup is null or { IsDestroyed: true });
            isTimeUp = _isTimeUpTold = false;
            then();
        }
    }

    /// <summary>
    /// Whether what the server has just told is of the next plan, which is asked for when the player has left the lounge of this one.
    /// </summary>
    protected bool IsTooEarly()
    {
        if (isTimeUp)
            Release();
        return isTimeUp;
    }

    /// <summary>Asks for the next plan a moment later, as soon as nothing goes on in the lounge that its arrival would end.</summary>
    protected void AwaitNextPlan()
    {
        Timer.Delay(1).Done(() => FrameHooks.StartRoutine(Ask()));

        IEnumerator Ask()
        {
            yield return Wait.Until(() => !isLoungeOpen || isInteractable);
            SendGetPlanCommand();
        }
    }

    private IEnumerator SeeToTheEnd()
    {
        while (!_isTimeUpTold)
        {
            CloseExplanations();
            EndGuides();
            if (!isOnStage)
                yield break;
            yield return Wait.Seconds(Breath);
        }
    }

    /// <summary>Nothing more is to be had, whatever still lies over the lounge.</summary>
    private void SayThatTimeIsUp()
    {
        _isTimeUpTold = true;
        onTimeUp.Raise();
    }

    /// <summary>They are about what can't be done any more. Whatever has to be answered has no button to close it.</summary>
    private void CloseExplanations()
    {
        foreach (var notice in popup?.Node.FindAll<NoticeFrame>() ?? [])
            if (notice.Node.Get<IErrorDialog>() == null)
                notice.TryClose();
    }

    /// <summary>So are first steps.</summary>
    private void EndGuides()
    {
        popup?.Node.FindAll<ILoungeGuide>().ForEach(guide => guide.GiveWay());
        GetSubView<FeatureGuideView>()?.Hide();
    }
}
