/*
 * Deletes players through the server's HTTP interface while their connections are open. The first
 * test fills the store with as much of a player as it can, deletes him, stops the server and
 * searches its SQLite file for his id. The second lets a deletion and a login of the same player
 * race each other.
 */
using System.Text.RegularExpressions;
using Kestrune.Wire;
using Microsoft.Data.Sqlite;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests that nothing is left of a player who is deleted.</summary>
public sealed class DeletionTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>The player's level is so high that all features store something.</summary>
    [Fact]
    public async Task A_deleted_player_leaves_nothing_and_his_number_to_nobody()
    {
        long id;
        var options = new ServerOptions { DataFolder = _folder, Experience = Levels.Start(30) };
        await using (var server = await GameServer.StartAsync(options))
        {
            using var player = new Player(server.Port);
            var login = await player.Ask("L1", "leaver", 2);
            id = login.GetLong(0);
            await player.Receive("B1");
            player.Send("B3", 4, "", "WELCOME");
            await player.Receive("B2");
            Assert.Equal("S", (string?)(await Player.AskApi(server, login, "ims", new() { ["eId"] = 1 }))["sts"]);

            using (var opponent = new Player(server.Port))
            {
                await opponent.Ask("L1", "opponent", 2);
                foreach (var one in new[] { player, opponent })
                    one.Send("L2", 101);
                await player.Receive("G2");
                // The opponent gives up, and both wait for the result, so that the game is
                // finished before one of its players is deleted.
                opponent.Send("G6");
                await opponent.Receive("G5");
                await player.Receive("G5");
            }
            Assert.Equal("s", (string?)(await Player.AskApi(server, login, "revokeUser"))["status"]);
            // The login's token outlives the player, but there is nobody left to delete: f. The
            // open connection gets the error E5.
            Assert.Equal("f", (string?)(await Player.AskApi(server, login, "revokeUser"))["status"]);
            player.Send("L3");
            await player.Receive("E5");
            // The opponent has id + 1. A number that was given out again would be id.
            Assert.Equal(id + 2, (await player.Ask("L1", "newcomer", 2)).GetLong(0));
        }
        var kept = ReadAll();
        // Shows that the search finds ids at all; otherwise the check below would also pass on an
        // empty list.
        Assert.True(kept.Count(line => line.Contains($"{id + 2}")) > 10);
        // The id as a whole number: its digits may well stand in a time or a random number.
        Assert.DoesNotContain(kept, line => Regex.IsMatch(line, $"(?<![0-9.]){id}(?![0-9])"));
    }

    /// <summary>Two programs share a device: one deletes the player while the other logs in as the same player.</summary>
    [Fact]
    public async Task Nobody_comes_in_as_a_player_who_is_being_deleted()
    {
        await using var server = await GameServer.StartAsync(new() { DataFolder = _folder });
        for (var i = 0; i < 40; i++)
        {
            using var leaver = new Player(server.Port);
            using var comer = new Player(server.Port);
            var login = await leaver.Ask("L1", "shared", 2);
            // The deletion is not awaited yet, so the login below runs beside it, and either may
            // come first. In both cases the comer must get a player who still exists afterwards,
            // which LA shows.
            var deletion = Player.AskApi(server, login, "revokeUser");
            comer.Send("L1", "shared", 2);
            Assert.Equal("L1", (await comer.Receive())!.Code);
            await deletion;
            Assert.Equal("LA", (await comer.Ask("LA")).Code);
        }
    }

    private List<string> ReadAll()
    {
        // Without pooling, the file is closed with the connection, and Dispose can delete the
        // folder.
        using var database = new SqliteConnection($"Data Source={Path.Combine(_folder, "server.db")};Pooling=False");
        database.Open();
        // Joins the columns, so that an id is found in any of them. If one were NULL, the whole
        // line would be, and GetString would throw.
        using var command = new SqliteCommand(
            "SELECT kind || id || body FROM documents UNION ALL SELECT name || id FROM keys WHERE name != 'last account'",
            database
        );
        using var rows = command.ExecuteReader();
        var lines = new List<string>();
        while (rows.Read())
            lines.Add(rows.GetString(0));
        return lines;
    }
}
