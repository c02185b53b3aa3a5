/*
 * Checks the rules that the desks share: when days and plans begin, what a clock set wrongly may
 * change, how games pay, and who is let in. Most tests ring the Bell, a small desk defined at the
 * end, by sending F4, and compare the answers collected in _heard. Others open the real desks in a
 * DeskStand of their own, or use Boosters directly on a store in memory. The fake clock is shared
 * by everything within a test and isn't put back between steps, so each step starts from the time
 * that the last one left.
 */
using System.Text;
using Kestrune.Gallery;
using Kestrune.LocalServer;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests what features have in common, mostly by a bell that may be rung once a day.</summary>
public sealed class FeatureDeskTests
{
    private readonly FakeTimeProvider _time = new(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
    private readonly List<string> _heard = [];

    [Fact]
    public void A_day_begins_anew_and_a_plan_too()
    {
        var bell = Open();
        // The log-in sends F1 with no rings yet. The second F4 on the same day is refused with 1,
        // and the next day's ring is the second of the plan.
        bell.LogIn();
        bell.Ask("F4", Bell.Type);
        bell.Ask("F4", Bell.Type);
        _time.Advance(TimeSpan.FromDays(1));
        bell.Ask("F4", Bell.Type);
        Assert.Equal(["F1{0,0}", "F4{0,1}", "F4{1}", "F4{0,2}"], _heard);
        Assert.Equal(2, bell.Desk.Do(bell.Player, (goods, _) => goods.Count("BELL")));

        // The count of the new plan starts again at 1, but the goods stay: two bells from before
        // and one now make 3.
        _time.Advance(TimeSpan.FromDays(Bell.Days));
        bell.Ask("F4", Bell.Type);
        Assert.Equal("F4{0,1}", _heard[^1]);
        Assert.Equal(3, bell.Desk.Do(bell.Player, (goods, _) => goods.Count("BELL")));
    }

    /// <summary>
    /// The player is in the lounge when the plan ends, or when a clock that was weeks ahead is put right, and goes on to the running plan
    /// by asking for it.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-3)]
    public void What_is_done_before_another_plan_is_asked_for_counts_for_the_last_one(int plans)
    {
        var bell = Open();
        bell.LogIn();
        // AdjustTime is used because Advance doesn't go backwards. With 0 the clock stands one
        // second after the end of the plan, with -3 three plans before that.
        _time.AdjustTime(bell.Desk.Plan.End.AddDays(plans * Bell.Days).AddSeconds(1));
        // This ring still counts for the old plan. Asking for F1 switches to the running one,
        // which starts at 0 and lets the bell ring again at once.
        bell.Ask("F4", Bell.Type);
        bell.Ask("F1");
        bell.Ask("F4", Bell.Type);
        Assert.Equal(["F1{0,0}", "F4{0,1}", "F1{0,0}", "F4{0,1}"], _heard);

        // An hour into the following plan, F1 shows an empty count once more.
        _time.Advance(bell.Desk.Plan.End.AddHours(1) - _time.GetUtcNow());
        bell.Ask("F1");
        Assert.Equal("F1{0,0}", _heard[^1]);
    }

    /// <summary>The game has brought all that a game can bring. Then its plan ends, or the player gives up.</summary>
    [Fact]
    public void What_a_game_has_brought_is_paid_once_however_it_goes_on()
    {
        AssertSame<CraftingDesk, CraftingProgress>(host => new(host, CraftingPlan.Load(), new(1)), CraftingDesk.Spin);
        AssertSame<DiceBoardDesk, DiceBoardProgress>(host => new(host), DiceBoardDesk.Roll);
        AssertSame<SnakesDesk, SnakesProgress>(host => new(host), SnakesDesk.Roll);
        AssertSame<FormulaDesk, FormulaProgress>(host => new(host), FormulaDesk.Guesses);
        AssertSame<StickersDesk, StickersProgress>(host => new(host), StickersDesk.Picks);
        AssertSame<PuzzleDesk, PuzzleProgress>(host => new(host), PuzzleDesk.Pieces);
        AssertSame<TilesDesk, TilesProgress>(host => new(host), TilesDesk.Draws);

        void AssertSame<TDesk, T>(Func<FeatureHost, TDesk> open, string good)
            where TDesk : PlanDesk<T>
            where T : PlanProgress, new()
        {
            // A result of zero would make the comparison of the three runs meaningless. The code
            // of the good is part of the compared values so that a failure names the feature.
            var usual = Play();
            Assert.NotEqual(0, usual);
            Assert.Equal((good, usual, usual), (good, Play(endsPlan: true), Play(isGivenUp: true)));

            long Play(bool endsPlan = false, bool isGivenUp = false)
            {
                // Each run has a fresh stand, so no goods or progress pass from one to another;
                // only the clock goes on.
                var stand = new DeskStand<TDesk>(open, _time, _ => { });
                var table = Tables.Load().Cheapest;
                const int nearlyFull = 21_599; // one short of a multiple of each feature's bar
                stand.LogIn();
                // Leaves the bar one item short, so that the game is sure to fill it: on the dice
                // board 21,600 is 800 bars of 27. A progress without Items is left as it is.
                stand.Desk.Do(
                    stand.Player,
                    (_, progress) => typeof(T).GetProperty("Items")?.SetValue(progress, nearlyFull)
                );
                var before = stand.Count(good);
                stand.Play(new GameJoined(stand.Player, 1, table));
                Move();
                if (endsPlan)
                {
                    _time.Advance(stand.Desk.Plan.End - _time.GetUtcNow());
                    // Takes what the log-in gives out of the result. If 10 goods were there at
                    // first, 14 now and 19 after the log-in, before becomes 10 - 14 + 19 = 15.
                    before -= stand.Count(good);
                    stand.LogIn();
                    before += stand.Count(good);
                    // The same moves again, now in the next plan: they must not bring the game's
                    // goods a second time.
                    Move();
                }
                var ending = isGivenUp ? Ending.Resigned : Ending.PlayedOut;
                var result = new GameResult(Side.Black, Win.Regular, ending, Cube: 1);
                var end = new GameFinished(stand.Player, 1, table, false, -table.Bet, result) { Turns = 5 };
                ((IGameFollower)stand.Desk).OnResult(end);
                // The desk has been given the result directly by OnResult; only then does it hear
                // of the end as news.
                stand.Play(end);
                return stand.Count(good) - before;

                void Move()
                {
                    // Walks one step from each point, 24 down to 1, with a double six and a hit
                    // every time, so that features that look at dice, hits or points all find what
                    // they want.
                    for (var point = 24; point > 0; point--)
                    {
                        stand.Play(new DiceThrown(stand.Player, 1, table, new(6, 6)));
                        var step = new PlayedStep(point, point - 1, Hit: true, Left: 0);
                        stand.Play(new TurnPlayed(stand.Player, 1, table, [step]));
                    }
                }
            }
        }
    }

    [Fact]
    public void A_clock_set_back_by_a_day_loses_nothing_and_one_by_a_year_begins_anew()
    {
        var bell = Open();
        Ring();
        var plan = Plan.At(_time.GetUtcNow(), Bell.Days);
        // An hour into the next plan the bell rings as its first. Two hours back, in the old plan,
        // it is refused, because the later plan's progress is kept.
        _time.Advance(plan.End.AddHours(1) - _time.GetUtcNow());
        Assert.Equal("F4{0,1}", Ring());
        _time.AdjustTime(plan.End.AddHours(-1));
        Assert.Equal("F4{1}", Ring());
        // Two hours after the plan began it is still the day of the first ring. A day later the
        // count goes on to 2, so the trip back has cost nothing.
        _time.Advance(TimeSpan.FromHours(3));
        Assert.Equal("F4{1}", Ring());
        _time.Advance(TimeSpan.FromDays(1));
        Assert.Equal("F4{0,2}", Ring());
        // A year back is too far for the later plan to be kept: the count begins at 1 again.
        _time.AdjustTime(_time.GetUtcNow().AddYears(-1));
        bell.LogIn();
        Assert.Equal("F4{0,1}", Ring());

        string Ring()
        {
            bell.Ask("F4", Bell.Type);
            return _heard[^1];
        }
    }

    /// <summary>
    /// The days to which the clock is set, one after the other, and whether the bell rings on each: "y" or "n". A clock
    /// that is wrong by a year costs the player nothing.
    /// </summary>
    [Theory]
    [InlineData(new[] { 0, 2, 0, 2, 0, 3 }, "yynnny")]
    [InlineData(new[] { 0, 30, 0, 30, 1 }, "yynny")]
    [InlineData(new[] { 0, 365, 366, 367, 3, 4 }, "yyyyyy")]
    public void A_day_comes_once_whatever_the_clock_says(int[] days, string rings)
    {
        var (bell, first) = (Open(), _time.GetUtcNow());
        // Select runs only when Concat reads it, and each reading moves the clock and rings, so
        // heard must be read just once. In the first case days 0 and 2 ring, going back and forth
        // between them is refused, and day 3 rings.
        var heard = days.Select(day =>
        {
            _time.AdjustTime(first.AddDays(day));
            bell.Ask("F4", Bell.Type);
            return _heard[^1] == "F4{1}" ? 'n' : 'y';
        });
        Assert.Equal(rings, string.Concat(heard));
    }

    [Fact]
    public void Everybody_is_welcomed_once_in_each_plan_whatever_the_clock_says()
    {
        var welcome = BingoPlan.Load().Welcome;
        var stand = new DeskStand<BingoDesk>(host => new(host), _time, _ => { });
        var (today, later) = (_time.GetUtcNow(), _time.GetUtcNow().AddYears(1));
        // The balls are counted in welcomes. A year ahead brings the second; returning to either
        // date brings none, and 30 days further on comes the third.
        Assert.Equal(
            [1, 2, 2, 2, 3],
            new[] { today, later, today, later, later.AddDays(30) }.Select(moment =>
            {
                _time.AdjustTime(moment);
                stand.LogIn();
                return stand.Count(BingoDesk.Ball) / welcome;
            })
        );
    }

    [Fact]
    public void What_takes_some_time_takes_no_longer_when_the_clock_is_set_back()
    {
        // The ends are set three days ahead, as if something had begun while the clock was wrong.
        var (wrong, day) = (_time.GetUtcNow().AddDays(3), TimeSpan.FromDays(1));
        var late = wrong.ToUnixTimeSeconds();
        AssertEnds<DiceBoardDesk, DiceBoardProgress>(
            host => new(host),
            progress => progress.PrisonEnd = late,
            progress => progress.PrisonEnd
        );
        AssertEnds<DiceBoardDesk, DiceBoardProgress>(
            host => new(host),
            progress => progress.DoubleEnd = late,
            progress => progress.DoubleEnd,
            longest: day
        );
        AssertEnds<SnakesDesk, SnakesProgress>(
            host => new(host),
            progress => progress.DoubleEnd = late,
            progress => progress.DoubleEnd,
            longest: day
        );
        AssertEnds<TilesDesk, TilesProgress>(
            host => new(host),
            progress => progress.MomentumEnd = late,
            progress => progress.MomentumEnd
        );
        AssertEnds<QuestDesk, QuestProgress>(
            host => new(host),
            progress => progress.MomentumEnd = wrong,
            progress => progress.MomentumEnd.ToUnixTimeSeconds()
        );
        // The boost has a usual length of 90 minutes, but its start lies in the future as well, so
        // both times are set.
        AssertEnds<AlbumDesk, AlbumProgress>(
            host => new(host),
            progress => (progress.BoostedSince, progress.BoostedUntil) = (wrong, wrong.AddMinutes(90)),
            progress => progress.BoostedUntil.ToUnixTimeSeconds()
        );
        AssertEnds<BingoDesk, BingoProgress>(
            host => new(host),
            progress => progress.Cards.Add(new() { Bombs = { [3] = new(1, [3], wrong) } }),
            progress => progress.Cards[^1].Bombs[3].End.ToUnixTimeSeconds(),
            longest: day
        );

        void AssertEnds<TDesk, T>(
            Func<FeatureHost, TDesk> open,
            Action<T> begin,
            Func<T, long> end,
            TimeSpan? longest = null
        )
            where TDesk : PlanDesk<T>
            where T : PlanProgress, new()
        {
            var stand = new DeskStand<TDesk>(open, _time, _ => { });
            // The end is set in one call of Do and read in the next, which gives the desk the
            // chance to shorten it. Three days are 259,200 seconds; at most 7,200 may remain, or
            // 86,400 where a day is given, and at least 1, since the effect must not be lost
            // either.
            stand.Desk.Do(stand.Player, (_, progress) => begin(progress));
            var left =
                stand.Desk.Do(stand.Player, (_, progress) => end(progress)) - _time.GetUtcNow().ToUnixTimeSeconds();
            Assert.InRange(left, 1, (longest ?? TimeSpan.FromHours(2)).TotalSeconds);
        }
    }

    [Fact]
    public void A_booster_lasts_no_longer_when_the_clock_is_set_back()
    {
        using var store = Store.InMemory(_time);
        var boosters = new Boosters(store, new(), _time);
        var player = new Accounts(store, _time).SignIn("somebody", 0).Id;
        const int feature = 7;
        _time.Advance(TimeSpan.FromDays(300));
        // The first booster starts 300 days ahead and must still work once the clock is back,
        // without lasting those 300 days. The second adds to it: twice 600 seconds are 20 minutes,
        // so it works after 19 and has ended after 21.
        Start();
        _time.AdjustTime(_time.GetUtcNow().AddDays(-300));
        Assert.Equal(Boosters.Factor, boosters.Of(player, feature));
        Start();
        _time.Advance(TimeSpan.FromMinutes(19));
        Assert.Equal(Boosters.Factor, boosters.Of(player, feature));
        _time.Advance(TimeSpan.FromMinutes(2));
        Assert.Equal(1, boosters.Of(player, feature));

        void Start() => store.Do(work => new Belongings(work, player).Give(new Good(Good.Booster, 600, feature)));
    }

    [Fact]
    public void A_booster_that_comes_during_a_game_counts_from_the_next_one_on()
    {
        using var store = Store.InMemory(_time);
        var boosters = new Boosters(store, new(), _time);
        var player = new Accounts(store, _time).SignIn("somebody", 0).Id;
        const int feature = 7;
        Assert.Equal(1, Join(game: 1));
        store.Do(work => new Belongings(work, player).Give(new Good(Good.Booster, 600, feature)));
        // The link was lost, and the player comes back to the game.
        Assert.Equal(1, Join(game: 1));
        Assert.Equal(Boosters.Factor, Join(game: 2));

        int Join(long game)
        {
            // OnGame has to come before In, as it is what tells the boosters that the game has
            // begun. Joining the same game again must not change the factor it started with.
            var joined = new GameJoined(player, game, Tables.Load().Cheapest);
            ((IGameFollower)boosters).OnGame(joined);
            return boosters.In(joined, feature);
        }
    }

    [Fact]
    public void Who_hasnt_the_level_hears_nothing_and_gets_nothing()
    {
        var bell = Open(experience: 0);
        bell.LogIn();
        Assert.Empty(_heard);
        // Without the level, joining a game gives no bell. A request is still answered, but with
        // the refusal 1.
        bell.Play(new GameJoined(bell.Player, 1, Tables.Load().Cheapest));
        bell.Ask("F4", Bell.Type);
        Assert.Equal(["F4{1}"], _heard);
        Assert.Equal(0, bell.Desk.Do(bell.Player, (goods, _) => goods.Count("BELL")));
    }

    [Fact]
    public void Features_share_a_code()
    {
        var bell = Open();
        // The bell's condition reads the first value of the request, so one without values throws.
        // Another type is left by the bell, and as no other desk takes it, the player hears of an
        // unknown command.
        Assert.Throws<InvalidOperationException>(() => bell.Ask("F4"));
        _heard.Clear();
        bell.Ask("F4", Bell.Type + 1);
        Assert.Equal([$"{ServerError.UnknownCommand}"], _heard.Select(text => text[..2]));
    }

    [Fact]
    public void Nobody_competes_with_himself()
    {
        // The second argument is the player's own face, which no rival may have. The draw isn't
        // seeded, so the checks have to hold for whatever comes out.
        var rivals = Rival.Draw(20, Accounts.Avatars[0], Random.Shared);
        Assert.Distinct(rivals.Select(rival => rival.Id));
        Assert.Equal(20, rivals.Count);
        Assert.DoesNotContain(rivals, rival => rival.Avatar == Accounts.Avatars[0]);
        // The teacher has a face that no rival and no other opponent has.
        var faces = rivals.Select(rival => rival.Avatar).Concat(Persona.All.Select(persona => persona.Avatar));
        Assert.DoesNotContain(Persona.Teacher.Avatar, faces);
    }

    /// <summary>
    /// The default experience is enough for the bell's level; a test that wants a player below it
    /// passes 0.
    /// </summary>
    private DeskStand<Bell> Open(double experience = 500) =>
        new(
            host => new Bell(host),
            _time,
            message => _heard.Add(Encoding.UTF8.GetString(new Wire.Encoder().Encode(message))),
            experience
        );

    /// <summary>A player's progress in the bell, a feature made up for these tests.</summary>
    public sealed record Rings : PlanProgress
    {
        /// <summary>
        /// Rings in the running plan. It starts at 0 with each new progress, unlike the BELL goods,
        /// which are kept among the player's belongings.
        /// </summary>
        public int All { get; set; }

        public bool IsRungToday { get; set; }
    }

    /// <summary>
    /// F1 shows the plan and F4 rings. The base class looks after days and plans: it calls
    /// OnNewDay, which frees the bell again, and supplies a new Rings for a new plan.
    /// </summary>
    private sealed class Bell(FeatureHost host) : PlanDesk<Rings>(host, "picker", Days)
    {
        public const int Days = 7;
        public const int Type = 14;

        public override void Register(CommandTable commands)
        {
            AnswerPlan(commands, "F1", (_, rings) => [Ok, rings.All]);
            // Several features may use F4, so the bell takes only requests that begin with its own
            // type.
            Answer(commands, "F4", (session, _) => Ring(session), only: request => request.GetInt(0) == Type);
        }

        protected override void OnGame(GameNews news) => Do(news.Player, (goods, _) => goods.Give(new Good("BELL", 1)));

        protected override void OnNewDay(Rings rings) => rings.IsRungToday = false;

        private void Ring(Session session)
        {
            // The check and the changes are made within one call of Do, and the answer is sent
            // after it. As the first ring returns 1, 0 is free to mean that the bell has been rung
            // today.
            var number = Do(
                session.PlayerId,
                (goods, rings) =>
                {
                    if (rings.IsRungToday)
                        return 0;
                    goods.Give(new Good("BELL", 1));
                    rings.IsRungToday = true;
                    return ++rings.All;
                }
            );
            if (number == 0)
                session.Send("F4", NoPlan);
            else
                session.Send("F4", Ok, number);
        }
    }
}
