namespace Kestrune.Client.Features.Leagues;

/// <summary>The leagues' rows in the cheat panel. Places and leagues are counted from 1.</summary>
[CheatClass("Leagues")]
public sealed partial class LeaguesTester : FeatureTester<LeaguesTester>
{
    private static BgLeaguesController Leagues => Bg.C.leagues;

    private static ILeaguesCommunications Comms => Leagues.comms;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup()
    {
        if (!Leagues.isPlanActive)
            SendGetPlanCommand();
        Leagues.OpenPopup();
    }

    [CheatMethod]
    public static void ClosePopup() => Leagues.ExitFeature();

    [CheatMethod(ClosesPanel = true)]
    public static void OpenInfoPopup() => Leagues.OpenInfo();

    [CheatMethod]
    public static void SendGetPlanCommand() => Comms.SendGetLeaguesPlanCommand();

    [CheatMethod]
    public static void SendGetPlanProgressCommand() => Comms.SendGetLeaguesPlanProgressCommand();

    /// <summary>
    /// Lets the present phase (a cycle, the pause after it, or the time after a season) end in this number of seconds.
    /// </summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SkipToEnd(int seconds) => Cheat(LeaguesDebugCommand.SkipToEnd(seconds), AskAnew);

    [CheatMethod]
    public static void SetLeague(int league) => Cheat(LeaguesDebugCommand.SetLeague(league), AskAnew);

    [CheatMethod]
    public static void PurgePlan() => Cheat(Comms.PurgePlan, AskAnew);

    [CheatMethod]
    public static void SeedBucketWithOpponent(int numOpponents, int lpBalance) =>
        Cheat(() => Comms.SeedBucketWithOpponent(numOpponents, lpBalance), SendGetPlanProgressCommand);

    /// <summary>Gives league points to the competitor at a place; place 0 stands for the player.</summary>
    [CheatMethod]
    public static void AddLpByPosition(int position, int lpDelta) =>
        Cheat(() => Comms.AddLpByPosition(position, lpDelta), SendGetPlanProgressCommand);

    [CheatMethod]
    public static void ResetMainFtue() => Leagues.ResetMainFtueSaveKey();

    [CheatMethod(ClosesPanel = true)]
    public static void ShowLobbyFtue() => LobbyTester.ShowFtue();

    private static void AskAnew()
    {
        SendGetPlanCommand();
        SendGetPlanProgressCommand();
    }
}
