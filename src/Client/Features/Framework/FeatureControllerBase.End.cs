using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>How a plan ends for whoever is in its lounge.</summary>
public abstract partial class FeatureControllerBase
{
    /// <summary>Seconds between two looks at whether all was seen.</summary>
    private const double Breath = 0.25;

    /// <summary>Seconds after which nobody believes any more that a show will end.</summary>
    private const double Patience = 30;

    /// <summary>Seconds in which what a show has brought still flies, and the camera returns.</summary>
    private const double Aftermath = 2;

    private bool _isTimeUpTold;
    private bool _isPlanAwaited;

    /// <summary>With which the plan came that was heeded last.</summary>
    private int _login;

    /// <summary>The plan has ended, and the player has seen all that was shown of it: the lounge says so, and leads him out.</summary>
    public Signal onTimeUp { get; } = new();

    /// <summary>The lounge still belongs to a plan that has ended, and shows nothing of the next one.</summary>
    protected bool isTimeUp { get; private set; }

    /// <summary>Something goes on in the lounge or is paid there, or lies over it until the player has read or taken it.</summary>
    private bool isOnStage =>
        isLoungeOpen
        && (
            !isInteractable
            || isShowing
            || Bg.C.store.isSelling
            || popup!.Node.Find<NoticeFrame>() != null
            || popup.Node.Find<GreatMoment>() != null
        );

    /// <summary>The player sees what an answer has brought.</summary>
    private bool isShowing => isLoungeOpen && (isHeldByShow || Scene.Current.Clock.RealTime < _lastShown + Aftermath);

    private bool isHeldByShow => _holds.Exists(hold => !hold.IsRequest);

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

    /// <summary>
    /// The connection was lost: the player leaves the lounge when he has seen what goes on there. A prize that waits is there again when
    /// he comes back, but for one of a plan that is over.
    /// </summary>
    /// <returns>False when there is nothing to see.</returns>
    internal bool LeaveWhenSeen()
    {
        if (isTimeUp || !isShowing)
            return isTimeUp;
        var lounge = popup;
        WhenSeen(() =>
        {
            if (isLoungeOpen && popup == lounge)
                ExitFeature();
        });
        return true;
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
    /// Whether the server tells of a plan before the player is through with what he sees: he is still in the lounge of the last one, or
    /// his connection was lost in the middle of something, which he sees to its end. It is asked for anew then.
    /// </summary>
    protected bool IsTooEarly()
    {
        if (isTimeUp)
            return true;
        var isBack = _login != Bg.M.player.logins;
        if (isBack && isLoungeOpen && isHeldByShow)
        {
            if (!_isPlanAwaited)
                FrameHooks.StartRoutine(AskForPlan());
            return true;
        }
        _login = Bg.M.player.logins;
        return false;
    }

    /// <summary>Asks for the next plan a moment later, as soon as nothing goes on in the lounge that its arrival would end.</summary>
    protected void AwaitNextPlan() => Timer.Delay(1).Done(() => FrameHooks.StartRoutine(AskForPlan()));

    private IEnumerator AskForPlan()
    {
        _isPlanAwaited = true;
        yield return Wait.Until(() => !isLoungeOpen || isInteractable, Patience);
        _isPlanAwaited = false;
        _login = Bg.M.player.logins;
        Free();
        SendGetPlanCommand();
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

    /// <summary>A lounge that says by itself that time is up has done so: its notice stays until the player has read it.</summary>
    protected void NoteThatTimeUpIsTold() => _isTimeUpTold = isTimeUp;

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
