using System.Collections;

namespace Kestrune.Client.Features.Race;

/// <summary>
/// The race against other players: games bring each of them forward. The boats sail from where the player last saw them to
/// where the server says they are.
/// </summary>
public abstract partial class BaseRaceEvolutionController : FeatureController<RacePlanModel, RaceProgressModel>
{
    public const int USER_INDEX = 0;
    public const int FIRST_PLACE = 1;

    private readonly FeatureTimer _nextRaceTimer = new();
    private readonly FeatureTimer _lastEntryDateTimer = new();

    /// <summary>The consolation, until it has flown to the player's balances.</summary>
    private readonly OwedGoods _owed;

    /// <summary>Whether the prize of a race was asked for, and the server hasn't answered yet.</summary>
    private bool _isPrizeAwaited;

    protected BaseRaceEvolutionController()
        : base("race")
    {
        _owed = new(this);
        _nextRaceTimer.onPlanTimerEnd.Add(AwaitNextPlan);
        onLastEntryTimerEnd.Add(TryCloseLounge);
    }

    public IRaceCommunications comms { get; set; } = null!;

    public Signal<int> onLastEntryTimerUpdate => _lastEntryDateTimer.onPlanTimerUpdate;

    public Signal onLastEntryTimerEnd => _lastEntryDateTimer.onPlanTimerEnd;

    public int LastEntryRemainingSeconds => _lastEntryDateTimer.remainingSeconds;

    public override bool isPlanActive => isFeatureButtonActive;

    public override bool doGamesCount => isRaceActive;

    public override int secondsToNextPlan => _nextRaceTimer.remainingSeconds;

    public override string nextPlanText => isWinnerRace ? "race winners returns" : base.nextPlanText;

    /// <summary>Whether there is no race, or the server doesn't say yet how the last one has ended.</summary>
    protected override bool isNextPlanDue => !isPlanActive || raceStatus == RacePlanModel.RACE_STATUS_IN_PROGRESS;

    /// <summary>Whether the race's prize is paid.</summary>
    protected override bool isDone => raceStatus == RacePlanModel.RACE_STATUS_AWARDED;

    public override string ambientSound => RaceEvolutionLounge.SOUND_AMBIENT;

    public override void OnPlanMessageReceived(RacePlanModel plan)
    {
        if (plan.raceStatus == RacePlanModel.RACE_STATUS_IN_PROGRESS && plan.raceEndDate < DateUtils.UnixTimestamp())
            plan.raceStatus = RacePlanModel.RACE_STATUS_COMPLETED;
        // Otherwise the player's balances include the prize already.
        _isPrizeAwaited &= plan.raceStatus == RacePlanModel.RACE_STATUS_COMPLETED;
        _nextRaceTimer.StartTimer(plan.nextRaceStartDate);
        _lastEntryDateTimer.StartTimer(IsOpen(plan) ? plan.lastEntryDate : 0);
        base.OnPlanMessageReceived(plan);
    }

    public override void OnPlanProgressMessageReceived(RaceProgressModel received)
    {
        if (activePlan is not { } plan)
            return;
        KeepUnseen(received);
        (plan.raceStatus, plan.raceEndDate) = (received.raceStatus, received.raceEndDate);
        StartPlanTimer(received.raceEndDate);
        base.OnPlanProgressMessageReceived(received);
    }

    /// <summary>Joins the race, after showing for a moment that opponents are looked for.</summary>
    public void AssignToRace()
    {
        if (isAssignedToRace || !isInteractable)
            return;
        baseFeature.StartRoutine(Join());

        IEnumerator Join()
        {
            using var search = Hold("opponents");
            if (GetSubView<ISearchingForOpponentsView>() is { } view)
                yield return view.SearchForOpponents();
            Hold("a race", comms.AssignUserToRaceCommand());
        }
    }

    public virtual void OnAssignToRaceMessageReceived(RaceProgressModel received)
    {
        _lastEntryDateTimer.RemoveTimer();
        OnPlanProgressMessageReceived(received);
        SendGetTableConfigCommand();
    }

    /// <summary>
    /// Called when all boats have sailed to where their racers' items bring them. If the race is over, the player sees the result.
    /// </summary>
    public void OnRacersMoveEnd()
    {
        progress?.racersData.ForEach(racer => racer.previousBalance = racer.balance);
        // Until the server says that the race is over, the places can still change.
        if (racersAmount == 0 || progress!.raceStatus != RacePlanModel.RACE_STATUS_COMPLETED)
            return;
        if (hasWon)
            GetSubView<IRaceCollection>()?.Show();
        else if (GetSubView<IRaceLosingScreenView>() is { } lost)
        {
            lost.Show();
            AskForPrize();
        }
    }

    public void CollectRaceReward()
    {
        // The prize was already collected, and only the server's answer was lost.
        if (raceStatus != RacePlanModel.RACE_STATUS_COMPLETED)
        {
            ExitFeature();
            return;
        }
        Hold("a prize", AskForPrize());
    }

    /// <summary>
    /// Called when the server has paid the prize of a race, or the consolation. It may tell this several times, but the goods
    /// are counted only once.
    /// </summary>
    public void OnCollectionMessageReceived(RaceCollectionModel collection)
    {
        _isPrizeAwaited = false;
        if (raceStatus != RacePlanModel.RACE_STATUS_COMPLETED)
            return;
        ReportResult();
        var goods = collection.goods ?? new();
        activePlan!.raceStatus = RacePlanModel.RACE_STATUS_AWARDED;
        ClearTableConfigs();
        if (!isLoungeOpen)
        {
            baseFeature.UpdateGoods(goods);
            // The player may be waiting for a lounge that has nothing to show any more.
            Release();
            // The next race wasn't requested when the player left, since the prize wasn't paid yet.
            AwaitNextPlan();
        }
        else if (hasWon)
            baseFeature.StartRoutine(CollectPrize(goods));
        else
        {
            _owed.Add(goods);
            GetSubView<IRaceLosingScreenView>()?.ShowConsolation(goods);
        }
    }

    /// <summary>
    /// Lets the consolation fly from where it is shown to the player's balances. Does nothing if they include it already.
    /// </summary>
    public IEnumerator Deliver(Node container, QuillmarGoodsList consolation) => _owed.Deliver(container, consolation);

    public override void SendGetTableConfigCommand()
    {
        if (raceStatus == RacePlanModel.RACE_STATUS_IN_PROGRESS)
            comms.SendGetTableConfigCommand();
    }

    protected override void SendGetPlanCommand() => comms.SendGetRacePlanCommand();

    /// <summary>
    /// Asks for the racers, if the player is in a race. If the prize was asked for before the lounge closed, only the prize is
    /// missing, and the server may know no race any more.
    /// </summary>
    protected override void SendGetProgressCommand()
    {
        if (_isPrizeAwaited && !isLoungeOpen)
            AskForPrize();
        else if (isInRace)
            comms.SendGetPlanProgressCommand();
        else
            OnProgress();
    }

    internal override void OnLoungeLeft()
    {
        base.OnLoungeLeft();
        if (_isPrizeAwaited)
            AskForPrize();
    }

    protected override void ResetUserData()
    {
        _isPrizeAwaited = false;
        _nextRaceTimer.RemoveTimer();
        _lastEntryDateTimer.RemoveTimer();
        base.ResetUserData();
    }

    /// <summary>Shows the message that the message service has for the winner.</summary>
    protected abstract void TriggerIms(int trigger);

    /// <summary>Reports how a race has ended for the player, when its prize is paid.</summary>
    protected virtual void ReportResult() { }

    /// <summary>
    /// Asks the server to pay the prize, or the consolation. If no answer comes, this is repeated when the player leaves the
    /// lounge or opens it again.
    /// </summary>
    /// <returns>A promise that is settled when the prize was paid, or no answer has come. The consolation isn't awaited.</returns>
    private IPromise AskForPrize()
    {
        _isPrizeAwaited = true;
        var answer = hasWon ? comms.SendCollectWinningScreenCommand() : comms.SendCollectLosingScreen();
        // A refused prize would otherwise be asked for again and again, and the lounge wouldn't open.
        answer.Done(() => _isPrizeAwaited = false, _ => { });
        return hasWon ? answer : Promise.Resolved();
    }

    private static bool IsOpen(RacePlanModel plan) =>
        plan.raceStatus == RacePlanModel.RACE_STATUS_PENDING_OR_NOT_REGISTERED;

    /// <summary>Keeps the places at which the player last saw the boats, if their way wasn't shown to the end.</summary>
    private void KeepUnseen(RaceProgressModel received)
    {
        if (progress is not { } shown || shown.racersData.Count != received.racersData.Count)
            return;
        foreach (var (now, before) in received.racersData.Zip(shown.racersData))
            if (before.previousBalance != before.balance && before.name == now.name)
                now.previousBalance = before.previousBalance;
    }

    private IEnumerator CollectPrize(QuillmarGoodsList goods)
    {
        using var show = Hold("a prize");
        if (GetSubView<IRaceCollection>() is { } view)
            yield return view.CollectionRoutine(goods);
        if (GetRacerPosition(USER_INDEX) == FIRST_PLACE)
            TriggerIms(BgIMSConsts.TRIGGER_RACE_COLLECT_FIRST_PRIZE);
        ExitFeature();
    }

    /// <summary>Called when the race's time is up. The server is asked for the race's plan a moment later.</summary>
    protected override void OnPlanTimerEnd()
    {
        ClearTableConfigs();
        if (activePlan != null)
            activePlan.raceStatus = RacePlanModel.RACE_STATUS_COMPLETED;
        AwaitNextPlan();
    }

    /// <summary>Forgets at which tables games count for the race, since the race is over.</summary>
    private void ClearTableConfigs()
    {
        tableConfigs = null;
        onTableConfigsChanged.Raise();
    }

    private void TryCloseLounge()
    {
        if (!IsNotPassedEntryDateOrInRace)
            CloseFeatureOnTimerEnded("race join title", "race join cta");
    }
}
