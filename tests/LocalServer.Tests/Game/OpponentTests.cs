/*
 * Tests the computer opponents on three levels. Opponents.Meet, SitDown and Learn are called on a
 * store to see who sits down and what is remembered. Play lets two Computer players finish a game
 * without a server, and Continue puts one into a prepared position based on Midgame; in both, Next
 * yields a wait and an act, and the tests carry out the act at once. PlayAlone starts a whole
 * server and lets a client play against it.
 */
namespace Kestrune.LocalServer.Tests;

/// <summary>Tests the server's own opponents: who they are, how well they play, and when they double or resign.</summary>
public sealed class OpponentTests
{
    /// <summary>
    /// Nothing is compared here; the test passes if all six games come to their end.
    /// </summary>
    [Fact]
    public async Task Who_finds_nobody_plays_against_the_servers_own_opponents() => await PlayAlone(seed: 3, games: 6);

    [Fact]
    public async Task A_seed_makes_the_opponent_and_the_dice_repeatable()
    {
        // Each run has a folder of its own, so the opponents remember nothing from the run before,
        // and the client's own seed is the same in all three. Only the server's seed can make a
        // difference.
        var first = await PlayAlone(seed: 5, games: 1);
        Assert.Equal(first, await PlayAlone(seed: 5, games: 1));
        Assert.NotEqual(first, await PlayAlone(seed: 6, games: 1));
    }

    [Fact]
    public void A_newcomer_meets_new_faces_and_whoever_comes_back_is_the_same()
    {
        var folder = Directory.CreateTempSubdirectory("kestrune").FullName;
        // The store is closed at the end of this block, before its folder is deleted.
        using (var store = Store.Open(folder))
        {
            // One fixed moment is used for all meetings, so the passing of time can't change a
            // card between them.
            var now = DateTimeOffset.Parse("2026-03-02T12:00:00Z");
            var (table, cards) = (Tables.Load().Cheapest, new List<PlayerCard>());
            var player = PlayerCard.Of(new Accounts(store, TimeProvider.System).SignIn("newcomer", 2000));
            for (var i = 0; i < 70; i++)
                cards.Add(store.Do(work => Opponents.Meet(work, player, table, now, Random.Shared)).Card);

            // The first 40 meetings bring 40 different opponents; with 70 in all, some may come
            // back later.
            Assert.Distinct(cards.Take(40).Select(card => card.Id));
            Assert.DoesNotContain(player.Avatar, cards.Select(card => card.Avatar));
            // Compares each of the first 30 opponents with the next one, so that no picture is
            // seen twice in a row.
            Assert.All(
                cards.Take(30).Zip(cards.Skip(1)),
                pair => Assert.NotEqual(pair.First.Avatar, pair.Second.Avatar)
            );
            // The whole cards are compared and not just the ids, so coins, experience and streak
            // must also be unchanged as long as nothing is learned.
            Assert.All(cards.GroupBy(card => card.Id), same => Assert.Single(same.Distinct()));
            // An opponent who plays for nothing has some coins, too.
            var lesson = store.Do(work => Opponents.SitDown(work, Persona.Teacher, table with { Bet = 0 }, now));
            Assert.InRange(lesson.Card.Coins, 1000, 10_000);

            var id = cards[0].Id;
            store.Do(work => Opponents.Learn(work, id, 12, now, coins: 300, hasWon: true));
            // The early games of a tournament pay nothing.
            store.Do(work => Opponents.Learn(work, id, 12, now, hasWon: true));
            var after = store.Do(work =>
                Opponents.SitDown(work, Persona.All.Single(one => one.Id == id), table, now).Card
            );
            // Both games add 12 experience and one win to the streak, but only the first adds
            // coins, since the second call names none.
            Assert.Equal(
                (cards[0].Coins + 300, cards[0].Experience + 24, cards[0].Streak + 2),
                (after.Coins, after.Experience, after.Streak)
            );
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void At_every_table_there_are_several_opponents_for_each_player()
    {
        using var store = Store.InMemory();
        var tables = Tables.Load().Rooms.SelectMany(room => room.Tables).Where(table => !table.ComingSoon);
        var player = PlayerCard.Of(new Accounts(store, TimeProvider.System).SignIn("a player", 0));
        var now = DateTimeOffset.Parse("2026-03-02T12:00:00Z");
        // An opponent never has the player's own picture, so the choice depends on that picture.
        // Each one is tried at each open table, as a table may have too few opponents for just one
        // of them.
        foreach (var table in tables)
        foreach (var picture in Persona.All.Select(one => one.Avatar).Distinct())
        {
            // With a new id the player is a stranger to all opponents, and earlier rounds of the
            // loop have no influence on whom they meet.
            player = player with { Id = player.Id + 1, Avatar = picture };
            var met = Enumerable
                .Range(0, 5)
                .Select(_ => store.Do(work => Opponents.Meet(work, player, table, now, Random.Shared)).Card);
            Assert.Distinct(met.Select(opponent => opponent.Id));
        }
    }

    /// <summary>The opponents of players on the first level may not offer doubles.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_opponent_raises_the_stakes_only_if_he_may(bool may)
    {
        // Counted over ten games in which both sides have the same persona: there must be no offer
        // at all if it may not double, and at least one if it may.
        var offers = 0;
        var persona = Persona.Teacher with { OffersDoubles = may };
        for (var seed = 0; seed < 10; seed++)
            Play(persona, persona, seed, happened => offers += happened is DoubleOffered ? 1 : 0);
        Assert.Equal(may, offers > 0);
    }

    [Fact]
    public void With_four_fives_even_the_careless_make_a_point_and_seldom_a_pile()
    {
        // The moves are ranked once, and then chosen from 200 times with different oversights.
        // Point 8 starts with three checkers, so more than five means that at least three were
        // brought there and left, which may happen in 5% of the choices.
        var moves = new Brain(Judgement.Default).Rank(Board.Start, new(5, 5), looksAhead: false);
        var random = new Random(1);
        var piles = Enumerable
            .Range(0, 200)
            .Count(_ => new Oversight(carelessness: 0.75, random).Choose(moves).Move.After.Own[8] > 5);
        Assert.InRange(piles, 0, 10);
    }

    [Fact]
    public void Opponents_are_more_careful_from_city_to_city_and_win_more()
    {
        var carelessness = Tables
            .Load()
            .Rooms.Select(room => Persona.All.Where(one => one.IsAt(room.Tables[0])).Average(one => one.Carelessness))
            .ToList();
        // Sorting the distinct values must give the same list, so the average has to fall strictly
        // from room to room; two equal rooms would fail as well.
        Assert.Equal(carelessness.Distinct().OrderDescending(), carelessness);

        // The two differ only in their carelessness, and the careless one gets the value of the
        // first room, the highest of all. It plays white, so black's wins are counted.
        var careful = Persona.Teacher with { Fatigue = 0 };
        var careless = careful with { Carelessness = carelessness[0] };
        var won = Enumerable.Range(0, 20).Count(seed => Play(careless, careful, seed, _ => { }).Winner == Side.Black);
        Assert.True(won > 12, $"The careful one has won {won} of 20 games.");
    }

    /// <summary>Otherwise, beginners would play for the highest stakes at quick tables, which open early.</summary>
    [Theory]
    [InlineData(911, 103)]
    [InlineData(914, 502)]
    [InlineData(916, 702)]
    [InlineData(936, 702)]
    public void A_special_table_has_the_opponents_and_the_experience_of_the_city_table_with_its_stake(int id, int city)
    {
        var (special, plain) = (Tables.Load().Find(id)!, Tables.Load().Find(city)!);
        Assert.Equal(Persona.All.Where(one => one.IsAt(plain)), Persona.All.Where(one => one.IsAt(special)));
        var result = new GameResult(Side.White, Win.Regular, Ending.PlayedOut, Cube: 1);
        Assert.Equal(Earnings.Of(plain, result, won: true), Earnings.Of(special, result, won: true));
        // The levels differ, so the equal opponents and earnings can't simply come from an equal
        // level.
        Assert.NotEqual(plain.Level, special.Level);
    }

    private static GameResult Play(Persona white, Persona black, int seed, Action<GameEvent> hear)
    {
        var game = new Game(new() { MaxCube = 8 }, Dice.Seeded(seed), TimeProvider.System);
        // The order must match the values of Side, because Awaited is used as the index below.
        Computer[] players =
        [
            new(game, Side.White, white, Pace.Instant, new(seed)),
            new(game, Side.Black, black, Pace.Instant, new(seed)),
        ];
        game.Happened += hear;
        game.Begin(TimeSpan.Zero);
        // Awaited rather than the mover decides who acts, since a double is answered by the other
        // side. The wait that Next returns along with the act is ignored.
        while (game.Phase != Phase.Over)
            players[(int)game.Awaited].Next()!.Value.Act();
        return game.Result!;
    }

    [Theory]
    // The game is lost; a gammon can still be avoided; the gammon is certain, too; a lesson goes on to its end.
    [InlineData("6:5 5:5 / 1:5", false, true)]
    [InlineData("13:2 6:8 5:5 / 1:6", false, false)]
    [InlineData("23:6 22:6 21:3 / 1:5", false, true)]
    [InlineData("6:5 5:5 / 1:5", true, false)]
    // One more throw may end the game, and winners like to bear off their last checkers themselves.
    [InlineData("6:5 / 1:1", false, false)]
    [InlineData("6:5 5:5 / 1:4", false, false)]
    public void Nobody_drags_out_what_is_lost(string board, bool isTeacher, bool resigns)
    {
        // Continue sets the highest cube to 1, so the first act can't be a double. If the opponent
        // doesn't resign, the game has no result yet and the ending is null.
        var game = Continue(Midgame with { Board = BoardCounts.Of(Positions.Parse(board), Side.White) });
        var persona = isTeacher ? Persona.Teacher : Persona.All[0];
        new Computer(game, Side.White, persona, Pace.Instant, new(1)).Next()!.Value.Act();
        Assert.Equal(resigns ? Ending.Resigned : null, game.Result?.Ending);
    }

    /// <summary>Three checkers are on the bar, and the match is as good as lost even without another double.</summary>
    [Fact]
    public void Nobody_doubles_who_has_lost()
    {
        var board = Positions.Parse("25:3 13:2 8:3 7:2 6:5 / 4:3 3:4 2:4 1:2");
        // White owns the cube at 2 and the limit below is 4, so the rules would allow the double
        // and it is the opponent who has to refrain.
        var state = Midgame with { Board = BoardCounts.Of(board, Side.White), Cube = new(2, Side.White) };
        // The seed feeds the opponent's random choices, so a single one could miss a double that
        // is offered only now and then.
        for (var mood = 0; mood < 20; mood++)
        {
            var game = new Game(new() { MaxCube = 4 }, Dice.Seeded(1), TimeProvider.System, state);
            var persona = Persona.All[0] with { Carelessness = 0.5 };
            var stakes = Stakes.Match(game.Rules, 3, 3);
            new Computer(game, Side.White, persona, Pace.Instant, new(mood), stakes).Next()!.Value.Act();
            Assert.Null(game.Offered);
        }
    }

    /// <summary>The server was stopped after the first step of a move. The opponent takes the step back and chooses a better move.</summary>
    [Fact]
    public void A_move_is_finished_that_was_interrupted()
    {
        // The stored step from 24 to 23 has used the 1 of a 3-1.
        var game = Continue(
            Midgame with
            {
                Phase = Phase.ToMove,
                Dice = [3, 1],
                Roll = new(3, 1),
                Steps =
                [
                    [24, 23],
                ],
            }
        );
        var opponent = new Computer(game, Side.White, Persona.All[0] with { Carelessness = 0 }, Pace.Instant, new(1));
        // The four acts are taking back the step, playing 8 to 5 and 6 to 5, and ending the turn.
        // Together the two steps make point 5, which was empty at the start.
        for (var act = 0; act < 4; act++)
            opponent.Next()!.Value.Act();
        Assert.Equal(Side.Black, game.Mover);
        Assert.Equal(2, game.Seen(Side.White).Own[5]);
    }

    /// <summary>Clients tell only once that a checker can't leave the bar, however many turns it stays there.</summary>
    [Fact]
    public void An_opponent_on_the_bar_waits_only_for_the_first_notice()
    {
        // Black holds all six points of its home and has three spare checkers on 13, so it can
        // play on without opening a point.
        var board = Positions.Parse("25:1 6:5 / 13:3 6:2 5:2 4:2 3:2 2:2 1:2");
        var game = Continue(Midgame with { Phase = Phase.ToMove, Board = BoardCounts.Of(board, Side.White) });
        var stuck = new Computer(game, Side.White, Persona.All[0], Pace.Instant with { NoMove = 2 }, new(1));
        var (first, pass) = stuck.Next()!.Value;
        pass();
        // Fixes black's next roll as 2-1, which the spare checkers can play to 11 and 12. White
        // stays shut out and gets its next turn without a roll.
        game.Load(new(2, 1));
        game.RollDice(Side.Black);
        Assert.True(game.Move(Side.Black, 13, 11) && game.Move(Side.Black, 13, 12) && game.EndTurn(Side.Black));
        Assert.Equal((Phase.ToMove, null), (game.Phase, game.Roll));
        // The same Computer is asked both times, as it has to remember that the notice was given:
        // 2 seconds at first, then none.
        Assert.Equal((2, 0), (first.TotalSeconds, stuck.Next()!.Value.After.TotalSeconds));
    }

    /// <summary>
    /// A quiet position well after the opening, with white to throw. Each access creates a new
    /// state, which the tests adapt with their own board, phase or dice.
    /// </summary>
    private static GameState Midgame =>
        new()
        {
            OpeningThrows = [new(2, 1)],
            Phase = Phase.ToRoll,
            Mover = Side.White,
            Board = BoardCounts.Of(Board.Start, Side.White),
            Dice = [],
            Cube = Cube.Centred,
            Turns = 30,
            Reserves = [TimeSpan.FromMinutes(1), TimeSpan.FromMinutes(1)],
        };

    /// <summary>
    /// A game that is given a state goes on from it, so Begin isn't called. A highest cube of 1
    /// rules out doubles.
    /// </summary>
    private static Game Continue(GameState state) =>
        new(new() { MaxCube = 1 }, Dice.Seeded(1), TimeProvider.System, state);

    /// <summary>Plays alone against the server's opponents, and returns the last game's opponent and first two rolls.</summary>
    private static async Task<string> PlayAlone(int seed, int games)
    {
        var folder = Directory.CreateTempSubdirectory("kestrune").FullName;
        var last = "";
        // A player who has lost all coins gets new ones only the next day.
        using (var store = Store.Open(folder))
            new Accounts(store, TimeProvider.System).SignIn("lonely", startingCoins: 1_000_000);
        // The server opens the folder only after the store above was closed, and is itself stopped
        // before the folder is deleted.
        await using (
            var server = await GameServer.StartAsync(
                new()
                {
                    DataFolder = folder,
                    Pace = Pace.Instant,
                    Seed = seed,
                }
            )
        )
        {
            using var player = new TablePlayer(server.Port, "lonely", 101, seed: 1) { Drops = 20 };
            await player.LogIn();
            for (var game = 0; game < games; game++)
            {
                await player.Play();
                // Overwritten after each game, so only the last one is returned. The opponent and
                // two rolls are enough to tell seeds apart.
                last = $"{player.Game.Opponent}: {string.Join(' ', player.Game.Rolls.Take(2))}";
            }
        }
        Directory.Delete(folder, recursive: true);
        return last;
    }
}
