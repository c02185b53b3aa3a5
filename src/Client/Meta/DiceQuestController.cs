namespace Kestrune.Client.Meta;

/// <summary>Dice quests; none is active.</summary>
public class DiceQuestController
{
    public QuestModel? GetDiceQuestById(int id) => null;

    /// <summary>The quest for which the present game counts.</summary>
    public bool HasRunningGameQuest(out QuestModel? quest)
    {
        quest = null;
        return false;
    }

    public void SendGetDiceQuestDataCommand() { }
}
