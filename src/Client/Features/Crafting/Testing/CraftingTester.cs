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

    private ICraftingCommunications? _originalComms;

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

    /// <summary>Completes the village but for one level.</summary>
    [CheatMethod]
    public static void AlmostCompleteUserTier() => Change(Comms.AlmostCompleteUserTier);

    [CheatMethod]
    public static void ResetMainFtue() => Change(Comms.ResetMainFtue);

    [CheatMethod]
    public static void AddItems(long balance) => Change(() => Comms.SetCraftingItems(balance));

    [CheatMethod]
    public static void AddShields(int balance) => Change(() => Comms.SetCraftingShields(balance));

    [CheatMethod]
    public static void AddSpins(long balance) => Change(() => Comms.SetSlotsSpinsBalance(balance));

    [CheatMethod]
    public static void SetTier(int tierOrderId) => Change(() => Comms.SetTierCheat(tierOrderId));

    /// <summary>
    /// Turns the machine so that it brings a prize of the plan: tokens are 0 to 2, a shield is 3, spins are 4, an attack is 5, a
    /// raid 6.
    /// </summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SpinSlots(int multiplier, int goodsListIndex) =>
        Comms.SendSpinSlotCommand(multiplier, goodsListIndex);

    /// <summary>Lets a neighbour attack one of the player's buildings right now.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SimulateFriendAttackMe(int index) => Comms.SendSimulateFriendAttack(index);

    /// <summary>Asks for a village to attack. The server refuses that unless the machine has brought an attack.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void GetAttackedUser() => Village.CollectAttackedUserCommand();

    /// <summary>Does the same as a click on the button that attacks a building.</summary>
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

    /// <summary>Lets the client answer requests itself, with this village or a later one; 0 returns to the server.</summary>
    [CheatMethod]
    public void SetMockStartingTier(int tier)
    {
        if (tier > 0)
        {
            _originalComms ??= Comms;
            Village.comms = new TestCraftingComms(Village) { startingTier = tier };
        }
        else if (_originalComms != null)
            (Village.comms, _originalComms) = (_originalComms, null);
        SendPlanRequest();
    }

    private static void Change(Action cheat) => Cheat(cheat, SendProgressRequest);
}
