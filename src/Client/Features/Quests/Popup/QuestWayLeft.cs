namespace Kestrune.Client.Features.Quests;

/// <summary>Says how much of a quest's present stage is left.</summary>
internal static class QuestWayLeft
{
    /// <summary>In wins; where nobody knows what a win brings, in points.</summary>
    public static void ShowWayLeft(this TextField text, QuestModel quest)
    {
        if (quest.currentStage is not { } stage)
            text.text = "";
        else if (quest.winsLeft is not { } wins)
            text.text =
                $"{quest.currentQuestPoints - stage.startingDicePoints}/{stage.targetDicePoints - stage.startingDicePoints}";
        else if (wins == 1)
            text.SetTextMapping("quest win to go");
        else
            text.SetTextMapping("quest wins to go", wins);
    }
}

/// <summary>A text that tells it in a view of the quest's own.</summary>
public sealed class QuestWayLeftText : BgViewBehaviour, IModelReceiver<QuestModel>
{
    public void SetModel(QuestModel model) => Node.Get<TextField>()!.ShowWayLeft(model);
}
