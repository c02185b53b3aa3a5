namespace Kestrune.Client.Meta;

/// <summary>Dice quests; none is active.</summary>
public class DiceQuestController { }
