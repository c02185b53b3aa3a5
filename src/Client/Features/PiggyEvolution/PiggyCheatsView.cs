/*
 * Connects the page's buttons with PiggyEvolutionTester: two run their command directly, while the
 * tier and the fill rate take a whole number from an input field.
 */
namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>The page with cheats for the piggy bank.</summary>
public sealed class PiggyCheatsView : BaseCheatsView
{
    protected override void Init()
    {
        AddButton("_sendMessage_k1", PiggyEvolutionTester.SendMessage_K1);
        IntCheatCommand(AddButton("_btnSetPiggyTier"), AddInput("_piggyLevelInput"), PiggyEvolutionTester.SetPiggyTier);
        IntCheatCommand(AddButton("_btnSetFillRate"), AddInput("_fillRateInput"), PiggyEvolutionTester.SetFillRate);
        AddButton("_btnPurge", PiggyEvolutionTester.PurgePlan);
    }
}
