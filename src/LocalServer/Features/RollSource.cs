namespace Kestrune.LocalServer.Features;

/// <summary>How games bring rolls.</summary>
/// <param name="Welcome">Rolls that everybody begins a plan with.</param>
/// <param name="Points">Of the backgammon board, on which items lie when a game begins.</param>
/// <param name="Bar">Items that fill the bar.</param>
/// <param name="Rolls">What a full bar brings.</param>
public sealed record RollSource(int Welcome, int[] Points, TableRewards Rewards, int Bar, int Rolls);
