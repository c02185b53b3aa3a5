namespace Kestrune.Client.Core;

/// <summary>Races.</summary>
public class RaceCollectionModel { }
