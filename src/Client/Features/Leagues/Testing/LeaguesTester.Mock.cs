namespace Kestrune.Client.Features.Leagues;

/// <summary>Cheats for a season without a server, which work after <see cref="ToggleMockData"/>.</summary>
public sealed partial class LeaguesTester
{
    private readonly TestProgress _progress = new();

    private static TestLeaguesComms? Mock => Comms as TestLeaguesComms;

    /// <summary>Switches between the server and answers of the client itself, with a made-up season.</summary>
    [CheatMethod]
    public void ToggleMockData()
    {
        Leagues.comms = Switch(Comms, () => new TestLeaguesComms(Leagues, _progress));
        if (Mock != null)
            Leagues.onCycleTimerEnd.Add(SimulateServerEndCyclePush);
        else
            Leagues.onCycleTimerEnd.Remove(SimulateServerEndCyclePush);
        SendGetPlanCommand();
    }

    /// <summary>Ends the present cycle at once.</summary>
    [CheatMethod]
    public void SimulateServerEndCyclePush() => Mock?.SimulateServerEndCyclePush();

    [CheatMethod]
    public void SetLpBalance(int lpAmount) => Change(season => season.SetLpBalance(lpAmount));

    [CheatMethod]
    public void AddLp(int lpAmount) => Change(season => season.SetLpBalance(season.lpBalance + lpAmount));

    /// <summary>Sets the state of the present cycle, a letter of <see cref="LeaguesCycleModel"/>.</summary>
    [CheatMethod]
    public void SetCycleState(string state) => Change(season => season.planState = state);

    /// <summary>Shows the pause between two cycles, with this number of seconds until the next one.</summary>
    [CheatMethod]
    public void SetBetweenCycles(int durationSeconds) =>
        Change(season =>
        {
            (season.cycleEndDateDuration, season.nextCycleStartDuration) = (0, durationSeconds);
            season.planState = LeaguesCycleModel.STATE_PARTICIPATED;
        });

    [CheatMethod]
    public void SetCycleDuration(int durationSeconds) =>
        Change(season => season.cycleEndDateDuration = durationSeconds);

    /// <summary>Lets the next answer say that the present cycle ends in this number of seconds.</summary>
    [CheatMethod]
    public void SetCurrentCycleDuration(int durationSeconds) =>
        Change(season => season.oneShotCycleDuration = durationSeconds);

    [CheatMethod]
    public void SetCurrentCycle(int cycleIndex) => Change(season => season.GoTo(cycleIndex));

    [CheatMethod]
    public void SetPromotionLinePosition(int position) => Change(season => season.promotionLinePosition = position);

    [CheatMethod]
    public void SetDemotionLinePosition(int position) => Change(season => season.demotionLinePosition = position);

    /// <summary>Wins the season, so that its dice can be collected.</summary>
    [CheatMethod]
    public void SetEligibleForJackpotDice() => Change(season => season.Win());

    private void Change(Action<TestProgress> change)
    {
        if (Mock == null)
            return;
        change(_progress);
        AskAnew();
    }
}
