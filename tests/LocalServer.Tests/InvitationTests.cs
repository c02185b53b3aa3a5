/*
 * Plays out, over real connections, how two friends agree on a game: one names the friend and gets
 * the tables for both, invites to one of them, and the friend accepts, declines or puts it off.
 * Everything travels as LK messages that start with a deed, and the answers have a status at
 * position 0 and the deed at 1. Friends logs two guests in and joins them by a code, Do sends a
 * deed and waits for its answer, and Hear waits for what the other side has caused. The server
 * remembers the named friend, so Tables comes before Invite.
 */
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests how friends find each other by a code and invite each other to games, which strangers can't.</summary>
public sealed class InvitationTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    /// <summary>
    /// The status stands at position 0 of an LK answer. A refusal still has the deed at position 1,
    /// so Do can wait for refusals just as for successes.
    /// </summary>
    private const int Fine = 0;
    private const int Unavailable = 2;
    private const int Over = 3;
    private const int CantPlay = 4;

    /// <summary>
    /// A deed is the first parameter of a sent LK and stands at position 1 of a received one. The
    /// same number tells the other player what has happened, so Hear serves both sides.
    /// </summary>
    private const int Tables = 0;
    private const int Invite = 1;
    private const int PutOff = 2;
    private const int Accept = 3;
    private const int Decline = 4;
    private const int Cancel = 5;

    private const int CheapTable = 101;
    private const int ForbiddenTable = 201;

    /// <summary>
    /// It is static because xUnit makes a new instance of the class for each test. Device names and
    /// data folders are numbered with it; a repeated number would bring back an earlier player or
    /// open the folder of another server.
    /// </summary>
    private static int _count;

    [Fact]
    public async Task An_invitation_leads_to_a_game_and_can_be_declined_or_taken_back_before()
    {
        var (ann, ben) = await Friends();
        Assert.Equal([CheapTable, 102], (await Do(ann, Tables, ben.Id)).GetComp(5).ToIntList());
        // Ben was named once, and that holds for both rounds: Ann can invite him again after he
        // has declined, without another Tables.
        foreach (var (who, how) in new[] { (ben, Decline), (ann, Cancel) })
        {
            await Do(ann, Invite, CheapTable);
            await Hear(ben, Invite);
            // Do would wait for the sender's message alone, but here both players have to hear how
            // the invitation ended.
            who.Player.Send("LK", how);
            await Hear(ann, how);
            await Hear(ben, how);
        }

        await Do(ann, Tables, ben.Id);
        await Do(ann, Invite, CheapTable);
        await Do(ben, Accept);
        await Hear(ann, Accept);
        var game = await ann.Player.Receive("G2");
        Assert.Equal("1", game.GetString(11, 0));
        // Ann's G6 ends the game in Ben's favour: G5 names him with 100, and Ann's row in his list
        // of friends then has 1, 0 and the same 100.
        ann.Player.Send("G6");
        var end = await ben.Player.Receive("G5");
        Assert.Equal((ben.Id, 100), (end.GetLong(1, 13), end.GetInt(1, 11)));
        // A plain request could take an LJ that was sent before the game ended for the reply, and
        // would then see the old numbers.
        var friend = (await Ask(ben, "LJ")).GetComp(0);
        Assert.Equal(
            (ann.Id, 1, 0, 100),
            (friend.GetLong(0, 0), friend.GetInt(0, 6), friend.GetInt(0, 7), friend.GetInt(0, 8))
        );
    }

    /// <summary>The one who is second sees the first invitation, and accepts it with the same table.</summary>
    [Fact]
    public async Task Two_invitations_that_cross_are_an_agreement()
    {
        var (ann, ben) = await Friends();
        await Do(ann, Tables, ben.Id);
        await Do(ben, Tables, ann.Id);
        await Do(ann, Invite, CheapTable);
        await Hear(ben, Invite);
        // While Ann's invitation is open, Ben can neither propose table 102 nor ask for tables.
        // Both requests are answered with her invitation, so the deed that comes back is Invite
        // even for Tables, and Do would wait in vain for that one.
        foreach (var (deed, about) in new[] { (Invite, 102), (Tables, ann.Id) })
        {
            ben.Player.Send("LK", deed, new[] { $"{about}" });
            var theirs = await Hear(ben, Invite);
            Assert.Equal((ann.Id, CheapTable), (theirs.GetLong(2), theirs.GetInt(5, 0)));
        }
        // With the same table, 101, Ben's invitation counts as his acceptance: Ann hears Accept,
        // and the game begins without a further step.
        ben.Player.Send("LK", Invite, new[] { $"{CheapTable}" });
        await Hear(ann, Accept);
        await ben.Player.Receive("G2");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Whoever_plays_can_put_it_off_until_his_game_is_over(bool stays)
    {
        // Ben's game with the opponent has to be running first, since the id that G2 gives him is
        // what Ann is told when he puts her off.
        var (ann, ben) = await Friends();
        var opponent = await LogIn();
        foreach (var player in new[] { ben, opponent })
            player.Player.Send("L2", CheapTable);
        var game = (await ben.Player.Receive("G2")).GetLong(0);
        await Do(ann, Tables, ben.Id);
        await Do(ann, Invite, CheapTable);
        Assert.Equal(Fine, (await Do(ben, PutOff)).GetInt(0));
        Assert.Equal(game, (await Hear(ann, PutOff)).GetLong(5, 1));
        // Ben can't accept before the game is over, since he would leave his opponent.
        Assert.Equal(Over, (await Do(ben, Accept)).GetInt(0));
        await Do(ann, Tables, ben.Id);
        await Do(ann, Invite, CheapTable);
        await Do(ben, PutOff);
        // Once it is over, he is asked again, and Ann sees that she waits for his answer, longer if he has gone.
        if (!stays)
        {
            // Ann's list of friends shows 0 at position 9 once the server has noticed that Ben is
            // gone. Without this wait the opponent could end the game while Ben still counts as
            // connected, and the shorter time would apply.
            ben.Player.Dispose();
            while ((await ann.Player.Receive("LJ")).GetComp(0).GetInt(0, 9) != 0) { }
        }
        (stays ? ben : opponent).Player.Send("G6");
        // Ann has already read the answer to her own Invite, so this is a new message. Position 5,
        // 1 now holds the second at which the invitation ends, where PutOff had the id of the
        // game. The clock is read after the message arrives, so the difference can't exceed the
        // time granted.
        var again = await Hear(ann, Invite);
        var patience = again.GetLong(5, 1) - DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        Assert.Equal((ann.Id, stays), (again.GetLong(2), patience <= 60));
    }

    /// <summary>The friend comes back ten seconds before the invitation would end, and still has time to answer.</summary>
    [Fact]
    public async Task Whoever_has_invited_a_friend_learns_when_he_goes_and_comes()
    {
        var time = new FakeTimeProvider(DateTimeOffset.UtcNow);
        // The test needs a server of its own, because moving the clock of the shared one would
        // disturb the other tests.
        await using var server = await Start(time);
        var (ann, ben) = await Friends(server);
        await Do(ann, Tables, ben.Id);
        Assert.Equal((1, 60), Read(await Do(ann, Invite, CheapTable)));
        ben.Player.Dispose();
        Assert.Equal((0, 300), Read(await Hear(ann, Invite)));
        // Of the 300 seconds, 10 are left. Ben's login with his old device makes him the same
        // player again, and Ann then reads 60 instead of 10.
        time.Advance(TimeSpan.FromSeconds(290));
        await LogIn(server, ben.Device);
        Assert.Equal((1, 60), Read(await Hear(ann, Invite)));

        (int IsThere, long Seconds) Read(MMessage invitation) =>
            (invitation.GetInt(5, 2), invitation.GetLong(5, 1) - time.GetUtcNow().ToUnixTimeSeconds());
    }

    /// <summary>Nobody can end a friendship, so a friend's invitations end by themselves.</summary>
    [Fact]
    public async Task Whoever_has_invited_a_friend_in_vain_has_to_wait()
    {
        var time = new FakeTimeProvider(DateTimeOffset.UtcNow);
        await using var server = await Start(time);
        var (ann, ben) = await Friends(server);
        // The first invitation ends with Ann's connection, and not by Ben's will.
        Assert.Equal(Fine, await AskTables(ann, ben));
        await Do(ann, Invite, CheapTable);
        // A login on the same device ends Ann's first connection, and her invitation with it. She
        // stays the same player, so Ben is still her friend.
        ann = await LogIn(server, ann.Device);
        // An invitation that Ben's program has declined at once was never shown to him.
        foreach (var (who, how) in new[] { (ben, Decline), (ann, Cancel), (ann, Cancel), (ann, Cancel) })
        {
            Assert.Equal(Fine, await AskTables(ann, ben));
            await Do(ann, Invite, CheapTable);
            await Do(who, how);
        }
        // Ann was still let through before the third Cancel, and is refused after it. The clock
        // stood still until here, so Ben's Decline came in the same instant as the invitation, and
        // it didn't count.
        Assert.Equal(Unavailable, await AskTables(ann, ben));
        time.Advance(TimeSpan.FromDays(1));
        Assert.Equal(Fine, await AskTables(ann, ben));
    }

    [Fact]
    public async Task What_is_not_allowed_is_refused()
    {
        var (ann, ben) = await Friends();
        var stranger = await LogIn();
        Assert.Equal(Unavailable, (await Do(stranger, Tables, ben.Id)).GetInt(0));
        Assert.Equal(Unavailable, (await Do(stranger, Invite, CheapTable)).GetInt(0));

        await Do(ann, Tables, ben.Id);
        // A refused table doesn't make the server forget Ben: the third Invite succeeds without
        // another Tables.
        Assert.Equal(CantPlay, (await Do(ann, Invite, ForbiddenTable)).GetInt(0));
        Assert.Equal(CantPlay, (await Do(ann, Invite, 9_999)).GetInt(0));
        Assert.Equal(Fine, (await Do(ann, Invite, CheapTable)).GetInt(0));
        // Only the invited player can accept.
        Assert.Equal(Over, (await Do(stranger, Accept)).GetInt(0));
        Assert.Equal(Over, (await Do(ann, Accept)).GetInt(0));

        // An invitation ends when the player who has sent it disconnects.
        ann.Player.Dispose();
        // Waiting for Cancel makes sure that the server has handled the lost connection. Otherwise
        // Ben's Accept could arrive while the invitation is still open.
        await Hear(ben, Cancel);
        Assert.Equal(Over, (await Do(ben, Accept)).GetInt(0));
    }

    [Fact]
    public async Task Codes_cannot_be_guessed()
    {
        var player = await LogIn();
        Assert.Equal(2, (await player.Player.Ask("LI", player.Code)).GetInt(0));
        // The player's own code gets 2 and the nine wrong ones get 1. After these ten tries even a
        // code that exists gets 3, so a hit can't be told from a miss.
        for (var i = 0; i < 9; i++)
            Assert.Equal(1, (await player.Player.Ask("LI", $"AAAAAAA{i}")).GetInt(0));
        var other = await LogIn();
        Assert.Equal(3, (await player.Player.Ask("LI", other.Code)).GetInt(0));
    }

    /// <summary>Starts another server, whose clock the test moves.</summary>
    private Task<GameServer> Start(FakeTimeProvider time) =>
        GameServer.StartAsync(
            new()
            {
                DataFolder = Path.Combine(fixture.Options.DataFolder, $"{Interlocked.Increment(ref _count)}"),
                Time = time,
            }
        );

    /// <summary>
    /// Ben enters Ann's code, and that makes both friends of each other, so either can then name
    /// the other with Tables. Without a server, the shared one is used.
    /// </summary>
    private async Task<(Guest, Guest)> Friends(GameServer? server = null)
    {
        var (ann, ben) = (await LogIn(server), await LogIn(server));
        Assert.Equal(0, (await ben.Player.Ask("LI", ann.Code)).GetInt(0));
        return (ann, ben);
    }

    /// <summary>
    /// The parameter is the friend's id for Tables and the table's id for Invite, sent as a list
    /// with one text. If the server answers with another deed, that message is passed over and the
    /// wait goes on.
    /// </summary>
    private static Task<MMessage> Do(Guest guest, int deed, long? about = null)
    {
        guest.Player.Send("LK", about is { } id ? [deed, new[] { $"{id}" }] : [deed]);
        return Hear(guest, deed);
    }

    private static async Task<int> AskTables(Guest guest, Guest friend) =>
        (await Do(guest, Tables, friend.Id)).GetInt(0);

    /// <summary>
    /// LK messages with other deeds are dropped on the way, so a test has to listen in the order in
    /// which they come: what was passed over can't be heard later.
    /// </summary>
    private static async Task<MMessage> Hear(Guest guest, int deed)
    {
        while (true)
            if (await guest.Player.Receive("LK") is var message && message.GetInt(1) == deed)
                return message;
    }

    /// <summary>Asks for something, and passes over what the server has sent before.</summary>
    private static async Task<MMessage> Ask(Guest guest, string code)
    {
        // The server sends XX back, so whatever arrives before this echo is older than the request
        // that follows.
        guest.Player.Send("XX", "now");
        await guest.Player.Receive("XX");
        return await guest.Player.Ask(code);
    }

    /// <summary>
    /// A new device name makes a new player, and a known one brings its player back. The code for
    /// friends is in the LJ that follows the answer to the login, so L1 has to be read first.
    /// </summary>
    private async Task<Guest> LogIn(GameServer? server = null, string? device = null)
    {
        var player = new Player((server ?? fixture.Server).Port);
        device ??= $"guest {Interlocked.Increment(ref _count)}";
        var id = (await player.Ask("L1", device, 2, 1000000)).GetLong(0);
        return new(player, id, (await player.Receive("LJ")).GetString(1), device);
    }

    private sealed record Guest(Player Player, long Id, string Code, string Device);
}
