namespace Kestrune.Client.Features.Puzzle;

/// <summary>Picture puzzles; no plan is active.</summary>
public class BgPuzzleController { }
