namespace Kestrune.Client.Meta;

/// <summary>Dice quests; none is active.</summary>
public class DiceQuestController
{
    /// <summary>Whether the server has quests for players who have reached their level.</summary>
    public bool isOffered => false;

    public QuestModel? GetDiceQuestById(int id) => null;

    /// <summary>The quest for which the present game counts.</summary>
    public bool HasRunningGameQuest(out QuestModel? quest)
    {
        quest = null;
        return false;
    }

    public void SendGetDiceQuestDataCommand() { }

    public void OpenDiceQuest(bool show, bool fifo) { }

    public void SendGetBoardsDataCommand() => Bg.C.comms.Send(BgMessages.Create<GetBoardsCommand>());

    public void SendGetDiceDataCommand() => Bg.C.comms.Send(BgMessages.Create<GetDiceCommand>());

    public void SetFavoredDiceId(int id) => Bg.C.comms.Send(BgMessages.Create<SetFavoredDiceCommand>(id));

    /// <summary>Asks which tables have a boost for the quest.</summary>
    public void UpdateBoostOnTables() { }

    /// <param name="questId">One that is known.</param>
    /// <param name="group">Number of the stage, its first points, the present ones and its last.</param>
    public void UpdateDiceQuestStagesData(int questId, CompositeParam group) { }

    /// <summary>Remembers a step forward, as stage and points, until the quest's views show it.</summary>
    public void CreateProgressToken(int questId, (int Step, long Progress) before, (int Step, long Progress) after) { }
}
