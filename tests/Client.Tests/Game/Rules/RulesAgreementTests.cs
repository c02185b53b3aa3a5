/*
 * Plays seeded games on the server's Board and loads each position into the client's shared model
 * to compare the two. CompareSteps tries every single die, CompareOffers the dice thrown, and Play
 * carries out a random legal move on both sides, comparing the boards after each step. The server
 * numbers places for the player to move and turns the board between turns, while the client keeps
 * one numbering with signed counts, so side.Point and BoardCounts.Of translate. The client's rules
 * work on the shared model: Load has to come before Prepare, and Prepare before a commit.
 */
using Kestrune.LocalServer;
using Dice = Kestrune.LocalServer.Dice;

namespace Kestrune.Client.Tests.Game;

/// <summary>The client and the server play thousands of positions side by side, and must never disagree about the rules.</summary>
public sealed class RulesAgreementTests : IDisposable
{
    private const int Games = 60;

    private readonly ClientStage _client = new(hasTexts: false);
    private readonly Random _random = new(5);

    private static RulesValidator Rules => Bg.C.rules;

    private static GameModel Model => Bg.M.game;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Client_and_server_allow_the_same_steps_and_reach_the_same_boards()
    {
        var dice = Dice.Seeded(11);
        var legal = new LegalMoves();
        var turns = 0;
        for (var game = 0; game < Games; game++)
        {
            var (board, side) = (Board.Start, Side.White);
            while (!board.IsWon)
            {
                for (var die = 1; die <= 6; die++)
                    CompareSteps(board, side, die);
                var moves = legal.Find(board, dice.Throw());
                CompareOffers(Turn.With(board, moves), side);
                if (moves.Count > 0)
                    board = Play(board, side, moves[_random.Next(moves.Count)]);
                // A win has to be noticed before the board is turned to the other side.
                if (board.IsWon)
                    break;
                (board, side) = (board.Turned(), side.Other());
                turns++;
            }
        }
        // Guards against games that end too early to prove much: 60 games must average more than
        // 33 turns.
        Assert.True(turns > 2000);
    }

    private static void CompareSteps(Board board, Side side, int die)
    {
        Load(board, side, [die]);
        for (var place = 1; place <= Checkers.Bar; place++)
        {
            var allows = Prepare(board, side, place);
            Assert.True(board.Allows(place, die) == allows, $"{side} from {place} by {die}: {Text(board, side)}");
        }
    }

    /// <summary>Checks that the client offers exactly the steps that the server allows.</summary>
    private static void CompareOffers(Turn turn, Side side)
    {
        Load(turn.Board, side, [.. turn.Dice]);
        for (var place = 1; place <= Checkers.Bar; place++)
        {
            HashSet<int> offered = [];
            if (Prepare(turn.Board, side, place))
            {
                // Prepare uses Point to turn a place into a client's point, and here it turns
                // points back, so it has to be its own inverse.
                offered.UnionWith(Rules.moves.Select(point => side.Point(point)));
                if (Rules.bearoffMovesAvailible)
                    offered.Add(Checkers.Off);
            }
            // Tries only lower places, such as 0 to 5 for a checker on 6, because the server's
            // places fall towards Checkers.Off.
            var allowed = Enumerable.Range(0, place).Where(to => turn.Step(place, to) != null);
            Assert.True(
                offered.SetEquals(allowed),
                $"{side} from {place} by {string.Join(' ', turn.Dice)}: {Text(turn.Board, side)}"
            );
        }
    }

    /// <summary>Plays the whole move in the client and in the server's rules, step by step.</summary>
    private static Board Play(Board board, Side side, Move move)
    {
        foreach (var step in move.Steps)
        {
            // Loads only this step's die, so the empty validDices below shows that the commit used
            // it up.
            Load(board, side, [step.Die]);
            Assert.True(Prepare(board, side, step.From));
            var before = Text(board, side);
            board = board.After(step.From, step.Die);
            if (step.From == Checkers.Bar)
                Rules.CommitExitMove(side.Point(step.To), false);
            else if (step.To == Checkers.Off)
                Rules.CommitBearoff(side.Point(step.From), false);
            else
                Rules.CommitMove(side.Point(step.From), side.Point(step.To), false);
            Assert.True(BoardCounts.Of(board, side).SequenceEqual(Model.checkers), $"{side} {step} on {before}");
            Assert.Empty(Model.validDices);
        }
        return board;
    }

    /// <summary>Asks the client's rules for the steps of a checker, as the board does when the player picks it up.</summary>
    private static bool Prepare(Board board, Side side, int place)
    {
        if (place == Checkers.Bar)
        {
            Rules.PrepareValidExitMoves();
            return Rules.movesAvailible;
        }
        // A checker on the bar must enter before others move. Rules keeps its earlier results
        // here, so callers may read them only after true.
        if (Model.PlayerHasCheckersOnBar() || board.Own[place] == 0)
            return false;
        Rules.PrepareValidMoves(side.Point(place));
        // Bear-off moves are prepared only if playerCanBearoff, so without this a result from an
        // earlier place could be read.
        Rules.ClearValidBearoffMoves();
        if (Rules.playerCanBearoff)
            Rules.PrepareValidBearoffMoves(side.Point(place));
        return Rules.movesAvailible || Rules.bearoffMovesAvailible;
    }

    private static void Load(Board board, Side side, List<int> dice)
    {
        // Both colours are set alike, so the client judges the side to move as its own player.
        Model.playerColor = Model.turnColor = side == Side.White ? BgColor.White : BgColor.Black;
        Model.SetCheckers(BoardCounts.Of(board, side));
        Model.validDices = dice;
        Model.undoDices = [];
    }

    private static string Text(Board board, Side side) => string.Join(' ', BoardCounts.Of(board, side));
}
