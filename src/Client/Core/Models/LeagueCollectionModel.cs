namespace Kestrune.Client.Core;

/// <summary>Leagues.</summary>
public class LeagueCollectionModel { }
