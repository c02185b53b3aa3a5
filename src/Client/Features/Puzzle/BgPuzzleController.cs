namespace Kestrune.Client.Features.Puzzle;

/// <summary>Connects the picture puzzle with the game's server and the message service.</summary>
public sealed class BgPuzzleController : BasePuzzleController
{
    public BgPuzzleController() => comms = new PuzzleSocketComms(this);

    protected override int FeatureMinLevel => Bg.M.lobby.PuzzleMinLevel;

    protected override int TRIGGER_PUZZLE_INSUFFICIENT => BgIMSConsts.TRIGGER_PUZZLE_INSUFFICIENT;

    protected override string ftueCountKey => $"{base.ftueCountKey}{Bg.M.player.user_id}";

    protected override IBaseFeature CreateBaseFeature() => new PuzzleBaseFeature(this);

    /// <summary>Opens the message service's offer for an event, or the store when there is none.</summary>
    protected override void TriggerIMSEvent(int trigger)
    {
        if (!Bg.C.ims.TriggerEvent(trigger))
            Bg.C.ims.ShowCashier();
    }

    protected override void TriggerIMSCloseLoungeEvent() => TriggerMessages(BgIMSConsts.TRIGGER_CLOSE_PUZZLE);

    protected override void TriggerIMSPlanCompletedEvent() => TriggerMessages(BgIMSConsts.TRIGGER_PLAN_COMPLETED);

    private static void TriggerMessages(int trigger) =>
        Bg.C.ims.HandleRealEventRequestAndTrigger((BgIMSController.EventDataRequestId)trigger, trigger).DoneQuietly();
}
