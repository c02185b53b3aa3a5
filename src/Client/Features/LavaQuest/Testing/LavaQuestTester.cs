namespace Kestrune.Client.Features.LavaQuest;

/// <summary>The lava quest's rows in the cheat panel.</summary>
[CheatClass("Lava Quest")]
public sealed class LavaQuestTester : FeatureTester<LavaQuestTester>
{
    /// <summary>The state for playing without a server.</summary>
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

    /// <summary>Leads the player to a stage, as if so many games had been won.</summary>
    [CheatMethod]
    public static void SetCurrentStage(int currentStage)
    {
        Quest.comms.SetCurrentStage(currentStage);
        Timer.Delay(Refresh, SendPlanRequest);
    }

    /// <summary>Leads the player to the end.</summary>
    [CheatMethod]
    public static void Win() => SetCurrentStage(int.MaxValue);

    /// <summary>Lets the player lose a game that counts. The lounge then shows the fall.</summary>
    [CheatMethod]
    public static void Fall()
    {
        Bg.C.comms.Send(LavaQuestDebugCommand.Fall());
        Timer.Delay(Refresh, SendPlanRequest);
    }

    /// <summary>Shows the question after a lost game, without a game.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void ShowLosePopup() =>
        Quest
            .LoadSkin()
            .Done(_ =>
                Bg.C.popups.ShowPopup(LavaQuestEndGameLosePopup.Create(Quest), removeCurrent: true, fifo: false)
            );

    /// <summary>Opens a quest without a server, which is always the same.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void OpenLavaQuestWithMockData()
    {
        if (Quest.comms is not TestLavaQuestComms)
            ToggleMockData();
        OpenPopup();
    }

    /// <summary>Switches between the server and answers of the client itself.</summary>
    [CheatMethod]
    public void ToggleMockData()
    {
        Quest.comms = Switch(Quest.comms, () => new TestLavaQuestComms(Quest, progress));
        PurgePlan();
    }
}
