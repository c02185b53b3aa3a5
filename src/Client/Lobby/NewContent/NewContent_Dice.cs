namespace Kestrune.Client.Lobby;

/// <summary>Announces the dice quests.</summary>
public sealed class NewContent_Dice : NewContent
{
    /// <summary>The number of frames after which the quest's current stage lights up.</summary>
    private const int StageDelay = 20;

    [FromView]
    private readonly Node _stages = null!;

    protected override string textKey => "new content unlock dice";

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onQuestUpdate), ShowStages);
        ShowStages();
        // The popup shows the quest's stages, which may not have come yet.
        Bg.C.quest.SendGetDiceQuestDataCommand();
    }

    protected override void UpdateNewContentModels() => Bg.C.quest.SendGetDiceQuestDataCommand();

    private void ShowStages()
    {
        var quest = Bg.C.quest.GetRunningDiceQuest();
        _stages.Active = quest != null;
        if (quest == null || _stages.Children.Count > 0)
            return;
        var template = new SceneObjectRef("quests/podium");
        foreach (var stage in quest.questStages)
        {
            var podium = template.Instantiate<DiceQuestStageView>();
            podium.SetModel(stage, quest, quest.skinId);
            podium.Node.MoveTo(_stages);
            if (stage == quest.currentStage)
                FrameHooks.OnEnterFrame(StageDelay, () => podium.Run(podium.ShowState()));
        }
    }

    protected override void OpenNewContent() => Bg.C.quest.OpenDiceQuest(show: true, fifo: true);
}
