namespace Kestrune.Client.Features.Events;

/// <summary>Picture puzzles; no plan is active.</summary>
public class BgPuzzleController { }
