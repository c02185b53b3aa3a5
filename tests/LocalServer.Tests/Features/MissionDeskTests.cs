/*
 * Checks missions from the draw to the last prize, mostly by playing a MissionDesk through a
 * DeskStand whose clock the tests move. What the desk sends is gathered in _heard. Open logs the
 * player in, which brings the first M1; after that Read looks at the last M1 heard, and Claim asks
 * for a prize with B4. Read sends no request itself, so a test asks for M1 after a game to see
 * what has changed. Some tests use Challenge, MissionPlan or the store directly instead.
 */
using Kestrune.Gallery;
using Kestrune.LocalServer;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests the missions of each day and their challenges.</summary>
public sealed class MissionDeskTests
{
    private static readonly Tables Tables = Tables.Load();
    private static readonly Table First = Tables.Cheapest;

    /// <summary>
    /// The clock stands still until a test moves it, so a new day begins only where a test says so.
    /// xUnit makes a new instance for each test case, so neither the clock nor the messages heard
    /// carry over.
    /// </summary>
    private readonly FakeTimeProvider _time = new(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
    private readonly List<MMessage> _heard = [];

    /// <summary>The games are written as letters: "w" is won, "g" won with a gammon, "b" won with a backgammon, "l" lost.</summary>
    [Theory]
    [InlineData(ChallengeTask.Play, "wlg", 3)]
    [InlineData(ChallengeTask.Win, "wlgb", 3)]
    [InlineData(ChallengeTask.WinInARow, "wwlw", 1)]
    [InlineData(ChallengeTask.WinCoins, "wlg", 300)]
    [InlineData(ChallengeTask.WinGammons, "wgbl", 2)]
    [InlineData(ChallengeTask.WinBackgammons, "wgbl", 1)]
    [InlineData(ChallengeTask.Win, "wwwwwwwwwwwwwwwwwwwwwwwwwww", 20)]
    public void A_game_counts_for_what_the_task_asks(ChallengeTask task, string games, int expected)
    {
        // The totals are chosen so that only the last row reaches one: there a long run of wins
        // stops at 20. In a row, "wwlw" counts 1, 2, 0, 1, as a loss starts the count again.
        var challenge = new Challenge
        {
            Id = 1,
            Task = task,
            Total = task == ChallengeTask.WinCoins ? 1000 : 20,
            Tables = [First.Id],
            Prize = [],
        };
        foreach (var game in games)
        {
            // IndexOf gives 0, 1 or 2 for "w", "g" or "b", which makes the heights 1, 2 and 3. For
            // "l" it gives -1, and Max lifts the resulting 0 to 1, a regular loss.
            var height = (Win)Math.Max(1, "wgb".IndexOf(game) + 1);
            // With a bet of 100, "wlg" brings 100, -100 and 200. The expected 300 is the sum of
            // the wins alone, so a loss takes nothing from the count.
            var coins = (game == 'l' ? -1 : 1) * First.Bet * (int)height;
            challenge.Take(new(1, 1, First, game != 'l', coins, new(Side.White, height, Ending.PlayedOut, 1)));
        }
        Assert.Equal(expected, challenge.Count);
    }

    [Fact]
    public void One_challenge_follows_the_other_and_each_is_paid_once()
    {
        var desk = Open();
        var coins = 0L;
        // The loop ends when the status in the last M1 is no longer Active, which is why M1 is
        // asked for again at the end of each pass.
        while (Read() is var (mission, status, challenges) && status == MissionStatus.Active)
        {
            Assert.Single(challenges, challenge => challenge.State == "I");
            var part = Assert.Single(desk.Finish(First, hasWon: true, Win.Gammon));
            Assert.Equal((EndGameField.MISSIONS_DATA_IDX, true), (part.Place, part.IsPrivate));
            desk.Ask("M1");
        }
        // With the last challenge met, a further game has nothing to add to the end of the game.
        Assert.Empty(desk.Finish(First, hasWon: true));

        var (id, _, won) = Read();
        // Code 9 claims one challenge and needs the ids of both mission and challenge. The second
        // claim of each must pay nothing.
        foreach (var (challenge, _) in won)
        {
            coins = Claim(desk, 9, id, challenge) ?? throw new InvalidOperationException("unpaid");
            Assert.Null(Claim(desk, 9, id, challenge));
        }
        // Code 8 claims the prize of the whole mission. Here coins still holds the balance after
        // the last challenge was paid, so a higher one shows that the mission's own prize was
        // added.
        Assert.True(Claim(desk, 8, id) > coins);
        Assert.Null(Claim(desk, 8, id));
        // The next id belongs to a mission that the player doesn't have yet.
        Assert.Null(Claim(desk, 8, id + 1));
        desk.Ask("M1");
        Assert.Equal(MissionStatus.Awarded, Read().Status);
    }

    [Fact]
    public void A_challenge_can_be_met_at_its_table_by_a_player_who_has_become_rich()
    {
        var desk = Open();
        // The mission was drawn at login, before the account became rich, so its challenge still
        // names the cheap table.
        desk.Change(account => (account.Coins, account.Games.HighestBet) = (1_000_000_000, 1_000_000));
        Assert.Equal(0, desk.Feed.At(First));
        Assert.Single(desk.Finish(First, hasWon: true));
    }

    [Fact]
    public void A_new_day_brings_a_new_mission_and_keeps_what_was_won()
    {
        var desk = Open();
        var first = Read().Id;
        // How many wins the first challenge takes depends on the plan, so games are played until
        // its state is "C": met, but not yet claimed.
        while (Read().Challenges[0].State != "C")
        {
            desk.Finish(First, hasWon: true);
            desk.Ask("M1");
        }
        _time.Advance(TimeSpan.FromDays(1));
        // The mission began yesterday, and games no longer count for it.
        Assert.Empty(desk.Finish(First, hasWon: true));
        desk.Ask("M1");
        // The new mission comes first and yesterday's stays behind it, because a prize is still
        // waiting there.
        Assert.Equal([first + 1, first], _heard[^1].GetComp(0).Select(mission => mission.GetInt(0)));
        Assert.NotNull(Claim(desk, 9, first, 1));
        desk.Ask("M1");
        Assert.Equal(first + 1, Read().Id);
    }

    /// <summary>Otherwise, a player would have to collect prizes day by day before today's mission is shown.</summary>
    [Fact]
    public void After_days_without_collecting_only_the_last_mission_waits_and_the_others_are_paid()
    {
        const int completeAll = 3;
        var desk = Open();
        var prizes = new List<long>();
        for (var day = 0; day < 3; day++)
        {
            // The same draw as the desk's tells the prizes in advance. It has to happen before the
            // clock moves on, as it goes by the day and by the account as it is then.
            var mission = MissionPlan.Load().Draw(Plan.At(_time.GetUtcNow(), days: 1), Tables, desk.Account);
            prizes.Add(
                desk.CoinsIn([.. mission.Challenges.SelectMany(challenge => challenge.Prize), .. mission.Prize])
            );
            desk.Ask("XM", completeAll);
            _time.Advance(TimeSpan.FromDays(1));
            desk.Ask("M1");
        }
        var today = Read().Id;
        desk.LogIn();
        desk.LogIn();
        // Of the three completed missions, the first two have been paid without a claim, while the
        // third, yesterday's, still waits. The second login shows that nothing is paid twice.
        Assert.Equal(prizes[0] + prizes[1], desk.Coins);
        Assert.Equal([today, today - 1], _heard[^1].GetComp(0).Select(mission => mission.GetInt(0)));
        // The sums told in the B2 messages must add up to what was really paid.
        desk.Host.Store.Do(work => EndedPlans.Tell(work, desk.Host.Sessions.Find(desk.Player)!, isCounted: true));
        Assert.Equal(prizes[0] + prizes[1], _heard.Where(told => told.Code == "B2").Sum(told => told.GetLong(1)));
    }

    [Fact]
    public void A_clock_that_was_a_year_ahead_keeps_no_mission_away()
    {
        var desk = Open();
        _time.AdjustTime(_time.GetUtcNow().AddDays(-1));
        desk.Ask("M1");
        Assert.Single(_heard[^1].GetComp(0).Params);
        Assert.True(_heard[^1].GetComp(0).GetComp(0).GetLong(1) <= _time.GetUtcNow().ToUnixTimeSeconds());
        // One day back, the mission of 5 January is still the one shown, so this id is a day ahead
        // of the clock.
        var tomorrow = Read().Id;
        _time.AdjustTime(_time.GetUtcNow().AddYears(-1));
        desk.Ask("M1");
        // From 4 January 2026 a year back is 365 days, and the id was one day ahead already, which
        // makes 366.
        Assert.Equal((tomorrow - 366, MissionStatus.Active), (Read().Id, Read().Status));
    }

    [Theory]
    [InlineData(2, 1_000, "Lisbon")]
    [InlineData(9, 5_000, "Lisbon")]
    [InlineData(9, 50_000, "Athens")]
    [InlineData(99, 500_000_000, "Tokyo")]
    public void Players_are_sent_where_they_may_sit_and_can_pay(int level, long coins, string room)
    {
        var plan = MissionPlan.Load();
        // The two rows on level 9 differ only in coins and lead to different rooms, so the level
        // alone doesn't decide.
        var player = new Account { Experience = Levels.Start(level), Coins = coins };
        for (var day = 0; day < plan.Missions.Length; day++)
            Assert.All(
                plan.Draw(new(day, default, default), Tables, player).Challenges,
                challenge =>
                    Assert.Contains(
                        challenge.Tables[0],
                        Tables.Rooms.Single(r => r.Name == room).Tables.Select(t => t.Id)
                    )
            );
    }

    [Fact]
    public void At_a_stake_or_higher_ones_games_count_at_every_table()
    {
        var player = new Account { Experience = Levels.Start(20), Coins = 200_000 };
        // The challenge with the most tables is taken as the one that special tables can belong
        // to.
        var challenge = MissionPlan
            .Load()
            .Draw(new(0, default, default), Tables, player)
            .Challenges.MaxBy(c => c.Tables.Count)!;
        var stake = Tables.Find(challenge.Tables[0])!.Bet;
        // Equality tests both directions: special tables below the stake must be missing, and
        // those at or above it must be listed.
        Assert.All(Tables.Special, table => Assert.Equal(table.Bet >= stake, challenge.Tables.Contains(table.Id)));
    }

    [Theory]
    [InlineData(14, false, false)]
    [InlineData(15, false, true)]
    [InlineData(15, true, false)]
    public void Players_are_reminded_of_a_challenge_after_one_game_in_five(int games, bool isMet, bool isReminded)
    {
        using var store = Store.InMemory(_time);
        var player = new Accounts(store, _time, Levels.Start(9)).SignIn("a player", 0).Id;
        var desk = new MissionDesk(new(store, new Sessions(), _time));
        var session = new Session(_heard.Add) { PlayerId = player };
        // The login draws the mission that is read from the store below.
        desk.OnLogin(session);
        var reply = new MessageReply(Occasion: 2, _time.GetUtcNow(), new(store));
        store.Do(work =>
        {
            var missions = work.Read<List<Mission>>("missions", player)!;
            // Raising the counts to their totals makes the challenges met, so there is nothing
            // left to remind of, even after 15 games.
            if (isMet)
                missions[^1].Challenges.ForEach(challenge => challenge.Count = challenge.Total);
            work.Write("missions", player, missions);
            Accounts.Change(work, player, account => account.Games.Played = games);
            ((IMessenger)desk).AddMessages(work, Accounts.Read(work, player), reply);
            return true;
        });
        Assert.Equal(isReminded, reply.Write([])["evs"]!["11"] is not null);
        // Nothing else opens by itself after the next game.
        Assert.NotEqual(isReminded, store.Do(work => Tact.AllowsReminder(work, Accounts.Read(work, player))));
    }

    private DeskStand<MissionDesk> Open()
    {
        var desk = new DeskStand<MissionDesk>(host => new MissionDesk(host), _time, _heard.Add);
        desk.LogIn();
        return desk;
    }

    /// <summary>
    /// Reads the first mission of the last M1, which is the newest one. Fails if no M1 has been
    /// heard.
    /// </summary>
    private (int Id, MissionStatus Status, List<(int Id, string State)> Challenges) Read()
    {
        var mission = _heard.FindLast(message => message.Code == "M1")!.GetComp(0).GetComp(0);
        return (
            mission.GetInt(0),
            (MissionStatus)mission.GetInt(7),
            [.. mission.GetComp(6).Select(challenge => (challenge.GetInt(0), challenge.GetString(10)))]
        );
    }

    /// <returns>The player's coins after the claim; null when nothing was paid.</returns>
    private long? Claim(DeskStand<MissionDesk> desk, int what, params int[] ids)
    {
        // Relies on the answer being the last message heard. A first field other than 0 means that
        // the claim was refused.
        desk.Ask("B4", what, ids);
        return _heard[^1].GetInt(0) == 0 ? _heard[^1].GetLong(4) : null;
    }
}
