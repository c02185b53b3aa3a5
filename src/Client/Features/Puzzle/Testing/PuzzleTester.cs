namespace Kestrune.Client.Features.Puzzle;

/// <summary>The rows of the picture puzzle in the cheat panel.</summary>
[CheatClass("Puzzle")]
public sealed class PuzzleTester : FeatureTester<PuzzleTester, TestPuzzleComms>
{
    private static BasePuzzleController controller => Bg.C.puzzle;

    private static IPuzzleCommunications Comms => controller.comms;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup()
    {
        if (controller.activePlan != null)
        {
            controller.OpenPopup();
            return;
        }
        Bg.Report("No active plan. Sending Get Plan Command...");
        SendPlanRequest();
        Timer.Delay(Refresh, controller.OpenPopup);
    }

    [CheatMethod]
    public static void ClosePopup() => controller.ExitFeature();

    /// <summary>Tries another skin for the puzzle until the next plan comes.</summary>
    /// <param name="folder">The skin's folder under <c>content/features</c>, or its name on the content server.</param>
    [CheatMethod]
    public static void SimulateLocalBundle(string folder) => controller.SimulateLocalBundle(folder);

    /// <summary>Writes into the log which pictures and boards the plan's skin on the content server still lacks.</summary>
    [CheatMethod]
    public static void ReportMissingLooks() =>
        controller
            .LoadSkinAsync()
            .Done(skin =>
                Bg.Report(
                    skin == null
                        ? "The content server has no skin for the plan."
                        : $"The plan's skin lacks: {string.Join(", ", controller.FindMissingLooks(skin))}"
                )
            );

    /// <summary>Makes another picture the present one. The first has the number 1.</summary>
    [CheatMethod]
    public static void SetTier(int tier) => Change(() => Comms.SetTier(tier));

    /// <summary>Opens all pieces of the picture but one.</summary>
    [CheatMethod]
    public static void AlmostCompleteTier() => Change(Comms.AlmostCompleteTier);

    [CheatMethod]
    public static void SetPuzzlePieceBalance(int balance) => Change(() => Comms.SetPuzzlePieceBalance(balance));

    /// <summary>Forgets that the player has seen the introduction, so that it can be shown again.</summary>
    [CheatMethod]
    public static void ResetPuzzleStoredPrefs() => controller.ResetPuzzleFtueStoredCount();

    [CheatMethod]
    public static void SendPlanRequest() => Comms.SendGetPlanCommand();

    [CheatMethod]
    public static void SendProgressRequest() => Comms.SendGetPlanProgressCommand();

    [CheatMethod]
    public static void SendGetTableConfig() => Comms.SendGetTableConfigCommand();

    [CheatMethod]
    public static void SendUnlockPuzzlePieceCommand(int puzzleBlockIndex) =>
        Comms.SendUnlockPuzzlePieceCommand(puzzleBlockIndex);

    [CheatMethod]
    public static void PurgePlan() => Cheat(Comms.PurgeUserPlan, SendPlanRequest);

    protected override void OnMockDataValueChanged() => SendPlanRequest();

    private static void Change(Action cheat) => Cheat(cheat, SendProgressRequest);
}
