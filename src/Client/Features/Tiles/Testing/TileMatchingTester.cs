namespace Kestrune.Client.Features.Tiles;

/// <summary>
/// The rows of tile matching in the cheat panel. Tiles are written by their letter and number: "C1" to "C5" are fruits, "W" is a
/// twin, "B2" fills two points of the booster bar, "I2" brings two stars, "G" is a gift and "E" a free place.
/// </summary>
[CheatClass("Tile matching")]
public sealed class TileMatchingTester : FeatureTester<TileMatchingTester>
{
    /// <summary>The seconds after a cheat before the server is asked for the changed state.</summary>
    private const float CHEAT_TIMER_DELAY = 0.75f;

    /// <summary>The seconds between the cheat that fills the bar and the one that prepares its last tile.</summary>
    private const float LastTileDelay = 0.95f;

    /// <summary>The places of the bar, with the one that a booster opens.</summary>
    private const int AllPlaces = 8;

    private static BaseTileMatchingController controller => Bg.C.tileMatching;

    private static ITileMatchingCommunications Comms => controller.comms;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup() => controller.OpenPopup();

    [CheatMethod]
    public static void ClosePopup() => controller.ExitFeature();

    [CheatMethod(ClosesPanel = true)]
    public static void OpenInfoPopup() => controller.OpenInfo();

    /// <summary>Shows tile matching in another skin, which is named by its folder.</summary>
    [CheatMethod]
    public static void SimlateLocalBundle(string folder) => controller.SimulateLocalBundle(folder);

    [CheatMethod]
    public static void SendGetPlanCommand() => Comms.SendGetTileMatchingPlanCommand();

    [CheatMethod]
    public static void SendGetPlanProgressCommand() => Comms.SendGetTileMatchingPlanProgressCommand();

    [CheatMethod]
    public static void SendGetTablesConfigCommand() => Comms.SendGetTableConfigCommand();

    [CheatMethod]
    public static void PurgePlan()
    {
        Comms.PurgePlan();
        Timer.Delay(CHEAT_TIMER_DELAY, SendGetPlanCommand);
        UpdateProgressIfInLounge(2 * CHEAT_TIMER_DELAY);
    }

    [CheatMethod]
    public static void ResetAllFtues() => controller.ResetAllFtues();

    [CheatMethod]
    public static void ResetMainFtue() => controller.ResetMainFtueSaveKey();

    [CheatMethod]
    public static void ResetNewTileFtues() => controller.ResetNewTileFtues();

    [CheatMethod]
    public static void ResetMatchThreeFtue() => controller.ResetMatchThreeFtue();

    [CheatMethod]
    public static void SetMainCurrency(int currency) => Change(() => Comms.SetMainCurrency(currency));

    [CheatMethod]
    public static void SetBoosterBalanceHammer(int amount) => Change(() => Comms.SetBoosterBalanceHammer(amount));

    [CheatMethod]
    public static void SetBoosterBalanceTwin(int amount) => Change(() => Comms.SetBoosterBalanceTwin(amount));

    [CheatMethod]
    public static void SetBoosterBalancePlusOne(int amount) => Change(() => Comms.SetBoosterBalancePlusOne(amount));

    /// <summary>Sets how many items games have brought in this plan.</summary>
    [CheatMethod]
    public static void SetInGameItems(int amount) => Change(() => Comms.SetInGameItems(amount));

    [CheatMethod]
    public static void SetBoosterBarPoints(int amount) => Change(() => Comms.SetBoosterBarPoints(amount));

    /// <param name="boosterType">The booster: "TB" for the hammer, "TW" for the twin, "TX" for another place in the bar.</param>
    [CheatMethod]
    public static void SetBoosterBarGood(string boosterType) => Change(() => Comms.SetBoosterBarGood(boosterType));

    /// <summary>Sets how many stars the player has in the current tier.</summary>
    [CheatMethod]
    public static void SetTierBarItems(int amount) => Change(() => Comms.SetTierBarItems(amount));

    /// <summary>Puts the player at the beginning of the tier with this number, from 1.</summary>
    [CheatMethod]
    public static void SetTier(int tier) => Change(() => Comms.SetTier(tier));

    [CheatMethod]
    public static void SetTilesContainer(string tilesContainer) =>
        Change(() =>
            Comms.SetTilesContainer(tilesContainer, controller.isExtraTileEnabled, controller.currentMomentumValue)
        );

    /// <param name="momentumValue">The factor by which the momentum multiplies stars.</param>
    [CheatMethod]
    public static void SetMomentum(int momentumValue) => Change(() => Comms.SetMomentum(momentumValue));

    /// <summary>Makes the given tile the one that the player draws next.</summary>
    [CheatMethod]
    public static void FlipRiggedTile(string tile) => Change(() => Comms.FlipRiggedTile(tile));

    [CheatMethod]
    public static void NextTileFruit1() => FlipRiggedTile("C1");

    [CheatMethod]
    public static void NextTileFruit2() => FlipRiggedTile("C2");

    [CheatMethod]
    public static void NextTileFruit3() => FlipRiggedTile("C3");

    [CheatMethod]
    public static void NextTileTwin() => FlipRiggedTile("W");

    [CheatMethod]
    public static void NextTileBooster() => FlipRiggedTile("B2");

    [CheatMethod]
    public static void NextTileMinijackpot() => FlipRiggedTile("I2");

    [CheatMethod]
    public static void NextTileGood() => FlipRiggedTile("G");

    [CheatMethod]
    public static void SetAlmostCompleteTier() => Change(Comms.SetAlmostCompleteTier);

    [CheatMethod]
    public static void SetAlmostCompletePlan() => Change(Comms.SetAlmostCompletePlan);

    /// <summary>
    /// Fills the bar except for one place. If the lounge is open, the next draw fills that place without a match.
    /// </summary>
    [CheatMethod]
    public static void FillContainer()
    {
        // The bar isn't known before the lounge was first opened.
        var all = controller.tilesCount > 0 ? controller.tilesCount : AllPlaces;
        var places = all - (controller.isExtraTileEnabled ? 0 : 1);
        var tiles = Enumerable.Range(0, Math.Max(0, places - 1)).Select(place => $"C{place / 2 + 1}");
        SetTilesContainer(string.Join(',', tiles.Append("E")));
        if (controller.isLoungeOpen)
            Timer.Delay(LastTileDelay, () => FlipRiggedTile($"C{(places - 1) / 2 + 1}"));
    }

    private static void Change(Action cheat)
    {
        cheat();
        UpdateProgressIfInLounge(CHEAT_TIMER_DELAY);
    }

    private static void UpdateProgressIfInLounge(float delay)
    {
        if (controller.isLoungeOpen)
            Timer.Delay(delay, SendGetPlanProgressCommand);
    }
}
