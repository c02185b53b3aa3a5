namespace Kestrune.Client.Features.Quests;

/// <summary>Opens the quests of special occasions, which have views of their own.</summary>
[CheatClass("New Quests")]
public static class QuestFactory
{
    public static bool IsCurrentPromoQuest() => Bg.C.quest.ResolveCurrentQuest()?.questType == QuestType.Promo;

    /// <summary>Lets the quest's popup animate the player's progress from the first stage when it opens next.</summary>
    [CheatMethod]
    public static void FromStart() => Bg.C.quest.ResolveCurrentQuest()?.shownPoints = 0;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenCurrentQuest(bool show)
    {
        if (IsCurrentPromoQuest())
            Bg.C.quest.OpenDiceQuest(show, fifo: true);
    }
}
