/*
 * Sends gifts between clients of one server that the tests of the class share, so each test uses
 * device names of its own. A test logs guests in, lets Befriend pass a code from LJ to LI, and
 * gives with LD. LS then shows the receiver whose gifts are waiting, and LC shows the giver who
 * has got one. B3 collects a gift, for which B2 reports the coins. Friendship has to come first,
 * since a stranger's gift doesn't arrive.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests the gifts that friends give each other.</summary>
public sealed class GiftTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    private const int Gift = 7;

    [Fact]
    public async Task A_friend_gets_one_gift_a_day_and_collects_it_once_also_over_a_restart()
    {
        // The ids are kept apart from the guests, whose connections close before the server
        // restarts.
        string giver,
            friend;
        using (var ann = await LogIn("ann"))
        using (var ben = await LogIn("ben"))
        {
            (giver, friend) = (ann.Id, ben.Id);
            await Befriend(ann, ben);
            // Only the friend may count here, not the giver itself, an unknown number or a word
            // that is no id. The second LD names the friend again, yet LC must list that id once.
            ann.Player.Send("LD", [new[] { friend, giver, "10223344556677", "nobody" }]);
            await ann.Player.Receive("LD");
            ann.Player.Send("LD", [new[] { friend }]);
            await ann.Player.Receive("LD");
            Assert.Equal([friend], (await ann.Player.Ask("LC")).GetComp(0).ToStringList());
        }
        await fixture.Restart();

        using var again = await LogIn("ben");
        var waiting = await again.Player.Ask("LS");
        Assert.Equal([giver], waiting.GetComp(1).ToStringList());
        Assert.Single(waiting.GetComp(2).Params);

        // Both requests go out before an answer is read, so the second can't rely on the client
        // having seen the first succeed. One award of 100 coins is expected, and a B3 answer with
        // 7 and 2 for the request that brings nothing.
        again.Player.Send("B3", Gift, new[] { giver });
        again.Player.Send("B3", Gift, new[] { giver });
        var award = await again.Player.Receive("B2");
        Assert.Equal((Gift, 100, again.Coins + 100), (award.GetInt(0), award.GetInt(1), award.GetInt(5)));
        Assert.Equal([giver], award.GetComp(7).ToStringList());
        Assert.Equal([Gift, 2], (await again.Player.Receive("B3")).Select(value => int.Parse(value.Value!)));
        // With no gift left, the list has one empty entry, so the test compares text instead of
        // counting.
        Assert.Equal("", (await again.Player.Ask("LS")).GetString(1, 0));
    }

    [Fact]
    public async Task A_gift_outlasts_its_sender_who_leaves_the_list_of_friends()
    {
        using var ann = await LogIn("deleted ann");
        using var ben = await LogIn("ben, whom ann has left");
        await Befriend(ann, ben);
        await ann.Player.Ask("LD", [new[] { ben.Id }]);
        await Player.AskApi(fixture.Server, ann.Login, "revokeUser");
        // An LJ from before the deletion may still name ann, so lists are read until one comes
        // without her id. Only then does LS show what is left of a gift whose sender is gone.
        while ($"{(await ben.Player.Receive("LJ")).GetComp(0)}".Contains(ann.Id)) { }
        var waiting = await ben.Player.Ask("LS");
        Assert.Equal((ann.Id, " "), (waiting.GetString(1, 0), waiting.GetString(2, 0)));
        ben.Player.Send("B3", Gift, new[] { ann.Id });
        Assert.Equal(ben.Coins + 100, (await ben.Player.Receive("B2")).GetInt(5));
    }

    [Fact]
    public async Task However_many_give_a_player_gets_ten_gifts_a_day()
    {
        using var popular = await LogIn("popular");
        // Twelve friends give one gift each, two more than the ten that may arrive.
        for (var i = 0; i < 12; i++)
        {
            using var device = await LogIn($"invented {i}");
            await Befriend(popular, device);
            await device.Player.Ask("LD", [new[] { popular.Id }]);
        }
        using var again = await LogIn("popular");
        Assert.Equal(10, (await again.Player.Ask("LS")).GetComp(1).Count);
    }

    /// <summary>
    /// Clients say of friends to whom nothing more can be sent that they have a gift, so each of the 22 must really get one.
    /// </summary>
    [Fact]
    public async Task Each_of_many_friends_gets_a_gift()
    {
        using var generous = await LogIn("generous");
        var friends = new List<Guest>();
        for (var i = 0; i < 22; i++)
        {
            friends.Add(await LogIn($"friend {i}"));
            await Befriend(generous, friends[i]);
        }
        await generous.Player.Ask("LD", [friends.Select(friend => friend.Id)]);
        // LC tells only what the giver is told. The loop below asks each friend, which proves that
        // the gifts have really arrived.
        Assert.Equal(friends.Count, (await generous.Player.Ask("LC")).GetComp(0).Count);
        foreach (var friend in friends)
        {
            Assert.Equal(generous.Id, (await friend.Player.Ask("LS")).GetString(1, 0));
            friend.Dispose();
        }
    }

    [Fact]
    public async Task Strangers_can_give_each_other_nothing()
    {
        using var ann = await LogIn("ann, a stranger");
        using var ben = await LogIn("ben, a stranger");
        // Ask waits for the answer to LD, so the gift has been dealt with before ben looks for it.
        await ann.Player.Ask("LD", [new[] { ben.Id }]);
        Assert.Equal("", (await ben.Player.Ask("LS")).GetString(1, 0));
    }

    /// <summary>
    /// One player asks for the code in the second field of its LJ answer, and the other hands it in
    /// with LI, where 0 means that it was accepted.
    /// </summary>
    private static async Task Befriend(Guest one, Guest other)
    {
        var code = (await one.Player.Ask("LJ")).GetString(1);
        Assert.Equal(0, (await other.Player.Ask("LI", code)).GetInt(0));
    }

    /// <summary>
    /// Opens a new connection, which the returned guest owns and closes when disposed. The same
    /// device name leads to the same account again, as the tests that log in twice need.
    /// </summary>
    private async Task<Guest> LogIn(string device)
    {
        var player = new Player(fixture.Server.Port);
        var reply = await player.Ask("L1", device, 2, 1000000);
        // The server tells of friends and their gifts without being asked.
        await player.Receive("LJ");
        return new(player, reply);
    }

    private sealed record Guest(Player Player, MMessage Login) : IDisposable
    {
        public string Id => Login.GetString(0);

        /// <summary>
        /// This is the number at login and doesn't follow later awards, so tests add 100 to it to
        /// get the expected new total.
        /// </summary>
        public int Coins => Login.GetInt(3);

        public void Dispose() => Player.Dispose();
    }
}
