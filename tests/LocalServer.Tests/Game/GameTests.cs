/*
 * Checks one game of backgammon with scripted dice and a clock that moves only when a test
 * advances it. Begin creates a game whose first dice are given, records its events in _told and
 * starts it, and AtSecondTurn goes on from there to black's first turn. Pass lets time go by and
 * makes the game look at its clock, while PlayTurn rolls, plays a legal move and ends the turn.
 * Several tests build a second game from the State of the first, which must go on exactly where
 * that one stood. The test framework creates a new instance of the class for each test, so clock
 * and events are not shared.
 */
using System.Text.Json;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests the turns, cube, clocks and results of a game, without a connection.</summary>
public sealed class GameTests
{
    private static readonly TimeSpan Second = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Stands still unless a test advances it, so remaining times can be compared exactly instead
    /// of within a tolerance.
    /// </summary>
    private readonly FakeTimeProvider _time = new();
    /// <summary>
    /// Filled by the handler that Begin attaches before it starts the game, so the events of the
    /// opening are in it, too.
    /// </summary>
    private readonly List<GameEvent> _told = [];

    [Fact]
    public void The_opening_throw_decides_who_starts_and_is_played_first()
    {
        // The dice are taken in pairs, white's first: 4-4 is a tie and is thrown again, and 2-5
        // lets black start. The 3 and the 1 stay in the queue, so a first turn that threw anew
        // would show 3-1 instead of 2-5.
        var game = Begin(new(), 4, 4, 2, 5, 3, 1);

        Assert.Equal([new(4, 4), new(2, 5)], game.OpeningThrows);
        Assert.False(game.CanDouble(Side.Black));
        Assert.False(game.RollDice(Side.White));
        Assert.True(game.RollDice(Side.Black));
        Assert.Equal(new Roll(2, 5), game.Roll);
        // The dice to play are listed with the larger one first, whatever their order in the roll.
        Assert.Equal([5, 2], game.Turn.Dice);
    }

    [Fact]
    public void A_step_can_be_taken_back_until_the_turn_ends()
    {
        var game = Begin(new(), 6, 1);
        game.RollDice(Side.White);

        // Places are counted from each side's own view, so black's five checkers on 13 stand on
        // white's 12 (25 - 13) and block the step with the 1.
        Assert.False(game.Move(Side.White, 13, 12));
        Assert.False(game.Move(Side.Black, 13, 7));
        Assert.True(game.Move(Side.White, 13, 7));
        // The 1 is still to be played and a legal step exists for it, so the turn can't end yet.
        Assert.False(game.EndTurn(Side.White));
        Assert.True(game.Undo(Side.White));
        Assert.False(game.Undo(Side.White));
        Assert.Equal(Board.Start, game.Turn.Board);
        // The 6 that was taken back is put behind the 1 that was still unused, so the order
        // differs from that after the roll.
        Assert.Equal([1, 6], game.Turn.Dice);

        Assert.True(game.Move(Side.White, 8, 7));
        Assert.True(game.Move(Side.White, 13, 7));
        Assert.True(game.EndTurn(Side.White));
        Assert.Equal((Phase.ToRoll, Side.Black), (game.Phase, game.Mover));
        // One checker came from 8 with the 1 and one from 13 with the 6. Seen gives the board from
        // white's view although black is the mover now.
        Assert.Equal(2, game.Seen(Side.White).Own[7]);
    }

    /// <summary>
    /// The default rules allow 30 seconds for a turn and 120 in reserve: after 10 seconds 20 of the
    /// turn are left, and after 50 the turn is used up and 20 seconds are taken from the reserve.
    /// </summary>
    [Theory]
    // The seconds that the turn has taken, and those left of the turn's time and of the reserve.
    [InlineData(10, 20, 120)]
    [InlineData(50, 0, 100)]
    public void A_game_goes_on_in_the_middle_of_a_turn(int spent, int turn, int reserve)
    {
        var rules = new GameRules();
        var before = Begin(rules, 6, 1);
        before.RollDice(Side.White);
        before.Move(Side.White, 13, 7);
        Pass(before, spent * Second);
        // The state takes the way through JSON so that anything which doesn't survive being stored
        // shows up here.
        var kept = JsonSerializer.Deserialize<GameState>(JsonSerializer.Serialize(before.State))!;
        // Time that passes between storing and continuing must not be charged to anybody.
        _time.Advance(1000 * Second);

        var game = new Game(rules, Dice.Seeded(1), _time, kept);
        Assert.Equal((turn * Second, reserve * Second), (game.TurnLeft, game.ReserveLeft(Side.White)));
        Assert.Equal(before.Turn.Board, game.Turn.Board);
        Assert.Equal([1], game.Turn.Dice);
        // The steps of the unfinished turn are part of the state, so even a restored game can take
        // them back.
        Assert.True(game.Undo(Side.White));
        Assert.Equal(Board.Start, game.Turn.Board);
    }

    [Theory]
    // The variant and highest cube; what is done on black's first turn; the cube then, who owns it or has won, and the phase.
    [InlineData(Variant.Plain, 64, "offer accept", "2 White ToRoll")]
    [InlineData(Variant.Plain, 64, "offer decline", "1 Black Over")]
    [InlineData(Variant.Plain, 64, "offer redouble", "2 White ToAnswer")]
    [InlineData(Variant.Plain, 64, "offer redouble accept", "4 Black ToRoll")]
    [InlineData(Variant.Plain, 64, "offer redouble decline", "2 White Over")]
    [InlineData(Variant.Plain, 64, "offer redouble redouble", "refused")]
    [InlineData(Variant.Plain, 64, "offer accept offer", "refused")]
    [InlineData(Variant.Plain, 2, "offer redouble", "refused")]
    [InlineData(Variant.Plain, 1, "offer", "refused")]
    [InlineData(Variant.Wild, 64, "offer accept", "4 White ToRoll")]
    [InlineData(Variant.Wilder, 64, "offer redouble accept", "16 Black ToRoll")]
    public void The_cube_goes_back_and_forth(Variant variant, int maxCube, string actions, string expected)
    {
        // Black is to throw, so the first offer comes from black and the first answer from white.
        var game = AtSecondTurn(new() { Variant = variant, MaxCube = maxCube });

        // All stops at the first refused action, so a sequence counts as accepted only if each
        // action was. The answering side is read from Awaited each time, because it changes with a
        // redouble: after "offer redouble" the cube is at 2 with white, and black has to answer
        // for 4.
        var accepted = actions
            .Split(' ')
            .All(action =>
                action switch
                {
                    "offer" => game.OfferDouble(game.Mover),
                    "accept" => game.AnswerDouble(game.Awaited, DoubleAnswer.Accept),
                    "redouble" => game.AnswerDouble(game.Awaited, DoubleAnswer.AcceptAndRedouble),
                    _ => game.AnswerDouble(game.Awaited, DoubleAnswer.Decline),
                }
            );

        // A finished game has a winner, who is named in place of the cube's owner. After "offer
        // decline" that is black, at the old value of 1.
        var side = game.Result?.Winner ?? game.Cube.Owner;
        Assert.Equal(expected, accepted ? $"{game.Cube.Value} {side} {game.Phase}" : "refused");
    }

    [Fact]
    public void A_double_that_raises_nothing_or_belongs_to_the_other_side_is_refused()
    {
        // A single loss already costs 100, which is the limit, so a higher cube could not cost
        // anybody more.
        Assert.False(AtSecondTurn(new() { Bet = 100, MaxLoss = 100 }).CanDouble(Side.Black));

        var game = AtSecondTurn(new());
        game.OfferDouble(Side.Black);
        game.AnswerDouble(Side.White, DoubleAnswer.Accept);
        // Accepting gave white the cube. Black finishes the turn, white may double, and one turn
        // later black still may not.
        PlayTurn(game);
        Assert.True(game.CanDouble(Side.White));
        PlayTurn(game);
        Assert.False(game.CanDouble(Side.Black));
    }

    /// <summary>When a test board was laid out, clients offer the double, since for them the opening is over.</summary>
    [Fact]
    public void On_a_test_board_whoever_is_to_throw_may_double_also_in_the_first_turn()
    {
        var game = Begin(new(), 6, 1);
        Assert.False(game.CanDouble(Side.White));
        // The board laid out equals the starting position, so it is the rearranging itself that
        // lifts the ban on doubling in the first turn, and not a different position.
        Assert.True(game.RollDice(Side.White) && game.Rearrange(Board.Start));
        Assert.True(game.OfferDouble(Side.White));
    }

    [Fact]
    public void A_turn_lives_on_the_reserve_once_its_own_time_is_over()
    {
        var game = Begin(new() { TurnTime = 30 * Second, ReserveTime = 20 * Second }, 6, 1);
        // The turn's 30 seconds are gone and 5 of the 20 in reserve, which leaves white 15 for the
        // rest of the game. Black's reserve is untouched.
        Pass(game, 35 * Second);
        Assert.Contains(new TurnTimeUsedUp(Side.White), _told);
        PlayTurn(game);
        Assert.Equal(15 * Second, game.ReserveLeft(Side.White));
        Assert.Equal(20 * Second, game.ReserveLeft(Side.Black));
        PlayTurn(game);

        // White has 30 + 15 seconds, and using exactly all of them loses. Nobody calls CheckTime
        // here, so RollDice has to notice by itself that the time is over.
        _time.Advance(45 * Second);
        Assert.False(game.RollDice(Side.White));
        Assert.Equal(new(Side.Black, Win.Regular, Ending.OutOfTime, 1), game.Result);
    }

    [Fact]
    public void A_stored_game_goes_on_with_the_time_that_was_left_in_its_first_turn()
    {
        var game = new Game(new() { TurnTime = 30 * Second }, Dice.Seeded(1), _time);
        // The time for showing the opening is added to the first turn: 30 + 10 - 15 leaves 25
        // seconds.
        game.Begin(show: 10 * Second);
        Pass(game, 15 * Second);
        Assert.Equal(25 * Second, game.TurnLeft);
        Assert.Equal(25 * Second, new Game(game.Rules, Dice.Seeded(1), _time, game.State).TurnLeft);
    }

    [Fact]
    public void A_double_stops_the_movers_clock_and_is_answered_within_the_reserve_or_lost()
    {
        var game = AtSecondTurn(
            new()
            {
                TurnTime = 30 * Second,
                AnswerTime = 25 * Second,
                ReserveTime = 20 * Second,
            }
        );
        // Black keeps 20 of the 30 seconds. White then takes 40 to answer, 25 of them free and 15
        // from the reserve, which leaves 5.
        Pass(game, 10 * Second);
        game.OfferDouble(Side.Black);
        Pass(game, 40 * Second);
        Assert.True(game.AnswerDouble(Side.White, DoubleAnswer.AcceptAndRedouble));
        Assert.Equal(5 * Second, game.ReserveLeft(Side.White));
        // Black now has 25 + 20 seconds to answer the redouble, so after 44 one is left until the
        // game is lost. The 20 seconds of the interrupted turn are still there.
        Pass(game, 44 * Second);
        Assert.Equal(20 * Second, game.TurnLeft);
        Assert.Equal(Second, game.Due);

        Pass(game, Second);
        // The redouble to 4 was never accepted, so the cube counts 2. Black is 4 points behind,
        // because white has played 3-1 and black nothing yet.
        Assert.Equal(new(Side.White, Win.Regular, Ending.OutOfTime, 2, Points: 4), game.Result);
        Assert.Null(game.Due);
    }

    [Fact]
    public void A_lucky_seven_is_followed_by_the_double_of_its_higher_die()
    {
        var game = Begin(new() { Variant = Variant.LuckySeven }, 5, 2);
        PlayTurn(game);
        Assert.Equal((Phase.ToRoll, Side.White), (game.Phase, game.Mover));
        Assert.False(game.CanDouble(Side.White));
        // The bonus turn also comes after the server was started again.
        game = new(game.Rules, new(() => 1), _time, game.State);
        // These dice show nothing but 1, so a roll of 5-5 can come only from the stored state.
        Assert.True(game.RollDice(Side.White));
        Assert.Equal(new Roll(5, 5), game.Roll);
        PlayTurn(game);
        Assert.Equal(Side.Black, game.Mover);
    }

    [Fact]
    public void A_side_shut_out_on_the_bar_only_ends_its_turn()
    {
        // White holds all six points of its home, and black has a checker on the bar (place 25)
        // that can't enter on any roll.
        var closed = Positions.Parse("6:2 5:2 4:2 3:2 2:2 1:2 13:3 / 25 6:2");
        var game = Begin(new() { Start = closed }, 6, 1);
        PlayTurn(game);

        Assert.Contains(new TurnStarted(Side.Black, CanMove: false), _told);
        Assert.False(game.CanDouble(Side.Black) || game.RollDice(Side.Black));
        Assert.Equal(3, game.State.NextThrow);
        Assert.True(game.EndTurn(Side.Black));
    }

    /// <summary>
    /// One black checker off (14 left) saves the gammon. With none off, a checker on 19 or beyond,
    /// which is white's home, or on the bar makes it a backgammon, while 18 is just outside.
    /// </summary>
    [Theory]
    [InlineData("1 / 6:14", Win.Regular)]
    [InlineData("1 / 6:15", Win.Gammon)]
    [InlineData("1 / 18 6:14", Win.Gammon)]
    [InlineData("1 / 19 6:14", Win.Backgammon)]
    [InlineData("1 / 25 6:14", Win.Backgammon)]
    public void The_last_checker_off_wins_by_what_the_loser_has_left(string board, Win win)
    {
        var game = Begin(new() { Start = Positions.Parse(board) }, 6, 1);
        game.RollDice(Side.White);

        // The 1 or the 6 bears off the last checker, and the game ends at once with a die
        // unplayed. The points are the pips black still has, for example 84 for 6:14.
        Assert.True(game.Move(Side.White, 1, Checkers.Off));
        Assert.Equal(new(Side.White, win, Ending.PlayedOut, 1, game.Turn.Board.Their.Pips), game.Result);
        Assert.False(game.EndTurn(Side.White) || game.Undo(Side.White) || game.Leave(Side.White));
    }

    [Theory]
    // The places of black's three checkers.
    [InlineData("18 6 6", Win.Gammon)]
    [InlineData("19 6 6", Win.Backgammon)]
    [InlineData("19 6 0", Win.Regular)]
    public void A_short_game_is_won_with_the_third_checker(string black, Win win)
    {
        // White has borne off two of three checkers. In the last case black has one off as well,
        // so the checker on 19 costs nothing extra.
        var start = new Board();
        (start.Own[Checkers.Off], start.Own[1]) = (2, 1);
        foreach (var place in black.Split(' ').Select(int.Parse))
            start.Their[place]++;
        var game = Begin(new() { Start = start }, 6, 1);
        game.RollDice(Side.White);

        Assert.True(game.Move(Side.White, 1, Checkers.Off));
        Assert.Equal((Phase.Over, win), (game.Phase, game.Result?.Win));
    }

    [Theory]
    [InlineData(Side.White, 8)]
    [InlineData(Side.Black, 0)]
    public void Whoever_gives_up_pays_for_the_points_by_which_they_are_behind(Side loser, int points)
    {
        // White needs 13 + 84 = 97 pips and black 5 + 84 = 89, so white pays for 8 points, and
        // black, who is ahead, for none.
        var game = Begin(new() { Start = Positions.Parse("13 6:14 / 5 6:14") }, 6, 1);
        game.Leave(loser);
        Assert.Equal(points, game.Result!.Points);
    }

    /// <summary>
    /// The loser's checkers come first. The same stranded position costs a gammon while the winner
    /// has all 15 checkers left, but a backgammon when only four remain.
    /// </summary>
    [Theory]
    [InlineData("24:2 13:5 8:3 6:5 / 24:2 13:5 8:3 6:5", Win.Regular)]
    [InlineData("24:14 / 6:2", Win.Regular)] // One is off.
    [InlineData("24:14 13 / 6:3 5:3 4:3 3:3 2:3", Win.Gammon)]
    [InlineData("24:14 13 / 3:2 2:2", Win.Backgammon)]
    [InlineData("24 6:14 / 3:2 2:2", Win.Gammon)]
    [InlineData("25:3 6:12 / 2", Win.Backgammon)]
    [InlineData("6:15 / 6:15", Win.Regular)]
    [InlineData("13:2 6:13 / 6:14", Win.Gammon)]
    public void Giving_up_costs_what_could_hardly_be_avoided(string seenByLoser, Win win) =>
        Assert.Equal(win, GameResult.HeightOfForfeit(Positions.Parse(seenByLoser)));

    /// <summary>
    /// The coins are 100 times cube and win (1, 2 or 3), plus 5 for each point, up to 1,000. A
    /// gammon at 4 costs 800, which leaves 200 coins for 40 of the 60 points; a backgammon at 4
    /// would cost 1,200 and uses up the limit alone.
    /// </summary>
    [Theory]
    [InlineData(Win.Gammon, 4, 0, 800, 0)]
    [InlineData(Win.Backgammon, 4, 0, 1_000, 0)]
    [InlineData(Win.Regular, 1, 30, 250, 30)]
    [InlineData(Win.Gammon, 4, 60, 1_000, 40)]
    [InlineData(Win.Backgammon, 4, 60, 1_000, 0)]
    public void What_is_lost_is_the_stake_times_cube_and_win_and_the_points_up_to_a_limit(
        Win win,
        int cube,
        int points,
        long coins,
        long paidPoints
    )
    {
        var rules = new GameRules
        {
            Bet = 100,
            CoinsForPoint = 5,
            MaxLoss = 1_000,
        };
        var result = new GameResult(Side.White, win, Ending.PlayedOut, cube, points);
        Assert.Equal((coins, paidPoints), (rules.Coins(result), rules.PaidPoints(result)));
    }

    [Fact]
    public void Random_games_end_and_never_lose_a_checker()
    {
        var random = new Random(3);
        var wins = new HashSet<Win>();
        for (var i = 0; i < 300; i++)
        {
            // Short boards come every fifth game and variants change in a cycle of four, so each
            // variant is also played on the short board.
            var start = i % 5 == 0 ? Board.ShortStart : Board.Start;
            var rules = new GameRules { Variant = (Variant)(i % 4), Start = start };
            var game = new Game(rules, Dice.Seeded(i), _time);
            game.Happened += _ =>
            {
                // White's checkers are counted as positive and black's as negative, including
                // those on the bar and those borne off. The sums therefore stay the same after
                // every event, hits and bearing off included.
                var counts = BoardCounts.Of(game.Turn.Board, game.Mover);
                Assert.Equal(start.Own.Left, counts.Where(count => count > 0).Sum());
                Assert.Equal(-start.Own.Left, counts.Where(count => count < 0).Sum());
                Assert.Equal(game.Turn.Board, BoardCounts.Read(counts, game.Mover));
            };
            game.Begin(TimeSpan.Zero);
            while (game.Phase != Phase.Over)
            {
                // About one turn in forty tries a double, and a refused offer is simply passed
                // over. Doubles are always accepted, so the games end by being played out.
                if (random.Next(40) == 0 && game.OfferDouble(game.Mover))
                    Assert.True(game.AnswerDouble(game.Awaited, DoubleAnswer.Accept));
                PlayTurn(game, random);
            }
            wins.Add(game.Result!.Win);
        }
        Assert.Equal(3, wins.Count);
    }

    private Game Begin(GameRules rules, params int[] dice)
    {
        var left = new Queue<int>(dice);
        var random = new Random(1);
        // Once the given dice are used up, a seeded generator takes over, so longer tests stay
        // repeatable as well.
        var game = new Game(rules, new(() => left.TryDequeue(out var die) ? die : random.Next(1, 7)), _time);
        game.Happened += _told.Add;
        game.Begin(TimeSpan.Zero);
        return game;
    }

    private Game AtSecondTurn(GameRules rules)
    {
        // White starts with the 3 against the 1 and plays it, which leaves black to throw.
        var game = Begin(rules, 3, 1);
        PlayTurn(game);
        return game;
    }

    private void Pass(Game game, TimeSpan time)
    {
        _time.Advance(time);
        // Advancing the clock alone doesn't tell the game anything; this call makes it charge the
        // time and report what ran out.
        game.CheckTime();
    }

    /// <summary>Plays any legal move, step by step, as a client would.</summary>
    private static void PlayTurn(Game game, Random? random = null)
    {
        var side = game.Mover;
        if (game.Phase == Phase.ToRoll)
            Assert.True(game.RollDice(side));
        // There is no roll when the side is shut out on the bar, and then the turn is only ended.
        var moves = game.Roll is { } roll ? new LegalMoves().Find(game.Turn.Board, roll) : [];
        if (moves.Count > 0)
        {
            foreach (var step in moves[random?.Next(moves.Count) ?? 0].Steps)
                Assert.True(game.Move(side, step.From, step.To));
        }
        // The last checker off ends the game within the move, after which EndTurn would be
        // refused.
        Assert.True(game.Phase == Phase.Over || game.EndTurn(side));
    }
}
