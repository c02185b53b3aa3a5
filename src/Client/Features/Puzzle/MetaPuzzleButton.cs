namespace Kestrune.Client.Features.Puzzle;

/// <summary>The picture puzzle in the lobby. Its badge says that a piece can be opened.</summary>
public sealed class MetaPuzzleButton : MetaButtonBase
{
    protected override void UpdateIndicator() => indicator.UpdateIndicator("!", controller.indicatorCount > 0);
}

public sealed class PuzzleTableView : CashInfoCompetitorQuestTableView;
