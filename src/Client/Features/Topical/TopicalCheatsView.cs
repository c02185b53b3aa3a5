/*
 * Binds the buttons of the cheat page, by their names in the view, to the static methods of
 * TopicalTester, which do the work.
 */
namespace Kestrune.Client.Features.Topical;

/// <summary>The page with cheats for the topical event.</summary>
public sealed class TopicalCheatsView : BaseCheatsView<BgTopicalController>
{
    protected override void Init()
    {
        AddButton("_openTopical", TopicalTester.OpenPopup);
        AddButton("_sendMessage_pa", TopicalTester.SendMessage_PA);
        AddButton("_sendMessage_pc", TopicalTester.SendMessage_PC);
        AddButton("_sendMessage_pd", TopicalTester.SendMessage_PD);
        AddButton("_btnPurgeTopical", TopicalTester.PurgeTopical);
        AddButton("_btnResetItems", TopicalTester.ResetItem);
        AddButton("_btnResetFtue", TopicalTester.ResetFtue);
        // The amount from the input becomes the int argument of AddItems, which acts on the active
        // plan, or on plan 1 while none is known.
        IntCheatCommand(AddButton("_btnAddTopicalItem"), AddInput("_topicalItemsAmountInput"), TopicalTester.AddItems);
        IntCheatCommand(
            AddButton("_btnAddHeartsProgress"),
            AddInput("_heartsProgressAmountInput"),
            TopicalTester.AddHeartsProgress
        );
    }
}
