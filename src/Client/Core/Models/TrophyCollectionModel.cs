namespace Kestrune.Client.Core;

/// <summary>Trophies.</summary>
public class TrophyCollectionModel { }
