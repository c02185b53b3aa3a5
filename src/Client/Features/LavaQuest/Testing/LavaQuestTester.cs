namespace Kestrune.Client.Features.LavaQuest;

/// <summary>The lava quest's rows in the cheat panel.</summary>
[CheatClass("Lava Quest")]
public sealed class LavaQuestTester : FeatureTester<LavaQuestTester>
{
    /// <summary>The made-up state of the quest, for playing without a server.</summary>
    public TestProgress progress { get; } = new();

    private static BgLavaQuestController Quest => Bg.C.lavaQuest;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup() => Quest.OpenPopup();

    [CheatMethod]
    public static void ClosePopup() => Quest.ExitFeature();

    [CheatMethod(ClosesPanel = true)]
    public static void OpenInfoPopup() => Quest.OpenInfo();

    [CheatMethod]
    public static void SendPlanRequest() => Quest.comms.SendGetPlanCommand();

    [CheatMethod]
    public static void SendProgressRequest() => Quest.comms.SendGetPlanProgressCommand();

    [CheatMethod]
    public static void PurgePlan()
    {
        Quest.comms.PurgeUserPlan();
        Timer.Delay(Refresh, SendPlanRequest);
    }

    /// <summary>
    /// Leads the player to a stage, as if that many games had been won. The lounge shows the way there when it opens next.
    /// </summary>
    [CheatMethod]
    public static void SetCurrentStage(int currentStage)
    {
        Quest.ExitFeature();
        Quest.comms.SetCurrentStage(currentStage);
        Timer.Delay(Refresh, SendPlanRequest);
    }

    /// <summary>Leads the player to the end of the quest, where the prize waits.</summary>
    [CheatMethod]
    public static void Win() => SetCurrentStage(int.MaxValue);

    /// <summary>Lets the player lose a game that counts, and fall. The lounge shows the fall when it opens next.</summary>
    [CheatMethod]
    public static void Fall()
    {
        Bg.C.comms.Send(LavaQuestDebugCommand.Fall());
        Timer.Delay(Refresh, SendPlanRequest);
    }

    /// <summary>Asks whether the player pays or gives up, as after a lost game.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void ShowLosePopup() =>
        Quest
            .LoadSkin()
            .Done(_ =>
                Bg.C.popups.ShowPopup(LavaQuestEndGameLosePopup.Create(Quest), removeCurrent: true, fifo: false)
            );

    /// <summary>Opens a made-up quest, which needs no server.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void OpenLavaQuestWithMockData()
    {
        if (Quest.comms is not TestLavaQuestComms)
            ToggleMockData();
        OpenPopup();
    }

    /// <summary>Switches between the server and made-up answers of the client itself.</summary>
    [CheatMethod]
    public void ToggleMockData()
    {
        Quest.comms = Switch(Quest.comms, () => new TestLavaQuestComms(Quest, progress));
        PurgePlan();
    }
}
