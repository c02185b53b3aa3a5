namespace Kestrune.Client.Meta;

/// <summary>The quests of special occasions; there is none.</summary>
public static class QuestFactory
{
    public static bool IsCurrentPromoQuest() => false;

    public static void OpenCurrentQuest(bool show) { }
}
