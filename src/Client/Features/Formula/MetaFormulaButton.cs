namespace Kestrune.Client.Features.Formula;

/// <summary>The formula in the lobby. It says whether there are guesses, not how many.</summary>
public sealed class MetaFormulaButton : MetaButtonBase
{
    protected override void UpdateIndicator() => indicator.UpdateIndicator("!", controller.indicatorCount > 0);
}

public sealed class FormulaTableView : CashInfoCompetitorQuestTableView;
