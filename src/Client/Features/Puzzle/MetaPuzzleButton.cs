namespace Kestrune.Client.Features.Puzzle;

/// <summary>The puzzle's button in the lobby. Its badge says that a piece can be opened.</summary>
public sealed class MetaPuzzleButton : MetaNewsButton;

/// <summary>Marks a table whose games count for the puzzle.</summary>
public sealed class PuzzleTableView : CashInfoCompetitorQuestTableView;
