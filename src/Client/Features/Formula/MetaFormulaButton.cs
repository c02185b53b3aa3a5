namespace Kestrune.Client.Features.Formula;

/// <summary>The formula's button in the lobby. Its badge says that there are guesses, not how many.</summary>
public sealed class MetaFormulaButton : MetaNewsButton;

public sealed class FormulaTableView : CashInfoCompetitorQuestTableView;

/// <summary>The formula's panel in games, in which the sum of the dice counts.</summary>
public sealed class FormulaGamePanelView : AwardGamePanelView
{
    protected override int gameEventId => GameController.IN_GAME_EVENT_SUM_DICE;
}

public sealed class FormulaItemIcon() : BaseQuestItemIcon("formula");
