using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Month.Tests;

/// <summary>
/// Tests that players whose clock was wrong go on where they were, and don't get again what there is once a day or once in each plan.
/// </summary>
public sealed class WrongClockTests
{
    /// <summary>Features that a player with stars can use again after a pause, so that they may bring something once more.</summary>
    private static readonly string[] PaidWithStars = ["mini-game", "album"];

    /// <summary>What is over after a day or a few minutes, or can be taken back until the plan ends, and the past albums.</summary>
    private static readonly string[] Passing =
    [
        "packsToday",
        "hasDaily",
        "behind",
        "opened",
        "momentum",
        "momentumEnd",
        "row",
        "past",
    ];

    [Theory]
    [InlineData(2)]
    [InlineData(40)]
    public void Days_that_a_player_has_had_bring_nothing_again(int days)
    {
        using var player = new Visitor(seed: 1, level: 50);
        var today = player.Time;
        // What the plans still owe the player comes with the first visits after the return, and can complete a task there.
        for (var visit = 0; visit < 4; visit++)
            Visit(visit);
        var (coins, things) = (player.Account.Coins, player.Things.ToDictionary());
        Assert.True(coins > 0);
        for (var visit = 4; visit < 9; visit++)
            Visit(visit);
        Assert.Equal(coins, player.Account.Coins);
        Assert.Equal(
            things.ExceptBy(PaidWithStars, source => source.Key),
            player.Things.ExceptBy(PaidWithStars, source => source.Key)
        );
        Assert.Empty(player.Faults);

        void Visit(int number)
        {
            player.SetClock(today.AddDays(number % 2 * days));
            player.LogIn();
            player.Collect();
        }
    }

    [Theory]
    [InlineData(3)]
    [InlineData(10)]
    [InlineData(40)]
    [InlineData(-40)]
    public void A_start_with_a_wrong_clock_leaves_the_running_plans_as_they_were(int days)
    {
        using var player = new Visitor(seed: 1, level: 50);
        for (var game = 0; game < 10; game++)
            player.Play(wins: game % 3 > 0);
        // Using up what the games have brought completes tasks, whose prizes come with the second visit.
        player.Collect();
        player.Collect();
        var (right, before) = (player.Time, Lasting());
        Assert.InRange(before.Count, 16, 30);
        foreach (var time in new[] { right.AddDays(days), right, right.AddDays(days), right })
        {
            player.SetClock(time);
            player.LogIn();
        }
        Assert.Equal(before, Lasting());

        Dictionary<string, string> Lasting()
        {
            var all = player.Progress;
            foreach (var progress in all.Values)
                Array.ForEach(Passing, value => progress.Remove(value));
            return all.ToDictionary(feature => feature.Key, feature => feature.Value.ToJsonString());
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(40)]
    public void Who_was_left_at_once_by_somebody_has_not_won_from_him_again(int days)
    {
        const long leaver = 5000;
        var time = new FakeTimeProvider(DateTimeOffset.Parse("2026-03-02T09:00:00Z"));
        using var store = Store.InMemory(time);
        var winner = new Accounts(store, time).SignIn("winner", 0).Id;
        var today = time.GetUtcNow();
        Assert.Equal(
            [false, false, true, true],
            new[] { 0, days, 0, days }.Select(ahead =>
            {
                time.AdjustTime(today.AddDays(ahead));
                return store.Do(work => Leavers.Note(work, winner, leaver));
            })
        );
    }
}
