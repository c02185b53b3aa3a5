namespace Kestrune.Client.Features.Formula;

/// <summary>The formula in the lobby. It says whether there are guesses, not how many.</summary>
public sealed class MetaFormulaButton : MetaNewsButton;

public sealed class FormulaTableView : CashInfoCompetitorQuestTableView;

/// <summary>The formula during a game, in which the sum of the dice counts.</summary>
public sealed class FormulaGamePanelView : AwardGamePanelView
{
    protected override int gameEventId => GameController.IN_GAME_EVENT_SUM_DICE;
}

public sealed class FormulaItemIcon() : BaseQuestItemIcon("formula");
