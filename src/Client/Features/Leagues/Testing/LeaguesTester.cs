namespace Kestrune.Client.Features.Leagues;

/// <summary>The leagues' rows in the cheat panel. Places and leagues are counted from 1.</summary>
[CheatClass("Leagues")]
public sealed class LeaguesTester : FeatureTester<LeaguesTester>
{
    private static BgLeaguesController Leagues => Bg.C.leagues;

    private static ILeaguesCommunications Comms => Leagues.comms;

    private TestLeaguesComms? Mock => Comms as TestLeaguesComms;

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

    /// <summary>What runs now (a cycle, the pause after it, or the day after a season) ends in so many seconds.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SkipToEnd(int seconds) => Cheat(LeaguesDebugCommand.SkipToEnd(seconds), AskAnew);

    [CheatMethod]
    public static void SetLeague(int league) => Cheat(LeaguesDebugCommand.SetLeague(league), AskAnew);

    [CheatMethod]
    public static void PurgePlan()
    {
        Comms.PurgePlan();
        Timer.Delay(Refresh, AskAnew);
    }

    [CheatMethod]
    public static void SeedBucketWithOpponent(int numOpponents, int lpBalance)
    {
        Comms.SeedBucketWithOpponent(numOpponents, lpBalance);
        Timer.Delay(Refresh, SendGetPlanProgressCommand);
    }

    /// <summary>Gives points to whoever has this place, or to the player for 0.</summary>
    [CheatMethod]
    public static void AddLpByPosition(int position, int lpDelta)
    {
        Comms.AddLpByPosition(position, lpDelta);
        Timer.Delay(Refresh, SendGetPlanProgressCommand);
    }

    [CheatMethod]
    public static void ResetMainFtue() => Leagues.ResetMainFtueSaveKey();

    [CheatMethod(ClosesPanel = true)]
    public static void ShowLobbyFtue() => Bg.V.lobby?.leaguesFtue.ShowFtue();

    /// <summary>Lets requests be answered here, in a season that is always the same, or by the server again.</summary>
    [CheatMethod]
    public void ToggleMockData()
    {
        Leagues.comms = Switch(Comms, () => new TestLeaguesComms(Leagues, new TestProgress()));
        if (Mock != null)
            Leagues.onCycleTimerEnd.Add(EndMockCycle);
        else
            Leagues.onCycleTimerEnd.Remove(EndMockCycle);
        SendGetPlanCommand();
    }

    /// <summary>Without a server only: the player's points.</summary>
    [CheatMethod]
    public void SetMockLpBalance(int points) => Mock?.SetLpBalance(points);

    /// <summary>Without a server only: the cycle ends now.</summary>
    [CheatMethod]
    public void EndMockCycle() => Mock?.SimulateServerEndCyclePush();

    private static void AskAnew()
    {
        SendGetPlanCommand();
        SendGetPlanProgressCommand();
    }
}
