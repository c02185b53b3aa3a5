using static Kestrune.Client.Features.Tutorial.SchoolingTooltipGameControllerBase;
using static Kestrune.Client.Features.Tutorial.SchoolingTooltipGameControllerGameFive;
using static Kestrune.Client.Features.Tutorial.SchoolingTooltipGameControllerGameFour;
using static Kestrune.Client.Features.Tutorial.SchoolingTooltipGameControllerGameOne;
using static Kestrune.Client.Features.Tutorial.SchoolingTooltipGameControllerGameThree;
using static Kestrune.Client.Features.Tutorial.SchoolingTooltipGameControllerGameTwo;

namespace Kestrune.Client.Features.Tutorial;

/// <summary>The tutorial's rows in the cheat panel.</summary>
[CheatClass("Schooling")]
public sealed class SchoolingTester : FeatureTester<SchoolingTester, SchoolingTestComms>
{
    private static SchoolingController controller => Bg.C.schooling;

    private static SchoolingTooltipGameControllerBase? Script =>
        (Bg.C.game as GameControllerTutorialBase)?.tooltipsController;

    private static SchoolingTooltipGameView? TooltipView => Script?.tooltipView;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenSchoolingPopup() => controller.OpenSchoolingPopup(true, false, null);

    [CheatMethod]
    public static void ExitFeature() => controller.ExitFeature();

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopupFirstTimeLoading() => controller.OpenFirstTimeLoadPopup(true, false, null);

    /// <summary>Opens what comes next in the tutorial, as when the lobby is shown.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void CallHandleLobbyLogin() => controller.TryShowFeature();

    [CheatMethod(ClosesPanel = true)]
    public static void StartGame() => controller.StartSchoolingGame();

    /// <summary>Shows the explanation that fits the present state of the game, if there is one.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void CallTryDisplayTooltip() => Script?.TryDisplayTooltip();

    [CheatMethod]
    public static void CallTryValidBearOff() => Script?.TestValidBearOffMoves();

    [CheatMethod]
    public static void SendPlanRequest() => controller.SendGetPlanCommand();

    [CheatMethod]
    public static void SendProgressRequest() => controller.SendGetPlanProgressCommand();

    [CheatMethod]
    public static void SendSkipTutorial() => controller.SendSkipTutorialCommand();

    [CheatMethod]
    public static void PurgePlan() => Cheat(SchoolingDebugCommand.PurgeUserPlan(), SendPlanRequest);

    /// <param name="tier">The number of the lesson, from 1 to 5; 6 for the chest.</param>
    [CheatMethod]
    public static void SetTutorialTier(int tier) => Cheat(SchoolingDebugCommand.SetUserTier(tier), SendPlanRequest);

    /// <summary>Gives the player another kind of tutorial, which begins anew.</summary>
    [CheatMethod]
    public static void SetTutorialPlan(ePlanType plan) =>
        Cheat(SchoolingDebugCommand.SetUserPlan(plan), SendPlanRequest);

    [CheatMethod]
    public static void ResetSchoolingStoredPrefs() => controller.ResetSchoolingStoredPrefs();

    [CheatMethod]
    public static void ResetGameFourFiveTooltips() => SchoolingTooltipGameControllerFourFiveBase.ForgetSharedTooltips();

    [CheatMethod(ClosesPanel = true)]
    public static void TryShowTooltipGame1(eTooltipsGame1 tooltip) => TooltipView?.ShowTooltip(tooltip);

    [CheatMethod(ClosesPanel = true)]
    public static void TryShowTooltipGame2(eTooltipsGame2 tooltip) => TooltipView?.ShowTooltip(tooltip);

    [CheatMethod(ClosesPanel = true)]
    public static void TryShowTooltipGame3(eTooltipsGame3 tooltip) => TooltipView?.ShowTooltip(tooltip);

    [CheatMethod(ClosesPanel = true)]
    public static void TryShowTooltipGame4(eTooltipsGame4 tooltip) => TooltipView?.ShowTooltip(tooltip);

    [CheatMethod(ClosesPanel = true)]
    public static void TryShowTooltipGame5(eTooltipsGame5 tooltip) => TooltipView?.ShowTooltip(tooltip);

    [CheatMethod(ClosesPanel = true)]
    public static void TryShowTooltipShared(eTooltipsShared tooltip) => TooltipView?.ShowTooltip(tooltip);

    [CheatMethod(ClosesPanel = true)]
    public static void ClearTooltips() => TooltipView?.Cleanup();

    /// <summary>Sets the dice of the next throw, and throws them at once if it is the player's turn to roll.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SetRollDiceCheat(int dice1, int dice2)
    {
        Bg.M.game.playCommandCount++;
        BoardTester.SetCustomDice(dice1, dice2);
    }

    /// <summary>Shows or hides the numbers of the board's points, also in later games.</summary>
    [CheatMethod]
    public static void SetTriangleText(bool isActive) => Bg.C.game.SetTriangleDebugText(isActive);

    protected override void OnMockDataValueChanged() => SendPlanRequest();
}
