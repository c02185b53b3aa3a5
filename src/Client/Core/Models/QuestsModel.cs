namespace Kestrune.Client.Core;

/// <summary>Dice quests.</summary>
public class QuestsModel { }
