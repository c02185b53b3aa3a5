namespace Kestrune.LocalServer.Month.Tests;

/// <summary>
/// Whether coins last and stay worth something for players who take all that they are given. KESTRUNE_DAYS sets how long they are
/// watched; the output has a table of it.
/// </summary>
public sealed class MonthTests
{
    private const int AWhile = 14;
    private const int GamesAtOnce = 4;
    private static readonly TimeSpan Break = TimeSpan.FromHours(1.5);

    private static readonly int Days = int.TryParse(Environment.GetEnvironmentVariable("KESTRUNE_DAYS"), out var days)
        ? days
        : 3;

    public enum Habit
    {
        None,
        Tournaments,
        SlotMachines,
        Purchases,
    }

    [Theory]
    [InlineData(3, 45, 0, 3, 15)]
    [InlineData(8, 50, 0, 8, 20)]
    [InlineData(8, 45, 6, 6, 20)]
    [InlineData(20, 55, 0, 10, 30)]
    public void Nobody_is_ruined_and_stakes_matter(
        int gamesADay,
        int percentWon,
        int lostAtFirst,
        int levelOfSecondDay,
        int levelOfThirdWeek
    )
    {
        using var player = new Visitor(seed: gamesADay);
        var results = new Results(percentWon, lostAtFirst);
        var given = 0L;
        for (var day = 1; day <= Days; day++)
        {
            PlayForADay(player, gamesADay, results, mostStakes: 50);
            if (day is 2 or 21)
                Assert.InRange(player.Account.Level, day == 2 ? levelOfSecondDay : levelOfThirdWeek, 60);
            // Even the cheapest package pays some games, on whichever day it is bought.
            Assert.InRange(player.WorthOf("coins-1"), 2, 100);
            given += player.Sources.Where(source => source.Key != Visitor.Games).Sum(source => source.Value);
            End(player, day);
        }
        Assert.Empty(player.Faults);
        if (Days >= AWhile)
            Assert.InRange(given, 0, player.Moved);
    }

    /// <summary>He plays eight games a day, and does something else with his coins.</summary>
    [Theory]
    [InlineData(Habit.Tournaments)]
    [InlineData(Habit.SlotMachines)]
    [InlineData(Habit.Purchases)]
    public void No_habit_makes_coins_or_ruins_anybody(Habit habit)
    {
        Assert.SkipWhen(habit == Habit.SlotMachines && Days < AWhile, "They open after a while: set KESTRUNE_DAYS.");
        using var player = new Visitor(seed: 8);
        var results = new Results(percentWon: 50, lostAtFirst: 0);
        for (var day = 1; day <= Days; day++)
        {
            PlayForADay(player, 8, results, mostStakes: habit == Habit.Purchases ? 500 : 50);
            if (habit == Habit.Tournaments)
                player.EnterTournament(results.Next);
            else if (habit == Habit.SlotMachines)
                player.TurnReels(100);
            else if (day % 7 == 1)
                player.Buy("coins-3");
            End(player, day);
        }
        Assert.Empty(player.Faults);
    }

    /// <summary>Bonuses alone, eight a day, don't lead far above the tables of the first days.</summary>
    [Fact]
    public void Who_never_plays_does_not_become_rich()
    {
        using var player = new Visitor(seed: 1);
        for (var day = 1; day <= Days; day++)
        {
            for (var visit = 0; visit < 8; visit++)
                Return(player);
            player.Collect();
            End(player, day);
        }
        Assert.Empty(player.Faults);
        Assert.InRange(player.Account.Coins, 0, 7500 + 3500 * Days);
    }

    private static void PlayForADay(Visitor player, int games, Results results, int mostStakes)
    {
        for (var game = 0; game < games; game++)
        {
            if (game % GamesAtOnce == 0)
                Return(player);
            if (player.Account.Coins < player.Table.Bet)
                Return(player);
            // From 2 to 5 in a hundred of what he has; only who has next to nothing stakes more.
            Assert.InRange(player.Account.Coins / player.Table.Bet, player.IsPoor ? 1 : 20, mostStakes);
            player.Play(results.Next());
        }
        player.Collect();
    }

    private static void Return(Visitor player)
    {
        player.Wait(Break);
        player.LogIn();
        player.Look();
    }

    private static void End(Visitor player, int day)
    {
        TestContext.Current.TestOutputHelper!.WriteLine($"{day, 2}: {player}");
        player.Sleep();
    }

    /// <summary>The same share of each hundred games is won, so that luck doesn't decide.</summary>
    private sealed class Results(int percentWon, int lostAtFirst)
    {
        private readonly Queue<bool> _dealt = [];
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
            new Random(percentWon).Shuffle(results);
            foreach (var result in results)
                _dealt.Enqueue(result);
        }
    }
}
