/*
 * Starts a server of its own for each test, with or without the debug option, and cheats in two
 * ways. Over the player's connection, messages such as X5 are answered with 0 for done, 1 for an
 * unknown kind, or the error E3 when their values don't fit. Over HTTP, commands are posted
 * together with the token from the player's login, and answered with a status letter. What a cheat
 * has changed is read back with an ordinary request or a new login, as a client would see it.
 */
using System.Net.Http.Json;
using System.Text.Json.Nodes;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests the cheats, by which players change their own accounts. Only a server with the debug option has them.</summary>
public sealed class CheatTests : IDisposable
{
    /// <summary>
    /// These are places in the answer to the login, L1. The token found here is what names the
    /// player in requests over HTTP.
    /// </summary>
    private const int TokenPlace = 2;
    private const int CoinsPlace = 3;
    private const int LevelPlace = 5;
    private const int ValuePlace = 23;
    private const int UsualStakePlace = 26;

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task Codes_change_the_sender_s_own_progress()
    {
        await using var server = await Start(isDebug: true);
        using var player = await Player.LogIn(server, "cheater");
        using var other = await Player.LogIn(server, "other");

        Assert.Equal(0, (await player.Ask("X5", 2, 7, QuillmarMessages.Group(40))).GetInt(0));
        Assert.Equal(0, (await player.Ask("X5", 4, 7, QuillmarMessages.Group(3))).GetInt(0));
        var progress = await player.Ask("P4");
        // The two cheats show in the sender's progress at places 5 and 11. The other player's
        // place 11 is still 1.
        Assert.Equal((40, 3), (progress.GetInt(5), progress.GetInt(11)));
        Assert.Equal(1, (await other.Ask("P4")).GetInt(11));

        Assert.Equal(0, (await player.Ask("FX", 4, 14, true)).GetInt(0));
        // An unknown kind is politely refused with 1, whereas the known kind 4 without its last
        // value is an error, E3.
        Assert.Equal(1, (await player.Ask("X5", 99)).GetInt(0));
        player.Send("X5", 4, 7);
        await player.Receive("E3");
        // There is no such pass, and no such tile on a bingo card.
        foreach (
            var (code, values) in new (string, object[])[]
            {
                ("FX", [0, 99]),
                ("XH", [3, 0, 1, 25]),
                ("XH", [4, 0, 25]),
            }
        )
        {
            player.Send(code, values);
            await player.Receive("E3");
        }
    }

    [Fact]
    public async Task Developers_choose_how_they_are_taught()
    {
        // The place in the answer to S1 where the way set by SX has to come back.
        const int teachingPlace = 4;
        await using var server = await Start(isDebug: true);
        using var player = await Player.LogIn(server, "pupil");
        foreach (var way in new[] { 2, 4, 6 })
        {
            await player.Ask("SX", 2, way);
            Assert.Equal(way, (await player.Ask("S1")).GetInt(teachingPlace));
        }
    }

    [Fact]
    public async Task Money_is_set_over_http_by_whoever_is_logged_in()
    {
        await using var server = await Start(isDebug: true);
        using var player = new Player(server.Port);
        var login = await player.Ask("L1", "rich", 2, 1000000);

        // From this value level on, players are offered to contact the support.
        Assert.Equal(2, login.GetInt(ValuePlace));
        // A token that belongs to nobody gives E. Without the debug option, even a valid token
        // gives F, as the last test shows.
        Assert.Equal("E", await SetCoins(server, 5000, token: "somebody"));
        var token = login.GetString(TokenPlace);
        Assert.Equal("S", await SetCoins(server, 5000, token));
        Assert.Equal("S", await Cheat(server, "level/setUvsLevel", new { uvsLevel = 3 }, token));
        Assert.Equal("S", await Cheat(server, "level/setGpsLevel", new { gpsLevel = 250 }, token));
        // The values are read from a new login, since the first answer still holds the old ones.
        login = await player.Ask("L1", "rich", 2, 1000000);
        Assert.Equal(
            (5000, 3, 250),
            (login.GetLong(CoinsPlace), login.GetInt(ValuePlace), login.GetInt(UsualStakePlace))
        );
    }

    [Fact]
    public async Task The_highest_numbers_that_can_be_typed_leave_the_account_usable()
    {
        await using var server = await Start(isDebug: true);
        using var player = new Player(server.Port);
        var token = (await player.Ask("L1", "greedy", 2, 1000000)).GetString(TokenPlace);
        // Level and coins are as high as their types allow. The hourly bonus then adds to a full
        // balance, which must not overflow, and the level must be cut to 1000, the highest that
        // the login shows.
        await Cheat(server, "level/setLevel", new { level = int.MaxValue }, token);
        await Cheat(server, "inventory/setCoinsBalance", new { quy = long.MaxValue }, token);
        // An hourly bonus.
        player.Send("B3", 2);
        await player.Receive("B2");
        Assert.Equal(1000, (await player.Ask("L1", "greedy", 2, 1000000)).GetInt(LevelPlace, 0));
    }

    [Fact]
    public async Task A_made_up_friend_can_invite_again_after_an_answer()
    {
        const int invite = 1;
        const int accept = 3;
        const int over = 3;
        await using var server = await Start(isDebug: true);
        using var player = await Player.LogIn(server, "lonely");
        await player.Ask("XL", 0);
        // The second round is the point: an invitation that stayed open after the answer would
        // keep the made-up friend from inviting again.
        for (var time = 0; time < 2; time++)
        {
            player.Send("XL", 2, 101);
            Assert.Equal(invite, (await player.Receive("LK")).GetInt(1));
            Assert.Equal(over, (await player.Ask("LK", accept)).GetInt(0));
        }
    }

    [Fact]
    public async Task Without_the_debug_option_none_of_it_is_there()
    {
        await using var server = await Start(isDebug: false);
        using var player = new Player(server.Port);
        var login = await player.Ask("L1", "honest", 2, 1000000);
        foreach (var code in Enumerable.Range(1, 9).Select(number => $"X{number}"))
        {
            player.Send(code, 0);
            // E4, unlike E3 above, is the answer to a code that the server doesn't have at all.
            await player.Receive("E4");
        }
        Assert.Equal("F", await SetCoins(server, 5000, login.GetString(TokenPlace)));
    }

    private static Task<string> SetCoins(GameServer server, int coins, string token) =>
        Cheat(server, "inventory/setCoinsBalance", new { quy = coins }, token);

    /// <summary>
    /// Posts a command with the player's token and returns the status. The answer wraps its values
    /// in an object named like the last part of the command: for level/setLevel, the status is at
    /// setLevel, sts. A missing object or status fails the test with an exception.
    /// </summary>
    private static async Task<string> Cheat(GameServer server, string command, object values, string token)
    {
        using var http = new HttpClient { BaseAddress = server.Address };
        http.DefaultRequestHeaders.Add("Auth-Token", token);
        var answer = await http.PostAsJsonAsync($"api/admin/{command}", values);
        return (string)(await answer.Content.ReadFromJsonAsync<JsonObject>())![command.Split('/')[^1]]!["sts"]!;
    }

    private Task<GameServer> Start(bool isDebug) =>
        GameServer.StartAsync(
            new()
            {
                DataFolder = _folder,
                Debug = isDebug,
                Experience = 500,
            }
        );
}
