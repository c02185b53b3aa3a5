using System.Text;
using Kestrune.LocalServer;
using Decoder = Kestrune.Wire.Decoder;
using Encoder = Kestrune.Wire.Encoder;

namespace Kestrune.Benchmarks;

/// <summary>Measures how many messages and rolls are handled in a second.</summary>
internal static class Rates
{
    public static double Messages()
    {
        byte[][] messages =
        [
            Encoding.UTF8.GetBytes("G4{12345678,1,{120,130},0,{13,8},{5},{{6,1}},3,0,{{13,8},{6,1}}}"),
            Encoding.UTF8.GetBytes(
                "G3{12345678,0,{0,-2,0,0,0,0,5,0,3,0,0,0,-5,5,0,0,0,-3,0,-5,0,0,0,0,2,0,0,0},240,0,0}"
            ),
        ];
        var (decoder, encoder, next) = (new Decoder(), new Encoder(), 0);
        return Stopwatches.Rate(() => encoder.Encode(decoder.Decode(messages[next++ % 2])));
    }

    /// <summary>The number of rolls per second for which all moves are found, in the positions of a game.</summary>
    public static double Moves()
    {
        var (rules, dice, next) = (new LegalMoves(), Dice.Seeded(4), 0);
        var game = new List<Board>();
        for (var board = Board.Start; !board.IsWon && game.Count < 80; )
        {
            game.Add(board);
            var moves = rules.Find(board, dice.Throw());
            board = (moves.Count > 0 ? moves[moves.Count / 2].After : board).Turned();
        }
        return Stopwatches.Rate(() => rules.Find(game[next % game.Count], Roll.All[next++ % Roll.All.Count]));
    }
}
