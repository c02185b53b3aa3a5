namespace Kestrune.Client.Features.BattlePass;

/// <summary>
/// The rows of the passes in the cheat panel. Each takes the type of a pass: 14 is the main one; 5, 7, 8, 10 and 11 are those of
/// the picker, the dice board, the bingo, snakes and ladders, and the village.
/// </summary>
[CheatClass("Battlepass")]
public sealed class BattlepassTester : FeatureTester<BattlepassTester, TestBattlepassComms>
{
    private static BgBattlepassController Pass => Bg.C.battlepass;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup(int planType) => Pass.TryOpenFeatureBattlepass(planType, addToQueue: false);

    [CheatMethod(ClosesPanel = true)]
    public static void OpenOffer(int planType) => Pass.SendOpenOfferCommand(planType);

    [CheatMethod(ClosesPanel = true)]
    public static void ClosePopup() => Pass.ExitFeature();

    [CheatMethod]
    public static void SendGetPlan(int planType) => Pass.SendGetPlanCommand(planType);

    [CheatMethod]
    public static void SendGetPlanProgress(int planType) => Pass.SendGetProgressCommand(planType);

    [CheatMethod]
    public static void SendGetTablesPlan() => Pass.SendGetTableConfigCommand();

    /// <summary>The lounge of this type shows the way to a pass, as if players had one there.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void PlaceFeatureButton(int planType)
    {
        if (Pass.model.GetPlanByType(BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN) is { } main)
            Pass.OnPlanMessageRecieved(
                new()
                {
                    planId = main.planId,
                    planType = planType,
                    planDuration = main.planRemainingSeconds,
                    graceDuration = main.graceDuration,
                    itemsThreshold = main.itemsThreshold,
                    assetPaths = main.assetPaths,
                    packageId = main.packageId,
                    externalPackageId = main.externalPackageId,
                }
            );
    }

    /// <summary>The open pass believes that its premium side was bought, with ten keys.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void InvokeOnPurchase() =>
        Pass.OnPurchaseSuccessfullFromLounge(
            new(new GoodBattlepass(10, BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN))
        );

    /// <summary>Something in the running game has brought so many keys, as far as this client knows.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void ShowInGameAward(int gameEvent, int keys)
    {
        if (Pass.model.GetPlanByType(BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN) is { } plan)
            Pass.OnInGameAwardMessageRecieved(
                new()
                {
                    gameId = Bg.M.game.gameId,
                    gameEventId = gameEvent,
                    awardedItems = keys,
                    numOfItemsAwardedDuringGame = keys,
                    itemsBalance = plan.itemsBalance + keys,
                    itemsThreshold = plan.itemsThreshold,
                }
            );
    }

    /// <param name="featureType">The type of the pass.</param>
    /// <param name="FtueState">1 when the first steps count as seen.</param>
    [CheatMethod]
    public static void PurgePlan(int featureType, int FtueState)
    {
        SetFTUEState(FtueState);
        Cheat(BattlepassDebugCommand.PurgePlan(featureType), () => Pass.SendGetPlanCommand(featureType));
    }

    [CheatMethod]
    public static void SetFTUEState(int state) =>
        Pass.baseFeature.SaveKeyValue(BaseBattlepassController.SAVE_KEY_FTUE, state == 1);

    [CheatMethod]
    public static void SetBalance(int featureType, int quantity) =>
        Change(featureType, BattlepassDebugCommand.SetBalance(featureType, quantity));

    [CheatMethod]
    public static void SetStage(int featureType, int quantity) =>
        Change(featureType, BattlepassDebugCommand.SetStage(featureType, quantity));

    [CheatMethod]
    public static void SetPremium(int featureType, bool isPremium) =>
        Change(featureType, BattlepassDebugCommand.SetPremium(featureType, isPremium));

    /// <summary>What wasn't claimed waits at the button.</summary>
    [CheatMethod]
    public static void EndPlan(int featureType) =>
        Cheat(BattlepassDebugCommand.EndPlan(featureType), () => Pass.OnPlanEnd(featureType));

    /// <summary>Shows the main pass without a server, also as if it had ended.</summary>
    /// <param name="endPlan">It has.</param>
    /// <param name="endPlanGoods">Rewards were left unclaimed.</param>
    /// <param name="endPlanVault">There was something in the vault.</param>
    [CheatMethod(ClosesPanel = true)]
    public void OpenPopupLocally(bool endPlan, bool endPlanGoods, bool endPlanVault)
    {
        if (!useMockData)
            ToggleMockData();
        foreach (var mock in Bg.C.comms.mocks.OfType<TestBattlepassComms>())
            mock.SetTestPlanInGrace(endPlan, endPlanGoods, endPlanVault);
        Pass.SendGetPlanCommand(BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN);
        Timer.Delay(Refresh, () => OpenPopup(BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN));
    }

    protected override void OnMockDataValueChanged() =>
        Pass.SendGetPlanCommand(BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN);

    /// <summary>With the plan an open lounge asks for the rest by itself.</summary>
    private static void Change(int planType, MMessage cheat) => Cheat(cheat, () => Pass.SendGetPlanCommand(planType));
}
