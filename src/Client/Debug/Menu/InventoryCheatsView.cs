/*
 * Pairs a button with an input for each account cheat and hands the typed number to
 * AdminInventoryTester, which sends it to the server.
 */
namespace Kestrune.Client.Debug;

/// <summary>The page with cheats for the player's account.</summary>
public sealed class InventoryCheatsView : BaseCheatsView
{
    protected override void Init()
    {
        // Arguments are evaluated from left to right, so the button is added before its input.
        IntCheatCommand(AddButton("_setGemsButton"), AddInput("_inputSetGems"), AdminInventoryTester.SetGems);
        // Coins need the long variant, as their balance may exceed the int limit of 2,147,483,647.
        LongCheatCommand(AddButton("_setCoinsButton"), AddInput("_inputSetCoins"), AdminInventoryTester.SetCoins);
        IntCheatCommand(AddButton("_setLevelButton"), AddInput("_inputSetLevel"), AdminInventoryTester.SetLevel);
        IntCheatCommand(
            AddButton("_setUvsLevelButton"),
            AddInput("_inputSetUvsLevel"),
            AdminInventoryTester.SetUvsLevel
        );
        IntCheatCommand(
            AddButton("_setGpsLevelButton"),
            AddInput("_inputSetGpsLevel"),
            AdminInventoryTester.SetGpsLevel
        );
        IntCheatCommand(AddButton("_setXpButton"), AddInput("_inputSetXp"), AdminInventoryTester.SetXp);
        IntCheatCommand(
            AddButton("_setHourlyBonusStageButton"),
            AddInput("_inputSetHourlyBonus"),
            AdminInventoryTester.SetHourlyBonus
        );
    }
}
