/*
 * Puts FormulaTester's static cheats on buttons: the first four hand the number from the input
 * beside them to the cheat, and the rest run it without one. The names must be unique to a button
 * or input, as they tell which one is meant.
 */
namespace Kestrune.Client.Features.Formula;

/// <summary>The page with cheats for the formula.</summary>
public sealed class FormulaCheatsView : BaseCheatsView<BgFormulaController>
{
    protected override void Init()
    {
        IntCheatCommand(AddButton("_setTierOrderId"), AddInput("_inputTierOrderId"), FormulaTester.SetTierOrderId);
        IntCheatCommand(AddButton("_setMainCurrency"), AddInput("_inputMainCurrency"), FormulaTester.SetMainCurrency);
        IntCheatCommand(
            AddButton("_setMissesBoosterBalance"),
            AddInput("_inputMissesBoosterBalance"),
            FormulaTester.SetMissesBoosterBalance
        );
        IntCheatCommand(
            AddButton("_setStoreItemsBalance"),
            AddInput("_inputStoreItemsBalance"),
            FormulaTester.SetStoreItemsBalance
        );
        AddButton("_btnPurgePlan", FormulaTester.PurgePlan);
        AddButton("_openPopup", FormulaTester.OpenPopup);
        AddButton("_closePopup", FormulaTester.ClosePopup);
        // TestFormulaComms answers this cheat, the next one and the four with numbers with
        // NeedsServerException, so they work just with the server's answers.
        AddButton("_almostCompleteTier", FormulaTester.AlmostCompleteTier);
        AddButton("_getTierSolution", FormulaTester.GetTierSolution);
        AddButton("_resetFtue", FormulaTester.ResetAllFtues);
    }
}
