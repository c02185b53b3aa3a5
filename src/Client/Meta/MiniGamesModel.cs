namespace Kestrune.Client.Meta;

/// <summary>Mini-games.</summary>
public class MiniGamesModel { }
