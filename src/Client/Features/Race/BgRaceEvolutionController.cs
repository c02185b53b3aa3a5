namespace Kestrune.Client.Features.Race;

/// <summary>The race as the rest of the game knows it.</summary>
public sealed class BgRaceEvolutionController : BaseRaceEvolutionController
{
    /// <summary>The race that the player has looked at, and didn't join.</summary>
    private int? _seenPlan;

    public BgRaceEvolutionController() => comms = new RaceSocketComms(this);

    /// <summary>The player has opened it from the end of a game.</summary>
    public bool endGameButtonClicked { get; set; }

    /// <summary>A game has brought him forward since he last looked at the race.</summary>
    public bool hasWonAGame { get; private set; }

    public override int indicatorCount => hasWonAGame || isNew || isCompleted ? 1 : 0;

    /// <summary>Its prize waits.</summary>
    public bool isCompleted => raceStatus == RacePlanModel.RACE_STATUS_COMPLETED;

    private bool isNew => !isAssignedToRace && activePlan?.id != _seenPlan;

    protected override int FeatureMinLevel => Bg.M.lobby.RaceEvolutionMinLevel;

    public override void OnAwardDataReceived(AwardDataModel award)
    {
        hasWonAGame |= award.awardedGameItemsAmount > 0;
        base.OnAwardDataReceived(award);
    }

    public override void OnPlanProgressMessageReceived(RaceProgressModel received)
    {
        hasWonAGame = false;
        base.OnPlanProgressMessageReceived(received);
    }

    public override void OnAssignToRaceMessageReceived(RaceProgressModel received)
    {
        base.OnAssignToRaceMessageReceived(received);
        Report(BgTrackedEvent.EnterRace, []);
    }

    public override void OnCollectionMessageReceived(RaceCollectionModel collection)
    {
        // A prize is counted once, however often it is told.
        if (!isCompleted)
            return;
        var position = GetRacerPosition(USER_INDEX);
        Report(
            BgTrackedEvent.RaceEnded,
            new()
            {
                ["RaceStatus"] = position == FIRST_PLACE ? "Winner" : "Loser",
                ["RaceProgress"] = Math.Ceiling(100.0 * GetRacerProgression(USER_INDEX)),
                ["RaceEndPosition"] = position,
            }
        );
        if (RacerGoods(USER_INDEX) is { } prize)
            Report(
                BgTrackedEvent.RacePrizeCollected,
                new()
                {
                    ["Prizes"] = string.Join(", ", prize.Goods.Select(good => $"({good.TypeCode}:{good.Quantity})")),
                    ["RaceEndPosition"] = position,
                }
            );
        base.OnCollectionMessageReceived(collection);
    }

    /// <summary>The player hasn't asked for the plan: only the log has to know that there is none.</summary>
    public override void OnErrorReceived(string code, string error)
    {
        if (code == "R1")
            Bg.ReportError($"{GetType().Name} received error:{error},code:{code}");
        else
            base.OnErrorReceived(code, error);
    }

    /// <summary>What the message service has to say to a winner is asked for in time.</summary>
    protected override void SendGetProgressCommand()
    {
        if (isInRace && !Bg.C.ims.imsHandler.HasEvent($"{BgIMSConsts.TRIGGER_RACE_COLLECT_FIRST_PRIZE}"))
            Bg.C.ims.RequestRaceCollectFirstPrizeData().DoneQuietly();
        base.SendGetProgressCommand();
    }

    internal override void OnLoungeLeft()
    {
        if (!isAssignedToRace)
            _seenPlan = activePlan?.id;
        base.OnLoungeLeft();
    }

    protected override void ResetUserData()
    {
        (_seenPlan, hasWonAGame, endGameButtonClicked) = (null, false, false);
        base.ResetUserData();
    }

    protected override void TriggerIms(int trigger) => Bg.C.ims.TriggerEvent(trigger, deleteAfterTriggering: true);

    private void Report(BgTrackedEvent what, Dictionary<string, object?> properties)
    {
        properties["RaceEventType"] = isEarnCoinsRace ? "Coins" : "Wins";
        properties["RaceType"] = isWinnerRace ? "Winners" : "Regular";
        Bg.ReportEvent(what, "", properties);
    }
}
