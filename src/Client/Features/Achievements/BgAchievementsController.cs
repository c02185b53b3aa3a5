namespace Kestrune.Client.Features.Achievements;

/// <summary>The achievements as the rest of the game knows them.</summary>
public sealed class BgAchievementsController : BaseAchievementsController
{
    /// <summary>Seconds for whatever a game ends with, before a finished task is told.</summary>
    private const float ACHIEVEMENT_TASK_NOTIFICATION_ENTER_DELAY = 5;

    /// <summary>Seconds until a lounge is looked at again that was showing something.</summary>
    private const float LOUNGE_SHOW_CHECK_DELAY = 0.5f;

    /// <summary>Sends what developers change.</summary>
    public AchievementsRestComms restComms => field ??= new(Bg.M.comms.url.restCheatsHost);

    protected override int FeatureMinLevel => Bg.M.lobby.achievementsMinLevel;

    public override void OnTaskCompleteRecieved(AchievementsTaskCompletedModel completed)
    {
        base.OnTaskCompleteRecieved(completed);
        if (isLoungeOpen)
            CreateTooltip();
        else
            Timer.Delay(ACHIEVEMENT_TASK_NOTIFICATION_ENTER_DELAY).Done(CreateTooltip);
    }

    public override bool IsTaskActionAvailable(int actionId) =>
        TaskPlaces.Find(actionId) is { } place && place.IsOpen?.Invoke() != false;

    public override void CallTaskAction(int actionId)
    {
        if (TaskPlaces.Find(actionId) is not { } place || place.IsOpen?.Invoke() == false)
            return;
        QuillmarLogger.Debug($"Executing task action id : {actionId}");
        if (!isLoungeOpen)
        {
            place.Open();
            return;
        }
        onLoungeClosed.Add(Go);
        ExitFeature();

        void Go()
        {
            onLoungeClosed.Remove(Go);
            place.Open();
        }
    }

    protected override IBaseFeature CreateBaseFeature() => new AchievementsBaseFeature(this);

    internal override void OnLoungeLeft()
    {
        base.OnLoungeLeft();
        Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_CLOSE_ACHIEVEMENTS, deleteAfterTriggering: false);
    }

    private static void CreateTooltip()
    {
        // A lounge writes what was won where this would lie.
        if (GreatMoment.isOnShow || Bg.C.isLoungeBusy)
        {
            Timer.Delay(LOUNGE_SHOW_CHECK_DELAY).Done(CreateTooltip);
            return;
        }
        // Nothing lies over the board while it has to be read, nor over the winner's crown.
        if (Bg.V.HasGame())
            Bg.assets.content.Template("achievements/aside")!
                .Create(Bg.C.game.gameEnded ? Bg.V.effectsLayer : Bg.V.gameEffectsLayer);
        else
            Bg.assets.templates.achievementsNotifcation.Instantiate<Component>(Bg.V.effectsLayer);
    }
}
