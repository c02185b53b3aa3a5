namespace Kestrune.LocalServer.Features;

/// <summary>How games of backgammon bring rolls for a feature with a board of its own.</summary>
/// <param name="Welcome">The rolls that everybody gets at the beginning of a plan.</param>
/// <param name="Points">The points of the backgammon board on which items lie when a game begins.</param>
/// <param name="Bar">How many items fill the bar.</param>
/// <param name="Rolls">The rolls that a full bar brings.</param>
public sealed record RollSource(int Welcome, int[] Points, TableRewards Rewards, int Bar, int Rolls);
