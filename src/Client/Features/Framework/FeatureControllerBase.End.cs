using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>How a plan ends for a player who is in its lounge.</summary>
public abstract partial class FeatureControllerBase
{
    /// <summary>The seconds between two checks whether the player has seen everything.</summary>
    private const double Breath = 0.25;

    /// <summary>The seconds after which the next plan is requested, even if the lounge isn't free yet.</summary>
    private const double LongestWait = 30;

    /// <summary>The seconds for which prizes still fly and the camera returns after a show has ended.</summary>
    private const double Aftermath = 2;

    /// <summary>The seconds after which the next plan is requested again when none has come.</summary>
    private const double RepeatPlanAfter = 60;

    private const int MostPlanRequests = 4;

    private bool _isTimeUpTold;
    private bool _isPlanAwaited;

    /// <summary>The number of the login in which a plan was last accepted, or asked for again.</summary>
    private int _login;

    /// <summary>Raised when the plan has ended, and the lounge should tell the player so and close.</summary>
    public Signal onTimeUp { get; } = new();

    /// <summary>Whether the lounge still belongs to a plan that has ended, so that it shows nothing of the next one.</summary>
    protected internal bool isTimeUp { get; private set; }

    /// <summary>
    /// Whether nothing more can be done in the open lounge: its plan has ended, and no prize lies over it that can still be collected.
    /// The player is about to be told so.
    /// </summary>
    private bool isOver =>
        isTimeUp && !_isTimeUpTold && isLoungeOpen && isInteractable && !isCovered && popup!.popupsOnTop.Count == 0;

    /// <summary>Whether the lounge is busy, or something lies over it that the player has to close first.</summary>
    private bool isOnStage => isLoungeOpen && (!isInteractable || isShowing || isCovered);

    /// <summary>Whether something lies over the open lounge that the player has to close first, such as a prize.</summary>
    private bool isCovered =>
        Bg.C.store.isSelling || popup!.Node.Find<NoticeFrame>() != null || popup.Node.Find<GreatMoment>() != null;

    /// <summary>Whether a show runs in the lounge, or has only just ended.</summary>
    private bool isShowing => isLoungeOpen && (isHeldByShow || Scene.Current.Clock.RealTime < _lastShown + Aftermath);

    /// <summary>Whether a show runs in the lounge. Some features have shows that don't keep the player from going on.</summary>
    protected virtual bool isHeldByShow => _holds.Exists(hold => !hold.IsRequest);

    /// <summary>
    /// Runs an action that clears or closes the lounge. If the lounge is open, the action waits until the player has seen
    /// everything to its end and taken what was won.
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
    /// Called when the connection is lost, and at the next login: closes the lounge at the end of the current show. The lounge
    /// stays open if the player makes a choice in it meanwhile. A prize that wasn't taken can be taken later while its plan runs.
    /// </summary>
    /// <returns>Whether the lounge closes by itself; false when it shows nothing that the player should see to its end.</returns>
    internal bool LeaveWhenSeen()
    {
        if (isTimeUp || !isShowing)
            return isTimeUp;
        var (lounge, choices) = (popup, _choices);
        WhenSeen(() =>
        {
            if (isLoungeOpen && popup == lounge && _choices == choices)
                ExitFeature();
        });
        return true;
    }

    /// <summary>
    /// Leads the player out of an open lounge whose plan has ended, as soon as everything has been seen to its end.
    /// </summary>
    /// <param name="then">Called when the player has left the lounge; at once when it isn't open.</param>
    protected void EndTime(Action then)
    {
        if (isTimeUp)
            return;
        isTimeUp = isLoungeOpen;
        if (isTimeUp)
        {
            EndVeil.Lay(this, () => isOver);
            FrameHooks.StartRoutine(LeadOut());
        }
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
    /// Whether a plan has come too early to be shown: the player is still in the lounge of the last one, or watches the rest
    /// of a show after a lost connection. The plan is asked for again later.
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

    /// <summary>
    /// Asks for the next plan after a second, and again a few times if none comes: the feature would otherwise stay closed until
    /// the next login. A busy lounge delays the request, since a new plan would break off a show.
    /// </summary>
    protected void AwaitNextPlan() => Timer.Delay(1).Done(() => FrameHooks.StartRoutine(AskForPlan()));

    private IEnumerator AskForPlan()
    {
        _isPlanAwaited = true;
        yield return Wait.Until(() => !isLoungeOpen || isInteractable && !isHeldByShow, LongestWait);
        _isPlanAwaited = false;
        _login = Bg.M.player.logins;
        Free();
        for (var i = 0; i < MostPlanRequests; i++)
        {
            SendGetPlanCommand();
            yield return Wait.Seconds(RepeatPlanAfter);
            if (isPlanActive || remainingSeconds > 0)
                yield break;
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

    /// <summary>Notes that the lounge tells the player in its own way that time is up. Its notice then isn't closed.</summary>
    protected void NoteThatTimeUpIsTold() => _isTimeUpTold = isTimeUp;

    /// <summary>Raises <see cref="onTimeUp"/>, whatever still lies over the lounge.</summary>
    private void SayThatTimeIsUp()
    {
        _isTimeUpTold = true;
        onTimeUp.Raise();
    }

    /// <summary>
    /// Closes notices that explain what can't be done any more. Errors stay, and so do notices that must be answered, which have
    /// no button to close them.
    /// </summary>
    private void CloseExplanations()
    {
        foreach (var notice in popup?.Node.FindAll<NoticeFrame>() ?? [])
            if (notice.Node.Get<IErrorDialog>() == null)
                notice.TryClose();
    }

    /// <summary>Ends the introduction, since what it explains can't be done any more.</summary>
    private void EndGuides()
    {
        popup?.Node.FindAll<ILoungeGuide>().ForEach(guide => guide.GiveWay());
        GetSubView<FeatureGuideView>()?.Hide();
    }
}
