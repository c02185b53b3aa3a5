namespace Kestrune.LocalServer.Month.Tests;

/// <summary>
/// Tests whether coins last and stay worth something for players who take all that they are given. KESTRUNE_DAYS sets
/// the number of days; the output has a line for each.
/// </summary>
public sealed class MonthTests
{
    private const int AWhile = 21;
    private const int GamesAtOnce = 4;
    private const int DaysBetweenLargePurchases = 14;

    /// <summary>
    /// The most that all prizes of a day with eight games may be worth together, in the player's measure: ten, and half a one for luck.
    /// </summary>
    private const double MostMeasures = 10.5;

    private static readonly TimeSpan Break = TimeSpan.FromHours(1.5);

    private static readonly int Days = int.TryParse(Environment.GetEnvironmentVariable("KESTRUNE_DAYS"), out var days)
        ? days
        : 3;

    /// <summary>What a player does besides playing eight games a day, or instead of it from the eleventh day on.</summary>
    public enum Habit
    {
        Tournaments,
        SlotMachines,
        Purchases,
        LargePurchases,

        /// <summary>From level 20 on, the player plays short games, and three of them in place of each full one.</summary>
        ShortGames,

        /// <summary>From level 20 on, the player plays games for points.</summary>
        GamesForPoints,

        /// <summary>
        /// From the eleventh day on, the player only gives up twenty games a day, at the cheapest table that counts for features.
        /// </summary>
        GivingUp,

        /// <summary>From the eleventh day on, the player only gives up twenty games a day, at the cheapest table of all.</summary>
        GivingUpLow,

        /// <summary>
        /// From the eleventh day on, the player comes five times a day to take what there is, and plays no game.
        /// </summary>
        LookingIn,
    }

    /// <summary>The messages that lead to the rooms of players who don't stay in the cities.</summary>
    private static readonly Dictionary<Habit, string> Rooms = new()
    {
        [Habit.ShortGames] = "room-short",
        [Habit.GamesForPoints] = "room-points",
    };

    /// <summary>
    /// The seeds of the players' luck: one for a few days, and three from three weeks on, since luck changes the
    /// results a little.
    /// </summary>
    private static IEnumerable<int> Seeds => Days < AWhile ? [1] : [1, 2, 3];

    public static TheoryData<int, int, int, int> Players =>
        [
            .. from player in new[] { (3, 45, 0), (8, 50, 0), (8, 45, 6), (20, 55, 0) }
            from seed in Seeds
            select (player.Item1, player.Item2, player.Item3, seed),
        ];

    public static TheoryData<Habit, int> Habits =>
        [.. from habit in Enum.GetValues<Habit>() from seed in Seeds select (habit, seed)];

    [Theory]
    [MemberData(nameof(Players))]
    public void Nobody_is_ruined_and_stakes_matter(int gamesADay, int percentWon, int lostAtFirst, int seed)
    {
        using var player = new Visitor(seed);
        var (results, diary) = (new Results(percentWon, lostAtFirst, seed), new Diary());
        for (var day = 1; day <= Days; day++)
        {
            PlayForADay(player, gamesADay, results);
            // Even the cheapest package pays some games, on whichever day it is bought.
            Assert.InRange(player.WorthOf("coins-1"), 2, 100);
            End(player, diary, day);
        }
        Assert.Empty(player.Faults);
        if (Days < AWhile)
            return;
        Assert.InRange(diary.LeastPurse, 10, 40);
        Assert.InRange(diary.FullestPurse, 20, 150);
        Assert.InRange(diary.PrizesADay, 2, 12);
        if (gamesADay <= 8)
            Assert.InRange(diary.MeasuresADay, 2, MostMeasures);
        // A player who plays all day gets some more gems.
        Assert.InRange(diary.GemsADay, 8, gamesADay > 8 ? 55 : 35);
    }

    [Theory]
    [MemberData(nameof(Habits))]
    public void No_habit_makes_coins_or_ruins_anybody(Habit habit, int seed)
    {
        var opensLate = habit is Habit.SlotMachines or Habit.ShortGames or Habit.GamesForPoints;
        Assert.SkipWhen(opensLate && Days < AWhile, "They open after a while: set KESTRUNE_DAYS.");
        using var player = new Visitor(seed) { Room = Rooms.GetValueOrDefault(habit, "") };
        var (results, diary) = (new Results(percentWon: 50, lostAtFirst: 0, seed), new Diary());
        for (var day = 1; day <= Days; day++)
        {
            // The dearest package fills a purse for weeks, not for ever: most of it is played down when the player buys
            // the next one.
            if (habit == Habit.LargePurchases && day > 1 && day % DaysBetweenLargePurchases == 1)
                Assert.InRange(player.Account.Coins / player.Table.Bet, 10, 100);
            if (habit >= Habit.GivingUp && day > 10)
                GiveUpForADay(player, habit);
            else
                PlayForADay(player, 8, results);
            Spend(player, habit, day, results);
            End(player, diary, day);
        }
        Assert.Empty(player.Faults);
        if (Days < AWhile)
            return;
        Assert.InRange(diary.LeastPurse, 10, 40);
        Assert.InRange(diary.MeasuresADay, 0, MostMeasures);
        // The purse is fullest on the day of a large purchase.
        Assert.InRange(diary.FullestPurse, 20, habit == Habit.LargePurchases ? 350 : 150);
        // Players who give up games or only look in gain at most three stakes a day.
        if (habit >= Habit.GivingUp)
            Assert.InRange(diary.PrizesADay + diary.GamesADay, -30, 3);
    }

    /// <summary>The player comes eight times a day and takes the bonuses.</summary>
    [Fact]
    public void Who_never_plays_does_not_become_rich()
    {
        using var player = new Visitor(seed: 1);
        var diary = new Diary();
        for (var day = 1; day <= Days; day++)
        {
            for (var visit = 0; visit < 8; visit++)
                Return(player);
            player.Collect();
            End(player, diary, day);
        }
        Assert.Empty(player.Faults);
        Assert.InRange(player.Account.Coins, 0, 7500 + 3500 * Days);
    }

    private static void Spend(Visitor player, Habit habit, int day, Results results)
    {
        if (habit == Habit.Tournaments)
            player.EnterTournament(results.Next);
        else if (habit == Habit.SlotMachines)
            player.TurnReels(100);
        else if (habit == Habit.Purchases && day % 7 == 1)
            player.Buy("coins-3");
        else if (habit == Habit.LargePurchases && day % DaysBetweenLargePurchases == 1)
            player.Buy("coins-6");
    }

    private static void PlayForADay(Visitor player, int games, Results results)
    {
        for (var game = 0; game < games; game++)
        {
            if (game % GamesAtOnce == 0)
                Return(player);
            if (player.Account.Coins < player.Table.Bet)
                Return(player);
            for (var left = player.GamesAtATime; left > 0; left--)
                player.Play(results.Next());
        }
        player.Collect();
    }

    private static void GiveUpForADay(Visitor player, Habit habit)
    {
        for (var game = 0; game < 20; game++)
        {
            if (game % GamesAtOnce == 0)
                Return(player);
            if (habit != Habit.LookingIn)
                player.GiveUp(atCheapest: habit == Habit.GivingUpLow);
        }
        player.Collect();
    }

    private static void Return(Visitor player)
    {
        player.Wait(Break);
        player.LogIn();
        player.Look();
    }

    private static void End(Visitor player, Diary diary, int day)
    {
        diary.Add(player);
        TestContext.Current.TestOutputHelper!.WriteLine($"{day, 2}: {player}");
        if (day == Days)
            TestContext.Current.TestOutputHelper.WriteLine($"all: {diary}");
        player.Sleep();
    }

    /// <summary>Decides which games are won: none of the first few, if asked, then the same share of each hundred.</summary>
    private sealed class Results(int percentWon, int lostAtFirst, int seed)
    {
        private readonly Queue<bool> _dealt = [];
        private readonly Random _chance = new(seed);
        private int _lost;

        public bool Next()
        {
            if (_dealt.Count == 0)
                Deal();
            return _lost++ >= lostAtFirst && _dealt.Dequeue();
        }

        private void Deal()
        {
            var results = Enumerable.Range(0, 100).Select(number => number < percentWon).ToArray();
            _chance.Shuffle(results);
            foreach (var result in results)
                _dealt.Enqueue(result);
        }
    }
}
