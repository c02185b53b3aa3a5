/*
 * Looks at bonuses from two sides. Some tests talk to the fixture's server as a client: B1 tells
 * what is on offer, B3 asks for a bonus, and the server answers with the award in B2, with a B3
 * that holds the kind and a status, or with both. The others call HourlyBonus, Friends or
 * BonusDesk directly, over a store of their own and a clock that the test moves, so that no wait
 * has to be lived through. The server is shared by the tests of the class, so their players need
 * names that don't clash.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests the bonuses that come with time, for rating the game and for codes, and the wheel.</summary>
public sealed class BonusTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    /// <summary>
    /// The first value of a B3 that asks for the hourly bonus; the answers in B2 and B3 begin with
    /// the same number.
    /// </summary>
    private const int Hourly = 2;
    private const int Code = 4;

    [Fact]
    public async Task A_bonus_is_paid_once_and_then_waited_for_also_over_a_restart()
    {
        int coins;
        using (var player = await Player.LogIn(fixture.Server, "collector"))
        {
            var offer = await player.Receive("B1");
            // Value 4 is the wait in seconds: 0 here, and nearly 3600 once the bonus is collected.
            // Value 3 goes from 1 to 2 with the collection.
            Assert.Equal((1, 0, 3600), (offer.GetInt(3), offer.GetInt(4), offer.GetInt(7)));
            // Both requests are sent before an answer is read. The first is paid with B2, the
            // second is refused with a B3 of status 1.
            player.Send("B3", Hourly);
            player.Send("B3", Hourly);
            var award = await player.Receive("B2");
            Assert.Equal((Hourly, 1), (award.GetInt(0), award.GetInt(3)));
            Assert.Equal([Hourly, 1], (await player.Receive("B3")).Select(value => int.Parse(value.Value!)));
            // The balance after the award, which the login after the restart has to show again.
            coins = award.GetInt(5);
        }
        await fixture.Restart();
        using var again = new Player(fixture.Server.Port);
        again.Send("L1", "collector", 2, 1000000);
        Assert.Equal(coins, (await again.Receive("L1")).GetInt(3));
        var next = await again.Receive("B1");
        Assert.Equal(2, next.GetInt(3));
        // Up to 100 seconds may pass between the collection and this login, restart included. A
        // wait that began anew with the restart would pass too, but the 2 above shows that the
        // collection was kept.
        Assert.InRange(next.GetInt(4), 3500, 3600);
    }

    [Fact]
    public async Task Stars_for_the_game_are_paid_for_once()
    {
        using var player = await Player.LogIn(fixture.Server, "critic");
        Assert.True((await player.Receive("B1")).GetBool(16));
        player.Send("B3", 18);
        Assert.Equal([18, 2000], (await player.Receive("B2")).Take(2).Select(value => int.Parse(value.Value!)));
        Assert.Equal([18, 0], (await player.Receive("B3")).Select(value => int.Parse(value.Value!)));
        // Kind 18 has been paid, and that closes kind 19 as well: it is refused with status 1.
        player.Send("B3", 19);
        Assert.Equal([19, 1], (await player.Receive("B3")).Select(value => int.Parse(value.Value!)));
        using var again = await Player.LogIn(fixture.Server, "critic");
        Assert.False((await again.Receive("B1")).GetBool(16));
    }

    [Fact]
    public void Nobody_waits_longer_when_the_clock_is_set_back()
    {
        var folder = Directory.CreateTempSubdirectory("kestrune").FullName;
        using (var store = Store.Open(folder))
        {
            var clock = new AdjustableClock { Now = DateTimeOffset.Parse("2026-03-02T12:00:00Z") };
            var player = new Accounts(store, clock).SignIn("traveller", 0).Id;
            var bonus = new HourlyBonus(store, BonusPlan.Load(), clock);
            Assert.NotNull(bonus.Collect(player));
            clock.Now -= TimeSpan.FromHours(3);
            // Collected at 12:00, the next bonus is due at 13:00, which is four hours away once
            // the clock shows 9:00. The wait is cut to one hour and has to run out at 10:00.
            // Cutting it anew at each call wouldn't do: at 10:00, there would still be an hour to
            // wait.
            Assert.Equal(3600, bonus.Find(player).Wait);
            clock.Now += TimeSpan.FromMinutes(59);
            Assert.Null(bonus.Collect(player));
            clock.Now += TimeSpan.FromMinutes(1);
            Assert.NotNull(bonus.Collect(player));
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Friends_add_to_the_wheel_once_and_only_when_it_is_ready()
    {
        var folder = Directory.CreateTempSubdirectory("kestrune").FullName;
        using (var store = Store.Open(folder))
        {
            var clock = new HandClock();
            var accounts = new Accounts(store, clock);
            var player = accounts.SignIn("spinner", 0).Id;
            // The hourly bonus has a single step that pays 1, then the wheel pays 100. A friend
            // adds 5, but no more than two friends count, so the three who are joined below bring
            // 10.
            var plan = new BonusPlan(60, [1], [100], [], Friend: 5, FriendsPaid: 2);
            var friends = new Friends(store, plan, clock);
            foreach (var friend in new[] { "ann", "ben", "cem" })
                friends.Join(player, friends.Read(accounts.SignIn(friend, 0).Id).Code);
            var bonus = new HourlyBonus(store, plan, clock);
            // The wheel isn't next before the first hourly bonus is collected. After that it is
            // next, but not ready until the 60 seconds are over.
            Assert.Null(bonus.CollectForFriends(player));
            bonus.Collect(player);
            Assert.Null(bonus.CollectForFriends(player));
            clock.Pass(60);
            Assert.Equal(10, bonus.CollectForFriends(player)?.Coins);
            Assert.Null(bonus.CollectForFriends(player));
            // 1 from the hourly bonus, 10 for the friends and 100 from the wheel.
            Assert.Equal(111, bonus.Collect(player)?.Account.Coins);
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void After_four_bonuses_the_wheel_turns_and_all_begins_anew()
    {
        var folder = Directory.CreateTempSubdirectory("kestrune").FullName;
        try
        {
            using var store = Store.Open(folder);
            var clock = new HandClock();
            var player = new Accounts(store, clock).SignIn("spinner", 0).Id;
            var plan = new BonusPlan(60, [1, 2, 3, 4], [100], []);
            var bonus = new HourlyBonus(store, plan, clock);
            var paid = new List<(bool, int, int)>();
            // Each round begins 60 seconds after the last collection, just when the next bonus is
            // due. In between, the clock goes 30 seconds forward to see that nothing is paid
            // early, and back again. Going back leaves a wait of 60 seconds, no longer than the
            // plan's, so nothing is cut.
            for (var i = 0; i < 6; i++, clock.Pass(60))
            {
                var collected = bonus.Collect(player)!;
                paid.Add((collected.IsMega, collected.Coins, collected.Stage));
                clock.Pass(30);
                Assert.Null(bonus.Collect(player));
                clock.Pass(-30);
            }
            // The stage counts the hourly bonuses since the last turn of the wheel. The fifth
            // collection is the wheel, which sets the stage to 0, and the sixth pays the first
            // step again.
            Assert.Equal(
                [(false, 1, 1), (false, 2, 2), (false, 3, 3), (false, 4, 4), (true, 100, 0), (false, 1, 1)],
                paid
            );
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>A clock that was set back shortens only longer waits.</summary>
    [Fact]
    public void A_tester_can_set_any_wait()
    {
        var clock = new HandClock();
        using var store = Store.InMemory(clock);
        var player = new Accounts(store, clock).SignIn("tester", 0).Id;
        var bonus = new HourlyBonus(store, new BonusPlan(3600, [1], [100], []), clock);
        // 26 hours, far more than the plan's 3600 seconds: a wait that is set by hand isn't cut to
        // the plan's.
        bonus.Set(player, stage: 0, wait: 93_600);
        Assert.Equal(93_600, bonus.Find(player).Wait);
        // Without a limit, the wait would now be 93,700 seconds. It is held to the one that was
        // set, and not to the plan's hour.
        clock.Pass(-100);
        Assert.Equal(93_600, bonus.Find(player).Wait);
    }

    [Fact]
    public void Friends_add_to_the_wheel_once_each_turn()
    {
        var folder = Directory.CreateTempSubdirectory("kestrune").FullName;
        try
        {
            using var store = Store.Open(folder);
            var clock = new HandClock();
            var plan = new BonusPlan(60, [1], [100], [], Friend: 50, FriendsPaid: 1);
            var (accounts, friends) = (new Accounts(store, clock), new Friends(store, plan, clock));
            var player = accounts.SignIn("spinner", 0).Id;
            var bonus = new HourlyBonus(store, plan, clock);
            // With one hourly step in the plan, stage 1 means that the wheel is next, and a wait
            // of 0 that it is ready. Still nothing is paid, because the player has no friends yet.
            bonus.Set(player, stage: 1, wait: 0);
            Assert.Null(bonus.CollectForFriends(player));
            // This time the friends enter the player's code, not the other way round. Both ways
            // count. Only one of the two is paid for, so the sum is 50 and not 100.
            foreach (var name in new[] { "one", "two" })
                friends.Join(accounts.SignIn(name, 0).Id, friends.Read(player).Code);

            bonus.Set(player, stage: 0, wait: 0);
            Assert.Null(bonus.CollectForFriends(player));
            bonus.Set(player, stage: 1, wait: 0);
            Assert.Equal(50, bonus.CollectForFriends(player)!.Value.Account.Coins);
            Assert.Null(bonus.CollectForFriends(player));
            Assert.Equal(150, bonus.Collect(player)!.Account.Coins);
            // The wheel has turned and the stage is 0 again, so the friends have to wait for the
            // next turn.
            Assert.Null(bonus.CollectForFriends(player));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>
    /// The client shows the worth of a gift long before it is paid, and that of the hourly bonus even before a game's result.
    /// </summary>
    [Fact]
    public void What_bonuses_are_worth_is_told_again_with_a_game_that_raises_it()
    {
        var folder = Directory.CreateTempSubdirectory("kestrune").FullName;
        using (var store = Store.Open(folder))
        {
            var (clock, plan, sessions) = (new HandClock(), BonusPlan.Load(), new Sessions());
            var accounts = new Accounts(store, clock);
            var player = accounts.SignIn("climber", 0).Id;
            var gifts = new List<int>();
            // Stands in for a connection: what the server would send is noted by its value 6, the
            // worth of the gift.
            var session = new Session(message => gifts.Add(message.GetInt(6)));
            sessions.Enter(session, player);
            var desk = new BonusDesk(store, sessions, plan, new Gifts(store, plan), clock);
            desk.OnLogin(session);
            Play();
            accounts.Change(
                player,
                account => (account.Experience, account.Games.HighestBet) = (Levels.Start(10), 1000)
            );
            Play();
            Play();
            // The login tells 100. The first game changes nothing and stays silent, the second
            // tells 200 after the player has risen, and the third is silent again.
            Assert.Equal([100, 200], gifts);

            void Play()
            {
                var result = new GameResult(Side.White, Win.Regular, Ending.PlayedOut, Cube: 1);
                var game = new GameFinished(player, 1, Tables.Load().Cheapest, HasWon: true, 0, result);
                IGameFollower follower = desk;
                follower.OnResult(game);
                // Whatever there is to tell has to be sent with the result. OnGame, which follows
                // it, must add nothing.
                var told = gifts.Count;
                follower.OnGame(game);
                Assert.Equal(told, gifts.Count);
            }
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// The verdict is 0 for a code that can be used, in capitals or not. Any other verdict is the
    /// reason of a refusal, and stays the same when the code is sent again. A code that has been
    /// paid is refused with 2.
    /// </summary>
    [Theory]
    [InlineData("WELCOME", 0, 2)]
    [InlineData("welcome", 0, 2)]
    [InlineData("NOSUCH", 1, 1)]
    [InlineData("AUTUMN2025", 3, 3)]
    public async Task A_code_is_judged_at_the_login_and_paid_once(string code, int verdict, int second)
    {
        using var player = new Player(fixture.Server.Port);
        // The name contains the code, so each case has an account of its own on the shared server,
        // and a code paid in one case isn't used up in another. The code itself is the last value
        // of the login.
        player.Send(
            "L1",
            $"friend of {code}",
            2,
            1000000,
            "",
            new CompositeParam(),
            "",
            "",
            new CompositeParam(),
            code
        );
        var before = (await player.Receive("L1")).GetInt(3);
        Assert.Equal(verdict, (await player.Receive("B1")).GetInt(8, 1));

        player.Send("B3", Code, new CompositeParam(), code);
        if (verdict == 0)
            Assert.Equal(before + 1000, (await player.Receive("B2")).GetInt(5));
        else
            Assert.Equal(verdict, (await player.Receive("B3")).GetInt(1));
        Assert.Equal(second, (await player.Ask("B3", Code, new CompositeParam(), code)).GetInt(1));
    }

    /// <summary>
    /// A clock that stands still until a test moves it by seconds, back with a negative number.
    /// </summary>
    private sealed class HandClock : TimeProvider
    {
        private DateTimeOffset _now = new(2026, 1, 1, 0, 0, 0, TimeSpan.Zero);

        public override DateTimeOffset GetUtcNow() => _now;

        public void Pass(int seconds) => _now = _now.AddSeconds(seconds);
    }

    private sealed class AdjustableClock : TimeProvider
    {
        public DateTimeOffset Now { get; set; }

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
