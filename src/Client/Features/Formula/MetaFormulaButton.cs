namespace Kestrune.Client.Features.Formula;

/// <summary>The formula's button in the lobby. Its badge says whether there are guesses, not how many.</summary>
public sealed class MetaFormulaButton : MetaNewsButton;

/// <summary>Marks a table whose games fill the formula's bar.</summary>
public sealed class FormulaTableView : CashInfoCompetitorQuestTableView;

/// <summary>The formula's panel in games. The sum of the rolled dice fills its bar.</summary>
public sealed class FormulaGamePanelView : AwardGamePanelView
{
    protected override int gameEventId => GameController.IN_GAME_EVENT_SUM_DICE;
}

/// <summary>The picture of what games bring for the formula.</summary>
public sealed class FormulaItemIcon() : BaseQuestItemIcon("formula");
