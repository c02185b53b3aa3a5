namespace Kestrune.Client.Features.BattlePass;

/// <summary>
/// The cheats for the battle passes. Most take the type of a pass: 14 is the main one; 5, 7, 8, 10 and 11 are those of the
/// picker, the dice board, the bingo, snakes and ladders, and the village.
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
    public static void SetGetInGameAwards() => Pass.SendGetInGameAwardCommand();

    [CheatMethod]
    public static void SendGetTablesPlan() => Pass.SendGetTableConfigCommand();

    /// <summary>
    /// Gives a feature a copy of the main pass, in this client only, so that the feature's lounge shows its pass button.
    /// </summary>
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

    /// <summary>
    /// Unlocks the premium side of the open pass and pays ten keys, as if it had been bought, in this client only.
    /// </summary>
    [CheatMethod(ClosesPanel = true)]
    public static void InvokeOnPurchase() =>
        Pass.OnPurchaseSuccessfullFromLounge(
            new(new GoodBattlepass(10, BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN))
        );

    /// <summary>Shows keys as if the running game had just brought them, in this client only.</summary>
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
    /// <param name="FtueState">1 to mark the introduction as seen; any other number to mark it as not seen.</param>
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

    /// <summary>Ends the plan of a pass. Rewards that weren't claimed can then be collected at its button.</summary>
    [CheatMethod]
    public static void EndPlan(int featureType) =>
        Cheat(BattlepassDebugCommand.EndPlan(featureType), () => Pass.OnPlanEnd(featureType));

    /// <summary>Shows a pass without a server, as if it ran or had ended.</summary>
    /// <param name="planType">The type of the pass.</param>
    /// <param name="endPlan">Whether the pass has ended.</param>
    /// <param name="endPlanGoods">Whether rewards were left unclaimed.</param>
    /// <param name="endPlanVault">Whether there is something in the vault.</param>
    [CheatMethod(ClosesPanel = true)]
    public void OpenPopupLocally(int planType, bool endPlan, bool endPlanGoods, bool endPlanVault)
    {
        if (!useMockData)
            ToggleMockData();
        foreach (var mock in Bg.C.comms.mocks.OfType<TestBattlepassComms>())
            mock.SetTestPlanInGrace(endPlan, endPlanGoods, endPlanVault);
        Pass.SendGetPlanCommand(planType);
        Timer.Delay(Refresh, () => OpenPopup(planType));
    }

    /// <summary>Asks for the main pass and all others that the client knows, since the mock may have described them.</summary>
    protected override void OnMockDataValueChanged() =>
        Pass
            .model.planTypes.Union([BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN])
            .ToList()
            .ForEach(Pass.SendGetPlanCommand);

    /// <summary>Sends a cheat, and then asks the server for the changed pass.</summary>
    private static void Change(int planType, MMessage cheat) => Cheat(cheat, () => Pass.SendGetPlanCommand(planType));
}
