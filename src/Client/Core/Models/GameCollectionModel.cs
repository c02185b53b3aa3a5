namespace Kestrune.Client.Core;

/// <summary>Table, kind and origin of the current game.</summary>
public class GameCollectionModel { }
