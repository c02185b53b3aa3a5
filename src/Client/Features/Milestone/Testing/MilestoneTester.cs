namespace Kestrune.Client.Features.Milestone;

/// <summary>The milestone road's rows in the cheat panel.</summary>
[CheatClass]
public sealed class MilestoneTester : FeatureTester<MilestoneTester>
{
    /// <summary>The seconds between clearing the player's road and asking for the plan again.</summary>
    private const float CHEAT_TIMER_DELAY = 0.75f;

    private static BgMilestoneController Milestone => Bg.C.milestone;

    /// <summary>The made-up progress for playing without a server.</summary>
    public TestProgress testProgress { get; } = new() { milestoneEndDate = DateUtils.UnixTimestamp() + 86400 };

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup() => Milestone.OpenPopup();

    [CheatMethod]
    public static void ClosePopup() => Milestone.ExitFeature();

    [CheatMethod(ClosesPanel = true)]
    public static void OpenInfoPopup() => Milestone.OpenInfo();

    /// <summary>Lets the plan end after this many seconds, for this client only.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SetPlanTime(int time)
    {
        if (Milestone.activePlan is not { } plan)
            return;
        plan.endDate = DateUtils.UnixTimestamp() + time;
        Milestone.OnPlanMessageReceived(plan);
    }

    [CheatMethod]
    public static void SendGetPlanCommand() => Milestone.comms.SendGetMilestonePlanCommand();

    [CheatMethod]
    public static void SendGetPlanProgressCommand() => Milestone.comms.SendGetMilestonePlanProgressCommand();

    [CheatMethod]
    public static void PurgeUserPlan()
    {
        Milestone.comms.PurgeUserPlan();
        Timer.Delay(CHEAT_TIMER_DELAY, SendGetPlanCommand);
    }

    /// <summary>
    /// Sets the steps on the present stage. If there are more than the stage takes, they lead on to the next one.
    /// </summary>
    [CheatMethod]
    public static void SetInGameItems(int quantity)
    {
        Milestone.comms.SetInGameItems(quantity);
        Timer.Delay(Refresh, SendGetPlanProgressCommand);
    }

    /// <summary>Puts the player at the beginning of a tier, counted from 1.</summary>
    [CheatMethod]
    public static void SetTier(int tier) => Cheat(MilestoneDebugCommand.SetTier(tier), SendGetPlanCommand);

    [CheatMethod]
    public static void ResetMainFtue() => Milestone.ResetMainFtueSaveKey();

    /// <summary>Switches between the server and made-up answers of the client itself.</summary>
    [CheatMethod]
    public void ToggleMockData()
    {
        Milestone.comms = Switch(Milestone.comms, () => new TestMilestoneComms(Milestone, testProgress));
        SendGetPlanCommand();
    }
}
