using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// How a plan ends, and how the next one comes. The next one is only asked for when nobody is in the lounge any more, since the
/// server would otherwise count for it what the player still does there.
/// </summary>
public abstract partial class FeatureControllerBase
{
    /// <summary>The seconds between two checks whether the player has seen everything.</summary>
    private const double Breath = 0.25;

    /// <summary>The seconds without the end of a show after which a lounge that isn't free counts as stuck.</summary>
    private const double LongestWait = 30;

    /// <summary>The seconds for which prizes still fly and the camera returns after a show has ended.</summary>
    private const double Aftermath = 2;

    /// <summary>The seconds after which the next plan is requested again when none has come.</summary>
    private const double RepeatPlanAfter = 60;

    private const int MostPlanRequests = 4;

    private bool _isTimeUpTold;

    /// <summary>The routine that asks for the plan, perhaps again and again; null before the first.</summary>
    private Routine? _request;

    /// <summary>The number of the login in which a plan was last accepted, or asked for again.</summary>
    private int _login;

    /// <summary>Raised when the plan has ended, and the lounge should tell the player so and close.</summary>
    public Signal onTimerEndTimeToCloseFeature { get; } = new();

    /// <summary>Whether the lounge still belongs to a plan that has ended, so that it shows nothing of the next one.</summary>
    protected internal bool isTimeUp { get; private set; }

    /// <summary>
    /// Whether nothing more can be done in the open lounge: its plan has ended, and no prize lies over it that can still be collected.
    /// The player is about to be told so.
    /// </summary>
    private bool isOver =>
        isTimeUp && !_isTimeUpTold && isLoungeOpen && isInteractable && !isCovered && popup!.popupsOnTop.Count == 0;

    /// <summary>
    /// Whether nothing is left for the player in the present plan, so that the next one is asked for when they leave the lounge.
    /// </summary>
    protected virtual bool isDone => hasWonPlan;

    /// <summary>Whether the known plan is over, or there is none, so that the next one is asked for until it comes.</summary>
    protected virtual bool isNextPlanDue => !isPlanActive;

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
    /// Called when the plan's time is up. A player who is in the lounge sees everything to its end, is then told, and leaves.
    /// </summary>
    protected virtual void OnPlanTimerEnd()
    {
        if (!isLoungeOpen)
            GoOn();
        else if (!isTimeUp)
        {
            isTimeUp = true;
            EndVeil.Lay(this, () => isOver);
            WhenSeen(SayThatTimeIsUp);
        }
    }

    /// <summary>
    /// Forgets what belongs to a plan that is over. Called when the player has left its lounge, or when it has ended without being
    /// open.
    /// </summary>
    protected virtual void ForgetPlan() { }

    /// <summary>Called when the lounge has closed: leads on to the next plan if this one is over.</summary>
    private void TryGoOn()
    {
        if (isTimeUp || isDone)
            // What else happens when the lounge closes may still need the plan.
            FrameHooks.OnEnterFrame(GoOn);
    }

    private void GoOn()
    {
        isTimeUp = _isTimeUpTold = false;
        ForgetPlan();
        AwaitNextPlan();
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
            AskForPlan();
            return true;
        }
        _login = Bg.M.player.logins;
        return false;
    }

    /// <summary>
    /// Asks for the next plan after a second, and again a few times if none comes: the feature would otherwise stay closed until
    /// the next login.
    /// </summary>
    protected void AwaitNextPlan() => AskForPlan(delay: 1);

    /// <summary>Asks for the plan. A busy lounge delays the request, since a new plan would break off a show.</summary>
    private void AskForPlan(double delay = 0)
    {
        _request?.Stop();
        _request = FrameHooks.StartRoutine(Ask());

        IEnumerator Ask()
        {
            yield return Wait.Seconds(delay);
            var begun = Scene.Current.Clock.RealTime;
            yield return Wait.Until(() =>
                !isLoungeOpen
                || isInteractable && !isHeldByShow
                || Scene.Current.Clock.RealTime > Math.Max(begun, _lastShown) + LongestWait
            );
            _login = Bg.M.player.logins;
            Free();
            for (var i = 0; i < MostPlanRequests; i++)
            {
                SendGetPlanCommand();
                yield return Wait.Seconds(RepeatPlanAfter);
                if (!isNextPlanDue || remainingSeconds > 0 || secondsToNextPlan > 0)
                    yield break;
            }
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

    /// <summary>Raises <see cref="onTimerEndTimeToCloseFeature"/> once, whatever still lies over the lounge.</summary>
    private void SayThatTimeIsUp()
    {
        if (_isTimeUpTold || !isLoungeOpen)
            return;
        _isTimeUpTold = true;
        onTimerEndTimeToCloseFeature.Raise();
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
