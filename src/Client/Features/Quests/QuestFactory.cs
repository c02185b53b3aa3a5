namespace Kestrune.Client.Features.Quests;

/// <summary>Cheats for the quests of special occasions, whose bundles have their views.</summary>
[CheatClass("New Quests")]
public static class QuestFactory
{
    public static bool IsCurrentPromoQuest() => Bg.C.quest.ResolveCurrentQuest()?.questType == QuestType.Promo;

    /// <summary>Lets the quest show the player's whole way when it is opened next.</summary>
    [CheatMethod]
    public static void FromStart() => Bg.C.quest.ResolveCurrentQuest()?.shownPoints = 0;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenCurrentQuest(bool show)
    {
        if (IsCurrentPromoQuest())
            Bg.C.quest.OpenDiceQuest(show, fifo: true);
    }
}
