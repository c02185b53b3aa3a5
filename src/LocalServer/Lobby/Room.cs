namespace Kestrune.LocalServer;

/// <summary>A room of the lobby: a city with its tables.</summary>
public sealed record Room(string Name, IReadOnlyList<Table> Tables);
