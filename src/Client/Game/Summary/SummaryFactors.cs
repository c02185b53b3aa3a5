using System.Numerics;
using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Game;

/// <summary>How the coins of a game came about: the stake, times the cube, times the height of the win.</summary>
public sealed class SummaryFactors : Component
{
    [FromView]
    private readonly TextField _stake = null!,
        _height = null!,
        _word = null!;

    [FromView]
    private readonly Node _timesCube = null!,
        _timesHeight = null!;

    [FromView]
    private readonly Panel _cube = null!;

    private static GameModel game => Bg.M.game;

    /// <summary>A plain stake says it all; and where the loss had a limit, the factors would tell something else.</summary>
    public void Show()
    {
        var (height, word) = game.winType switch
        {
            "G" => (2, "summary title gammon"),
            "B" => (3, "summary title backgammon"),
            _ => (1, ""),
        };
        var coins = Math.Abs(game.gameBalance);
        var cube = game.gameBet > 0 ? coins / (game.gameBet * height) : 0;
        // The cube shows a double also when it was declined, and the game went for the value before.
        var isTrue = cube * height * game.gameBet == coins && cube <= game.doubleValue && BitOperations.IsPow2(cube);
        Node.Active = isTrue && cube * height > 1;
        _stake.text = Currency.Long(game.gameBet);
        _timesCube.Active = _cube.Node.Active = cube > 1;
        _cube.Painter = new CubePainter((int)cube);
        _timesHeight.Active = _height.Node.Active = _word.Node.Active = height > 1;
        _height.text = $"{height}";
        _word.SetTextMapping(word);
    }
}
