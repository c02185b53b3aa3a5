namespace Kestrune.Client.Features.Quests;

/// <summary>The quests of special occasions, whose views come with them.</summary>
public static class QuestFactory
{
    public static bool IsCurrentPromoQuest() => Bg.C.quest.ResolveCurrentQuest()?.questType == QuestType.Promo;

    public static void OpenCurrentQuest(bool show)
    {
        if (IsCurrentPromoQuest())
            Bg.C.quest.OpenDiceQuest(show, fifo: true);
    }
}
