namespace Kestrune.Client.Features.Race;

/// <summary>
/// Connects the race with the game around it: the server, the badge in the lobby, reports, and a message for the winner.
/// </summary>
public sealed class BgRaceEvolutionController : BaseRaceEvolutionController
{
    /// <summary>The id of a race that the player has looked at, but not joined.</summary>
    private int? _seenPlan;

    public BgRaceEvolutionController() => comms = new RaceSocketComms(this);

    /// <summary>
    /// Whether the player has asked for the race at the end of a game: it opens when the game's summary has closed.
    /// </summary>
    public bool endGameButtonClicked { get; set; }

    /// <summary>Whether a game has brought the player forward since the server last told how the race stands.</summary>
    public bool hasWonAGame { get; private set; }

    public override int indicatorCount => hasWonAGame || isNew || isCompleted ? 1 : 0;

    /// <summary>Whether the race is over, and the player has yet to see the result and collect any prize.</summary>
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

    protected override void ReportResult()
    {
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
    }

    /// <summary>
    /// Called when a request was refused. A refused request for the plan is only logged, since the player doesn't wait for it.
    /// </summary>
    public override void OnErrorReceived(string code, string error)
    {
        if (code == "R1")
            Bg.ReportError($"{GetType().Name} received error:{error},code:{code}");
        else
            base.OnErrorReceived(code, error);
    }

    /// <summary>Asks for the racers. The winner's message is requested, too, so that it is there in time.</summary>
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
