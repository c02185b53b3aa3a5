using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Month.Tests;

/// <summary>
/// Tests that players who move their clock on and back don't get again what there is once a day or once in each plan.
/// </summary>
public sealed class WrongClockTests
{
    /// <summary>Features that a player with stars can use again after a pause, so that they may bring something once more.</summary>
    private static readonly string[] PaidWithStars = ["mini-game", "album"];

    [Theory]
    [InlineData(2)]
    [InlineData(40)]
    public void Days_that_a_player_has_had_bring_nothing_again(int days)
    {
        using var player = new Visitor(seed: 1, level: 50);
        var today = player.Time;
        // What the other day's plans still owe the player comes with the first visits after the return.
        for (var visit = 0; visit < 3; visit++)
            Visit(visit);
        var (coins, things) = (player.Account.Coins, player.Things.ToDictionary());
        Assert.True(coins > 0);
        for (var visit = 3; visit < 5; visit++)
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
