namespace Kestrune.Client.Features.Leagues;

/// <summary>
/// The leagues: a season of several cycles, in each of which the player competes with others of the same league. This class keeps
/// the season and its timers, and asks the server when something has ended.
/// </summary>
public abstract partial class BaseLeaguesController : FeatureControllerBase
{
    public const int MIN_LEAGUE_RANK = 1;
    public const int DEFAULT_MAX_LEAGUE_RANK = 7;
    private const int MAX_PLAN_RETRIES = 5;

    private readonly FeatureTimer _cycleTimer = new();
    private readonly FeatureTimer _betweenCyclesTimer = new();
    private readonly FeatureTimer _graceTimer = new();

    /// <summary>How often the plan was asked for again because the server couldn't tell it yet.</summary>
    private int _planRetryCount;

    /// <summary>Whether a cycle has ended, and the server is yet to be asked how.</summary>
    private bool _isResultDue;

    protected BaseLeaguesController()
        : base("leagues")
    {
        comms = new LeaguesSocketComms(this);
        onCycleTimerEnd.Add(OnCycleTimerEnd);
        onBetweenCyclesTimerEnd.Add(AwaitNextPlan);
        onGraceTimerEnd.Add(OnGraceTimerEnd);
    }

    public ILeaguesCommunications comms { get; set; }

    public override string ambientSound => LeaguesLounge.SOUND_AMBIENT;

    /// <summary>False, since the leagues have a place of their own on the lobby's shelf and on tables.</summary>
    public override bool isOnShow => false;

    /// <summary>The season, even if it has ended but can still be looked at; null when there is none.</summary>
    public LeaguesPlanModel? activePlan { get; private set; }

    /// <summary>Whether the season runs.</summary>
    public bool isActive => remainingSeconds > 0;

    /// <summary>Whether there is a season that can be looked at.</summary>
    public override bool isPlanActive => activePlan != null;

    public override bool doGamesCount => isActive;

    /// <summary>The server's latest message that a game has brought league points; null when there is none.</summary>
    public LeaguesNotifyAwardedLPModel? awardedLeaguePointsModel { get; private set; }

    /// <summary>Raised when the server has told the player's progress, or the season was forgotten.</summary>
    public Signal onPlanProgressChanged { get; } = new();

    public Signal<int> onCycleTimerUpdate => _cycleTimer.onPlanTimerUpdate;

    public Signal onCycleTimerEnd => _cycleTimer.onPlanTimerEnd;

    public Signal<int> onBetweenCyclesTimerUpdate => _betweenCyclesTimer.onPlanTimerUpdate;

    public Signal onBetweenCyclesTimerEnd => _betweenCyclesTimer.onPlanTimerEnd;

    public Signal onGraceTimerEnd => _graceTimer.onPlanTimerEnd;

    public int cycleRemainingSeconds => _cycleTimer.remainingSeconds;

    public int betweenCyclesRemainingSeconds => _betweenCyclesTimer.remainingSeconds;

    protected override AssetsPaths? assetPaths => activePlan?.assetPaths;

    public virtual void OnPlanMessageReceived(LeaguesPlanModel plan)
    {
        if (activePlan?.planId == plan.planId)
            plan.progress ??= progress;
        else if (activePlan != null)
            (endCyclePopupModel, lobbyNotifications) = (null, null);
        activePlan = plan;
        StartTimers(plan);
        if (tableConfigs == null)
            SendGetTableConfigCommand();
        onPlanChanged.Raise();
        onTooltipStateChanged.Raise();
        // The plan also comes after a lost connection, when earlier requests will get no answer.
        if (isLoungeOpen)
            SendGetProgressCommand();
    }

    /// <summary>Called when the server can't tell the plan yet: asks again, five times at most.</summary>
    public void OnPlanRetryRequested()
    {
        if (_planRetryCount >= MAX_PLAN_RETRIES)
        {
            QuillmarLogger.Error(
                $"{nameof(OnPlanRetryRequested)}: reached the {MAX_PLAN_RETRIES}-retry cap for status-{LeaguesGetPlanCommand.STATUS_RETRY} {LeaguesSocketComms.PLAN} responses; not retrying again this session."
            );
            return;
        }
        _planRetryCount++;
        QuillmarLogger.Info(
            $"{nameof(OnPlanRetryRequested)}: {LeaguesSocketComms.PLAN} returned status {LeaguesGetPlanCommand.STATUS_RETRY}, re-requesting plan ({_planRetryCount}/{MAX_PLAN_RETRIES})."
        );
        SendGetPlanCommand();
    }

    public void OnPlanProgressMessageReceived(LeaguesProgressModel received)
    {
        if (activePlan != null)
            activePlan.progress = received;
        ReconcileEndCyclePopupWithHistory();
        onPlanProgressChanged.Raise();
        onTooltipStateChanged.Raise();
        if (!isOpening || isLoungeOpen)
            return;
        // The season may have ended while the answer was on its way. The lobby then tells how.
        if (activePlan == null)
        {
            EndOpening();
            return;
        }
        // The lounge shows all that the lobby wanted to tell.
        ClearEndCyclePopup();
        ClearLobbyNotifications();
        MarkSeasonSeen();
        OpenPopup(show: true, fifo: true).Done();
    }

    public void OnAwardedLeaguePointsMessageReceived(LeaguesNotifyAwardedLPModel award)
    {
        awardedLeaguePointsModel = award;
        onAwardDataChanged.Raise();
        if (!award.hasUnclaimedProgressBarStage || activePlan == null)
            return;
        activePlan.hasUnclaimedRewards = true;
        onPlanChanged.Raise();
    }

    public override void OnErrorReceived(string code, string error)
    {
        switch (code)
        {
            // Without this answer there is just nothing to tell of the last cycle.
            case LeaguesSocketComms.END_OF_CYCLE:
                break;
            case LeaguesSocketComms.PLAN:
                Release();
                ResetData();
                break;
            default:
                base.OnErrorReceived(code, error);
                break;
        }
    }

    public override void SendGetTableConfigCommand() => comms.SendGetTableConfigCommand();

    protected override void SendGetPlanCommand()
    {
        // A result that came long before the plan would be told without its prize.
        if (_isResultDue)
            comms.SendEndCyclePopupCommand();
        _isResultDue = false;
        comms.SendGetLeaguesPlanCommand();
    }

    protected override void SendGetProgressCommand() => comms.SendGetLeaguesPlanProgressCommand();

    protected override void OnPlanTimerEnd() =>
        WhenSeen(() =>
        {
            CloseFeatureOnTimerEnded("Leagues out of time header", "Leagues out of time body");
            ResetData();
            AwaitResult();
        });

    protected override void ResetUserData()
    {
        base.ResetUserData();
        ResetData();
    }

    private void OnCycleTimerEnd()
    {
        // The last cycle ends with its season, and OnPlanTimerEnd does all of this.
        if (remainingSeconds <= 1)
            return;
        WhenSeen(AwaitResult);
    }

    /// <summary>
    /// Asks after a second how the cycle has ended, and what comes next. The server may still take the cycle for running before, and
    /// would tell the result of the last one again.
    /// </summary>
    private void AwaitResult()
    {
        _isResultDue = true;
        AwaitNextPlan();
    }

    /// <summary>Called when the next season begins. The lounge would otherwise go on with the last one.</summary>
    private void OnGraceTimerEnd() =>
        WhenSeen(() =>
        {
            CloseFeatureOnTimerEnded("leagues tooltip season started banner", "leagues tooltip season started sub");
            AwaitNextPlan();
        });

    private void StartTimers(LeaguesPlanModel plan)
    {
        StartPlanTimerByDuration(plan.planDuration);
        Start(_cycleTimer, isActive ? plan.cycleEndDateDuration : 0);
        Start(_betweenCyclesTimer, isActive && cycleRemainingSeconds == 0 ? plan.nextCycleStartDuration : 0);
        Start(_graceTimer, isActive ? 0 : plan.graceDuration);

        static void Start(FeatureTimer timer, long seconds)
        {
            timer.RemoveTimer();
            timer.StartTimerByDuration(seconds);
        }
    }

    /// <summary>Forgets the season and all that belongs to it.</summary>
    private void ResetData()
    {
        (activePlan, tableConfigs, awardedLeaguePointsModel) = (null, null, null);
        (endCyclePopupModel, lobbyNotifications) = (null, null);
        StartTimers(new());
        onPlanChanged.Raise();
        onPlanProgressChanged.Raise();
        onTooltipStateChanged.Raise();
    }
}
