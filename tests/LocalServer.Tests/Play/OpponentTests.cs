/*
 * Lets a single player play whole games against the opponents that the server provides, and checks
 * that the seed of the server decides the dice. PlayAlone does the work for both tests with a new
 * folder and server each time, so calls share no stored data. The choice of an opponent's face is
 * tested without a server.
 */
namespace Kestrune.LocalServer.Play.Tests;

public sealed class OpponentTests
{
    /// <summary>
    /// The dice don't matter here: the test passes once all six games have come to an end.
    /// </summary>
    [Fact]
    public async Task Who_finds_nobody_plays_against_the_servers_own_opponents() => await PlayAlone(seed: 3, games: 6);

    [Fact]
    public async Task A_seed_makes_the_dice_repeatable()
    {
        var first = await PlayAlone(seed: 5, games: 1);
        Assert.Equal(first, await PlayAlone(seed: 5, games: 1));
        Assert.NotEqual(first, await PlayAlone(seed: 6, games: 1));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(20)]
    public void Nobody_meets_his_own_face(int level)
    {
        var table = new Table
        {
            Id = 101,
            Level = level,
            Bet = 100,
            MaxDouble = 64,
            TurnTime = 30,
        };
        // Fifty seeds are tried for each avatar, as a single choice could differ from it by
        // chance.
        foreach (var avatar in Accounts.Avatars)
            Assert.DoesNotContain(
                Enumerable.Range(0, 50),
                seed => Persona.Choose(table, avatar, new Random(seed)).Avatar == avatar
            );
    }

    /// <summary>Returns the first dice of the last game.</summary>
    private static async Task<string> PlayAlone(int seed, int games)
    {
        var folder = Directory.CreateTempSubdirectory("kestrune").FullName;
        var dice = "";
        await using (
            var server = await GameServer.StartAsync(
                new()
                {
                    DataFolder = folder,
                    Pace = Pace.Instant,
                    Seed = seed,
                }
            )
        )
        {
            // The player's own seed stays the same, so different dice can be put down to the seed
            // of the server.
            using var player = new TablePlayer(server, "lonely", 101, seed: 1) { Drops = 20 };
            await player.LogIn();
            for (var game = 0; game < games; game++)
            {
                await player.Play();
                dice = string.Join(' ', player.Game.Rolls.Take(2));
            }
        }
        Directory.Delete(folder, recursive: true);
        return dice;
    }
}
