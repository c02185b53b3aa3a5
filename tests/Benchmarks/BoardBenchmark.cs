/*
 * Times one step and one drawing of the game board on an offscreen surface. Prepare builds the
 * controllers, the model and the board once, and starts flights that renew themselves whenever
 * they end, so each call of Frame finds checkers in the air. The stage, board and surface are
 * shared through fields, so Prepare has to run before Frame.
 */
using BenchmarkDotNet.Attributes;
using Kestrune.Client.Core;
using Kestrune.Client.Game;
using Kestrune.Client.UI;
using Kestrune.Stage;
using SkiaSharp;

namespace Kestrune.Benchmarks;

/// <summary>What a frame of the game costs at 1280 x 720 while ten checkers fly and the dice roll.</summary>
[MemoryDiagnoser]
public class BoardBenchmark
{
    private const int Moving = 10;

    private Headless _stage = null!;
    private BoardView _board = null!;
    private SKSurface _surface = null!;

    [GlobalSetup]
    public void Prepare()
    {
        _stage = new Headless();
        _surface = SKSurface.Create(new SKImageInfo(1280, 720, SKColorType.Bgra8888, SKAlphaType.Opaque));
        Bg.Create(
            new BgInitParams
            {
                controllersRoot = new Node("controllers", _stage.Root),
                viewParams = ViewParams.Create(_stage.Root),
            }
        );
        Bg.C.CreateGameControllers();
        var game = Bg.M.game;
        game.playerColor = game.turnColor = BgColor.White;
        game.SetCheckers([.. StartPosition.Create(), 0, 0, 0, 0]);
        (game.dices, game.validDices) = ([5, 3], [5, 3]);
        _board = BgAssetsCollection.shipped.Template("board")!.Create<BoardView>(Bg.V.backLayer);
        _stage.Run(1);
        foreach (var checker in _board.Node.FindAll<CheckerView>().Take(Moving))
            Wander(checker);
        Frame();
    }

    [Benchmark]
    public void Frame()
    {
        // The scene's own clock decides, so a roll falls on frame counts that are multiples of 60,
        // however the benchmark groups its calls.
        if (_stage.Scene.Clock.Frame % 60 == 0)
            _board.dice.Roll();
        _stage.Run();
        _stage.Scene.Draw(_surface.Canvas);
    }

    private static void Wander(CheckerView checker)
    {
        var home = checker.Node.LocalPosition;
        Fly(home + new SKPoint(300, 200));

        // Each flight starts the opposite one when it ends: out to home + (300, 200), then back,
        // since the goal just reached tells which comes next. This needs home to be read once,
        // before the first flight moves the checker.
        void Fly(SKPoint to)
        {
            ((IHandled)checker).Travel(360, 0.32, false);
            checker
                .Tween()
                .MoveLocal(to, 0.32, Ease.InOutSine)
                .OnDone(() => Fly(to == home ? home + new SKPoint(300, 200) : home));
        }
    }
}
