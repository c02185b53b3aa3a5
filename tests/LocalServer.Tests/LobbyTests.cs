using Kestrune.Wire;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests which tables the lobby has and suggests, and that the dice a player has chosen are kept.</summary>
public sealed class LobbyTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    [Fact]
    public async Task Rooms_have_a_city_and_three_tables_that_rise()
    {
        using var player = await Player.LogIn(fixture.Server, "visitor");
        var reply = await player.Ask("L3", -1);
        var all = reply.GetComp(0).Select(room => (Name: room.GetString(1), Tables: room.GetComp(2))).ToList();
        var rooms = all.Where(room => room.Tables.GetString(0, 2) == "C").ToList();
        var tables = rooms.SelectMany(room => room.Tables.Select(table => table)).ToList();

        Assert.Equal("Lisbon", rooms[0].Name);
        Assert.All(rooms, room => Assert.Equal(3, room.Tables.Count));
        Assert.All(tables, table => Assert.Equal(29, table.Count));
        Assert.All(tables.Zip(tables.Skip(1)), pair => Assert.True(pair.First.GetInt(3) < pair.Second.GetInt(3)));
        Assert.All(tables.Zip(tables.Skip(1)), pair => Assert.True(pair.First.GetInt(1) <= pair.Second.GetInt(1)));
        Assert.Superset(new HashSet<string> { "W", "L", "X" }, tables.Select(table => table.GetString(27)).ToHashSet());

        Assert.Empty(await player.Ask("L3", reply.GetInt(1)));
        Assert.Equal(all.Sum(room => room.Tables.Count), (await player.Ask("LE")).GetComp(0).ToIntMatrix().Count);
    }

    [Fact]
    public async Task Special_tables_are_found_by_their_ids()
    {
        using var player = await Player.LogIn(fixture.Server, "visitor");
        var tables = (await player.Ask("LZ", new[] { 902, 7, 901 })).GetComp(0);
        Assert.Equal([902, 901], tables.Select(table => table.GetInt(0)));
        Assert.All(
            tables.Select(table => table.GetComp(14).ToIntList()),
            setup => Assert.Equal((28, 0), (setup.Count, setup.Sum()))
        );
    }

    [Theory]
    [InlineData("LU", "0")]
    [InlineData("V1", "{}")]
    [InlineData("LX", "")]
    [InlineData("D2", "{{1},{2}},0")]
    [InlineData("O2", "{},0")]
    [InlineData("LA", "0,0,0,0,0,0,0,0,0,0,0,,,0")]
    public async Task Nobody_waits_for_what_is_not_there(string code, string parameters)
    {
        using var player = await Player.LogIn(fixture.Server, "quiet visitor");
        Assert.Equal($"[Message: code={code}, params={parameters}]", (await player.Ask(code)).ToString());
    }

    [Fact]
    public async Task Chosen_dice_come_with_the_next_login()
    {
        using (var player = await Player.LogIn(fixture.Server, "dice lover"))
        {
            Assert.Equal([0, 2], (await player.Ask("D3", 2)).Select(value => int.Parse(value.Value!)));
            Assert.Equal(1, (await player.Ask("D3", 99)).GetInt(0));
        }
        using var again = await Player.LogIn(fixture.Server, "dice lover");
        Assert.Equal(2, (await again.Receive("D2")).GetInt(1));
    }

    /// <summary>
    /// The expected stake makes clients show the table's room first: they choose the room after the first one with this
    /// stake or a higher one, or the first room of all if there is none.
    /// </summary>
    [Theory]
    [InlineData(12, 2_000, 101, 1_000_000_000)]
    [InlineData(12, 20_000, 201, 500)]
    [InlineData(12, 10_000_000, 302, 4_000)]
    [InlineData(1, 10_000_000, 102, 1_000_000_000)]
    // The player could also afford the next table, but that opens only when others are online.
    [InlineData(85, 1_000_000_000, 702, 5_000_000)]
    public void A_table_suits_whom_it_is_open_to_and_who_can_well_afford_it(int level, long coins, int id, long stake)
    {
        var tables = Tables.Load();
        Assert.Equal(id, tables.Suiting(level, coins).Id);
        Assert.Equal(stake, tables.UsualStake(level, coins));
    }
}
