namespace Kestrune.LocalServer.Tests;

/// <summary>Tests which moves a roll allows, by examples and against <see cref="NaiveMoves"/>.</summary>
public sealed class LegalMovesTests
{
    [Theory]
    // Own checkers / their checkers, the roll, the dice that must be played, every position they may lead to.
    // Entering comes first, and a closed point keeps a checker on the bar.
    [InlineData("25 6 / 24:2", 6, 3, "6 3", "19 3 / 24:2 | 16 6 / 24:2")]
    [InlineData("25:2 6 / 3:2", 6, 3, "6", "25 19 6 / 3:2")]
    [InlineData("25:2 6 / 3:2 6:2", 6, 3, "", "")]
    // Both dice if any way allows it; else the larger one; else the smaller one.
    [InlineData("13 / 18:2 24:2", 6, 5, "6 5", "2 / 18:2 24:2")]
    [InlineData("13 / 23:2", 6, 5, "6", "7 / 23:2")]
    [InlineData("13 / 18:2 23:2", 6, 5, "5", "8 / 18:2 23:2")]
    // As many of a double's four dice as can be played.
    [InlineData("13 8 / 20:2", 4, 4, "4 4", "9 4 / 20:2")]
    [InlineData("25 2 1 / 12:2", 4, 4, "4 4", "17 2 1 / 12:2")]
    // Hits, also on the way.
    [InlineData("8 / 18", 3, 1, "3 1", "4 / 25 | 4 / 18")]
    // Bearing off: exact, from the rearmost point with a larger die, and only with everything home.
    [InlineData("4 2 / 24", 6, 1, "6 1", "1 / 25 | 2 / 24")]
    [InlineData("5 3 / 24:2", 4, 4, "", "")]
    [InlineData("5 3 / 20:2", 4, 4, "4 4 4", "/ 20:2")]
    [InlineData("7 1 / 20:2", 6, 5, "6 5", "1 / 20:2")]
    [InlineData("6 / 24", 6, 1, "6", "/ 24")]
    public void A_roll_has_exactly_its_legal_moves(string board, int first, int second, string dice, string expected)
    {
        var start = Positions.Parse(board);
        var moves = new LegalMoves().Find(start, new(first, second));

        Assert.Equal(
            expected.Split(" | ", StringSplitOptions.RemoveEmptyEntries).Select(Positions.Parse).ToHashSet(),
            moves.Select(move => move.After).ToHashSet()
        );
        Assert.Equal(dice, string.Join(' ', Turn.With(start, moves).Dice));
    }

    [Fact]
    public void Moves_and_single_steps_agree_with_the_literal_rules()
    {
        var random = new Random(7);
        var finder = new LegalMoves();
        for (var i = 0; i < 3_000; i++)
        {
            var side = (Side)random.Next(2);
            var board = Positions.Random(random);
            var roll = new Roll(random.Next(1, 7), random.Next(1, 7));
            var (expected, dice) = NaiveMoves.Find(
                BoardCounts.Of(board, side),
                side == Side.White ? 1 : -1,
                roll.First,
                roll.Second
            );

            var moves = finder.Find(board, roll);
            var turn = Turn.With(board, moves);
            var seen = new HashSet<(Board Board, int Left)>();
            Walk(turn, seen);
            var reached = seen.Where(end => end.Left == 0 || end.Board.IsWon).Select(end => Text(end.Board, side));

            var place = $"{Positions.Text(board)} with {roll.First}-{roll.Second}";
            Assert.True(expected.SetEquals(moves.Select(move => Text(move.After, side))), place);
            Assert.True(expected.Count == moves.Count, place);
            Assert.True(dice.SequenceEqual(turn.Dice), place);
            Assert.True(reached.ToHashSet().SetEquals(expected.Count > 0 ? expected : [Text(board, side)]), place);
        }
    }

    /// <summary>Tries every step at every stage of a turn; each accepted one must lead on to a whole move.</summary>
    private static void Walk(Turn turn, HashSet<(Board Board, int Left)> seen)
    {
        if (!seen.Add((turn.Board, turn.Dice.Length)) || turn.Dice.IsEmpty || turn.Board.IsWon)
            return;
        var steps =
            from place in Enumerable.Range(0, Checkers.Places)
            from to in Enumerable.Range(0, Checkers.Places)
            select turn.Step(place, to);
        var accepted = steps.OfType<Turn>().ToList();
        Assert.NotEmpty(accepted);
        accepted.ForEach(next => Walk(next, seen));
    }

    private static string Text(Board board, Side side) => string.Join(',', BoardCounts.Of(board, side));
}
