using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: games bring league points, and cycles and seasons end with prizes.</summary>
public sealed class LeaguesJourneyTests() : FeatureJourney(experience: 100_000)
{
    private static BgLeaguesController Leagues => Bg.C.leagues;

    [Fact]
    public void Games_bring_points_and_the_end_of_a_cycle_its_prize()
    {
        Bg.C.commander.Create(new LeaguesDebugCommand());
        Await(() => Leagues.isPlanActive);
        WinPoints();
        LeaveFirstSteps();

        Cheat(LeaguesDebugCommand.AddLpByPosition(0, 2000));
        Skip(8);
        OpenLounge();
        Assert.Equal(1, Leagues.currentCyclePosition);
        // The cycle ends while the lounge is open. The player leaves without taking the prize, and comes back.
        Await(() => Leagues.GetSubView<LeaguesCycleWonView>() is { isOn: true });
        Assert.Equal(2, Leagues.currentLeagueRank);
        Leagues.ExitFeature();
        Await(() => Leagues.ResolveTooltipState() == LeaguesTooltipState.endOfCycleChest);
        MakeRoom();
        Translate();
        OpenLounge();
        Await(() => Leagues.GetSubView<LeaguesCycleWonView>() is { isOn: true });
        Press(Leagues.GetSubView<LeaguesCycleWonView>()!.Node, "button");
        Await(() => Leagues.GetSubView<LeaguesCycleWonView>() is { isOn: false });
        AssertPaid();
        Leagues.ExitFeature();
        // A player who has been in the lounge isn't told that the season has begun.
        Assert.Equal(LeaguesTooltipState.none, Leagues.ResolveTooltipState());
    }

    [Fact]
    public void Who_has_been_in_the_lounge_is_not_introduced_to_the_leagues()
    {
        Await(() => Leagues.isPlanActive && IsLobbyClear());
        OpenLounge();
        Await(() => Leagues.isExplained && IsLobbyClear());
        PlayGame();
        Bg.C.game.GetSummary()!.CloseSummary();
        Await(() => Bg.V.lobby is { isDisplayed: true });
        Assert.False(Bg.V.lobby!.leaguesFtue.TryShow());
        Await(IsLobbyClear);
        Live(2);
        Assert.False(Bg.V.lobby.leaguesFtue.Node.Active);
    }

    /// <summary>The lounge explains the leagues itself, but takes a moment to open.</summary>
    [Fact]
    public void Whoever_is_on_his_way_into_the_leagues_is_not_introduced_to_them()
    {
        Await(() => Leagues.isPlanActive && IsLobbyClear());
        var steps = Bg.V.lobby!.leaguesFtue;
        Room.Server.Mischief.Delay = TimeSpan.FromSeconds(2);
        Press(Bg.V.lobby.footerView.leaguesButton.Node, "btn");
        Assert.True(steps.TryShow());
        Live(1);
        Assert.False(steps.Node.Active);
        Await(() => Leagues.isExplained && IsLobbyClear());
        Live(1);
        Assert.False(steps.Node.Active);
    }

    [Fact]
    public void What_a_season_has_won_can_be_collected_on_the_way_into_the_lounge()
    {
        Bg.C.commander.Create(new LeaguesDebugCommand());
        Await(() => Leagues.isPlanActive);
        if (Leagues.isBetweenCycles)
            Cheat(LeaguesDebugCommand.SkipToEnd(0));
        Leagues.comms.SendGetLeaguesPlanProgressCommand();
        Await(() => Leagues.progress != null);
        for (var cycle = Leagues.currentCycleIndex + 1; cycle < Leagues.totalCyclesInSeason; cycle++)
        {
            // The first call ends the cycle, the second one the pause after it.
            Cheat(LeaguesDebugCommand.SkipToEnd(0));
            Cheat(LeaguesDebugCommand.SkipToEnd(0));
        }
        WinPoints();
        Cheat(LeaguesDebugCommand.AddLpByPosition(0, 2000));
        Skip(8);
        // On a busy machine, game time falls behind the clock.
        Scene.Current.Clock.Scale = 0.5;
        Await(() => Leagues.ResolveTooltipState() == LeaguesTooltipState.endOfSeasonChest);
        Scene.Current.Clock.Scale = 1;
        Leagues.OpenPopup(onSeasonTab: true, collects: true);
        Await(() => Leagues.isLoungeOpen && Leagues.GetUncollectedCycleChest() == null);
        AssertPaid();
        // The next season begins while the lounge is open.
        Cheat(LeaguesDebugCommand.SkipToEnd(5));
        Leagues.comms.SendGetLeaguesPlanCommand();
        Await(() => !Leagues.isLoungeOpen && Leagues.isActive);
    }

    [Fact]
    public void The_end_of_a_cycle_is_nothing_to_who_hasnt_played_in_it()
    {
        Bg.C.commander.Create(new LeaguesDebugCommand());
        Await(() => Leagues.isPlanActive);
        Skip(5);
        var code = "";
        Leagues.onErrorMessage.Add(error => code = error.Code);
        Await(() => Leagues.cycleRemainingSeconds is 0 or > 60);
        Live(3);
        Assert.Equal((null, ""), (Leagues.endCyclePopupModel, code));
    }

    /// <summary>At a cycle's end the lobby asks for the standings, but only the lounge shows the points to the player.</summary>
    [Fact]
    public void Points_of_an_ended_cycle_are_still_new_in_the_lounge()
    {
        Bg.C.commander.Create(new LeaguesDebugCommand());
        Await(() => Leagues.isPlanActive);
        WinPoints();
        Skip(5);
        Await(() => Leagues.endCyclePopupModel != null && Leagues.lpBalance > 0);
        Leagues.OpenPopup(onSeasonTab: true);
        Await(() => Leagues.isLoungeOpen);
        Assert.Equal(0, Leagues.lastLpSeen);
        Leagues.ExitFeature();
        Await(() => !Leagues.isLoungeOpen);
        Leagues.OpenPopup(onSeasonTab: true);
        Await(() => Leagues.isLoungeOpen);
        Assert.Equal(Leagues.lpBalance, Leagues.lastLpSeen);
    }

    /// <summary>Checks that the leagues' notice makes room for another bubble, and comes back.</summary>
    private void MakeRoom()
    {
        var word = Bg.V.lobby!.footerView.leaguesButton.Node.Descendant("ctaButton")!;
        Await(() => word.IsActiveInTree);
        Bg.C.tooltipBase.ShowTooltip("", "Closed", Bg.V.lobby.Node);
        Assert.False(word.IsActiveInTree);
        Bg.C.tooltipBase.GetTooltipTemplate().OnToolTipClicked();
        Assert.True(word.IsActiveInTree);
    }

    /// <summary>Checks that the notice follows the player's language.</summary>
    private void Translate()
    {
        var word = Bg.V.lobby!.footerView.leaguesButton.Node.Descendant("smallText")!.Get<Label>()!;
        var english = word.Text;
        Bg.M.text.Load(BgLang.German).Done();
        Await(() => word.Text != english);
        Bg.M.text.Load(BgLang.English).Done();
        Await(() => word.Text == english);
    }

    private void LeaveFirstSteps()
    {
        var steps = Bg.V.lobby!.leaguesFtue.Node;
        foreach (var step in new[] { "step1Container", "step2Container" })
        {
            Await(() => steps.Active && Seat.Press(steps.Descendant(step)!, "continueButton"));
            // The arrow keys don't move the tables that are explained away.
            Scene.Current.System<Keyboard>().Down(Key.Right);
            Live(0.6);
            Assert.Equal(0, Bg.V.lobby!.roomGroupView.currentRoomId);
            // A player who leaves the lobby in the middle of the introduction comes back to the same step.
            Bg.V.lobby!.Node.Active = false;
            Live(0.1);
            Bg.V.lobby.Node.Active = true;
        }
        // Escape closes only the introduction, and doesn't ask whether to leave the game.
        Bg.V.lobby!.OnBackButtonClick();
        Assert.False(steps.Active);
        Assert.Null(Bg.C.popups.activePopup);
        Live(1);
    }

    private static void Cheat(MMessage cheat) => Assert.True(Bg.C.comms.Send(cheat));

    /// <summary>Plays a game in the current cycle, and waits for its points.</summary>
    private void WinPoints()
    {
        Skip(3600);
        PlayGame();
        Await(() => Leagues.awardedLeaguePointsModel?.gameId == Bg.M.game.gameId);
        Bg.C.game.GetSummary()!.CloseSummary();
        Await(() => Bg.V.lobby is { isDisplayed: true });
    }

    private void Skip(int seconds)
    {
        Cheat(LeaguesDebugCommand.SkipToEnd(seconds));
        Live(1);
        Leagues.comms.SendGetLeaguesPlanCommand();
        Await(() => Leagues.cycleRemainingSeconds is > 0 and var left && left <= seconds + 1);
    }

    private void OpenLounge()
    {
        Press(Bg.V.lobby!.footerView.leaguesButton.Node, "btn");
        Await(() => Leagues.popup is { isDisplayed: true });
    }
}
