/*
 * Plays five whole games on a table with one simulated client and compares what it saw with the
 * rules expected there. The test first writes a rich account into a fresh data folder, and only
 * then starts the server on it. TablePlayer checks the messages during play, so just the totals
 * over all games are judged here.
 */
namespace Kestrune.LocalServer.Tests;

/// <summary>Tests tables with special cubes, extra turns, coins for points, or fewer checkers.</summary>
public sealed class VariantTests
{
    [Theory]
    // The cubes that are possible; whether a seven brings another turn, and whether points bring coins.
    [InlineData(402, "1 4 8 16", false, false)]
    [InlineData(502, "1 8 16 32", false, false)]
    [InlineData(602, "1 2 4 8 16 32 64", true, false)]
    [InlineData(971, "1 2 4 8 16", false, true)]
    [InlineData(981, "1 2 4 8 16", false, false)]
    public async Task A_table_has_its_own_rules(int table, string cubes, bool hasBonusTurns, bool paysPoints)
    {
        var folder = Directory.CreateTempSubdirectory("kestrune").FullName;
        CreateRichPlayer(folder, "expert");
        await using (var server = await GameServer.StartAsync(new() { DataFolder = folder, Pace = Pace.Instant }))
        {
            using var player = new TablePlayer(server.Port, "expert", table, seed: 5);
            await player.LogIn();
            var (seen, bonusTurns) = (new HashSet<int>(), 0);
            for (var game = 0; game < 5; game++)
            {
                await player.Play();
                seen.Add(player.Game.Cube);
                bonusTurns += player.Game.BonusTurns;
            }
            // The cubes seen need only be among the possible ones, as five games of random play
            // may never reach 64.
            Assert.Subset(cubes.Split(' ').Select(int.Parse).ToHashSet(), seen);
            Assert.Equal((hasBonusTurns, paysPoints), (bonusTurns > 0, player.PaidPoints > 0));
        }
        Directory.Delete(folder, recursive: true);
    }

    private static void CreateRichPlayer(string folder, string device)
    {
        // The store is closed on return, before the server opens the same folder.
        using var store = Store.Open(folder);
        var accounts = new Accounts(store, TimeProvider.System);
        var id = accounts.SignIn(device, startingCoins: 5_000_000_000).Id;
        accounts.Change(id, account => account.Experience = Levels.Start(60));
    }
}
