using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests the leaderboards, on which the server's opponents stand, too.</summary>
public sealed class LeaderboardTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    [Fact]
    public async Task A_single_player_meets_the_opponents_of_the_server()
    {
        using var player = new Player(fixture.Server.Port);
        player.Send("L1", Login("newcomer", "IS"));
        await player.Receive("L1");

        var list = (await player.Ask("L8", 0f)).GetComp(1);
        Assert.Equal(["Global", "Friends", "Local", "Europe"], list.Select(board => board.GetString(1)));
        // The lobby tells only the last thing that a new level has opened, so one board opens at a level of its own.
        var others = Tables.Load().Rooms.SelectMany(room => room.Tables).Select(table => table.Level);
        int[] announced = [1, .. others, .. new[] { "challenges", "dice", "album" }.Select(FeatureLevels.Of)];
        Assert.NotEmpty(list.Select(board => board.GetInt(3)).Except(announced));

        var world = await Rows(player, 1);
        // The list has the best hundred and then the player, who is the last of all.
        Assert.Equal([.. Enumerable.Range(1, 100), Persona.All.Count + 1], world.Select(row => row.GetInt(0)));
        Assert.Equal(world.Select(Score).OrderDescending(), world.Select(Score));
        Assert.True(world[^1].GetBool(5));
        Assert.Equal(Persona.All.Count + 1, list.GetInt(0, 2));

        var region = await Rows(player, 4);
        Assert.Contains("NO", region.Select(row => row.GetString(3)));
        Assert.DoesNotContain("JP", region.Select(row => row.GetString(3)));
        Assert.Empty(await Rows(player, 99));

        // Nobody else is from Iceland.
        Assert.Equal(region.Count, (await Rows(player, 3)).Count);
        // The client doesn't know every player's country.
        player.Send("L1", Login("wanderer", ""));
        await player.Receive("L1");
        Assert.Equal(region.Count, (await Rows(player, 3)).Count);
        player.Send("L1", Login("neighbour", "NZ"));
        await player.Receive("L1");
        Assert.Equal(["NZ"], (await Rows(player, 3)).Skip(1).Select(row => row.GetString(3)).Distinct());
    }

    [Fact]
    public void Opponents_learn_in_games_with_people_and_go_on_among_themselves()
    {
        var folder = Directory.CreateTempSubdirectory("kestrune").FullName;
        try
        {
            using var store = Store.Open(folder);
            var now = new DateTimeOffset(2026, 1, 1, 0, 0, 0, TimeSpan.Zero);
            var somebody = Persona.All[^1].Id;
            var before = Sum(now);
            store.Do(work =>
            {
                Opponents.Learn(work, somebody, 50, now);
                // A stored game may name an opponent whom the server no longer has.
                Opponents.Learn(work, 999, 50, now);
            });
            Assert.Equal(before + 50, Sum(now.AddMinutes(19)));
            Assert.InRange(Sum(now.AddDays(1)), before + 500, before + 5000);
            // After two years, beginners still meet opponents of their own level.
            for (var week = 0; week < 100; week++)
                Sum(now.AddDays(7 * week));
            CheckLevels();
            // An earlier version has let them rise without end.
            var risen = Persona.All.ToDictionary(one => one.Id, _ => Levels.Start(300));
            store.Do(work => work.Write(Opponents.Kind, 0, new Opponents { Experience = risen, LastGame = now }));
            CheckLevels();

            void CheckLevels()
            {
                var experience = store.Do(work => Opponents.Find(work, Tables.Load().Cheapest, now));
                Assert.All(
                    Persona.All,
                    one =>
                        Assert.InRange(
                            Levels.At(experience[one.Id]),
                            Opponents.StartLevel(one),
                            Opponents.StartLevel(one) + 1
                        )
                );
            }

            double Sum(DateTimeOffset at) =>
                store.Do(work =>
                    Opponents.Find(work, Tables.Load().Cheapest, at).Where(one => one.Key != 999).Sum(one => one.Value)
                );
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static double Score(CompositeParam row) => row.GetDouble(4);

    private static object[] Login(string device, string country) =>
        [device, 2, 1000000, .. Enumerable.Repeat<object>("", 19), country];

    private static async Task<List<CompositeParam>> Rows(Player player, int board) =>
        [.. (await player.Ask("L9", board)).GetComp(1).Params.OfType<CompositeParam>()];
}
