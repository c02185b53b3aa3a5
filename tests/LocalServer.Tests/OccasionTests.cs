/*
 * Checks that what a table promises is what a game there pays, through the messages of a running
 * server and once directly on the loaded tables. The clock is fake, so each row of data picks the
 * moment that decides which tables are listed, with which badges and factor. The tests with a
 * server start it on the temporary folder of the instance, log two players in and compare the
 * answers with the row.
 */
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests that a table is worth as much as its badges say.</summary>
public sealed class OccasionTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    /// <summary>
    /// xUnit makes a new instance for each row, so no row sees the data of another. The server is a
    /// local of the test and is disposed before this deletes its folder.
    /// </summary>
    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("2026-03-02T09:00:00Z", 103, 3, "{}", "", 1)]
    [InlineData("2026-03-03T09:00:00Z", 102, 1, "{11}", "2026-03-04", 1.5)]
    [InlineData("2026-03-04T09:00:00Z", 103, 1, "{3}", "2026-03-05", 1)]
    [InlineData("2026-03-07T09:00:00Z", 103, 3, "{11}", "2026-03-09", 1.5)]
    [InlineData("2026-10-30T09:00:00Z", 102, 1, "{13,5}", "2026-11-01", 2)]
    public async Task A_table_is_worth_what_its_badges_say(
        string now,
        int id,
        int level,
        string badges,
        string end,
        double factor
    )
    {
        var time = new FakeTimeProvider(DateTimeOffset.Parse(now));
        await using var server = await GameServer.StartAsync(
            new()
            {
                DataFolder = _folder,
                Time = time,
                Experience = Levels.Start(level),
            }
        );
        using var winner = await Player.LogIn(server, "winner");
        using var loser = await Player.LogIn(server, "loser");
        // The first group of the answer holds the rooms, and the third group of each room its
        // tables. Single also fails the test if the id is missing or listed twice.
        var table = (await winner.Ask("L3", -1))
            .GetComp(0)
            .SelectMany(room => ((CompositeParam)room).GetComp(2))
            .Cast<CompositeParam>()
            .Single(one => one.GetInt(0) == id);
        // A date followed by Z is read as midnight UTC, so "2026-03-04" becomes 1772582400. A
        // table whose row names no end must send 0.
        var until = end == "" ? 0 : DateTimeOffset.Parse($"{end}Z").ToUnixTimeSeconds();
        Assert.Equal((level, badges, until), (table.GetInt(1), $"{table.GetComp(20)}", table.GetLong(21)));

        Assert.Equal(0, (await winner.Ask("L2", id)).GetInt(0));
        await loser.Ask("L2", id);
        // Waiting for G2 makes sure that the game has reached the loser before he sends G6, which
        // lets the other player win.
        await loser.Receive("G2");
        time.Advance(TimeSpan.FromSeconds(20));
        loser.Send("G6", 0, "C");
        var won = (await winner.Receive("G5")).GetComp(1);
        Assert.Equal(factor, won.GetDouble(12));
        // Field 2 must be the sum of fields 7 to 9 times the factor: parts that add up to 10 give
        // 15 at a factor of 1.5.
        Assert.Equal(factor * (won.GetInt(7) + won.GetInt(8) + won.GetInt(9)), won.GetInt(2));
        // Without this, a game that brought nothing would pass the check above as 0 = 0.
        Assert.NotEqual(0, won.GetInt(2));
    }

    /// <summary>A player who has pressed Play before midnight may find an opponent only after it.</summary>
    [Theory]
    [InlineData("2026-03-07T00:00:00Z", 1.5)]
    [InlineData("2026-03-09T00:00:30Z", 1.5)]
    [InlineData("2026-03-09T00:01:30Z", 1)]
    public void The_experience_was_promised_when_the_search_began(string now, double factor) =>
        Assert.All(
            Tables.Load().Rooms.Select(room => room.Tables.Last(table => !table.ComingSoon)),
            table => Assert.Equal(factor, table.ExperienceAt(DateTimeOffset.Parse(now)))
        );

    [Theory]
    [InlineData("2026-03-03T12:00:00Z", 1, "{101,102}")]
    [InlineData("2026-03-04T12:00:00Z", 1, "{101,102,103}")]
    [InlineData("2026-03-03T12:00:00Z", 20, "{101,201,301,401}")] // but not 402, which has rules of its own
    public async Task Friends_can_meet_at_tables_that_are_open_to_both(string now, int level, string tables)
    {
        await using var server = await GameServer.StartAsync(
            new()
            {
                DataFolder = _folder,
                Time = new FakeTimeProvider(DateTimeOffset.Parse(now)),
                Experience = Levels.Start(level),
                Purse = Levels.Stake(level) * 100,
            }
        );
        using var player = await Player.LogIn(server, "player");
        using var friend = new Player(server.Port);
        var id = (await friend.Ask("L1", "friend", 2, 1000000)).GetLong(0);
        // What LJ returns to the friend is handed in by the player with LI, before LK names the
        // friend by the id from his login.
        await player.Ask("LI", (await friend.Ask("LJ")).GetString(1));
        Assert.Equal(tables, $"{(await player.Ask("LK", 0, QuillmarMessages.Group(id))).GetComp(5)}");
    }
}
