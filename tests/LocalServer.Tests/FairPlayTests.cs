/*
 * Plays out ways to gain coins or experience without earning them, and checks what the accounts
 * hold afterwards. Most tests start their own server over the test's folder and speak to it as
 * clients: L2 asks for a table, G2 begins a game, G6 gives it up and G5 brings the result. Some
 * put a history into the store first, and close it before the server opens the same folder. Others
 * need no server and use the accounts and friends over a store in memory. XX serves as a mark: its
 * answer shows that what came before it has arrived.
 */
using System.Text.Json.Nodes;
using Kestrune.LocalServer.Features;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests that nobody gets out of paying, or gets more than they have earned.</summary>
public sealed class FairPlayTests(ServerFixture fixture) : IClassFixture<ServerFixture>, IDisposable
{
    /// <summary>
    /// The stake at this table is 100 coins, on which the sums below rest.
    /// </summary>
    private const int Table = 101;
    /// <summary>
    /// What the tests give to accounts they make themselves. It has to equal what the server gives
    /// to a newcomer, since one test adds up both.
    /// </summary>
    private const int Purse = 2000;

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task Who_accepts_a_friend_and_a_rematch_at_once_sits_in_one_game()
    {
        // Two requests have to meet at the same moment, which can't be forced, so it is tried 40
        // times. The server is shared and keeps its players, hence the numbers in the names.
        for (var i = 0; i < 40; i++)
        {
            using var one = new Player(fixture.Server.Port);
            using var friend = new Player(fixture.Server.Port);
            using var rival = new Player(fixture.Server.Port);
            await one.Ask("L1", $"one {i}", 2);
            var friendId = (await friend.Ask("L1", $"friend {i}", 2)).GetLong(0);
            await rival.Ask("L1", $"rival {i}", 2);
            await friend.Ask("LI", (await one.Ask("LJ")).GetString(1));
            var game = await Play(one, rival);
            // One offers the rival a rematch, then invites the friend to a table. Both offers have
            // to be open before either is accepted, so the rival waits for L6 and the friend sends
            // XX.
            one.Send("L6", game, 0);
            await rival.Receive("L6");
            await one.Ask("LK", 0, QuillmarMessages.Group(friendId));
            await one.Ask("LK", 1, QuillmarMessages.Group(Table));
            await friend.Ask("XX");

            rival.Send("L6", game, 1);
            // Delays the second answer a little more in each round, from nothing to 19,500 turns
            // of the loop, so that it meets the first at different points of its handling.
            Thread.SpinWait(i * 500);
            friend.Send("LK", 3, QuillmarMessages.Group(0));
            // Both have their answers, so both acceptances are dealt with. Only then does the
            // player in the middle send his own mark, and any G2 for him comes before it.
            await friend.Ask("XX");
            await rival.Ask("XX");
            one.Send("XX");
            var games = 0;
            while (await one.Receive() is { Code: not "XX" } message)
                games += message.Code == "G2" ? 1 : 0;
            Assert.Equal(1, games);
        }
    }

    [Fact]
    public async Task What_is_at_stake_cannot_be_spent()
    {
        // The high level opens the slot machine to the players.
        await using var server = await Start(Levels.Start(22));
        using var gambler = new Player(server.Port);
        using var other = new Player(server.Port);
        var login = await gambler.Ask("L1", "gambler", 2);
        await other.Ask("L1", "other", 2);
        var bet = (int)(await Player.AskApi(server, login, "initThreeReelsSlot"))["bLt"]![0]!;
        Task<JsonObject> Spin() => Player.AskApi(server, login, "spinThreeReelsSlot", new() { ["tBt"] = bet });
        Assert.Equal("S", (string?)(await Spin())["sts"]);
        await gambler.Ask("L2", Table);
        await other.Ask("L2", Table);
        var atStake = (await gambler.Receive("G2")).GetLong(9);
        Assert.True(atStake >= 100);
        JsonObject spin;
        // Spins until the machine refuses. As wins are paid out, the number of spins is open, but
        // in the end fewer free coins than one bet are left, although the coins at stake are still
        // in the account.
        do spin = await Spin();
        while ((string?)spin["sts"] == "S");
        Assert.Equal(1001, (int?)spin["eNr"]);
        gambler.Send("G6", 0, "C");
        var end = await gambler.Receive("G5");
        Assert.Equal(100, end.GetLong(1, 11));
        // The loser keeps what he had at stake less the 100 he lost, and the rest that was too
        // small for a bet. With 300 at stake and bets of 50, that is between 200 and 250.
        Assert.InRange(end.GetLong(2, 1), atStake - 100, atStake - 100 + bet);
        Assert.Equal("S", (string?)(await Spin())["sts"]);
    }

    [Fact]
    public async Task After_many_games_between_two_only_the_stake_changes_hands()
    {
        using (var store = Store.Open(_folder))
        {
            var accounts = new Accounts(store, TimeProvider.System);
            var (one, other) = (accounts.SignIn("one", Purse).Id, accounts.SignIn("other", Purse).Id);
            // Nineteen earlier games are noted, so the first one played here is the twentieth and
            // the last to bring experience. The second brings none.
            for (var i = 0; i < 19; i++)
                Assert.True(store.Do(work => Encounters.Note(work, one, other)));
        }
        await using var server = await Start();
        using var player = new TablePlayer(server.Port, "one", Table, seed: 1);
        using var rival = new TablePlayer(server.Port, "other", Table, seed: 2);
        await Task.WhenAll(player.LogIn(), rival.LogIn());
        var experience = new List<double>();
        for (var i = 0; i < 2; i++)
        {
            await Task.WhenAll(player.Play(), rival.Play());
            // Logs in again to learn the experience after the game.
            await player.LogIn();
            experience.Add(player.Experience);
        }
        Assert.True(experience[0] > 0);
        Assert.Equal(experience[0], experience[1]);
    }

    /// <summary>
    /// A win against somebody who gives up at once counts only once a day for each opponent, and for three opponents in
    /// all: otherwise players could give up to themselves in a second program.
    /// </summary>
    [Fact]
    public async Task Who_is_left_at_once_has_won_but_not_again_and_again()
    {
        await using var server = await Start();
        using var winner = new Player(server.Port);
        await winner.Ask("L1", "winner", 2);
        var experience = new List<double>();
        // The order is the test: a new opponent counts, the same one again does not, two more new
        // ones do, and the fourth is beyond the limit of three.
        foreach (var name in new[] { "first", "first", "second", "third", "fourth" })
        {
            using var leaver = new Player(server.Port);
            await leaver.Ask("L1", name, 2);
            await Play(winner, leaver);
            // The one who gave up has learned nothing.
            Assert.Equal(0, (await leaver.Ask("L1", name, 2)).GetDouble(4));
            experience.Add((await winner.Ask("L1", "winner", 2)).GetDouble(4));
        }
        // Compares each value with the one before it, and the first with 0. Experience of 5, 5, 9,
        // 12, 12 would give just the expected row.
        Assert.Equal(
            [true, false, true, true, false],
            experience.Zip([0, .. experience], (now, before) => now > before)
        );
    }

    [Fact]
    public async Task A_lesson_pays_the_pupil_whose_next_one_it_is()
    {
        // The debug option is needed for X1, which the server otherwise refuses.
        await using var server = await GameServer.StartAsync(
            new()
            {
                DataFolder = _folder,
                Debug = true,
                Newcomers = Teaching.Short,
            }
        );
        using var pupil = await Player.LogIn(server, "pupil");
        var lesson = (await pupil.Ask("S3")).GetInt(3);
        var won = new List<long>();
        // Plays the same lesson twice in the same way. The first time it is the pupil's next one
        // and pays; the second time it no longer is, and the win is 0.
        for (var i = 0; i < 2; i++)
        {
            await pupil.Ask("L2", lesson);
            await pupil.Receive("G3");
            await pupil.Ask("X1", 100);
            await pupil.Receive("G3");
            await pupil.Ask("G4", 0, 0, 0);
            pupil.Send("G4", 3, QuillmarMessages.Group(1), 0);
            won.Add((await pupil.Receive("G5")).GetLong(1, 11));
        }
        Assert.True(won[0] > 0);
        Assert.Equal(0, won[1]);
    }

    [Fact]
    public void A_newcomer_is_paid_for_once_he_plays_and_once_a_device()
    {
        using var store = Store.InMemory();
        var accounts = new Accounts(store, TimeProvider.System);
        var friends = new Friends(store, BonusPlan.Load(), TimeProvider.System);
        var host = accounts.SignIn("host", Purse).Id;
        var code = friends.Read(host).Code;
        // The last newcomer brings the host no more than a beginner, although the host's measure is 15,000 by then.
        foreach (
            var (device, level, coins) in new[]
            {
                ("one", 1, 1000),
                ("one", 1, 1000),
                ("other", 1, 2000),
                ("last", 20, 3000),
            }
        )
        {
            accounts.Change(
                host,
                player => (player.Experience, player.Games.HighestBet) = (Levels.Start(level), (int)Levels.Stake(level))
            );
            var guest = accounts.SignIn(device, Purse).Id;
            friends.Join(guest, code, device);
            // 0 means that no inviter was paid: the guest has entered the code but not played yet.
            Assert.Equal(0, friends.PayInviterOf(guest));
            accounts.Change(guest, player => player.Learn(Levels.Start(3)));
            friends.PayInviterOf(guest);
            // The second call must find that this newcomer has been paid for.
            friends.PayInviterOf(guest);
            Assert.Equal(Purse + coins, accounts.Get(host).Coins);
            if (device != "last")
            {
                // Frees the device's name, so that signing in with it makes a new account. Only
                // the device given to Join can still tell that it was here before.
                accounts.Delete(guest);
                continue;
            }
            accounts.Change(
                guest,
                player => (player.Experience, player.Games.HighestBet) = (Levels.Start(40), (int)Levels.Stake(40))
            );
            friends.PayInviterOf(guest);
            // The last newcomer has now risen as well and brings 15,000 in all. 1,000 of it was
            // paid above, so 14,000 come on top of 3,000.
            Assert.Equal(Purse + 17000, accounts.Get(host).Coins);
        }
        // The news holds the sum of all payments since the host last took it, which here is never.
        Assert.Equal(17000, friends.TakeNews(host)!.Value.Coins);
    }

    [Fact]
    public void Newcomers_who_enter_each_others_codes_are_both_paid()
    {
        using var store = Store.InMemory();
        var accounts = new Accounts(store, TimeProvider.System);
        var friends = new Friends(store, BonusPlan.Load(), TimeProvider.System);
        var (ann, ben) = (accounts.SignIn("ann", Purse).Id, accounts.SignIn("ben", Purse).Id);
        friends.Join(ben, friends.Read(ann).Code, "ben");
        friends.Join(ann, friends.Read(ben).Code, "ann");
        // Each is at once a guest and a host. PayInviterOf returns the id of the host it has paid,
        // so both directions have to work.
        foreach (var (newcomer, host) in new[] { (ann, ben), (ben, ann) })
        {
            accounts.Change(newcomer, player => player.Learn(Levels.Start(3)));
            Assert.Equal(host, friends.PayInviterOf(newcomer));
        }
    }

    /// <summary>At the end of a game, the client could lose the news with the connection.</summary>
    [Fact]
    public async Task Who_has_played_with_an_invited_newcomer_learns_in_the_lobby_what_that_brings()
    {
        // The kind of award, the first value of B2, that tells a host about his newcomers.
        const int Newcomers = 13;
        await using var server = await Start(Levels.Start(3));
        using var host = new Player(server.Port);
        using var guest = new Player(server.Port);
        await host.Ask("L1", "host", 2);
        await guest.Ask("L1", "guest", 2);
        await guest.Ask("LI", (await host.Ask("LJ")).GetString(1));
        await Play(host, guest);
        host.Send("XX");
        var heard = new List<string>();
        // Collects the codes up to the mark. If the server had sent the award with the end of the
        // game, B2 would be among them.
        while (heard.LastOrDefault() != "XX")
            heard.Add((await host.Receive())!.Code);
        Assert.DoesNotContain("B2", heard);
        // The award is told only when the client sends LE.
        host.Send("LE");
        Assert.Equal(Newcomers, (await host.Receive("B2")).GetInt(0));
    }

    /// <summary>A player who logs in on invented devices can win no more from these newcomers than one of them is given.</summary>
    [Fact]
    public async Task What_newcomers_are_given_does_not_gather_in_one_purse()
    {
        await using var server = await Start();
        using var winner = new Player(server.Port);
        await winner.Ask("L1", "winner", 2);
        for (var i = 0; i < 4; i++)
        {
            using var guest = new Player(server.Port);
            await guest.Ask("L1", $"guest {i}", 2);
            // The guests also enter the winner's code, so being friends must not open a way around
            // the limit either.
            await guest.Ask("LI", (await winner.Ask("LJ")).GetString(1));
            for (var game = 0; game < 8; game++)
            {
                await winner.Ask("L2", Table);
                await guest.Ask("L2", Table);
                // If the server keeps the two apart, no game begins, since nobody else is there.
                guest.Send("XX");
                // The first message is either G2, when a game begins, or already the mark, when
                // the server no longer lets the two meet.
                if ((await guest.Receive())!.Code == "XX")
                    break;
                guest.Send("G6", 0, "C");
                await winner.Receive("G5");
            }
        }
        var login = await winner.Ask("L1", "winner", 2);
        // A player of level 4 has been paid for reaching levels 2, 3 and 4: the range starts at 2
        // and has 3 members. For level 1 it is empty.
        var levels = Enumerable.Range(2, Levels.At(login.GetDouble(4)) - 1);
        var bonus = levels.Sum(level => Levels.Bonus(level, Levels.Stake(1)));
        // His own purse, one more purse won from all four guests together, and the bonuses for his
        // levels.
        Assert.Equal(2 * Purse + bonus, login.GetLong(3));
    }

    [Fact]
    public async Task Friends_who_have_won_enough_play_on_for_fun_and_are_told_so()
    {
        long one;
        long other;
        using (var store = Store.Open(_folder))
        {
            var accounts = new Accounts(store, TimeProvider.System);
            (one, other) = (accounts.SignIn("one", Purse).Id, accounts.SignIn("other", Purse).Id);
            // Today, the first player can win only half a stake more from the other.
            store.Do(work => Spoils.Note(work, one, other, Purse - 50, DateTimeOffset.UtcNow));
        }
        await using var server = await Start();
        using var winner = new Player(server.Port);
        using var friend = new Player(server.Port);
        await winner.Ask("L1", "one", 2);
        await friend.Ask("L1", "other", 2);
        await friend.Ask("LI", (await winner.Ask("LJ")).GetString(1));
        // Value 6 tells that the game would be for fun: of the 2,000 that can be won from one
        // friend in a day, 1,950 are noted, and the 50 left don't cover a stake of 100. The friend
        // is told the same with the invitation.
        Assert.Equal(1, (await winner.Ask("LK", 0, QuillmarMessages.Group(other))).GetInt(6));
        await winner.Ask("LK", 1, QuillmarMessages.Group(Table));
        Assert.Equal(1, (await friend.Receive("LK")).GetInt(6));
        friend.Send("LK", 3);
        Assert.Equal(0, (await winner.Receive("G2")).GetLong(9));
        friend.Send("G6", 0, "C");
        Assert.Equal(Purse, (await winner.Receive("G5")).GetLong(1, 1));
    }

    /// <summary>Two programs are done with a game before anybody could have played it.</summary>
    [Fact]
    public async Task Nobody_learns_from_games_that_are_over_at_once()
    {
        // Only ShortestTurn differs from the pace of the test with many games, where the same two
        // players do gain experience.
        await using var server = await Start(pace: Pace.Instant with { ShortestTurn = 1 });
        using var player = new TablePlayer(server.Port, "one", Table, seed: 1);
        using var rival = new TablePlayer(server.Port, "other", Table, seed: 2);
        await Task.WhenAll(player.LogIn(), rival.LogIn());
        await Task.WhenAll(player.Play(), rival.Play());
        await player.LogIn();
        Assert.Equal(0, player.Experience);
    }

    /// <summary>
    /// Starts a server over the test's folder, so a store that the test opened there has to be
    /// closed before. The tests bring their own opponents and count on nobody else sitting down
    /// during a search.
    /// </summary>
    private Task<GameServer> Start(double experience = 0, Pace? pace = null) =>
        GameServer.StartAsync(
            new()
            {
                DataFolder = _folder,
                Debug = true,
                Experience = experience,
                Pace = (pace ?? Pace.Instant) with { Search = new(600, 600) },
            }
        );

    /// <summary>
    /// Plays the shortest game there is: the second player gives up at once, so the first wins.
    /// Both must be logged in and free. Both results are read, so that neither is taken for that of
    /// a later game. Returns the game's number, which a rematch needs.
    /// </summary>
    private static async Task<long> Play(Player one, Player other)
    {
        await one.Ask("L2", Table);
        await other.Ask("L2", Table);
        var game = (await one.Receive("G2")).GetLong(0);
        other.Send("G6", 0, "C");
        await one.Receive("G5");
        await other.Receive("G5");
        return game;
    }
}
