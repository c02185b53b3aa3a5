namespace Kestrune.Client.Features.LavaQuest;

/// <summary>The lava quest's rows in the cheat panel.</summary>
[CheatClass("Lava Quest")]
public sealed class LavaQuestTester : FeatureTester<LavaQuestTester>
{
    /// <summary>What is told without a server.</summary>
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

    /// <summary>As if so many games had been won.</summary>
    [CheatMethod]
    public static void SetCurrentStage(int currentStage)
    {
        Quest.comms.SetCurrentStage(currentStage);
        Timer.Delay(Refresh, SendPlanRequest);
    }

    /// <summary>As if all games had been won.</summary>
    [CheatMethod]
    public static void Win() => SetCurrentStage(int.MaxValue);

    /// <summary>A game that counts is lost, as far as the server knows: the lounge shows the fall.</summary>
    [CheatMethod]
    public static void Fall()
    {
        Bg.C.comms.Send(LavaQuestDebugCommand.Fall());
        Timer.Delay(Refresh, SendPlanRequest);
    }

    /// <summary>What a lost game asks, without a game.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void ShowLosePopup() =>
        Quest
            .LoadSkin()
            .Done(_ =>
                Bg.C.popups.ShowPopup(LavaQuestEndGameLosePopup.Create(Quest), removeCurrent: true, fifo: false)
            );

    /// <summary>Plays a quest that is always the same.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void OpenLavaQuestWithMockData()
    {
        if (Quest.comms is not TestLavaQuestComms)
            ToggleMockData();
        OpenPopup();
    }

    /// <summary>Lets requests be answered here, or by the server again.</summary>
    [CheatMethod]
    public void ToggleMockData()
    {
        Quest.comms = Switch(Quest.comms, () => new TestLavaQuestComms(Quest, progress));
        PurgePlan();
    }
}
