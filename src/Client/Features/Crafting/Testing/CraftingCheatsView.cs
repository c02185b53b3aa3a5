/*
 * Ties the buttons and input fields of the cheat page to the static methods of CraftingTester,
 * which send the cheats through the village's present communications. The page itself keeps no
 * state.
 */
namespace Kestrune.Client.Features.Crafting;

/// <summary>The page with cheats for the village.</summary>
public sealed class CraftingCheatsView : BaseCheatsView<BgCraftingController>
{
    protected override void Init()
    {
        AddButton("_sendMessage_J1", CraftingTester.SendPlanRequest);
        AddButton("_sendMessage_J3", CraftingTester.SendProgressRequest);
        AddButton("_OpenPopupButton", CraftingTester.OpenPopup);
        AddButton("_ClosePopupButton", CraftingTester.ClosePopup);
        AddButton("_purgeButton", CraftingTester.PurgePlan);
        AddButton("_completeTierButton", CraftingTester.AlmostCompleteUserTier);
        AddButton("_resetFTUEButton", CraftingTester.ResetMainFtue);
        AddButton("_resumeActionCenter", CraftingTester.SendResumeActionCenter);
        AddButton("_stopActionCenter", CraftingTester.SendStopActionCenter);
        AddButton("_sendRunBackgroundAction", CraftingTester.SendRunBackgroundAction);
        // The typed number becomes the new balance and isn't added to the old one: 3 leaves the
        // player with 3 shields. The same holds for the tokens and spins below.
        IntCheatCommand(AddButton("_setUserShields"), AddInput("_inputSetUserShields"), CraftingTester.AddShields);
        LongCheatCommand(
            AddButton("_setCraftingTokensButton"),
            AddInput("_inputSetCraftingTokens"),
            CraftingTester.AddItems
        );
        LongCheatCommand(
            AddButton("_setSlotSpinsButton"),
            AddInput("_inputSetSlotSpinsTokens"),
            CraftingTester.AddSpins
        );
        IntCheatCommand(AddButton("_SetTier"), AddInput("_inputTierOrderId"), CraftingTester.SetTier);
        // The stake comes first and the prize second. Both are whole numbers, so the compiler
        // wouldn't notice a swap: 2 and 5 stake two spins and bring an attack.
        TwoIntsCheatCommands(
            AddButton("_spinSlots"),
            AddInput("_inputMultiplier"),
            AddInput("_inputGoodIndex"),
            CraftingTester.SpinSlots
        );
    }
}
