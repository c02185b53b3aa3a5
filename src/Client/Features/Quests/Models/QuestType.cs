namespace Kestrune.Client.Features.Quests;

/// <summary>The kinds of quests, by their names in messages.</summary>
public class QuestType : Enumeration
{
    public static readonly QuestType Dice = new("D");
    public static readonly QuestType Saga = new("S");
    public static readonly QuestType Board = new("B");
    public static readonly QuestType Cannon = new("C");
    public static readonly QuestType Promo = new("N");

    private QuestType(string name)
        : base(name) { }
}
