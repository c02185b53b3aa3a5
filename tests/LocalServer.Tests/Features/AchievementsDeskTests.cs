/*
 * Drives the achievements desk with a fake clock and checks the encoded text of its answers. Open
 * builds a stand around a new desk and appends each message it sends to _heard; Ask sends a
 * request and returns the newest entry there. Own and Set, like the direct calls of Do, read or
 * change goods and progress past the messages. Several tests ask "AC" before they change progress,
 * so that what the desk sets up on that first look doesn't replace their values. Days and plans
 * pass only when a test moves the clock.
 */
using System.Text;
using Kestrune.Gallery;
using Kestrune.LocalServer;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests the achievements: which games count for which tasks, and what medals buy.</summary>
public sealed class AchievementsDeskTests
{
    private static readonly Table Table = Tables.Load().Cheapest;

    // The first day of a plan.
    private readonly FakeTimeProvider _time = new(new(2026, 1, 1, 12, 0, 0, TimeSpan.Zero));
    private readonly List<string> _heard = [];
    /// <summary>
    /// Null until Open has run, as the stand's factory stores the host here while it builds the
    /// desk.
    /// </summary>
    private FeatureHost _host = null!;

    [Theory]
    [InlineData(AchievementEvent.Play, 0, 1, 1)]
    [InlineData(AchievementEvent.Win, 0, 1, 0)]
    [InlineData(AchievementEvent.WinInARow, 0, 1, -2)]
    [InlineData(AchievementEvent.WinGammon, 0, 1, 0)]
    [InlineData(AchievementEvent.WinCoins, 0, 200, 0)]
    [InlineData(AchievementEvent.Win, 1, 0, 0)]
    public void Games_count_for_what_they_were(AchievementEvent what, int stars, int won, int lost)
    {
        // The count of 2 is what the row with -2 relies on: CountOf returns the change, not the
        // new count, and a loss takes the whole row back, from 2 to 0.
        var task = new AchievementTask
        {
            Id = 1,
            Total = 5,
            Prize = [],
            Count = 2,
        };
        var kind = new AchievementsPlan.Kind(1, what, 4, Stars: stars);
        // Won coins count in full, 200 here, although the task's total is only 5: CountOf doesn't
        // stop at the total.
        Assert.Equal((won, lost), (task.CountOf(kind, Game(true), 0), task.CountOf(kind, Game(false), 0)));
    }

    [Fact]
    public void A_task_that_games_finish_is_told_and_paid_once()
    {
        var stand = Open();
        stand.LogIn();
        // At noon 43,200 seconds are left of the day, and 561,600, or six and a half days, of the
        // plan.
        Assert.Equal(
            "AA{0,7,561600,{{achievements,achievements},{achievements-icon,achievements-button}},S,0,43200}",
            _heard[^1]
        );
        for (var game = 0; game < 3; game++)
            stand.Play(Game(true) with { Player = stand.Player });
        Assert.Equal("AM{0,{5,1},1,1}", _heard[^1]);

        // "AF" takes the day, counted from one, and the task's id. Only the first request pays its
        // 15 medals; the repeated one and the one for task 4 get a 3, so 15 is also what the
        // player owns at the end.
        Assert.StartsWith("AF{0,1,5,15,", Ask(stand, "AF", 1, 5));
        Assert.Equal("AF{3}", Ask(stand, "AF", 1, 5));
        Assert.Equal("AF{3}", Ask(stand, "AF", 1, 4));
        Assert.Equal(15, Own(stand, AchievementsDesk.Medal));
    }

    /// <summary>The tables of a room, or those with stars, may be cheap for the player, whom the task leads there all the same.</summary>
    [Fact]
    public void A_task_for_certain_tables_counts_at_all_of_them()
    {
        var stand = Open();
        stand.Change(account => (account.Coins, account.Games.HighestBet) = (10_000_000_000, 100_000_000));
        Ask(stand, "AC");
        var tasks = new[] { 2, 16, 7 }.Select(id => new AchievementTask
        {
            Id = id,
            Total = 5,
            Prize = [],
        });
        // Replaces the day's own tasks, so that the result doesn't depend on which ones the plan
        // has for this date.
        stand.Desk.Do(stand.Player, (_, progress) => progress.Daily = [.. tasks]);
        // The same game leaves task 2 at 0 and brings tasks 16 and 7 to 1, which shows that the
        // table matters and not just the win.
        stand.Play(Game(true) with { Player = stand.Player, Table = Tables.Load().Find(981)! });
        Assert.Equal(
            [0, 1, 1],
            stand.Desk.Do(stand.Player, (_, progress) => progress.Daily.Select(task => task.Count))
        );
    }

    [Theory]
    [InlineData(7, 10_000, 500)]
    [InlineData(30, 7_000_000, 350_000)]
    public void Coins_to_win_are_counted_in_stakes_that_suit_the_player(int level, long coins, int stake)
    {
        const int winCoins = 10;
        var stand = Open();
        stand.Change(account => (account.Experience, account.Coins) = (Levels.Start(level), coins));
        Ask(stand, "AC");
        // Days counts from zero, so this is the plan's second day. If the task is missing there,
        // the total is null and the comparison fails.
        var task = stand.Desk.Do(stand.Player, (_, progress) => progress.Days[1].Find(task => task.Id == winCoins));
        // Both stakes are a twentieth of the coins: 10,000 give 500 and a total of 4,000;
        // 7,000,000 give 350,000 and a total of 2,800,000.
        Assert.Equal(8 * stake, task?.Total);
    }

    [Fact]
    public void Tables_have_stars_only_in_plans_whose_tasks_name_them()
    {
        var stand = Open();
        Assert.StartsWith("AB{0,{{", Ask(stand, "AB"));
        _time.Advance(TimeSpan.FromDays(7));
        stand.LogIn();
        Assert.Equal("AB{0,{}}", Ask(stand, "AB"));
    }

    [Fact]
    public void What_is_used_in_other_features_counts()
    {
        var stand = Open();
        // Must come after Open: both desks share its host, through which the achievements hear of
        // the hammers that are taken.
        var picker = new PickerDesk(_host);
        picker.Do(
            stand.Player,
            (goods, _) =>
            {
                goods.Set(PickerDesk.Hammer, 12);
                return goods.Take(PickerDesk.Hammer, 12);
            }
        );
        Assert.Matches("^AM{0,{21(,21)?},1,", _heard[^1]);
    }

    [Fact]
    public void Medals_open_the_steps_of_the_day_and_buy_things()
    {
        var stand = Open();
        Set(stand, AchievementsDesk.DailyMedal, 10);
        Set(stand, AchievementsDesk.Medal, 25);
        Assert.StartsWith("AE{0,0,{{K,1,", Ask(stand, "AE", 0));
        Assert.Equal(("AE{3}", "AE{3}"), (Ask(stand, "AE", 0), Ask(stand, "AE", 1)));
        // The third value is what is left of the 25 medals: step 0 costs none, and step 1 costs
        // 10, which leaves 15.
        Assert.Equal("AH{0,0,25,{1,1,{},{{G,3,0}}}}", Ask(stand, "AH", 0));
        Assert.Equal("AH{0,1,15,{1,1,{{AM,10,0}},{{PR,2,0}}}}", Ask(stand, "AH", 1));
        Assert.Equal(("AH{3}", "AH{3}"), (Ask(stand, "AH", 0), Ask(stand, "AH", 3)));
        // Only another kind of plan has a bar whose steps can be collected with "AG".
        Assert.Equal("AG{3}", Ask(stand, "AG", 0));
    }

    [Fact]
    public void Each_day_has_its_own_tasks_and_those_of_tomorrow_can_be_seen()
    {
        var stand = Open();
        Set(stand, AchievementsDesk.DailyMedal, 10);
        Set(stand, AchievementsDesk.Medal, 25);
        var first = Ask(stand, "AC");
        Assert.Matches("^AC{0,{25,{},.*{{{1,{{2,I,0,7,.*{2,{{11,L,0,3,.*},{10,", first);
        _time.Advance(TimeSpan.FromDays(1));
        var second = Ask(stand, "AC");
        // Task 11 of the second day has changed from L to I, and the third day has appeared with
        // L. The 25 medals stay within the plan, while the 10 of the day are back to 0.
        Assert.Matches("^AC{0,{25,{},.*{{{1,{{2,I,0,7,.*{2,{{11,I,0,3,.*{3,{{2,L,.*},{0,", second);
        _time.Advance(TimeSpan.FromDays(6));
        Assert.Matches("^AC{0,{0,.*{{{1,{{2,I,0,3,", Ask(stand, "AC"));
    }

    /// <summary>The special stickers stay closed until the next album, and the next task of the day's list takes the place.</summary>
    [Theory]
    [InlineData(8, true)]
    [InlineData(9, false)]
    public void Nobody_is_asked_to_look_for_stickers_who_has_them_all(int stickers, bool isAsked)
    {
        const int doors = 29;
        var stand = Open();
        stand.Desk.Do(stand.Player, (goods, _) => _host.Album.SetStickers(goods, Enumerable.Range(0, stickers)));
        // Goes once through the whole cycle of daily lists. ToList matters, since each further
        // pass over a lazy query would move the clock again.
        var days = Enumerable
            .Range(0, AchievementsPlan.Load().Daily.Length)
            .Select(_ =>
            {
                _time.Advance(TimeSpan.FromDays(1));
                Ask(stand, "AC");
                return stand.Desk.Do(stand.Player, (_, progress) => progress.Daily);
            })
            .ToList();
        // A task that is left out must not shorten the day.
        Assert.All(days, day => Assert.Equal(AchievementsPlan.Load().TasksADay, day.Count));
        Assert.Equal(isAsked, days.Exists(day => day.Exists(task => task.Id == doors)));
    }

    /// <summary>The player has opened one of three doors when the last sticker is found.</summary>
    [Fact]
    public void Who_has_all_stickers_has_done_the_task_that_asks_for_doors()
    {
        var stand = Open();
        var doors = new AchievementTask
        {
            Id = 29,
            Total = 3,
            Count = 1,
            Prize = [],
        };
        Ask(stand, "AC");
        stand.Desk.Do(
            stand.Player,
            (goods, progress) =>
            {
                progress.Daily = [doors];
                _host.Album.SetStickers(goods, Enumerable.Range(0, 9));
            }
        );
        // A lost game is enough to make the desk look at the tasks again. Task 29 is then done,
        // although its count was set to 1 of 3.
        stand.Play(Game(false) with { Player = stand.Player });
        Assert.StartsWith("AM{0,{29", _heard[^1], StringComparison.Ordinal);
    }

    /// <summary>Three tasks of the day are done, but none of their medals and prizes was collected.</summary>
    [Fact]
    public void What_a_day_has_brought_is_paid_with_the_next_login()
    {
        var stand = Open();
        Ask(stand, "AC");
        stand.Desk.Do(stand.Player, (_, progress) => progress.Daily.Take(3).ToList().ForEach(task => task.Count = 999));
        // Three finished tasks are expected to reach the steps of up to 30 medals. The query runs
        // anew on each use, always in the same order, so places match those in the array below.
        var prizes = AchievementsPlan.Load().DailyBar.Where(step => step.Medals <= 30).SelectMany(step => step.Prize);
        // ToArray takes the counts now; a lazy query would read them after the payment and find no
        // difference.
        var before = prizes.Select(prize => stand.Count(prize.Key)).ToArray();
        _time.Advance(TimeSpan.FromDays(1));
        Ask(stand, "AC");
        _time.Advance(TimeSpan.FromDays(1));
        stand.LogIn();
        // The second login must not pay again.
        stand.LogIn();
        // Without any prizes, the comparison below would pass with two empty lists.
        Assert.NotEmpty(before);
        Assert.Equal(
            prizes.Select(prize => prize.Value),
            prizes.Select((prize, place) => stand.Count(prize.Key) - before[place])
        );
    }

    /// <summary>After a plan with a store comes one with only daily tasks, and later one whose medals lead to prizes.</summary>
    [Fact]
    public void The_types_of_plans_take_turns()
    {
        var stand = Open();
        Assert.Matches("^AC{0,{0,{},{{0,1,{},{{G,3,0}}},.*{{{1,{{2,I,", Ask(stand, "AC"));
        _time.Advance(TimeSpan.FromDays(7));
        Assert.Matches("^AC{0,{0,{},{},{{}}},{0,{{10,I,", Ask(stand, "AC"));

        // 21 days after the start, the fourth plan runs. It refuses "AH" and pays with "AG", the
        // reverse of the first plan.
        _time.Advance(TimeSpan.FromDays(14));
        Assert.Matches("^AC{0,{0,{{30,I,.*},{},{{{1,{{2,I,", Ask(stand, "AC"));
        Set(stand, AchievementsDesk.Medal, 30);
        Assert.Equal(("AH{3}", "AG{3}"), (Ask(stand, "AH", 0), Ask(stand, "AG", 1)));
        Assert.StartsWith("AG{0,0,{{C,", Ask(stand, "AG", 0));
    }

    /// <summary>A week ahead there are other tasks, and no medals. What the player could have collected is paid there.</summary>
    [Fact]
    public void A_clock_that_was_wrong_takes_no_tasks_and_no_medals_away()
    {
        var stand = Open();
        Ask(stand, "AC");
        var (daily, days) = stand.Desk.Do(
            stand.Player,
            (_, progress) =>
            {
                foreach (var task in progress.Open)
                    task.Count = task.Total;
                return (progress.Daily, progress.Days);
            }
        );
        foreach (var task in daily)
            Ask(stand, "AD", task.Id);
        // The steps come after the daily tasks, whose medals open them.
        for (var step = 0; step < daily.Count; step++)
            Ask(stand, "AE", step);
        foreach (var (day, tasks) in days.Index())
        foreach (var task in tasks)
            Ask(stand, "AF", day + 1, task.Id);
        Assert.StartsWith("AH{0,", Ask(stand, "AH", 1));
        // With no medals left over, the test couldn't notice that they were lost.
        Assert.NotEqual(0, Own(stand, AchievementsDesk.Medal));
        var before = Tasks();
        _time.Advance(TimeSpan.FromDays(7));
        Assert.NotEqual(before, Tasks());
        // Advance can't go back in time, so the clock is set directly.
        _time.AdjustTime(_time.GetUtcNow().AddDays(-7));
        stand.LogIn();
        Assert.Equal(before, Tasks());
        // The right day must still be followed by the next one, with other tasks, after the clock
        // was corrected.
        _time.Advance(TimeSpan.FromDays(1));
        Assert.NotEqual(before, Tasks());

        // The answer without the seconds that are left, which differ each time.
        string Tasks() => Ask(stand, "AC")[..^9];
    }

    private DeskStand<AchievementsDesk> Open() =>
        new(
            host => new AchievementsDesk(_host = host),
            _time,
            message => _heard.Add(Encoding.UTF8.GetString(new Wire.Encoder().Encode(message)))
        );

    /// <summary>
    /// Returns the last message only, even if the request causes several. If it causes none, an
    /// older message comes back.
    /// </summary>
    private string Ask(DeskStand<AchievementsDesk> stand, string code, params object?[] values)
    {
        stand.Ask(code, values);
        return _heard[^1];
    }

    private static long Own(DeskStand<AchievementsDesk> stand, string good) =>
        stand.Desk.Do(stand.Player, (goods, _) => goods.Count(good));

    /// <summary>
    /// Asks "AC" first, so that the plan and day have begun before the quantity is set. This adds a
    /// message to _heard.
    /// </summary>
    private void Set(DeskStand<AchievementsDesk> stand, string good, long quantity)
    {
        Ask(stand, "AC");
        stand.Desk.Do(stand.Player, (goods, _) => goods.Set(good, quantity));
    }

    /// <summary>
    /// Won or lost, the game is a gammon over 200 coins, so only the winner decides what counts.
    /// Tests that play it put in the stand's player.
    /// </summary>
    private static GameFinished Game(bool hasWon) =>
        new(
            0,
            1,
            Table,
            hasWon,
            hasWon ? 200 : -200,
            new(hasWon ? Side.White : Side.Black, Win.Gammon, Ending.PlayedOut, 1)
        );
}
