using static Kestrune.Client.Features.MiniGame.MiniGameModel;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>The messages of cheats that change the lobby's mini-game on the server.</summary>
public sealed class MiniGameDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "X3";

    public static MMessage PurgeUserPlan() => QuillmarMessages.Create(CODE, 0);

    public static MMessage SetTier(int tier) => QuillmarMessages.Create(CODE, 1, QuillmarMessages.Group(tier));

    public static MMessage SetStage(int stage) => QuillmarMessages.Create(CODE, 2, QuillmarMessages.Group(stage));
}

/// <summary>The mini-games' rows in the cheat panel.</summary>
[CheatClass("Mini game")]
public sealed class MiniGameTester : FeatureTester<MiniGameTester>
{
    private static MiniGamesController Games => Bg.C.miniGames;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenMiniGame(PlanType planType) => Games.OpenMiniGame(planType);

    /// <summary>Ends the run and the rest after it, and gives the player enough stars for a new run.</summary>
    [CheatMethod]
    public static void PurgePlan() => Cheat(MiniGameDebugCommand.PurgeUserPlan(), GetProgress);

    /// <param name="tier">How many times the player has paid to go on in this run.</param>
    [CheatMethod]
    public static void SetTier(int tier) => Cheat(MiniGameDebugCommand.SetTier(tier), GetProgress);

    /// <param name="stage">The number of the stage, from 1.</param>
    [CheatMethod(ClosesPanel = true)]
    public static void SetStage(int stage) => Cheat(MiniGameDebugCommand.SetStage(stage), GetProgress);

    private static void GetProgress() => Games.SendMiniGameGetUserPlanProgressCommand(PlanType.Lobby);
}
