namespace Kestrune.Client.Features.Crafting;

/// <summary>The village's rows in the cheat panel. Buildings are counted from 0, villages from 1.</summary>
[CheatClass("Village")]
public sealed class CraftingTester : FeatureTester<CraftingTester>
{
    private static readonly string[] LocalFtues =
    [
        CraftingFtueViewHandler.LOCAL_FTUE_KEY_ATTACK,
        CraftingFtueViewHandler.LOCAL_FTUE_KEY_RAID,
        CraftingFtueViewHandler.LOCAL_FTUE_KEY_MAIN,
        CraftingFtueViewHandler.LOCAL_FTUE_KEY_SHIELDS,
        CraftingFtueViewHandler.LOCAL_FTUE_KEY_TOKENS,
    ];

    private static BgCraftingController Village => Bg.C.crafting;

    private static ICraftingCommunications Comms => Village.comms;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup() => Village.OpenPopup();

    [CheatMethod]
    public static void ClosePopup() => Village.ExitFeature();

    [CheatMethod(ClosesPanel = true)]
    public static void OpenInfoPopup() => Village.OpenInfo();

    [CheatMethod]
    public static void SendPlanRequest() => Comms.SendGetPlanCommand();

    [CheatMethod]
    public static void SendProgressRequest() => Comms.SendGetProgressCommand();

    [CheatMethod]
    public static void PurgePlan()
    {
        Comms.PurgeUserPlan();
        ResetLocalFtues();
        Timer.Delay(Refresh, SendPlanRequest);
    }

    [CheatMethod]
    public static void ResetLocalFtues() =>
        Array.ForEach(LocalFtues, name => Village.SetLocalFTUEState(name, isComplete: false));

    /// <summary>Builds the whole village except for one level.</summary>
    [CheatMethod]
    public static void AlmostCompleteUserTier() => Change(Comms.AlmostCompleteUserTier);

    [CheatMethod]
    public static void ResetMainFtue()
    {
        ResetLocalFtues();
        Change(Comms.ResetMainFtue);
    }

    [CheatMethod]
    public static void AddItems(long balance) => Change(() => Comms.SetCraftingItems(balance));

    [CheatMethod]
    public static void AddShields(int balance) => Change(() => Comms.SetCraftingShields(balance));

    [CheatMethod]
    public static void AddSpins(long balance) => Change(() => Comms.SetSlotsSpinsBalance(balance));

    [CheatMethod]
    public static void SetTier(int tierOrderId) => Change(() => Comms.SetTierCheat(tierOrderId));

    /// <summary>Turns the slot machine so that it brings a chosen prize.</summary>
    /// <param name="multiplier">How many spins are staked.</param>
    /// <param name="goodsListIndex">
    /// The prize: 0, 1 and 2 for tokens, 3 for a shield, 4 for spins, 5 for an attack, 6 for a raid.
    /// </param>
    [CheatMethod(ClosesPanel = true)]
    public static void SpinSlots(int multiplier, int goodsListIndex) =>
        Comms.SendSpinSlotCommand(multiplier, goodsListIndex);

    /// <summary>Lets a neighbour attack one of the player's buildings right now.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SimulateFriendAttackMe(int index) => Comms.SendSimulateFriendAttack(index);

    /// <summary>Asks for a village to attack. The server refuses that unless the slot machine has brought an attack.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void GetAttackedUser() => Village.CollectAttackedUserCommand();

    /// <summary>Attacks a building, like a click on its attack button.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void Attack(int attackedBuildingIndex) => Village.OnBuildingAttacked(attackedBuildingIndex);

    /// <summary>Lets a neighbour attack or raid the village as soon as the player opens it or builds something.</summary>
    [CheatMethod]
    public static void SendRunBackgroundAction() => Comms.SendRunBackgroundAction();

    [CheatMethod]
    public static void SendResumeActionCenter() => Comms.SendResumeActionCenter();

    [CheatMethod]
    public static void SendStopActionCenter() => Comms.SendStopActionCenter();

    [CheatMethod]
    public static void SendCompleteFtueCommand() => Comms.SendFtueEndCommand();

    /// <summary>
    /// Lets the client answer the village's requests itself, with the player at the given village or a later one. 0 lets the
    /// server answer again.
    /// </summary>
    [CheatMethod]
    public void SetMockStartingTier(int tier)
    {
        if (tier > 0 != Comms is TestCraftingComms)
            Village.comms = Switch(Comms, () => new TestCraftingComms(Village));
        if (Comms is TestCraftingComms mock)
            mock.startingTier = tier;
        SendPlanRequest();
    }

    private static void Change(Action cheat) => Cheat(cheat, SendProgressRequest);
}
