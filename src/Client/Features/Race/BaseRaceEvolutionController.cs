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

    protected BaseRaceEvolutionController()
        : base("race")
    {
        _nextRaceTimer.onPlanTimerEnd.Add(() => Timer.Delay(1).Done(SendGetPlanCommand));
        onLastEntryTimerEnd.Add(TryCloseLounge);
    }

    public IRaceCommunications comms { get; set; } = null!;

    public Signal<int> onLastEntryTimerUpdate => _lastEntryDateTimer.onPlanTimerUpdate;

    public Signal onLastEntryTimerEnd => _lastEntryDateTimer.onPlanTimerEnd;

    public int LastEntryRemainingSeconds => _lastEntryDateTimer.remainingSeconds;

    public override bool isPlanActive => isFeatureButtonActive;

    public override int secondsToNextPlan => _nextRaceTimer.remainingSeconds;

    public override string ambientSound => RaceEvolutionLounge.SOUND_AMBIENT;

    /// <summary>Finds a table whose games count for the race; null while no race runs.</summary>
    public override TableModel? FindTable() =>
        raceStatus == RacePlanModel.RACE_STATUS_IN_PROGRESS ? base.FindTable() : null;

    public override void OnPlanMessageReceived(RacePlanModel plan)
    {
        if (plan.raceStatus == RacePlanModel.RACE_STATUS_IN_PROGRESS && plan.raceEndDate < DateUtils.UnixTimestamp())
            plan.raceStatus = RacePlanModel.RACE_STATUS_COMPLETED;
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
        if (RacerGoods(USER_INDEX) != null)
            GetSubView<IRaceCollection>()?.Show();
        else if (GetSubView<IRaceLosingScreenView>() is { } lost)
        {
            lost.Show();
            comms.SendCollectLosingScreen();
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
        Hold("a prize", comms.SendCollectWinningScreenCommand());
    }

    public virtual void OnCollectionMessageReceived(RaceCollectionModel collection)
    {
        var (goods, hasWon) = (collection.goods ?? new(), RacerGoods(USER_INDEX) != null);
        activePlan!.raceStatus = RacePlanModel.RACE_STATUS_AWARDED;
        ClearTableConfigs();
        if (!isLoungeOpen)
        {
            baseFeature.UpdateGoods(goods);
            // The next race wasn't requested when the player left, since the prize wasn't paid yet.
            SendGetPlanCommand();
        }
        else if (hasWon)
            baseFeature.StartRoutine(CollectPrize(goods));
        else
            GetSubView<IRaceLosingScreenView>()?.ShowConsolation(goods);
    }

    /// <summary>Leaves the lounge. If the race's prize is paid, the next race is asked for.</summary>
    public override void ExitFeature()
    {
        if (raceStatus == RacePlanModel.RACE_STATUS_AWARDED)
            SendGetPlanCommand();
        base.ExitFeature();
    }

    public override void SendGetTableConfigCommand()
    {
        if (raceStatus == RacePlanModel.RACE_STATUS_IN_PROGRESS)
            comms.SendGetTableConfigCommand();
    }

    protected override void SendGetPlanCommand() => comms.SendGetRacePlanCommand();

    /// <summary>Asks for the racers, if the player is in a race.</summary>
    protected override void SendGetProgressCommand()
    {
        if (isInRace)
            comms.SendGetPlanProgressCommand();
        else
            OnProgress();
    }

    protected override void ResetUserData()
    {
        _nextRaceTimer.RemoveTimer();
        _lastEntryDateTimer.RemoveTimer();
        base.ResetUserData();
    }

    /// <summary>Shows the message that the message service has for the winner.</summary>
    protected abstract void TriggerIms(int trigger);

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
    protected override void OnPlanEnded()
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
            ExitWhenTimeIsUp();
    }
}
