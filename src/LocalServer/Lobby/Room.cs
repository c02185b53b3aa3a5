namespace Kestrune.LocalServer;

/// <summary>A city with its three tables.</summary>
public sealed record Room(string Name, IReadOnlyList<Table> Tables);
