namespace Kestrune.Client.Features.Puzzle;

/// <summary>The puzzle's button in the lobby. Its badge says that a piece can be opened.</summary>
public sealed class MetaPuzzleButton : MetaNewsButton;

public sealed class PuzzleTableView : CashInfoCompetitorQuestTableView;
