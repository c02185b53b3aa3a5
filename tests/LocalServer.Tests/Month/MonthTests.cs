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
        var results = new Queue<bool>();
        var given = 0L;
        for (var day = 1; day <= Days; day++)
        {
            for (var game = 0; game < gamesADay; game++)
            {
                if (game % GamesAtOnce == 0)
                    Return(player);
                if (results.Count == 0)
                    results = Deal(percentWon);
                if (player.Account.Coins < player.Table.Bet)
                    Return(player);
                // From 2 to 5 in a hundred of what he has; only who has next to nothing stakes more.
                Assert.InRange(player.Account.Coins / player.Table.Bet, player.IsPoor ? 1 : 20, 50);
                player.Play(lostAtFirst-- <= 0 && results.Dequeue());
            }
            if (day is 2 or 21)
                Assert.InRange(player.Account.Level, day == 2 ? levelOfSecondDay : levelOfThirdWeek, 60);
            player.Collect();
            given += player.Sources.Where(source => source.Key != Visitor.Games).Sum(source => source.Value);
            TestContext.Current.TestOutputHelper!.WriteLine($"{day, 2}: {player}");
            player.Sleep();
        }
        Assert.Empty(player.Faults);
        if (Days >= AWhile)
            Assert.InRange(given, 0, player.Moved);
    }

    /// <summary>The same share of each hundred games, so that luck doesn't decide.</summary>
    private static Queue<bool> Deal(int percentWon)
    {
        var results = Enumerable.Range(0, 100).Select(number => number < percentWon).ToArray();
        new Random(percentWon).Shuffle(results);
        return new(results);
    }

    private static void Return(Visitor player)
    {
        player.Wait(Break);
        player.LogIn();
        player.Look();
    }
}
