/*
 * Plays the picker as a client does: each test starts a server on a folder of its own, logs a
 * player in, receives the plan as P1 and asks for progress with P4 and for boxes with P6. The
 * number of hammers in P1 is the starting point from which the tests reckon what each request may
 * cost. In answers to P6 a first field other than 0 is a refusal.
 */
using Kestrune.LocalServer.Tests;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests the picker over a real connection, also after the server was started again.</summary>
public sealed class PickerTests : IAsyncLifetime
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private GameServer _server = null!;

    /// <summary>
    /// Each start gets new options with the same folder, so a restarted server finds the data of
    /// the one before.
    /// </summary>
    private ServerOptions Options => new() { DataFolder = _folder, Experience = 500 };

    public async ValueTask InitializeAsync() => _server = await GameServer.StartAsync(Options);

    public async ValueTask DisposeAsync()
    {
        // The server has to stop before the folder that holds its data can be deleted.
        await _server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public async Task Boxes_open_once_for_one_hammer_each_until_none_is_left()
    {
        using var player = await Player.LogIn(_server, "smasher");
        var plan = await player.Receive("P1");
        Assert.InRange(DateTimeOffset.UtcNow.ToUnixTimeSeconds(), plan.GetLong(2), plan.GetLong(3));
        var hammers = plan.GetInt(7);
        Assert.True(hammers > 0);
        Assert.Equal(9, (await player.Ask("P4")).GetComp(9).Params.Count);

        for (var box = 0; hammers > 0; box++)
        {
            var opened = await player.Ask("P6", box, 1);
            if (opened.GetInt(0) != 0)
                return; // the cup was found before the last hammer
            Assert.Equal(0, opened.GetComp(5).GetInt(box));
            // A box costs one hammer but may hold some itself or bring them through a jackpot:
            // with 3 hammers, a box that holds 1 leaves 3 + 1 - 1 = 3.
            hammers += Won(opened.GetComp(6), "PR") + Won(opened.GetComp(4), "PR") - 1;
            Assert.Equal(hammers, opened.GetInt(2));
            // Opening the same box again is refused. If it cost a hammer all the same, the count
            // in the next pass would be wrong.
            Assert.NotEqual(0, (await player.Ask("P6", box, 1)).GetInt(0));
        }
        Assert.NotEqual(0, (await player.Ask("P6", 8, 1)).GetInt(0));
    }

    [Fact]
    public async Task How_far_a_player_came_outlives_the_server_and_nobody_is_welcomed_twice()
    {
        int hammers;
        using (var player = await Player.LogIn(_server, "patient"))
        {
            await player.Receive("P1");
            await player.Ask("P4");
            hammers = (await player.Ask("P6", 3, 2)).GetInt(2);
        }
        // The first server must let go of the folder before the second one opens it. DisposeAsync
        // later stops the new one.
        await _server.DisposeAsync();
        _server = await GameServer.StartAsync(Options);
        using var again = await Player.LogIn(_server, "patient");
        // An equal number means both that the two hammers stay spent and that the second login
        // brings no new gift.
        Assert.Equal(hammers, (await again.Receive("P1")).GetInt(7));
        Assert.Equal(0, (await again.Ask("P4")).GetComp(9).GetInt(3));
    }

    [Fact]
    public async Task A_broken_request_costs_nothing_and_the_bar_has_its_session()
    {
        using var player = await Player.LogIn(_server, "clumsy");
        var hammers = (await player.Receive("P1")).GetInt(7);
        // There are nine boxes, from 0 to 8, so these are the numbers just outside on both sides
        // and the largest possible one.
        foreach (var box in new[] { -1, 9, int.MaxValue })
            Assert.NotEqual(0, (await player.Ask("P6", box, 1)).GetInt(0));
        var progress = await player.Ask("P4");
        Assert.Equal(hammers, progress.GetInt(5));
        Assert.Equal(("-1", "-1"), (progress.GetString(8), (await player.Ask("P8")).GetString(1)));
    }

    /// <summary>
    /// Adds up the quantities of one kind of good and gives 0 if there is none. Parameters that
    /// aren't composite are passed over.
    /// </summary>
    private static int Won(CompositeParam goods, string code) =>
        goods.Params.OfType<CompositeParam>().Where(good => good.GetString(0) == code).Sum(good => good.GetInt(1));
}
