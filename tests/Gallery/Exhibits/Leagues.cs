/*
 * Shows the leagues at chosen moments of a season, with answers from a LeaguesDesk. Prepare shows
 * the lobby, writes the player's progress straight into the desk and then asks for IA, IB and IC,
 * so that the answers carry this progress to the client. Open goes on to the popup, while Notice
 * asks for ID and stays in the lobby. Exhibits that click or open something further wait some
 * frames, until the view they need is there.
 */
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The leagues, with answers from the server's own desk.</summary>
public static class Leagues
{
    private const double AfterEntrance = 2.5;

    /// <summary>
    /// The search includes inactive nodes, because the view is looked up before it is shown.
    /// </summary>
    private static FtueLeaguesLobbyView Ftue => Scene.Current.Root.Find<FtueLeaguesLobbyView>(includeInactive: true)!;

    [Exhibit(After = AfterEntrance)]
    public static void League(Node screen) => Open(league: 5, hours: 60, games: 12);

    /// <summary>The player is far down, and the player's own row stays at the lower edge of the list.</summary>
    [Exhibit(After = AfterEntrance)]
    public static void LeagueLastPlaces(Node screen) => Open(league: 3, hours: 66, games: 0);

    [Exhibit(After = AfterEntrance)]
    public static void LeagueWinner(Node screen) => Open(league: 1, hours: 30, games: 60);

    [Exhibit(After = 1.5)]
    public static void LeagueSeason(Node screen)
    {
        // Must be set before Open, which opens the popup at once.
        Bg.C.leagues.openOnSeasonTab = true;
        Open(league: 4, hours: 30, games: 12, cycle: 3, places: [5, 2, 12]);
    }

    [Exhibit(After = 1.5)]
    public static void LeagueLastCycle(Node screen)
    {
        Bg.C.leagues.openOnSeasonTab = true;
        Open(league: 7, hours: 30, games: 12, cycle: 7, places: [1, 2, 6, 3, 1, 9, 4]);
    }

    /// <summary>The hint on the season's prize is open.</summary>
    [Exhibit(After = 1)]
    public static void LeagueJackpotHint(Node screen)
    {
        LeagueLastCycle(screen);
        // The popup needs some frames before its views can be found. The button is taken from the
        // last of the cycle views.
        FrameHooks.OnEnterFrame(
            30,
            () =>
                Bg
                    .C.leagues.popup!.Node.FindAll<LeaguesCycleView>()[^1]
                    .Node.Descendant("jackpotInfoButton")!
                    .Get<Button>()!
                    .Click()
        );
    }

    [Exhibit(After = 1.5)]
    public static void LeaguePause(Node screen) => Open(league: 2, hours: 71, games: 0, cycle: 1, places: [3]);

    [Exhibit(After = 1.5)]
    public static void LeagueSeasonWon(Node screen)
    {
        Open(league: 7, hours: 20, games: 0, cycle: 7, places: [1]);
        FrameHooks.OnEnterFrame(30, () => Bg.C.leagues.GetSubView<ILeaguesSeasonRewardCollectView>()!.Show());
    }

    [Exhibit(After = AfterEntrance)]
    public static void LeagueCycleWon(Node screen)
    {
        var desk = Prepare(league: 3, hours: 0, games: 0, cycle: 2, places: [5, 2], isPaid: false);
        // The results were written for league 3. Raising the league to 4 afterwards and asking for
        // IC again tells the client of the rise. Of the places 5 and 2 only the second is unpaid,
        // so that prize is still to be collected.
        desk.Desk.Do(desk.Player, (_, at) => at.Progress.League++);
        desk.Ask("IC");
        Bg.C.leagues.OpenPopup(show: true, fifo: true).Done();
    }

    [Exhibit(After = 1)]
    public static void LeagueOver(Node screen) => Open(league: 2, hours: 80, games: 0, cycle: 7);

    /// <summary>The lobby's notice after a cycle in which the player has won something.</summary>
    [Exhibit(After = 1)]
    public static void LeagueNoticePrize(Node screen) => Notice(league: 4, place: 2);

    [Exhibit(After = 1)]
    public static void LeagueNoticeFall(Node screen) => Notice(league: 4, place: 19);

    [Exhibit(After = 1)]
    public static void LeagueNoticeSeason(Node screen) => Notice(league: 7, place: 1, cycle: 8);

    [Exhibit(After = 1)]
    public static void LeagueNoticeSeasonLost(Node screen) => Notice(league: 3, place: 14, cycle: 8);

    [Exhibit(After = 1)]
    public static void LeagueNoticeZone(Node screen)
    {
        Prepare(league: 2, hours: 60, games: 50);
        Answers.Receive("IH{0,1,1,0,0}");
    }

    [Exhibit(After = 1)]
    public static void LeagueLobbyFtue(Node screen)
    {
        Prepare(league: 2, hours: 60, games: 50);
        Ftue.ShowFtue();
    }

    [Exhibit(After = 1)]
    public static void LeagueLobbyFtueTables(Node screen)
    {
        LeagueLobbyFtue(screen);
        FrameHooks.OnEnterFrame(10, () => Ftue.Node.Descendant("continueButton")!.Get<Button>()!.Click());
    }

    /// <summary>
    /// Makes one place for each cycle before the present one: cycle 2 gives 14 and then place,
    /// cycle 8 gives seven times 14 and then place. For cycle 8 the hours are -1, so the clock
    /// stands one hour before the start of that cycle.
    /// </summary>
    private static void Notice(int league, int place, int cycle = 2) =>
        Prepare(
                league,
                hours: cycle == 8 ? -1 : 3,
                games: 0,
                cycle,
                [.. Enumerable.Repeat(14, cycle - 1), place],
                isPaid: false
            )
            .Ask("ID");

    /// <param name="league">The player's league.</param>
    /// <param name="hours">The hours since the cycle has begun.</param>
    /// <param name="games">The number of games that the player has won in the cycle.</param>
    /// <param name="cycle">The cycle in its season, counted from 0.</param>
    /// <param name="places">The player's places in the cycles before this one.</param>
    private static void Open(int league, double hours, int games, int cycle = 0, int[]? places = null)
    {
        Prepare(league, hours, games, cycle, places);
        Bg.C.leagues.OpenPopup(show: true, fifo: true).Done();
    }

    private static DeskStand<LeaguesDesk> Prepare(
        int league,
        double hours,
        int games,
        int cycle = 0,
        int[]? places = null,
        bool isPaid = true
    )
    {
        SampleLobby.Fill();
        Bg.M.lobby.leaguesMinLevel = 6;
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        Bg.C.leagues.baseFeature.SaveStringValue(BaseLeaguesController.SAVE_KEY_MAIN_FTUE, "1,2,3");
        var plan = LeaguesPlan.Load();
        var desk = Answers.From(host => new LeaguesDesk(host));
        desk.Desk.Do(
            desk.Player,
            (_, at) =>
            {
                // Ahead is the distance from the desk's present time to the wanted one, so the
                // state doesn't depend on the day of the run. With cycle 3 and 30 hours, the
                // wanted time is 30 hours after the start of cycle 3.
                at.Progress.Ahead = at.Season.StartOf(cycle).AddHours(hours) - at.Now;
                at.Progress.League = league;
                // Old groups and results go first, so that only the places passed in count.
                at.Progress.Groups.Clear();
                at.Progress.Results.Clear();
                var measure = desk.Account.PrizeMeasure;
                foreach (var (place, index) in (places ?? []).Select((place, index) => (place, index)))
                    at.Progress.Results.Add(
                        new(
                            index,
                            league,
                            place,
                            plan.OutcomeOf(place, league, index),
                            [.. plan.PrizeOf(place).Select(good => good.For(measure))]
                        )
                        {
                            // The first result counts as paid in any case. With isPaid false and
                            // two places, only the second is left to pay.
                            IsPaid = isPaid || index == 0,
                        }
                    );
                return true;
            }
        );
        // The won games become points in a second step, after the time and the league are set. 12
        // games add 12 times plan.Won, and 0 games add nothing.
        desk.Desk.Do(
            desk.Player,
            (_, at) =>
            {
                LeaguesRules.Add(at.Progress, games * plan.Won, at.Now);
                at.Progress.PaidMilestones.Add(0);
                return true;
            }
        );
        // Asked only now, since answers given earlier would lack the progress written above.
        desk.Ask("IA");
        desk.Ask("IB");
        desk.Ask("IC");
        return desk;
    }
}
