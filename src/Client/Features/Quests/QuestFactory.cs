namespace Kestrune.Client.Features.Quests;

/// <summary>The quests of special occasions, whose views come with them.</summary>
[CheatClass("New Quests")]
public static class QuestFactory
{
    public static bool IsCurrentPromoQuest() => Bg.C.quest.ResolveCurrentQuest()?.questType == QuestType.Promo;

    /// <summary>The next look at the quest shows the whole way that the player has come.</summary>
    [CheatMethod]
    public static void FromStart() => Bg.C.quest.ResolveCurrentQuest()?.shownPoints = 0;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenCurrentQuest(bool show)
    {
        if (IsCurrentPromoQuest())
            Bg.C.quest.OpenDiceQuest(show, fifo: true);
    }
}
