/*
 * Plays random legal games to their end on the server's rules board and makes the client's board
 * follow every step. The player's steps go through the pointer, the opponent's through the board's
 * Opponent methods. After each turn that had a legal move, the rules board, the client's model and
 * the checkers shown must agree.
 */
using Kestrune.LocalServer;
using Dice = Kestrune.LocalServer.Dice;

namespace Kestrune.Client.Tests.Game;

/// <summary>Whole games on the board: the test drags or taps the player's checkers, and the game moves the opponent's.</summary>
public sealed class PlayedGamesTests
{
    [Theory]
    [InlineData("white", 3)]
    [InlineData("black", 4)]
    public void After_every_turn_all_checkers_lie_where_the_server_has_them(string color, int seed)
    {
        using var table = new Table($"{color} {Table.Opening}", "1 1");
        // Seeded dice and choices make each game repeatable, so a failure comes back with the same
        // color and seed.
        var (game, random, dice, legal) = (Bg.M.game, new Random(seed), Dice.Seeded(seed), new LegalMoves());
        var player = color == "white" ? Side.White : Side.Black;
        var (board, side) = (Board.Start, Side.White);
        for (var turn = 0; !board.IsWon; turn++)
        {
            // The rules board is seen from the side to move, so board and side must change
            // together. Turning at the start of a turn leaves side as the winner when the loop
            // ends.
            if (turn > 0)
                (board, side) = (board.Turned(), side.Other());
            var moves = legal.Find(board, dice.Throw());
            if (moves.Count == 0)
                continue;
            game.turnColor = side == Side.White ? BgColor.White : BgColor.Black;
            table.Board.SetInteractable(side == player);
            foreach (var step in moves[random.Next(moves.Count)].Steps.ToArray())
            {
                // Must be read before the board advances, since the step itself removes the blot.
                var hits = step.To != Checkers.Off && board.HasBlot(step.To);
                if (side == player)
                    PlayByHand(table, side, step, random.Next(3));
                else
                    PlayForOpponent(table, side, step, hits, BoardCounts.Of(board.After(step.From, step.Die), side));
                board = board.After(step.From, step.Die);
            }
            Assert.Equal(BoardCounts.Of(board, side), game.checkers);
            table.Check();
        }
        // Places 26 and 27 are the trays of White and Black; Black's counts are negative.
        Assert.Equal(15, Math.Abs(game.checkers[side == Side.White ? 26 : 27]));
    }

    /// <summary>
    /// A how of 0 drags the checker, 1 taps it and then its target, and 2 taps it once.
    /// </summary>
    private static void PlayByHand(Table table, Side side, Step step, int how)
    {
        // With this die alone, a single tap can't choose another distance.
        Bg.M.game.validDices = [step.Die];
        Bg.M.tapMethod.isSingleTap = how == 2;
        var from = step.From == Checkers.Bar ? table.Board.bar.bottom.area : table.Point(side.Point(step.From));
        var to = step.To == Checkers.Off ? table.Board.bearing.bottom.area : table.Point(side.Point(step.To));
        if (how == 0)
            table.Drag(from, to.container.WorldCenter);
        else
            table.Tap(from);
        if (how == 1)
            table.Tap(to.container.WorldCenter);
        table.Client.Run(0.5);
        // The die is used up only if the board has accepted the move.
        Assert.Empty(Bg.M.game.validDices);
    }

    /// <summary>
    /// Plays a step of the opponent: the model changes first, and the callback comes only when the checker has landed.
    /// </summary>
    private static void PlayForOpponent(Table table, Side side, Step step, bool hits, int[] after)
    {
        var (board, hasLanded) = (table.Board, false);
        Bg.M.game.SetCheckers(after);
        if (hits)
            board.OpponentHitMove(side.Point(step.To));
        if (step.From == Checkers.Bar)
            board.OpponentExitMove(side.Point(step.To), () => hasLanded = true);
        else if (step.To == Checkers.Off)
            board.OpponentBearoffMove(side.Point(step.From), () => hasLanded = true);
        else
            board.OpponentCheckerMove(side.Point(step.From), side.Point(step.To), () => hasLanded = true);
        // The callback must not come from within the call itself.
        Assert.False(hasLanded);
        // The opponent's checkers fly slowly enough to be followed.
        table.Client.Run(1);
        Assert.True(hasLanded);
    }
}
