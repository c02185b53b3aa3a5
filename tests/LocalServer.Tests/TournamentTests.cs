/*
 * Plays tournaments over real connections to a server with its own folder, which xUnit's new
 * instance per test keeps apart from other tests. Fill logs in four guests and buys them in, which
 * starts the first set. PlaySet finds the pairs with Begin, lets white resign and returns the
 * results, whose winners go into PlaySet again for the final. LogIn appends to the shared list of
 * guests, so a test that restarts the server after logins has to dispose and clear them first.
 */
using Kestrune.LocalServer.Tournaments;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests tournaments, mostly one of four people in which white resigns every game.</summary>
public sealed class TournamentTests : IAsyncLifetime
{
    private const int Cup = 2001;
    private const int Round = 1;
    private const int Purse = 2000;
    /// <summary>
    /// Four buy-ins of 200 make 800, and the final pays out 600 and 200. The four purses together
    /// therefore grow only by the winner's LevelBonus.
    /// </summary>
    private const int Price = 200;

    /// <summary>The coins for the second level, which the winner of the tournament reaches.</summary>
    private static readonly int LevelBonus = Levels.Bonus(2, Levels.Stake(1));

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly List<Guest> _guests = [];
    private GameServer _server = null!;

    /// <summary>The options of a server whose own opponents join a tournament only after ten minutes.</summary>
    private ServerOptions Options =>
        new()
        {
            DataFolder = _folder,
            Pace = new() { Join = new(600, 600) },
        };

    public async ValueTask InitializeAsync() => _server = await GameServer.StartAsync(Options);

    public async ValueTask DisposeAsync()
    {
        _guests.ForEach(guest => guest.Wire.Dispose());
        await _server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public async Task Everybody_is_paid_for_his_place_and_no_coin_is_lost()
    {
        await Fill();
        var first = await PlaySet(_guests);
        // Field 1 is 1 for a player who goes on to another game and 0 for one who is finished,
        // which in the final is true of both.
        Assert.All(first, game => Assert.Equal((1, 0), (game.Won.GetInt(1), game.Lost.GetInt(1))));
        Assert.All(first, game => Assert.Equal((0, Purse - Price), (game.Lost.GetInt(3, 4), game.Lost.GetInt(3, 7))));

        var final = Assert.Single(await PlaySet([.. first.Select(game => game.Winner)]));
        // The purse is 2000 - 200 + 600 = 2400, plus the bonus for the new level. The second has
        // 2000 - 200 + 200 = 2000 and is back where he started.
        Assert.Equal(
            (0, 600, Purse + 400 + LevelBonus),
            (final.Won.GetInt(1), final.Won.GetInt(2, 4), final.Won.GetInt(2, 8))
        );
        Assert.Equal((0, 200, Purse), (final.Lost.GetInt(1), final.Lost.GetInt(3, 4), final.Lost.GetInt(3, 7)));
        // The end tells what both games have brought, which is all that the new players have.
        Assert.Equal(final.Won.GetInt(2, 3), final.Won.GetInt(2, 2));
        Assert.Equal(final.Lost.GetInt(3, 3), final.Lost.GetInt(3, 2));
        Assert.Equal<long[]>([Purse - Price, Purse - Price, Purse, Purse + 400 + LevelBonus], await Coins());
        // The winner has one of the three wins that make the first ring.
        var trophy = (await final.Winner.Wire.Ask("T1", Cup)).GetComp(4);
        Assert.Equal([3, 1, 0], trophy.ToIntList());
        var ring = (await final.Winner.Wire.Ask("T7")).GetComp(0, 0);
        Assert.Equal(
            (Cup, "Lisbon", 3, 1, 0),
            (ring.GetInt(0), ring.GetString(2), ring.GetInt(6), ring.GetInt(7), ring.GetInt(8))
        );
        Assert.Equal("{{1,t_g,LISBON~CUP,1,1}}", $"{(await final.Winner.Wire.Ask("LV"))[0]}");
        Assert.Equal("{{2,t_s,LISBON~CUP,2,1}}", $"{(await final.Loser.Wire.Ask("LV"))[0]}");
        var statistics = await final.Winner.Wire.Ask("LA");
        Assert.Equal((1, 1, 1), (statistics.GetInt(8), statistics.GetInt(9), statistics.GetInt(13)));
        // Entry 13 is the place reached: 1 for the winner above, 2 for the loser of the final.
        Assert.Equal(2, (await final.Loser.Wire.Ask("LA")).GetInt(13));
    }

    [Fact]
    public async Task A_tournament_outlives_the_server_and_is_still_paid_once()
    {
        await Fill();
        // G2 announces a game. Waiting for it at each guest makes sure that the first set is
        // running when the server stops.
        foreach (var guest in _guests)
            await guest.Wire.Receive("G2");
        _guests.ForEach(guest => guest.Wire.Dispose());
        // LogIn appends, and Coins takes the position in the list for the device number, so the
        // old guests have to go before the same devices return.
        _guests.Clear();
        await _server.DisposeAsync();
        _server = await GameServer.StartAsync(Options);

        for (var i = 0; i < 4; i++)
        {
            var guest = await LogIn(i);
            Assert.Equal(Cup, guest.Login.GetInt(8));
            var state = await guest.Wire.Ask("T9", Cup);
            Assert.Equal((Round, "R", 4), (state.GetInt(6), state.GetString(10), state.GetComp(13).Count));
        }
        // The returned guests find their first game through field 7 of the login, and the final
        // through G2, as Begin decides.
        var first = await PlaySet(_guests);
        await PlaySet([.. first.Select(game => game.Winner)]);
        Assert.Equal<long[]>([Purse - Price, Purse - Price, Purse, Purse + 400 + LevelBonus], await Coins());
    }

    [Fact]
    public async Task After_a_restart_the_next_set_still_waits_for_all_games_of_the_last()
    {
        await _server.DisposeAsync();
        // Both servers of this test get these options. The experience and the purse let the guests
        // into a tournament of a higher level.
        var options = Options with { Experience = Levels.Start(17), Purse = 50_000 };
        _server = await GameServer.StartAsync(options);
        // Eight guests fill the round, so four games are played in the first set.
        for (var i = 0; i < 8; i++)
            Assert.Equal(0, (await (await LogIn(i)).Wire.Ask("T2", 2004, 7, 0)).GetInt(1));
        foreach (var guest in _guests)
            await Begin(guest);
        // The winners of the games for places 4 and 5 play for place 2.
        var pyramid = (await _guests[0].Wire.Ask("T9", 2004)).GetComp(11);
        // The first guest to whom G1 answers 0 resigns the game. The break keeps a second guest
        // from resigning a game that is already over.
        foreach (var game in new[] { pyramid.GetLong(3, 1), pyramid.GetLong(4, 1) })
        foreach (var guest in _guests)
            if ((await guest.Wire.Ask("G1", game)).GetInt(1) == 0)
            {
                guest.Wire.Send("G6", 0, "T");
                await guest.Wire.Receive("T6");
                // Otherwise the next login would lead to the result.
                guest.Wire.Send("G5", game);
                // No answer to G5 is awaited, so the answer to XX shows that the server has got
                // past it before the connection is closed.
                await guest.Wire.Ask("XX");
                break;
            }
        _guests.ForEach(guest => guest.Wire.Dispose());
        _guests.Clear();
        await _server.DisposeAsync();
        _server = await GameServer.StartAsync(options);
        for (var i = 0; i < 8; i++)
            await LogIn(i);
        // Two of the four games are over, and the other two still have four players. Had the two
        // winners been given their next game too early, six logins would name one.
        Assert.Equal(4, _guests.Count(guest => guest.Login.GetLong(7) > 0));
    }

    [Theory]
    [InlineData(2003, 5, 10)]
    [InlineData(2004, 7, 17)]
    [InlineData(2007, 13, 56)]
    public async Task The_servers_own_opponents_have_reached_the_level_of_a_tournament_too(
        int cup,
        int round,
        int level
    )
    {
        await _server.DisposeAsync();
        // With Pace.Instant the server's own opponents take the free seats without the ten
        // minutes' wait that Options sets.
        _server = await GameServer.StartAsync(
            Options with
            {
                Experience = Levels.Start(level),
                Purse = 10_000_000,
                Pace = Pace.Instant,
            }
        );
        // Each guest has another picture, and whom a guest meets is chance.
        for (var number = 0; number < 12; number++)
        {
            var guest = await LogIn(number);
            await guest.Wire.Ask("T2", cup, round, 0);
            // Waits for the game to begin, so that the seats are taken when the list of players is
            // read.
            await Begin(guest);
            var players = (await guest.Wire.Ask("T9", cup)).GetComp(13);
            // The guest himself is in the list too, and passes since his experience starts at
            // exactly this level.
            Assert.All(Enumerable.Range(0, players.Count), i => Assert.InRange(players.GetInt(i, 3), level, 100));
        }
    }

    [Fact]
    public async Task Who_leaves_in_time_has_his_coins_back_and_nobody_enters_without_the_price()
    {
        var player = (await LogIn(0)).Wire;
        var round = (await BuyIn(player)).GetInt(2);
        // Who has already bought in is refused with 3, and so is his attempt to sit down at a
        // table in the next line.
        Assert.Equal(3, (await BuyIn(player)).GetInt(1));
        Assert.Equal(3, (await player.Ask("L2", 101)).GetInt(0));
        var left = await player.Ask("T3", round);
        Assert.Equal((0, Purse), (left.GetInt(1), left.GetInt(2)));
        // The second attempt to leave finds nothing to leave and gives no coins back.
        Assert.Equal(2, (await player.Ask("T3", round)).GetInt(1));

        // The player's level is too low for the first request, and the second one names a round that doesn't exist.
        Assert.Equal(2, (await player.Ask("T2", 2002, 3, 0)).GetInt(1));
        // This request is answered with E3 instead of a T2, so it is sent and received in two
        // steps.
        player.Send("T2", Cup, 99, 0);
        await player.Receive("E3");
        Assert.Equal<long[]>([Purse], await Coins());
    }

    [Fact]
    public async Task Who_leaves_between_two_games_is_replaced_and_keeps_what_he_has_reached()
    {
        await _server.DisposeAsync();
        // BetweenSets leaves a gap before the final, in which the winner of the first set can
        // still leave.
        _server = await GameServer.StartAsync(
            Options with
            {
                Pace = new() { Join = new(600, 600), BetweenSets = 3 },
            }
        );
        await Fill();
        var winner = (await PlaySet(_guests))[0].Winner;
        var goodbye = await winner.Wire.Ask("T8", 1);
        // Reaching the final is worth the second place: 2000 - 200 + 200 = 2000.
        Assert.Equal((0, 200, Purse), (goodbye.GetInt(0), goodbye.GetInt(1, 4), goodbye.GetInt(1, 7)));
        Assert.Equal("{{2,t_s,LISBON~CUP,2,1}}", $"{(await winner.Wire.Ask("LV"))[0]}");
        // Asking again is answered with 1, since he is no longer in the tournament.
        Assert.Equal(1, (await winner.Wire.Ask("T8", 1)).GetInt(0));
    }

    /// <summary>Clients read the place from the pyramid.</summary>
    [Fact]
    public async Task Who_was_away_at_the_end_of_the_final_is_told_that_he_came_second()
    {
        await Fill();
        var first = await PlaySet(_guests);
        var games = new List<(int Side, Guest Guest)>();
        foreach (var finalist in first.Select(game => game.Winner))
            games.Add(((await Begin(finalist)).Side, finalist));
        var (white, black) = (games.Single(one => one.Side == 0).Guest, games.Single(one => one.Side == 1).Guest);
        white.Wire.Send("G6", 0, "T");
        // Black's T6 shows that the final is over before white disconnects, and white leaves
        // without having read his own.
        await black.Wire.Receive("T6");
        white.Wire.Dispose();
        // The position in the list is the device number, so this logs in to white's account.
        var back = await LogIn(_guests.IndexOf(white));
        // Field 7 still names the final, although it has ended, because white hasn't seen its
        // result yet.
        back.Wire.Send("G1", back.Login.GetLong(7));
        var pyramid = (await back.Wire.Receive("T9")).GetComp(11);
        // Index 1 stands for place 2 and index 2 for place 3, where the finalists came from. The
        // inner comparison picks the entry that has white, so the check fails only if neither
        // does.
        Assert.Equal(
            white.Login.GetLong(0),
            pyramid.GetLong(pyramid.GetLong(1, 1) == white.Login.GetLong(0) ? 1 : 2, 1)
        );
        Assert.Equal(200, (await back.Wire.Receive("T6")).GetInt(3, 4));
    }

    [Fact]
    public async Task Players_are_told_who_watches_them()
    {
        await Fill();
        var games = new List<(long Game, Guest Guest)>();
        foreach (var guest in _guests)
            games.Add(((await Begin(guest)).Game, guest));
        // These are the two players of the first guest's game. The other game has two entries in
        // the list, of which Last gives the one who resigns and First the one who wins and then
        // watches.
        var watched = games.Where(one => one.Game == games[0].Game).Select(one => one.Guest.Wire).ToList();
        var (_, loser) = games.Last(one => one.Game != games[0].Game);
        var (_, watcher) = games.First(one => one.Game != games[0].Game);
        await watcher.Wire.Ask("L4", "Ann", "a3.png");
        loser.Wire.Send("G6", 0, "T");
        // The watcher's own game has to be over before he looks on at the other one.
        await watcher.Wire.Receive("T6");

        await watcher.Wire.Ask("G9", games[0].Game, 1);
        foreach (var player in watched)
            Assert.Equal("{1,1,Ann}", $"{(await player.Receive("G7"))[3]}");
        watcher.Wire.Dispose();
        // Closing the connection is enough for the players to be told that he has gone.
        foreach (var player in watched)
            Assert.Equal("{0,0,Ann}", $"{(await player.Receive("G7"))[3]}");
    }

    [Theory]
    [InlineData(0, "0", 0)]
    [InlineData(1, "1", 800)]
    public async Task Who_resigns_a_game_plays_on_and_who_resigns_the_match_is_out(int what, string isOver, int coins)
    {
        // The argument of G6 decides: 0 gives up one game, after which the match goes on and
        // nothing is paid yet, and 1 gives up the whole match, which pays the winner 800.
        await _server.DisposeAsync();
        _server = await GameServer.StartAsync(Options with { Experience = 100 });
        for (var i = 0; i < 2; i++)
            Assert.Equal(0, (await (await LogIn(i)).Wire.Ask("T2", 2008, 14, 0)).GetInt(1));
        var (_, side) = await Begin(_guests[0]);
        // Begin has read G2 for the first guest only. It is read here for the second as well, so
        // that the G2 awaited further down is that of the next game.
        await _guests[1].Wire.Receive("G2");
        var (white, black) = side == 0 ? (_guests[0], _guests[1]) : (_guests[1], _guests[0]);
        white.Wire.Send("G6", what, "T");
        var end = await black.Wire.Receive("T6");
        Assert.Equal((isOver, coins), (end.GetString(5), end.GetInt(2, 4)));
        Assert.InRange(end.GetInt(6, 0), 1, 2);
        Assert.Equal(0, end.GetInt(7, 0));
        // Nobody gets a cup for a lost match of two.
        Assert.Equal("{}", $"{(await white.Wire.Ask("LV"))[0]}");
        if (coins != 0)
            return;
        await black.Wire.Receive("G2");
        // A client that was started again is told of both players, and shows them until the game begins.
        Assert.Equal(2, (await black.Wire.Ask("T9", 2008)).GetComp(13).Count);
    }

    [Fact]
    public async Task Players_are_told_in_each_game_of_a_match_that_the_opponent_is_away()
    {
        await _server.DisposeAsync();
        _server = await GameServer.StartAsync(Options with { Experience = 100 });
        var (away, player) = (await LogIn(0), await LogIn(1));
        foreach (var guest in _guests)
            await guest.Wire.Ask("T2", 2008, 14, 0);
        // The match has to be running before the player leaves it.
        await away.Wire.Receive("G2");
        for (var game = 0; game < 2; game++)
        {
            var id = (await player.Wire.Receive("G2")).GetLong(0);
            away.Wire.Dispose();
            var notice = await player.Wire.Receive("G8");
            // The id ties the notice to the game that has just begun, so a late notice from the
            // first game wouldn't pass in the second.
            Assert.Equal((id, 0), (notice.GetLong(0), notice.GetInt(2)));
            // The player who stayed resigns so that the second game of the match begins, while the
            // other is still away.
            player.Wire.Send("G6", 0, "T");
        }
    }

    [Fact]
    public async Task The_card_of_the_servers_own_opponent_counts_the_games_won_in_the_match()
    {
        await _server.DisposeAsync();
        _server = await GameServer.StartAsync(Options with { Experience = 100, Pace = Pace.Instant });
        var guest = await LogIn(0);
        await guest.Wire.Ask("T2", 2008, 14, 0);
        for (var won = 0; won < 2; won++)
        {
            var start = await guest.Wire.Receive("G2");
            // Groups 1 and 2 of G2 are white and black, so the opponent is in the one without the
            // guest's id.
            var opponent = start.GetLong(1, 0) == guest.Login.GetLong(0) ? 2 : 1;
            // The guest resigns each game, so the opponent's card shows 0 in the first game and 1
            // in the second.
            Assert.Equal(won, start.GetInt(opponent, 13));
            guest.Wire.Send("G6", 0, "T");
        }
    }

    /// <summary>The buy-in counts towards the coins that can be won from a newcomer in a day.</summary>
    [Fact]
    public async Task Newcomers_meet_again_after_two_matches_since_each_costs_its_buy_in_once()
    {
        await _server.DisposeAsync();
        // Join is set back to ten minutes, as otherwise the server's own opponents could take the
        // seat meant for the other guest.
        _server = await GameServer.StartAsync(
            Options with
            {
                Experience = Levels.Start(2),
                Pace = Pace.Instant with { Join = new(600, 600) },
            }
        );
        var (loser, winner) = (await LogIn(0), await LogIn(1));
        for (var match = 0; match < 2; match++)
        {
            await Meet();
            string isOver;
            // The loser gives up single games, so it takes several of them until T6 reports the
            // end of the match with something other than "0".
            do
            {
                await winner.Wire.Receive("G2");
                await loser.Wire.Receive("G2");
                loser.Wire.Send("G6", 0, "T");
                isOver = (await winner.Wire.Receive("T6")).GetString(5);
            } while (isOver == "0");
        }
        await Meet();

        // Buys both guests into the same tournament. They meet if both answers name the same
        // round, which leaves one distinct id.
        async Task Meet()
        {
            var rounds = new List<long>();
            foreach (var guest in new[] { loser, winner })
                rounds.Add((await guest.Wire.Ask("T2", 2008, 14, 0)).GetLong(2));
            Assert.Single(rounds.Distinct());
        }
    }

    [Fact]
    public void The_list_of_winners_has_the_best_and_the_players_around_its_reader()
    {
        using var store = Store.InMemory();
        var accounts = new Accounts(store, TimeProvider.System);
        var people = Enumerable.Range(0, 200).Select(i => accounts.SignIn($"winner {i}", 0).Id).ToList();
        store.Do(work =>
        {
            // The first player is counted twice and so has two wins, while the others have one.
            foreach (var player in people.Append(people[0]))
                TournamentRecord.Change(work, player, record => TournamentRecord.Count(record.Wins, Cup));
        });
        var reader = accounts.SignIn("reader", 0).Id;
        var tournament = Tournament.All.Single(one => one.Id == Cup);
        var list = Champions.Find(store, tournament, reader);
        // The server's own opponents with wins are ranked among the people, so the reader's rank
        // depends on how many of them there are.
        var opponents = Persona.All.Count(one => new TournamentRecord { Player = one.Id }.WinsOf(tournament) > 0);
        var last = people.Count + opponents + 1;
        // The reader has no wins and comes last. With 30 such opponents his rank would be 200 + 30
        // + 1 = 231, and the list would hold the ranks 1 to 20 and 226 to 231.
        Assert.Equal([.. Enumerable.Range(1, 20), .. Enumerable.Range(last - 5, 6)], list.Select(one => one.Rank));
        Assert.True(list[^1].IsReader);
    }

    [Theory]
    // A table, and the least and the greatest share of its opponents who have won a tournament, in hundredths.
    [InlineData(101, 5, 20)]
    [InlineData(301, 50, 90)]
    [InlineData(501, 100, 100)]
    public void Few_opponents_of_a_newcomer_have_a_cup_but_all_of_the_experienced(int table, int least, int most)
    {
        var cups = Persona
            .All.Where(one => one.IsAt(Tables.Load().Find(table)!))
            .Select(one => new TournamentRecord { Player = one.Id }.BestCup(Opponents.StartLevel(one)))
            .ToList();
        // The division drops the fraction: 7 of 30 would count as 23. The enum is written with its
        // namespace because the constant Cup hides it here.
        Assert.InRange(100 * cups.Count(cup => cup == Tournaments.Cup.Gold) / cups.Count, least, most);
    }

    /// <summary>
    /// In the answer, field 1 is 0 on success or else the reason for the refusal, field 2 is the
    /// round joined, and field 5 the coins left.
    /// </summary>
    private static Task<MMessage> BuyIn(Player player) => player.Ask("T2", Cup, Round, 0);

    /// <summary>
    /// The fourth buy-in completes the round, so the first set begins without any opponent of the
    /// server's own.
    /// </summary>
    private async Task Fill()
    {
        for (var i = 0; i < 4; i++)
            Assert.Equal(Purse - Price, (await BuyIn((await LogIn(i)).Wire)).GetInt(5));
    }

    /// <summary>
    /// The device name decides the account, so the same number leads to the same player, even after
    /// a restart.
    /// </summary>
    private async Task<Guest> LogIn(int number)
    {
        var wire = new Player(_server.Port);
        var guest = new Guest(wire, await wire.Ask("L1", $"device {number}", 2));
        _guests.Add(guest);
        return guest;
    }

    /// <summary>
    /// Expects both players of each game in the list, since a missing one would leave an empty
    /// place in the pair.
    /// </summary>
    private static async Task<List<Result>> PlaySet(List<Guest> players)
    {
        var games = new Dictionary<long, Guest[]>();
        foreach (var guest in players)
        {
            var (game, side) = await Begin(guest);
            // Whichever player comes first creates the pair, and the side puts each in his place:
            // white at 0, black at 1.
            games.TryAdd(game, new Guest[2]);
            games[game][side] = guest;
        }
        var results = new List<Result>();
        foreach (var (white, black) in games.Values.Select(pair => (pair[0], pair[1])))
        {
            white.Wire.Send("G6", 0, "T");
            // Both ends are read, so that neither is left over when the same guests play on.
            results.Add(new(black, white, await black.Wire.Receive("T6"), await white.Wire.Receive("T6")));
        }
        return results;
    }

    /// <summary>Waits for the guest's next game. A guest who has come back has to ask for it.</summary>
    private static async Task<(long Game, int Side)> Begin(Guest guest)
    {
        // Field 7 of the login names a game that was running when the guest came back. It is used
        // once; IsBack then sends the next call to wait for G2, because the login message itself
        // doesn't change.
        if (guest.Login.GetLong(7) is > 0 and var running && !guest.IsBack)
        {
            guest.IsBack = true;
            return (running, (await guest.Wire.Ask("G1", running)).GetInt(3));
        }
        var start = await guest.Wire.Receive("G2");
        return (start.GetLong(0), start.GetLong(1, 0) == guest.Login.GetLong(0) ? 0 : 1);
    }

    /// <summary>
    /// Logs in again over the open connections to read the purses. It needs the guests in the order
    /// of their device numbers, and sorts the result because chance decides who wins.
    /// </summary>
    private async Task<long[]> Coins()
    {
        var coins = new List<long>();
        for (var i = 0; i < _guests.Count; i++)
            coins.Add((await _guests[i].Wire.Ask("L1", $"device {i}", 2)).GetLong(3));
        return [.. coins.Order()];
    }

    private sealed record Guest(Player Wire, MMessage Login)
    {
        public bool IsBack { get; set; }
    }

    private sealed record Result(Guest Winner, Guest Loser, MMessage Won, MMessage Lost);
}
