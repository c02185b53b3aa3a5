namespace Kestrune.Client.Features.Quests;

/// <summary>The bags with points for the quest, which the player finds in games, and the tables where there are some.</summary>
public sealed partial class DiceQuestController
{
    public Signal<QuestBoostModel> onBoostAwarded { get; } = new();

    /// <summary>Adds the points of a bag to its quest, which brings the player at most to the next stage.</summary>
    public void AwardQuestBoost(QuestBoostModel boost)
    {
        if (GetDiceQuestById(boost.questId) is not { } quest)
            return;
        var (index, before) = (quest.currentStageIndex, quest.currentQuestPoints);
        quest.SetQuestPoints(before + boost.questPoints);
        if (quest.currentStage is { } stage && quest.currentQuestPoints >= stage.targetDicePoints)
            quest.currentStageIndex = Math.Min(index + 1, quest.questStages.Count - 1);
        boost.levelsPassed = quest.currentStageIndex - index;
        CreateProgressToken(quest.id, (index, before), (quest.currentStageIndex, quest.currentQuestPoints));
        onBoostAwarded.Raise(boost);
    }

    /// <summary>Shows for a moment a bag that was found in the game.</summary>
    public static void ShowBoostAwardedView(QuestBoostModel boost)
    {
        Bg.M.game.lastBoostModel = boost;
        var layer = Bg.V.gameEffectsLayer;
        // The notice of a finished task lies where the bag is shown.
        foreach (var notice in layer.FindAll<AchievementsTaskCompleteNotificationView>())
            notice.PlayExit();
        var view = Bg.C.pooling.Spawn(Bg.assets.templates.questBoostGame, layer);
        view.WorldPosition =
            Bg.V.game?.InGamePanelParentView.Get<InGamePanelParentView>()?.placeBelow
            ?? layer.ToWorld.MapPoint(new SkiaSharp.SKPoint(layer.Width / 2, layer.Height / 2));
    }

    /// <summary>The bag that can be found at a table of the lobby; null for none.</summary>
    public QuestBoostConfigModel? ResolveTableBoost(TableModel table) =>
        GetRunningDiceQuest() == null
        || Bg.M.player.level < Bg.M.lobby.diceMinLevel
        || table.lockMode == ServerLockMode.LOCKED
            ? null
            : Quests.boostConfigs.Find(config =>
                config.AppliesTo(table)
                && (config.tableGameVariants.Count == 0 || config.tableGameVariants.Contains(table.variant ?? ""))
            );
}
