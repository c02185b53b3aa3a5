namespace Kestrune.Client.Lobby;

/// <summary>The player may go on dice quests now.</summary>
public sealed class NewContent_Dice : NewContent
{
    protected override string textKey => "new content unlock dice";

    protected override void UpdateNewContentModels() => Bg.C.quest.SendGetDiceQuestDataCommand();

    protected override void OpenNewContent()
    {
        if (QuestFactory.IsCurrentPromoQuest())
            QuestFactory.OpenCurrentQuest(true);
        else
            Bg.C.quest.OpenDiceQuest(show: true, fifo: true);
    }
}
