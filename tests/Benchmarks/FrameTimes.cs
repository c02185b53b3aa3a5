using Kestrune.Client.Game;
using Kestrune.Gallery;

namespace Kestrune.Benchmarks;

/// <summary>Whole frames, from the step of the scene to its last pixel.</summary>
internal static class FrameTimes
{
    public static readonly SKSizeI Small = new(1280, 720);
    public static readonly SKSizeI Large = new(3840, 2160);

    /// <summary>The dice roll all the time while so many checkers fly.</summary>
    public static double Game(int checkers, SKSizeI size)
    {
        using var stage = Hang("GameOwnTurn", size);
        foreach (var checker in stage.Root.FindAll<CheckerView>().Take(checkers))
            Wander(checker, checker.Node.LocalPosition, isOut: true);
        var dice = stage.Root.Find<BoardView>()!.dice;
        return OfFrame(
            stage,
            frame =>
            {
                if (frame % 120 == 0)
                    dice.Roll();
            }
        );
    }

    public static double Lobby(SKSizeI size)
    {
        using var stage = Hang("Lobby", size);
        var pointer = stage.Scene.System<Pointer>();
        pointer.Press(new SKPoint(640, 300));
        return OfFrame(stage, i => pointer.Move(new SKPoint(640 + 300 * MathF.Sin(i * 0.05f), 300)));
    }

    /// <summary>A pack of the album is opened, from the first glow to the last card: the mean of its frames.</summary>
    public static double Pack(SKSizeI size)
    {
        using var stage = Hang("AlbumPackOpens", size);
        using var surface = SKSurface.Create(
            new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Opaque)
        );
        Run(150);
        var start = System.Diagnostics.Stopwatch.GetTimestamp();
        const int frames = 950;
        Run(frames);
        return System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalMilliseconds / frames;

        void Run(int count)
        {
            for (var i = 0; i < count; i++)
            {
                stage.Time.Advance(TimeSpan.FromSeconds(1 / 144.0));
                stage.Scene.Step();
                stage.Scene.DrawChanges(surface.Canvas);
            }
        }
    }

    /// <summary>Flies to and fro, lifted and with its shadow below.</summary>
    private static void Wander(CheckerView checker, SKPoint home, bool isOut)
    {
        const double seconds = 0.5;
        ((IHandled)checker).Travel(360, seconds, false);
        checker
            .Tween()
            .MoveLocal(isOut ? home + new SKPoint(300, 200) : home, seconds, Ease.InOutSine)
            .OnDone(() => Wander(checker, home, !isOut));
    }

    private static Headless Hang(string exhibit, SKSizeI size)
    {
        var stage = new Headless(size.Width, size.Height);
        stage.Scene.Failed += problem => throw new InvalidOperationException(problem.ToString());
        Exhibit.All.Single(e => e.Name == exhibit).Hang(stage.Scene);
        stage.Run(1);
        return stage;
    }

    private static double OfFrame(Headless stage, Action<int> before)
    {
        var size = stage.Scene.Pixels;
        using var surface = SKSurface.Create(
            new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Opaque)
        );
        var frame = 0;
        return Stopwatches.Median(() =>
        {
            before(frame++);
            stage.Time.Advance(TimeSpan.FromSeconds(1 / 144.0));
            stage.Scene.Step();
            stage.Scene.DrawChanges(surface.Canvas);
        });
    }
}
