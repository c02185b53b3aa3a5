/*
 * Ties the page's buttons and inputs, known by their names, to the static cheats of SnlTester. A
 * plain button calls its cheat directly, while the others are joined to an input that supplies the
 * argument.
 */
namespace Kestrune.Client.Features.Snakes;

/// <summary>The page with cheats for snakes and ladders.</summary>
public sealed class SnLCheatsView : BaseCheatsView<BgSnLController>
{
    private const int Sides = 6;

    protected override void Init()
    {
        AddButton("_openPopup", SnlTester.OpenPopup);
        AddButton("_sendMessage_z1", SnlTester.SendPlanRequest);
        AddButton("_sendMessage_z4", SnlTester.SendProgressRequest);
        AddButton("_sendMessage_z6", SnlTester.SendExclusiveProgressRequest);
        AddButton("_btnPurge", SnlTester.PurgePlan);
        IntCheatCommand(AddButton("_setRegularRolls"), AddInput("_rollAmountInput"), SnlTester.SetRollAmountRegular);
        var regularTier = AddButton("_setRegularTier");
        // Both tier buttons read this one input, so it is added once and kept.
        var tier = AddInput("_tierOrderInput");
        IntCheatCommand(regularTier, tier, SnlTester.SetTierRegular);
        IntCheatCommand(AddButton("_setExclusiveTier"), tier, SnlTester.SetTierExclusive);
        IntCheatCommand(AddButton("_setTileIndex"), AddInput("_tileIndexInput"), SnlTester.SetPlayerTileIndex);
        IntCheatCommand(
            AddButton("_setExclusiveBalance"),
            AddInput("_exclusiveBalanceInput"),
            SnlTester.SetExclusiveItemBalance
        );
        IntCheatCommand(
            AddButton("_setRandomGoodBalance"),
            AddInput("_randomGoodBalanceInput"),
            SnlTester.SetRandomGoodItemBalance
        );
        IntCheatCommand(AddButton("_setDiceMania"), AddInput("_diceManiaInput"), SnlTester.SetDiceManiaBalance);
        // Takes text rather than a number, because the cheat itself splits a list such as 2,5,5,1.
        StringCheatCommand(AddButton("_setNextDiceMania"), AddInput("_nextDiceManiaInput"), SnlTester.SetNextDiceMania);
        for (var value = 1; value <= Sides; value++)
        {
            // The lambdas would share the loop's variable, which is 7 after the last pass; the
            // copy keeps each button's own number.
            var next = value;
            AddButton($"_setNextRoll{value}", () => SnlTester.SetNextDiceValue(next));
        }
    }
}
