/*
 * Wires the buttons, inputs and dropdowns of a cheat page to the static methods of
 * TileMatchingTester. Init does the wiring, and two tables supply the boosters and tiles that it
 * offers. The page keeps no game state: cheats that change the balance, bar or tier go on to the
 * tester, which sends them and, if the lounge is open, asks for the progress again 0.75 seconds
 * later.
 */
namespace Kestrune.Client.Features.Tiles;

/// <summary>The page with cheats for tile matching.</summary>
public sealed class TileMatchingCheatsView : BaseCheatsView<BgTileMatchingController>
{
    /// <summary>
    /// Both booster dropdowns select a row by its position, so one row must keep the name, code and
    /// setter of the same booster together.
    /// </summary>
    private readonly (string Name, string Code, Action<int> SetBalance)[] _boostersData =
    [
        ("hammer", "TB", TileMatchingTester.SetBoosterBalanceHammer),
        ("twin", "TW", TileMatchingTester.SetBoosterBalanceTwin),
        ("plusOne", "TX", TileMatchingTester.SetBoosterBalancePlusOne),
    ];

    private readonly (string Name, string Code)[] _tilesData =
    [
        ("Lemon", "C1"),
        ("Watermelon", "C2"),
        ("grape", "C3"),
        ("twin", "W"),
        ("booster", "B2"),
        ("minijackpot", "I2"),
        ("good", "G"),
    ];

    /// <summary>
    /// Keeps the order of _boostersData, because the chosen position is used as an index into it: 1
    /// gives "twin", "TW" and its setter.
    /// </summary>
    private string[] BoosterNames => [.. _boostersData.Select(booster => booster.Name)];

    protected override void Init()
    {
        AddButton("_purgePlan", TileMatchingTester.PurgePlan);
        AddButton("_openPopup", TileMatchingTester.OpenPopup);
        AddButton("_closePopup", TileMatchingTester.ClosePopup);
        AddButton("_resetAllFtues", TileMatchingTester.ResetAllFtues);
        AddButton("_resetMainFtue", TileMatchingTester.ResetMainFtue);
        AddButton("_resetMatchThreeFtue", TileMatchingTester.ResetMatchThreeFtue);
        AddButton("_resetNewTileFtue", TileMatchingTester.ResetNewTileFtues);
        AddButton("_almostCompleteTier", TileMatchingTester.SetAlmostCompleteTier);
        AddButton("_almostCompletePlan", TileMatchingTester.SetAlmostCompletePlan);
        AddButton("_fillContainer", TileMatchingTester.FillContainer);
        IntCheatCommand(
            AddButton("_setMainCurrencyBalance"),
            AddInput("_inputMainCurrencyBalance"),
            TileMatchingTester.SetMainCurrency
        );
        IntCheatCommand(
            AddButton("_setTierBarItems"),
            AddInput("_inputTierBarItems"),
            TileMatchingTester.SetTierBarItems
        );
        // The dropdown yields a setter instead of an id, and the last function calls it with the
        // number entered.
        IntCheatCommandThatRequiresID(
            AddButton("_setBoosterBalance"),
            AddDropdown("_boosterBalanceDropdown", BoosterNames),
            dropdown => _boostersData[dropdown.Value].SetBalance,
            AddInput("_inputSetBoosterBalance"),
            (setBalance, balance) => setBalance(balance)
        );
        // Takes the factor for the stars, not the step of the momentum.
        IntCheatCommand(AddButton("_setMomentum"), AddInput("_inputSetMomentum"), TileMatchingTester.SetMomentum);
        IntCheatCommand(AddButton("_setTier"), AddInput("_inputSetTier"), TileMatchingTester.SetTier);
        IntCheatCommand(
            AddButton("_setBoosterBarPoints"),
            AddInput("_inputSetBoosterBarPoints"),
            TileMatchingTester.SetBoosterBarPoints
        );
        StringCheatCommand(
            AddButton("_setTilesContainer"),
            AddInput("_inputSetTilesContainer"),
            TileMatchingTester.SetTilesContainer
        );
        DropdownCheatCommand(
            AddButton("_setBoosterBarBooster"),
            AddDropdown("_boosterBarDropdown", BoosterNames),
            dropdown => _boostersData[dropdown.Value].Code,
            TileMatchingTester.SetBoosterBarGood
        );
        // These buttons only decide the next draw; the player must still draw the tile.
        foreach (var (name, code) in _tilesData)
            AddButton(name, () => TileMatchingTester.FlipRiggedTile(code));
    }
}
