/*
 * Runs the leagues through cycles and seasons on a fake clock, with the server's rivals as
 * opponents. GoTo moves the clock into a cycle or to a time after its end, Win reports finished
 * games to the desk, and Lead adds points directly to the stored progress. The effects are read
 * with Ask: IC shows the current cycle, ID a cycle's result and IA the season, while IE and IF
 * collect prizes and milestones. The constructor leaves the clock an hour after the end of a first
 * cycle, so a test that needs a running cycle calls GoTo first.
 */
using System.Text.Json;
using Kestrune.Gallery;
using Kestrune.LocalServer;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests the leagues over whole seasons, with rivals that the server plays.</summary>
public sealed class LeaguesDeskTests
{
    /// <summary>
    /// These three are indexes into the answer to IC: the states of the cycles, the player's place,
    /// and the rows of the group.
    /// </summary>
    private const int States = 4;
    private const int Place = 6;
    private const int Group = 7;

    private static readonly LeaguesPlan Plan = LeaguesPlan.Load();

    private readonly FakeTimeProvider _time = new(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
    private readonly List<MMessage> _heard = [];
    private readonly DeskStand<LeaguesDesk> _desk;
    private long _game;

    public LeaguesDeskTests()
    {
        _desk = new(host => new LeaguesDesk(host), _time, _heard.Add);
        GoTo(0, -1);
    }

    [Fact]
    public void A_season_leads_from_the_lowest_league_to_the_dice_of_the_highest()
    {
        for (var cycle = 0; cycle < Plan.Cycles; cycle++)
        {
            GoTo(cycle, 1);
            // Leading lifts the player by one league a cycle: league 1 in cycle 0, league 2 in
            // cycle 1, and so on until Plan.Top stops the climb.
            Assert.Equal(("I", cycle, Math.Min(cycle + 1, Plan.Top)), Standing());
            Lead();
            Assert.Equal(1, Ask("IC").GetInt(Place));
            GoTo(cycle, -1);
            // There is a result although no client has asked for anything at the cycle's end.
            var isAtTop = cycle + 1 >= Plan.Top;
            // Outcome 1 is a rise and 3 a stay, which is what a leader gets when there is no
            // higher league.
            Assert.Equal((isAtTop ? 3 : 1, 1, cycle == Plan.Cycles - 1), Result());
            Assert.Equal(0, Ask("IE", cycle).GetInt(0));
            // The prize has just been collected, so the same request is refused.
            Assert.Equal(1, Ask("IE", cycle).GetInt(0));
        }
        Assert.Equal((0, 0, true), (Ask("IA").GetInt(2), Ask("IA").GetInt(7), Ask("IA").GetInt(9) > 0));
        var season = Ask("IA").GetInt(1);
        Assert.Equal(1, Count(Good.KeyOf(Good.Dice, Plan.Dice[0])));

        // The clock stands an hour after the last cycle's end. Passing the grace days and one hour
        // more reaches the next season, where the player begins Plan.Drop leagues below the top
        // and no old result is left.
        _time.Advance(TimeSpan.FromDays(Plan.GraceDays) + TimeSpan.FromHours(1));
        Assert.Equal((season + 1, Plan.Top - Plan.Drop), (Ask("IA").GetInt(1), Ask("IA").GetInt(3)));
        Assert.Equal(1, Ask("ID").GetInt(0));
    }

    /// <summary>A server for developers, whose days can be short, may have stored a season too late for any date.</summary>
    [Fact]
    public void A_season_that_no_calendar_has_room_for_gives_way()
    {
        GoTo(0, 1);
        var season = Ask("IA").GetInt(1);
        // The number is stored without the desk's rules, and the next IA has to fall back to the
        // season that the clock gives.
        _desk.Desk.Do(_desk.Player, (_, at) => at.Progress.Season = 600_000);
        Assert.Equal(season, Ask("IA").GetInt(1));
    }

    [Fact]
    public void Whoever_has_been_in_the_lounge_is_known_everywhere()
    {
        const int isKnown = 13;
        // Asking for IA reads the flag without setting it; asking for IC sets it.
        Assert.Equal(0, Ask("IA").GetInt(isKnown));
        Ask("IC");
        Assert.Equal(1, Ask("IA").GetInt(isKnown));
    }

    /// <summary>The player already has the leagues' own dice, and gets the next ones.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_a_season_has_won_is_paid_with_the_next_one_though_nobody_collected_it(bool isOnline)
    {
        GoTo(Plan.Cycles - 1, 1);
        _desk.Desk.Do(_desk.Player, (_, at) => at.Progress.League = Plan.Top);
        Lead();
        // The player is given the first of these two below, so the season's end has to pass over
        // it and pay the second.
        var dice = Plan.Dice.Take(2).Select(id => new Good(Good.Dice, 1, id)).ToList();
        _desk.Desk.Do(
            _desk.Player,
            (goods, _) =>
            {
                goods.Give(dice[0]);
                return true;
            }
        );
        _time.Advance(TimeSpan.FromDays(30));
        // Read after the clock has moved but before the desk hears from the player: the payment
        // comes with the next request or login, not with the passing of time.
        var before = Count(Good.Coins);
        if (isOnline)
            Ask("IA");
        else
            _desk.LogIn();
        Good[] won = [.. Plan.PrizeOf(1), .. Plan.Jackpot, .. Plan.Milestones.SelectMany(step => step.Goods)];
        Assert.Equal(_desk.CoinsIn(won), Count(Good.Coins) - before);
        _desk.LogIn();
        Assert.Equal(_desk.CoinsIn(won), Count(Good.Coins) - before);
        Assert.All(dice, pair => Assert.Equal(1, Count(pair.Key)));
    }

    [Fact]
    public void Milestones_that_were_reached_in_the_pauses_only_are_paid_too()
    {
        // The constructor left the clock in a pause. The integer division gives enough games as
        // long as the milestone's points are a multiple of Plan.Won; otherwise the wins would fall
        // short of it.
        Win(Plan.Milestones[0].Points / Plan.Won);
        _time.Advance(TimeSpan.FromDays(30));
        _desk.LogIn();
        Assert.Equal(Plan.Milestones[0].Goods[0].Quantity, Count(Good.Gems));
    }

    [Fact]
    public void Nobody_falls_from_the_highest_league_in_the_last_cycle()
    {
        GoTo(Plan.Cycles - 1, 1);
        _desk.Desk.Do(_desk.Player, (_, at) => at.Progress.League = Plan.Top);
        // Without points the player stands last, which in an earlier cycle costs a league.
        Assert.Equal(1 + Plan.Rivals, Ask("IC").GetInt(Place));
        GoTo(0, 1);
        // A fall on top of the season's drop would give one league less than this.
        Assert.Equal(Plan.Top - Plan.Drop, Standing().League);
    }

    /// <summary>
    /// The player leads in every cycle of a season. In the third, after a single game, the clock is wrong twice by some days, and the
    /// player wins a game there and collects what there is.
    /// </summary>
    [Theory]
    [InlineData(4)]
    [InlineData(10)]
    [InlineData(25)]
    [InlineData(60)]
    [InlineData(365)]
    [InlineData(-1)]
    [InlineData(-5)]
    [InlineData(-25)]
    [InlineData(-9000)]
    public void A_clock_that_was_wrong_changes_no_league_and_pays_nothing_twice(int days)
    {
        // Taken before the first cycle, so that the difference at the end covers whatever was paid
        // in between, also while the clock was wrong.
        var coins = Count(Good.Coins);
        for (var cycle = 0; cycle < Plan.Cycles; cycle++)
        {
            GoTo(cycle, 1);
            _desk.LogIn();
            Assert.Equal(("I", cycle, Math.Min(cycle + 1, Plan.Top)), Standing());
            if (cycle == 2)
                BeWrong();
            Lead();
            Assert.Equal(1, Ask("IC").GetInt(Place));
        }
        GoTo(0, 1);
        _desk.LogIn();
        Assert.Equal(("I", 0, Plan.Top - Plan.Drop), Standing());
        // One first prize for each cycle, each milestone once and one jackpot: anything paid twice
        // or lost under the wrong clock would break the sum.
        Good[] won =
        [
            .. Enumerable.Repeat(Plan.PrizeOf(1), Plan.Cycles).SelectMany(prize => prize),
            .. Plan.Milestones.SelectMany(step => step.Goods),
            .. Plan.Jackpot,
        ];
        Assert.Equal(_desk.CoinsIn(won), Count(Good.Coins) - coins);

        void BeWrong()
        {
            Win(1);
            var (right, before) = (_time.GetUtcNow(), OwnGroup());
            // The clock goes wrong, right, wrong and right again. The list has to end with 0,
            // because GoTo later reckons from the current time.
            foreach (var shift in new[] { days, 0, days, 0 })
            {
                // AdjustTime can set the clock back, which Advance refuses.
                _time.AdjustTime(right.AddDays(shift));
                _desk.LogIn();
                if (shift != 0)
                {
                    Win(1);
                    // Tries to collect whatever the wrong time offers. The answers are dropped,
                    // since the sum of coins at the end judges them.
                    for (var index = 0; index < Plan.Cycles; index++)
                        (_, _) = (Ask("IE", index), Ask("IF", index));
                    continue;
                }
                // The player is back in cycle 2 and league 3, and the game won under the wrong
                // clock has left no trace in the group.
                Assert.Equal(("I", 2, 3), Standing());
                Assert.Equal(before, OwnGroup());
            }
        }

        // Rivals and points become one string, so that groups are compared by content and later
        // changes don't touch the remembered one.
        string OwnGroup() =>
            _desk.Desk.Do(
                _desk.Player,
                (_, at) => JsonSerializer.Serialize(at.Progress.Group!.Rivals) + at.Progress.Group.Points
            );
    }

    [Fact]
    public void A_stored_season_with_a_single_group_goes_on()
    {
        const string stored = """
            { "season": 820, "league": 4, "points": 60, "group": { "cycle": 2, "start": 40, "rivals": [], "points": 20 } }
            """;
        var progress = JsonSerializer.Deserialize<LeaguesProgress>(stored, JsonSerializerOptions.Web)!;
        // Storing and loading once more must neither lose the single group nor double it in
        // Groups.
        progress = JsonSerializer.Deserialize<LeaguesProgress>(
            JsonSerializer.Serialize(progress, JsonSerializerOptions.Web),
            JsonSerializerOptions.Web
        )!;
        Assert.Equal((820, 4, 60), (progress.Season, progress.League, progress.Points));
        Assert.Equal((2, 20), (Assert.Single(progress.Groups).Cycle, progress.Group!.Points));
    }

    [Fact]
    public void Who_doesnt_play_falls_and_who_isnt_there_misses_a_cycle()
    {
        GoTo(0, 1);
        _desk.Desk.Do(_desk.Player, (_, at) => at.Progress.League = 3);
        // Asking for IC enters the player into cycle 0 without any points. Nothing is asked during
        // cycle 1, so that one counts as missed.
        Ask("IC");
        GoTo(2, 1);
        Assert.Equal(["P", "M", "I", "L"], Texts(States).Take(4));
        // Last place in cycle 0 takes the player from league 3 to 2; the missed cycle costs
        // nothing more.
        Assert.Equal(("I", 2, 2), Standing());
        Assert.Equal((2, 1 + Plan.Rivals, false), Result());
    }

    [Fact]
    public void Two_chests_pay_twice_what_is_in_one_and_show_that()
    {
        GoTo(1, 1);
        // The 200 counts hundredths of a measure: with a measure of 1000, one chest holds 200 *
        // 1000 / 100 = 2000, and two hold 4000.
        var chests = new Good(Good.Chest, 2) { Inside = [new Good(Good.MeasuresInVouchers, 200).For(1000)] };
        var result = new LeagueResult(Cycle: 0, League: 1, Place: 1, LeagueOutcome.Stay, [chests]);
        _desk.Desk.Do(
            _desk.Player,
            (_, at) =>
            {
                at.Progress.Results.Add(result);
                return true;
            }
        );
        var shown = Assert.Single(Good.Read((CompositeParam)Ask("IC").GetComp(States, 0, 2)[0]).Inside!);
        // A voucher's worth is its quantity times its id, so the doubling may show in either of
        // them.
        Assert.Equal(2 * 2000, shown.Quantity * shown.Id);
        Ask("IE", 0);
        Assert.Equal(shown.Quantity, Count(shown.Key));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    public void How_a_cycle_has_ended_is_told_to_who_has_played(int games, int results)
    {
        GoTo(0, 1);
        _desk.LogIn();
        // With 0 games the login alone leaves no result; a single game is enough for ID to come at
        // the next login.
        Win(games);
        GoTo(1, 1);
        _heard.Clear();
        _desk.LogIn();
        Assert.Equal(results, _heard.Count(message => message.Code == "ID"));
        // A client that was connected when the cycle ended asks by itself.
        Assert.Equal(results > 0, Ask("ID").GetInt(0) == 0);
    }

    [Fact]
    public void Others_live_on_and_only_forward()
    {
        GoTo(0, 1);
        Win(5);
        List<long> sums = [];
        List<int> places = [];
        // The checks run from 2 to 71 hours after the start. They have to stay within one cycle,
        // as a new group would break the order of sums and places.
        for (var hour = 0; hour < 70; hour++)
        {
            _time.Advance(TimeSpan.FromHours(1));
            var progress = Ask("IC");
            places.Add(progress.GetInt(Place));
            var group = progress.GetComp(Group).Params.Cast<CompositeParam>().ToList();
            sums.Add(group.Sum(row => row.GetLong(3)));
            Assert.Equal(Enumerable.Range(1, 1 + Plan.Rivals), group.Select(row => row.GetInt(0)));
            Assert.Equal(group.Select(row => row.GetLong(3)).OrderDescending(), group.Select(row => row.GetLong(3)));
        }
        // Rivals keep or gain points, so the group's sum doesn't shrink and the idle player's
        // place doesn't improve.
        Assert.Equal(sums.Order(), sums);
        Assert.Equal(places.Order(), places);
        Assert.True(places[0] < places[^1]);
        // More than ten different sums show that the rivals score bit by bit and not in a few
        // jumps.
        Assert.True(sums.Distinct().Count() > 10);
    }

    [Fact]
    public void Milestones_are_paid_once_and_only_when_they_are_reached()
    {
        GoTo(0, 1);
        Assert.Equal(1, Ask("IF", 0).GetInt(0));
        Win(Plan.Milestones[0].Points / Plan.Won);
        // Searched from the end, so that the check doesn't depend on the award being the last
        // message.
        var award = _heard.FindLast(message => message.Code == "IG")!;
        Assert.Equal((_game, Plan.Won, 1), (award.GetLong(1), award.GetInt(2), award.GetInt(3)));
        Assert.Equal(1, Ask("IA").GetInt(6));
        var before = Count(Good.Gems);
        // Asks a hundred times for the same milestone, and one request succeeds.
        Assert.Equal(1, Enumerable.Range(0, 100).Count(_ => Ask("IF", 0).GetInt(0) == 0));
        Assert.Equal(before + Plan.Milestones[0].Goods[0].Quantity, Count(Good.Gems));
        Assert.Equal(0, Ask("IA").GetInt(6));
        // The indexes -1 and 99 lie outside the milestones, and 1 isn't reached yet. No cycle of
        // this season has ended, so IE below has nothing to pay either.
        Assert.All([-1, 1, 99], index => Assert.Equal(1, Ask("IF", index).GetInt(0)));
        Assert.All([-1, 0, 99], cycle => Assert.Equal(1, Ask("IE", cycle).GetInt(0)));
    }

    [Fact]
    public void A_player_hears_what_has_happened_while_he_was_away()
    {
        GoTo(0, 1);
        _desk.LogIn();
        Lead();
        // Lead stores points without reporting a game, so it takes a won game before the desk says
        // that the player is in the promotion zone.
        Win(1);
        Assert.Contains(_heard, message => message.Code == "IH" && message.GetInt(2) == 1);
        // Others have overtaken the player.
        Ask("IX", 1, Plan.PromotionLine, 9000);
        Win(1);
        Assert.Equal(("IH", 0), (_heard[^1].Code, _heard[^1].GetInt(2)));
        GoTo(0, -1);
        _heard.Clear();
        _desk.LogIn();
        _desk.LogIn();
        // The result is told at the first login after the cycle and not repeated at the second.
        Assert.Equal(["IA", "ID", "IA"], _heard.Select(message => message.Code));
        Assert.True(_heard[0].GetInt(8) > 0);
    }

    /// <summary>The lobby may not have shown the last day yet when the promotion zone is lost.</summary>
    [Fact]
    public void Whoever_is_overtaken_on_the_last_day_still_hears_of_that_day()
    {
        // A cycle is open for its days less the pause, so this is twelve hours before it closes.
        GoTo(0, (int)(24 * Plan.CycleDays - Plan.PauseHours) - 12);
        Lead();
        Win(1);
        Assert.Equal(("IH", 1, 1), (_heard[^1].Code, _heard[^1].GetInt(2), _heard[^1].GetInt(3)));
        Ask("IX", 1, Plan.PromotionLine, 9000);
        Win(1);
        Assert.Equal(("IH", 0, 1), (_heard[^1].Code, _heard[^1].GetInt(2), _heard[^1].GetInt(3)));
    }

    /// <summary>After the season nobody moves up: the next one begins lower for all.</summary>
    [Fact]
    public void Whoever_leads_in_the_last_cycle_hears_only_that_the_season_ends()
    {
        const int stays = 3;
        GoTo(Plan.Cycles - 1, 1);
        Lead();
        Win(1);
        // Field 2 is 0 although the player leads, and field 4 is the sign that the season ends.
        Assert.Equal(("IH", 0, 1), (_heard[^1].Code, _heard[^1].GetInt(2), _heard[^1].GetInt(4)));
        Assert.Equal(0, Ask("IA").GetComp(10).GetInt(0));
        // The leader's row bears the outcome of a stay, not the 1 of a rise.
        Assert.Equal(stays, Ask("IC").GetComp(Group, 0).GetInt(5));
    }

    [Fact]
    public void Games_between_two_cycles_count_for_the_season()
    {
        Win(2);
        // In the pause there are no rivals, so the group is the player's own row.
        var own = Assert.IsType<CompositeParam>(Assert.Single(Ask("IC").GetComp(Group).Params));
        Assert.Equal((1, 2 * Plan.Won, "{}"), (own.GetInt(0), own.GetInt(3), $"{own[4]}"));
        GoTo(1, 1);
        // The rows show the points of the whole season, so the two wins go along into cycle 1,
        // where the player still starts in last place.
        Assert.Equal(1 + Plan.Rivals, Ask("IC").GetInt(Place));
        Assert.Equal(2 * Plan.Won, ((CompositeParam)Ask("IC").GetComp(Group)[^1]).GetInt(3));
    }

    /// <summary>
    /// Moves the clock to some hours after the beginning of a cycle, or, when they are negative, after its end. If that has
    /// passed in this season, the next season's cycle is meant.
    /// </summary>
    private void GoTo(int cycle, int hours)
    {
        // The length of a day is passed in because a developers' server can shorten it; here it is
        // a full day.
        var season = LeagueSeason.At(_time.GetUtcNow(), Plan, TimeSpan.FromDays(1));
        var time = hours < 0 ? season.EndOf(cycle).AddHours(-hours) : season.StartOf(cycle).AddHours(hours);
        // Advance can't go back, so a moment that has passed moves on by a whole season with its
        // grace days. From an hour after the end of cycle 0, GoTo(0, 1) thus leads to the start of
        // the next season.
        if (time < _time.GetUtcNow())
            time += season.GraceEnd - season.Start;
        _time.Advance(time - _time.GetUtcNow());
    }

    /// <summary>Gives the player more points than anybody else will have.</summary>
    private void Lead() =>
        _desk.Desk.Do(
            _desk.Player,
            (_, at) =>
            {
                LeaguesRules.Add(at.Progress, 4000, at.Now);
                return true;
            }
        );

    /// <summary>
    /// Inside this class the method hides the type of the same name, which is why the type is
    /// written with its namespace below.
    /// </summary>
    private void Win(int games)
    {
        for (var game = 0; game < games; game++)
            _desk.Play(
                new GameFinished(
                    _desk.Player,
                    ++_game,
                    Tables.Load().Cheapest,
                    true,
                    100,
                    new(Side.White, Kestrune.LocalServer.Win.Regular, Ending.PlayedOut, 1)
                )
            );
    }

    private (string State, int Cycle, int League) Standing()
    {
        var progress = Ask("IC");
        return (progress.GetString(1), progress.GetInt(2), progress.GetInt(3));
    }

    /// <summary>
    /// ID carries the place in field 2 and the outcome in field 3; the tuple swaps them and turns
    /// the mark of the last cycle into a bool.
    /// </summary>
    private (int Outcome, int Place, bool IsLast) Result()
    {
        var result = Ask("ID");
        return (result.GetInt(3), result.GetInt(2), result.GetInt(4) == 1);
    }

    /// <summary>
    /// Field 5 of a cycle's row holds its state letter, and the rows come in the order of the
    /// cycles.
    /// </summary>
    private IEnumerable<string> Texts(int index) =>
        Ask("IC").GetComp(index).Params.Cast<CompositeParam>().Select(cycle => cycle.GetString(5));

    private long Count(string key) => _desk.Desk.Do(_desk.Player, (goods, _) => goods.Count(key));

    /// <summary>
    /// Returns the newest message, so the answer has to be the last thing that the desk sends for a
    /// request.
    /// </summary>
    private MMessage Ask(string code, params object?[] values)
    {
        _desk.Ask(code, values);
        return _heard[^1];
    }
}
