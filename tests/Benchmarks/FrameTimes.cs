using Kestrune.Gallery;

namespace Kestrune.Benchmarks;

/// <summary>Whole frames, from the step of the scene to its last pixel.</summary>
internal static class FrameTimes
{
    public static double Board()
    {
        using var stage = Hang("LookGame");
        var checkers = stage.Root.Find<LooseBoard>()!.Checkers.Take(10).ToList();
        for (var i = 0; i < checkers.Count; i++)
            checkers[i]
                .Tween()
                .MoveLocal(new SKPoint(200 + 70 * i, 660 - 60 * i), 1 + i * 0.1, Ease.InOutSine)
                .Loop(yoyo: true);
        return OfFrame(stage, _ => { });
    }

    public static double Lobby()
    {
        using var stage = Hang("LookLobby");
        var pointer = stage.Scene.System<Pointer>();
        pointer.Press(new SKPoint(640, 300));
        return OfFrame(stage, i => pointer.Move(new SKPoint(640 + 300 * MathF.Sin(i * 0.05f), 300)));
    }

    private static Headless Hang(string exhibit)
    {
        var stage = new Headless();
        stage.Scene.Failed += problem => throw new InvalidOperationException(problem.ToString());
        Exhibit.All.Single(e => e.Name == exhibit).Hang(stage.Scene);
        stage.Run(1);
        return stage;
    }

    private static double OfFrame(Headless stage, Action<int> before)
    {
        using var surface = SKSurface.Create(new SKImageInfo(1280, 720, SKColorType.Bgra8888, SKAlphaType.Opaque));
        var frame = 0;
        return Stopwatches.Median(() =>
        {
            before(frame++);
            stage.Time.Advance(TimeSpan.FromSeconds(1 / 144.0));
            stage.Scene.Step();
            stage.Scene.Draw(surface.Canvas);
        });
    }
}
