/*
 * Feeds written-out server answers straight to the client's commander and checks what they leave
 * in the player, game and lobby models. Receive decodes the text and executes it with no server
 * involved, so the models can be read right afterwards. The Login constant and the Table method
 * supply long messages in which only a few fields vary. Each test has its own ClientStage, which
 * Dispose closes.
 */
namespace Kestrune.Client.Tests;

/// <summary>What the answers to login and lobby requests set in the models.</summary>
public sealed class LobbyCommandTests : IDisposable
{
    /// <summary>
    /// Deliberately breaks off before its last field: each test appends the flag for a full login
    /// and the closing brace.
    /// </summary>
    private const string Login =
        "L1{7,Ann,secret-token,5000,12.5,{3,10,20},IT,0,0,1,0,4,9,0,2.5,1,2,3,4,5,6,av,1,2,3,,,,,,1,,,,30,,";

    private readonly ClientStage _client = new(hasTexts: false);

    public void Dispose() => _client.Dispose();

    /// <summary>
    /// An empty flag counts as a full login, just like 1. Only 0 keeps the earlier balance of 100
    /// and leaves the gems at 0.
    /// </summary>
    [Theory]
    [InlineData("1", 5000, 30)]
    [InlineData("", 5000, 30)]
    [InlineData("0", 100, 0)]
    public void Only_a_full_login_sets_the_balances(string full, long balance, long gems)
    {
        var player = Bg.M.player;
        player.SetBalanceImmediately(100);
        player.goodsOnShow.Add(new(new GoodCoins(50)));
        Receive($"{Login}{full}}}");
        Assert.Equal((balance, gems), (player.balance, player.gemBalance));
        // The balance of a full login already includes the coins on show, so none of them are left to be counted.
        Assert.Equal(full == "0" ? 50 : 0, player.coinsOnShow);
        // The group {3,10,20} holds the level and the bounds of its xp, so 12.5 gives (12.5 − 10)
        // / (20 − 10) = 0.25.
        Assert.Equal(
            (7, "Ann", 3, 12.5, 0.25),
            (player.user_id, player.nickname, player.level, player.xp, player.xpProgressRatio)
        );
        Assert.Equal(Now.Seconds / 86400 - 2.5, player.registrationDay);
        Assert.Equal(1, player.ftueGroup);
    }

    [Fact]
    public void A_running_game_is_taken_up_again()
    {
        // The two zeros behind the country become 77 and 5, and the 77 is expected back as the id
        // of the running game.
        Receive(Login.Replace("IT,0,0", "IT,77,5") + "1}");
        Assert.True(Bg.M.lobby.inReconnectMode && Bg.M.game.tournamentGameIsRunning);
        Assert.Equal(77, Bg.M.game.gameId);
    }

    [Fact]
    public void Tables_are_put_into_rooms_of_three()
    {
        var cash = Enumerable.Range(1, 8).Select(i => Table(i, "C", i));
        Receive(
            $"L3{{{{{{1,Rome,{{{string.Join(',', cash)}}}}},{{2,Oslo,{{{Table(9, "C", 4)},{Table(20, "T", 1, "Grand~Prix~x")}}}}}}},5}}"
        );
        var lobby = Bg.M.lobby;
        // The server's rooms supply names, not borders: Oslo receives tables 4 to 6, which were
        // sent with Rome. The third room has no name left to take. Tables 7 and 8 appear in no
        // room, and the tournament table gets its own.
        Assert.Equal(["Rome:1,2,3", "Oslo:4,5,6", ":9", "Tournaments Room:20"], lobby.rooms.Select(Describe));
        Assert.Equal((5, 2, 4), (lobby.getRoomCommandIndex, lobby.minDoubleTableStake, lobby.minRedoubleTableStake));
        Assert.Equal(
            ("Grand Prix", "Grand"),
            (lobby.rooms[3].tables[0].touramentName, lobby.rooms[3].tables[0].touramentImageName)
        );

        // An L3 without content must leave the rooms as they are, since the locks below are looked
        // up in them.
        Receive("L3");
        // The entry {2,5,8} gives table 2 its 5 waiting; table 3 has no entry and keeps lock mode
        // 0.
        Receive("LE{{{1,4,9},{2,5,8}}}");
        Assert.Equal([1, 2, 0], lobby.rooms[0].tables.Select(table => (int)table.lockMode));
        Assert.Equal(5, lobby.rooms[0].tables[1].numWaitingLock);
    }

    [Fact]
    public void Special_tables_have_a_room_of_their_own_that_stays()
    {
        const string special = "{30,2,500,1500,4,0,0,0,20,240,{},0,,0,{0,2,0},0,1,W,}";
        // Sent twice, the special table must still be listed once, and the ordinary rooms that
        // follow mustn't push it out.
        Receive($"LZ{{{{{special}}}}}");
        Receive($"LZ{{{{{special}}}}}");
        Receive($"L3{{{{{{1,Rome,{{{Table(1, "C", 1)}}}}}}},5}}");
        Assert.Equal(["Rome:1", "Special Room:30"], Bg.M.lobby.rooms.Select(Describe));
    }

    private static string Describe(RoomModel room) => $"{room.name}:{string.Join(',', room.tables.Select(t => t.id))}";

    /// <summary>
    /// The id also serves as the fourth field, and doubling is the sixth, so tests can vary these
    /// and leave the rest fixed.
    /// </summary>
    private static string Table(int id, string type, int doubling, string tournament = "") =>
        $"{{{id},1,{type},{id},99,{doubling},0,0,0,20,240,{tournament},8,3,1,1,1,1,{{3,5}},{{a,b}},{{}},0,R,,,0,0,,}}";

    private static void Receive(string text) => Bg.C.comms.commander.ExecuteCommand(new StringDecoder().Decode(text));
}
