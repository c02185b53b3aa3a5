using System.Diagnostics;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Tests;

/// <summary>Lets simulated clients play quick games against each other. KESTRUNE_SOAK sets the number of games.</summary>
public sealed class SoakTests
{
    private const int Players = 12;

    private static readonly int Games = int.TryParse(Environment.GetEnvironmentVariable("KESTRUNE_SOAK"), out var games)
        ? games
        : 40;

    [Fact]
    public async Task Players_and_server_agree_on_every_step_and_every_coin()
    {
        var folder = Directory.CreateTempSubdirectory("kestrune").FullName;
        var people = Pace.Instant with { Search = new(1e5, 1e5) };
        GiveEverybodyEnough(folder);
        await using (
            var server = await GameServer.StartAsync(
                new()
                {
                    DataFolder = folder,
                    Pace = people,
                    Seed = 1,
                }
            )
        )
        {
            var watch = Stopwatch.StartNew();
            var pairs = await Task.WhenAll(Enumerable.Range(0, Players / 2).Select(pair => PlayPair(server, pair)));
            var players = pairs.SelectMany(pair => pair).ToList();

            Assert.Equal(players.Sum(player => player.Gifts), players.Sum(player => player.Coins));
            Assert.All(players, player => Assert.True(player.Refusals > 0));
            TestContext.Current.SendDiagnosticMessage(
                $"{Games} games, {players.Sum(player => player.Turns) / 2} turns, {watch.Elapsed.TotalSeconds:0} s"
            );
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Gives all players enough coins and experience to go on playing. Newcomers could run out of coins, or reach the limit on
    /// what can be won from newcomers in a day, and would then wait for each other in vain.
    /// </summary>
    private static void GiveEverybodyEnough(string folder)
    {
        using var store = Store.Open(folder);
        var accounts = new Accounts(
            store,
            new FakeTimeProvider(DateTimeOffset.UtcNow.AddDays(-2)),
            experience: Levels.Start(10)
        );
        for (var pair = 0; pair < Players / 2; pair++)
        {
            accounts.SignIn($"one {pair}", startingCoins: 10_000_000);
            accounts.SignIn($"other {pair}", startingCoins: 10_000_000);
        }
    }

    private static async Task<TablePlayer[]> PlayPair(GameServer server, int pair)
    {
        using var one = new TablePlayer(server.Port, $"one {pair}", 101, 2 * pair) { Drops = 10 };
        using var other = new TablePlayer(server.Port, $"other {pair}", 101, 2 * pair + 1);
        await Task.WhenAll(one.LogIn(), other.LogIn());
        for (var game = 0; game < Games / (Players / 2); game++)
            await Task.WhenAll(one.Play(), other.Play());
        return [one, other];
    }
}
