/*
 * Builds a page of the cheat panel on which each button runs a method of BingoTester. Init adds
 * the controls and pairs a button with an input or a dropdown where the cheat needs a value. The
 * two dropdowns yield only a position, which small helper methods translate into a booster id or a
 * good through one shared array.
 */
namespace Kestrune.Client.Features.Bingo;

/// <summary>The page with cheats for the bingo.</summary>
public sealed class BingoCheatsView : BaseCheatsView<BgBingoController>
{
    /// <summary>
    /// The order must match the booster texts in both dropdowns, because a choice is looked up here
    /// by its position. Reordering only one side would make a cheat set a different booster than
    /// the one shown.
    /// </summary>
    private static readonly int[] Boosters =
    [
        GoodBingoBooster.BOOSTER_BLOCK_BREAKER_ID,
        GoodBingoBooster.BOOSTER_JOKER_ID,
        GoodBingoBooster.BOOSTER_MAGNET_ID,
    ];

    protected override void Init()
    {
        AddButton("_sendMessage_h1", BingoTester.SendMessage_H1);
        AddButton("_sendMessage_h2", BingoTester.SendMessage_H2);
        AddButton("_btnResetMainFtue", BingoTester.ResetMainFtue);
        AddButton("_btnResetLocalFtues", BingoTester.ResetLocalFtues);
        AddButton("_btnOpenPopup", BingoTester.OpenPopup);
        AddButton("_btnClosePopup", BingoTester.ClosePopup);
        AddButton("_btnPurge", BingoTester.PurgePlan);
        IntCheatCommand(AddButton("_setBingoItems"), AddInput("_inputSetBingoItems"), BingoTester.SetBingoItems);
        IntCheatCommandThatRequiresID(
            AddButton("_btnSetBingoBooster"),
            AddDropdown("_dropDownBingoType", "block breaker", "joker", "magnet"),
            GetBingoBoosterID,
            AddInput("_inputSetBingoBooster"),
            BingoTester.SetBingoBooster
        );
        StringCheatCommand(AddButton("_btnDrawBalls"), AddInput("_inputDrawBalls"), BingoTester.DrawBalls);
        IntCheatCommand(
            AddButton("_btnSetDuplicationBarProgression"),
            AddInput("_inputDuplicationProgression"),
            BingoTester.SetDuplicationBarPoints
        );
        // This list starts with "crate", so its boosters stand one position later than in the
        // array: "joker" is choice 2 and is found at Boosters[1].
        DropdownCheatCommand(
            AddButton("_btnSetNextDuplication"),
            AddDropdown("_dropdownSetNextDuplication", "crate", "block breaker", "joker", "magnet"),
            GetDuplicationBoosterData,
            BingoTester.SetCurrentDuplicationBooster
        );
        StringCheatCommand(AddButton("_btnAwardTier"), AddInput("_inputAwardTier"), BingoTester.AwardTiers);
    }

    private static int GetBingoBoosterID(Dropdown dropdown) => Boosters[dropdown.Value];

    /// <summary>The good that is chosen in the list: a crate, or one of the boosters.</summary>
    private static (string Type, int Id) GetDuplicationBoosterData(Dropdown dropdown) =>
        dropdown.Value == 0
            ? (GoodFake.CODE, BingoGoodsExtension.BOOSTER_CRATE)
            : (GoodBingoBooster.CODE, Boosters[dropdown.Value - 1]);
}
