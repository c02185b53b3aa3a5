namespace Kestrune.Client.Features.Quests;

/// <summary>Writes how much of a quest's present stage is left.</summary>
internal static class QuestWayLeft
{
    /// <summary>
    /// Writes how many wins the stage still takes, or the player's points in it when the points for a win aren't known. For
    /// a completed quest, the text is empty.
    /// </summary>
    public static void ShowWayLeft(this TextField text, QuestModel quest)
    {
        if (quest.isCompleted || quest.currentStage is not { } stage)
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
