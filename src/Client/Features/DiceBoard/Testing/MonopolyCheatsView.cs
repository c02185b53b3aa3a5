/*
 * Fills the cheat panel's page for the dice board with buttons and number inputs. The page keeps
 * no state of the board: its buttons call static methods of QuillmarMonopolyTester, which pass the
 * order to the board or to its current communications. The same button can therefore reach the
 * server or the client's made-up answers. Cheats that need a number get a button and an input,
 * joined by IntCheatCommand.
 */
namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The page with cheats for the dice board.</summary>
public sealed class MonopolyCheatsView : BaseCheatsView<BgMonopolyController>
{
    private const int Sides = 6;

    public override string title => "Dice board";

    protected override void Init()
    {
        AddButton("_openMonopoly", QuillmarMonopolyTester.OpenPopup);
        AddButton("_sendMessage_q1", QuillmarMonopolyTester.SendMessage_Q1);
        AddButton("_sendMessage_q3", QuillmarMonopolyTester.SendMessage_Q3);
        AddButton("_sendMessage_q4", QuillmarMonopolyTester.SendMessage_Q4);
        AddButton("_btnPurge", QuillmarMonopolyTester.PurgePlan);
        AddButton("_btnResetLocalFtues", QuillmarMonopolyTester.ResetLocalFtues);
        IntCheatCommand(
            AddButton("_setRolls"),
            AddInput("_diceRollAmountInput"),
            QuillmarMonopolyTester.SetDicesAmount
        );
        IntCheatCommand(
            AddButton("_setBossHealth"),
            AddInput("_bossHealthAmountInput"),
            QuillmarMonopolyTester.SetBossHp
        );
        IntCheatCommand(AddButton("_setTier"), AddInput("_tierOrderInput"), QuillmarMonopolyTester.SetTier);
        IntCheatCommand(
            AddButton("_setGoBarPercent"),
            AddInput("_goBarPercentInput"),
            QuillmarMonopolyTester.SetGoBarFillPercentage
        );
        IntCheatCommand(
            AddButton("_setGoBarItems"),
            AddInput("_goBarItemsInput"),
            QuillmarMonopolyTester.SetGoBarFillWithItems
        );
        for (var value = 1; value <= Sides; value++)
        {
            // A for loop has one variable for all its rounds, and the lambda runs only at the
            // click. Without this copy, all six buttons would roll 7, the value after the last
            // round.
            var next = value;
            AddButton($"_setNextRoll{value}", () => QuillmarMonopolyTester.SetNextDiceValue(next));
        }
    }
}
