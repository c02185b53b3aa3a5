/*
 * Runs a RaceDesk on a clock that the tests move by hand and follows a race from the invitation to
 * the rest after the prize. R5 begins a race, Play reports finished games, and State and Racer
 * read the messages R1 and R4 anew at each call. R6 claims a prize, with 0 for a place and 1 for
 * taking part. Some tests reach into the stored race to shape the rivals' games, and the last one
 * creates races without a desk.
 */
using Kestrune.Gallery;
using Kestrune.LocalServer;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests the race, in which the server moves the rivals.</summary>
public sealed class RaceDeskTests
{
    /// <summary>
    /// Places of values in a racer's part of R4, for use with Racer.
    /// </summary>
    private const int Items = 3;
    private const int Seen = 4;
    private const int Place = 5;

    private static readonly RacePlan Plan = RacePlan.Load();
    private static readonly RaceCourse Course = Plan.Courses[0];

    private readonly FakeTimeProvider _time = new(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
    private readonly List<MMessage> _heard = [];
    private readonly DeskStand<RaceDesk> _desk;

    public RaceDeskTests()
    {
        _desk = new(host => new RaceDesk(host), _time, _heard.Add);
        // With no highest bet, the cheapest table, which Play uses by default, isn't too cheap to
        // count.
        _desk.Change(account => account.Games.HighestBet = 0);
    }

    [Fact]
    public void Games_bring_the_player_over_the_line_and_his_prize_is_paid_once()
    {
        Assert.Equal(("P", 0), (State(), Ask("R5").GetInt(0)));
        // Rounds up to the wins that reach the line: a threshold of 100 with 15 for a win would
        // take (100 + 14) / 15 = 7 games.
        var games = (Course.Threshold + Course.Won - 1) / Course.Won;
        for (var game = 1; game <= games; game++)
        {
            Assert.Equal("I", State());
            Play(hasWon: true);
        }
        Assert.Equal("C", State());
        // A game after the decision adds nothing, so the items stay at the product of the counted
        // games.
        Play(hasWon: true);
        Assert.Equal([games * Course.Won, 0, 1], Racer(0, Items, Seen, Place));

        var before = Coins();
        // The winner of a place can't take the prize for taking part, so the answer is 1 and
        // nothing is paid.
        Assert.Equal(1, Ask("R6", 1).GetInt(0));
        // A client that has missed the answer gets it again.
        Assert.All(Enumerable.Range(0, 100), _ => Assert.Equal(0, Ask("R6", 0).GetInt(0)));
        // A hundred repeated claims were answered with 0, but the purse has grown by a single
        // prize.
        Assert.Equal(before + (long)(Course.Prizes[0].Stakes * _desk.Account.PrizeMeasure), Coins());

        Assert.Equal("A", State());
        _time.Advance(TimeSpan.FromMinutes(Plan.RestMinutes));
        Assert.Equal("P", State());
        Assert.Equal(1, Ask("R1").GetInt(5));
        Assert.Equal(Ask("R1").GetLong(7), Ask("R1").GetLong(2));
        // The invitation runs out when it isn't accepted in time, and field 5 falls from 1 to 0.
        _time.Advance(TimeSpan.FromHours(Plan.InvitationHours));
        Assert.Equal(0, Ask("R1").GetInt(5));
    }

    /// <summary>
    /// Items add up over the whole race, so an unchanged number means that the last game brought
    /// none. Resigning brings nothing, while declining a double counts as a game played to its end.
    /// </summary>
    [Fact]
    public void Giving_up_brings_nobody_forward()
    {
        Ask("R5");
        Play(hasWon: false, Ending.Resigned);
        Assert.Equal(0, Racer(0, Items)[0]);
        Play(hasWon: false, Ending.DoubleDeclined);
        Assert.Equal(Course.Played, Racer(0, Items)[0]);
        // At a table that is cheap for the player only wins count, and at one that is cheaper still nothing does.
        _desk.Change(account => (account.Coins, account.Games.HighestBet) = (1_000_000, 200));
        Play(hasWon: false);
        Assert.Equal(Course.Played, Racer(0, Items)[0]);
        Play(hasWon: true);
        Assert.Equal(Course.Played + Course.Won, Racer(0, Items)[0]);
        _desk.Change(account => account.Games.HighestBet = 500);
        Play(hasWon: true);
        Assert.Equal(Course.Played + Course.Won, Racer(0, Items)[0]);
    }

    [Fact]
    public void A_lost_game_at_the_recommended_table_counts()
    {
        // The highest bet of 1000 could make a table look cheap, and at a cheap table a loss
        // brings nothing. The table that suits level 10 and this purse has to count in full all
        // the same.
        const int Purse = 30_000;
        _desk.Change(account =>
            (account.Experience, account.Coins, account.Games.HighestBet) = (Levels.Start(10), Purse, 1000)
        );
        Ask("R5");
        Play(hasWon: false, table: Tables.Load().Suiting(10, Purse));
        Assert.Equal(Course.Played, Racer(0, Items)[0]);
    }

    [Fact]
    public void A_race_goes_on_while_the_player_is_away_and_pays_him_for_taking_part()
    {
        Ask("R5");
        Play(hasWon: false);
        _time.Advance(TimeSpan.FromHours(Plan.Hours));
        Assert.Equal("C", State());
        var places = Enumerable.Range(0, 1 + Course.Rivals.Length).Select(lane => Racer(lane, Place)[0]).ToList();
        // Sorted, the places are 1, 2, 3 and so on, which means that no two racers share one.
        Assert.Equal(Enumerable.Range(1, places.Count), places.Order());
        // The player may be ahead of a slow rival, but not on a place with a prize.
        Assert.True(places[0] > Course.Prizes.Length);
        Assert.Equal(0, Ask("R6", 1).GetInt(0));
        var hammers = _desk.Desk.Do(_desk.Player, (goods, _) => goods.Count(PickerDesk.Hammer));
        Assert.Equal(Course.Consolation.Goods[0].Quantity, hammers);
    }

    [Fact]
    public void A_race_in_which_nobody_has_collected_anything_isnt_won_by_the_player()
    {
        Ask("R5");
        _desk.Desk.Do(
            _desk.Player,
            (_, progress) =>
            {
                // Without games nobody has any items. The tie has to put the player last rather
                // than first.
                progress.Race!.Racers.ForEach(racer => racer.Games.Clear());
                return true;
            }
        );
        _time.Advance(TimeSpan.FromHours(Plan.Hours));
        Assert.Equal([0, 1 + Course.Rivals.Length], Racer(0, Items, Place));
    }

    [Fact]
    public void A_race_goes_on_from_the_last_game_when_the_clock_is_set_back()
    {
        Ask("R5");
        _time.Advance(TimeSpan.FromMinutes(5));
        Play(hasWon: true);
        var (right, left) = (_time.GetUtcNow(), Left());
        // AdjustTime sets the clock without firing timers and, unlike Advance, can also set it
        // back.
        _time.AdjustTime(right.AddDays(10));
        Assert.Equal("C", State());
        _time.AdjustTime(right);
        Assert.Equal(("I", left), (State(), Left()));
        _time.AdjustTime(_time.GetUtcNow().AddYears(-1));
        // A clock a year behind the last game doesn't lengthen the race: the remaining time is the
        // same as right after that game.
        Assert.Equal(("I", left), (State(), Left()));
        Assert.Equal([Course.Won], Racer(0, Items));

        // The end is told in Unix seconds, so it is compared as a distance from the current time,
        // which stays equal when the race is shifted along with the clock.
        double Left() => Ask("R1").GetLong(3) - _time.GetUtcNow().ToUnixTimeSeconds();
    }

    [Fact]
    public void A_race_that_rivals_decide_is_told_at_once()
    {
        Ask("R5");
        var decision = _desk.Desk.Do(
            _desk.Player,
            (_, progress) =>
            {
                // Racer 0 is the player and is skipped. The rivals reach the line together in 30
                // minutes, which fixes the decision.
                foreach (var rival in progress.Race!.Racers.Skip(1))
                    rival.SetItems(Course.Threshold, _time.GetUtcNow().AddMinutes(30));
                return progress.Race.Decision;
            }
        );
        _heard.Clear();
        _time.Advance(TimeSpan.FromMinutes(29));
        Assert.Empty(_heard);
        // Advance fires the timer that is due on the way. The message is sent unasked and names
        // the time of the decision, not the later time on the clock.
        _time.Advance(TimeSpan.FromHours(5));
        var told = Assert.Single(_heard);
        Assert.Equal(("R1", "C", decision.ToUnixTimeSeconds()), (told.Code, told.GetString(4), told.GetLong(3)));
    }

    /// <summary>Whatever is drawn, each rival needs several games to reach the line.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Rivals_make_believable_progress(int course)
    {
        var start = _time.GetUtcNow();
        // Seeds make the draws of the race repeatable, while the rivals themselves come from the
        // shared generator and differ between runs.
        for (var seed = 0; seed < 20; seed++)
        {
            var race = Race.Begin(
                Plan,
                Plan.Courses[course],
                (500, 500),
                Rival.Draw(4, "", Random.Shared),
                start,
                new Random(seed)
            );
            Assert.InRange(race.Decision, start.AddMinutes(60), start.AddHours(Plan.Hours));
            Assert.All(
                race.Racers.Skip(1),
                racer =>
                {
                    Assert.InRange(racer.Games.Count, 4, 30);
                    Assert.True(racer.Games[0].At - start > TimeSpan.FromMinutes(1));
                    // At the latest possible time all games count. A rival may pass the line by a
                    // quarter at most: with a threshold of 100, up to 125 items.
                    Assert.InRange(racer.ItemsAt(DateTimeOffset.MaxValue), race.Threshold, race.Threshold * 5 / 4);
                }
            );
        }
    }

    private string State() => Ask("R1").GetString(4);

    /// <summary>
    /// Lane 0 is the player, and the rivals follow from lane 1.
    /// </summary>
    private int[] Racer(int lane, params int[] values)
    {
        var racer = Ask("R4").GetComp(4).GetComp(lane);
        return [.. values.Select(value => racer.GetInt(value))];
    }

    private long Coins() => _desk.Desk.Do(_desk.Player, (goods, _) => goods.Count(Good.Coins));

    /// <summary>
    /// The game number is 1 each time, and the desk still counts the games one by one.
    /// </summary>
    private void Play(bool hasWon, Ending ending = Ending.PlayedOut, Table? table = null) =>
        _desk.Play(
            new GameFinished(
                _desk.Player,
                1,
                table ?? Tables.Load().Cheapest,
                hasWon,
                hasWon ? 100 : -100,
                new(Side.White, Win.Regular, ending, Cube: 1)
            )
        );

    /// <summary>
    /// Takes the last message as the answer, so it suits requests after whose answer nothing else
    /// is sent.
    /// </summary>
    private MMessage Ask(string code, params object?[] values)
    {
        _desk.Ask(code, values);
        return _heard[^1];
    }
}
