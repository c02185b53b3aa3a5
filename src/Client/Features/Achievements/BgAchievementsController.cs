namespace Kestrune.Client.Features.Achievements;

/// <summary>The achievements in the game: where tasks lead, and how a finished one is announced.</summary>
public sealed class BgAchievementsController : BaseAchievementsController
{
    /// <summary>
    /// The seconds before a finished task is announced outside the lounge, which leave time for the end of a game.
    /// </summary>
    private const float ACHIEVEMENT_TASK_NOTIFICATION_ENTER_DELAY = 5;

    /// <summary>The seconds between two checks whether a finished task can be announced now.</summary>
    private const float LOUNGE_SHOW_CHECK_DELAY = 0.5f;

    /// <summary>Shows the tasks that the player has done outside the game, where the platform has a place for them.</summary>
    public AchievementsAdaptor adaptor { get; set; } = new EditorAchievementsAdaptor();

    /// <summary>Sends the cheats that change the player's achievements.</summary>
    public AchievementsRestComms restComms => field ??= new(Bg.M.comms.url.restCheatsHost);

    protected override int FeatureMinLevel => Bg.M.lobby.achievementsMinLevel;

    public override void OnTaskCompleteRecieved(AchievementsTaskCompletedModel completed)
    {
        base.OnTaskCompleteRecieved(completed);
        foreach (var id in completed.completedTasksIds)
            adaptor.UpdateAchievement(
                new()
                {
                    Id = $"{id}",
                    Name = $"task {id}",
                    Counter = 1,
                    Total = 1,
                }
            );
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
        // One notice is enough for several tasks, and two would lie on each other.
        if (HasNotice(Bg.V.effectsLayer) || HasNotice(Bg.V.gameEffectsLayer))
            return;
        // A lounge shows its prizes where the notice would lie, and a game the bags that were found.
        if (
            GreatMoment.isOnShow
            || Bg.C.isLoungeBusy
            || Bg.C.popups.activePopup?.Node.Find<NoticeFrame>() != null
            || Bg.V.gameEffectsLayer.Find<QuestBoostGameView>() != null
        )
        {
            Timer.Delay(LOUNGE_SHOW_CHECK_DELAY).Done(CreateTooltip);
            return;
        }
        // During a game the notice lies beside the board, where it covers neither the points nor the winner's crown.
        if (Bg.V.HasGame())
            Bg.assets.content.Template("achievements/aside")!
                .Create(Bg.C.game.gameEnded ? Bg.V.effectsLayer : Bg.V.gameEffectsLayer);
        else
            Bg.assets.templates.achievementsNotifcation.Instantiate<Component>(Bg.V.effectsLayer);

        static bool HasNotice(Node layer) => layer.Find<AchievementsTaskCompleteNotificationView>() != null;
    }
}
