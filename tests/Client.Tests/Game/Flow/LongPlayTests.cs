using System.Diagnostics;
using Kestrune.LocalServer;
using SkiaSharp;

namespace Kestrune.Client.Tests.Game;

/// <summary>Plays one game after another, and draws every frame. KESTRUNE_MINUTES sets how long.</summary>
public sealed class LongPlayTests
{
    private const int LisbonTable = 101;
    private const int Parts = 6;
    private const double MostGrowth = 1.15;

    private static readonly double Minutes = double.TryParse(
        Environment.GetEnvironmentVariable("KESTRUNE_MINUTES"),
        out var minutes
    )
        ? minutes
        : 0;

    private readonly List<double> _frames = [];

    [Fact]
    public void Neither_memory_nor_frame_time_grows_with_the_time_played()
    {
        Assert.SkipWhen(Minutes == 0, "It takes long: set KESTRUNE_MINUTES.");
        // On this level the player won't reach another one, whose new features would need memory of their own.
        using var room = new Room(Pace.Instant, experience: Levels.Start(40));
        using var surface = SKSurface.Create(new SKImageInfo(1280, 720));
        var player = Bg.M.player.user_id;
        room.Keep(work => LocalServer.Accounts.Change(work, player, account => account.Coins = 10_000_000));
        room.Frame = stage =>
        {
            var start = Stopwatch.GetTimestamp();
            stage.Run();
            var isSeen = stage.Scene.NeedsDraw && stage.Scene.DrawChanges(surface.Canvas).Count > 0;
            if (isSeen && Bg.V.HasGame())
                _frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        };

        var parts = new List<Part>();
        for (var part = 1; part <= Parts; part++)
        {
            var games = 0;
            for (var end = Now() + Minutes * 60 / Parts; Now() < end; games++)
                PlayGame(room);
            parts.Add(Measure(games));
            TestContext.Current.TestOutputHelper!.WriteLine($"{Now() / 60:0} min: {parts[^1]}");
        }

        // During the first part, caches still fill.
        Assert.True(parts[^1].Heap < parts[1].Heap * MostGrowth);
        Assert.True(parts[^1].Process < parts[1].Process * MostGrowth);
        Assert.True(parts[^1].Components < parts[1].Components * MostGrowth);
        Assert.True(parts[^1].Frame < parts[1].Frame * MostGrowth);

        double Now() => room.First.Client.Stage.Scene.Clock.RealTime;
    }

    private static void PlayGame(Room room)
    {
        room.Await(_ => Bg.V.lobby is { isDisplayed: true });
        room.Live(2);
        Bg.C.popups.ClearAllPopups();
        Bg.C.picker.OpenPopup();
        room.Await(_ => Bg.C.picker.isLoungeOpen);
        room.Live(2);
        Bg.C.picker.ExitFeature();
        room.Await(_ => !Bg.C.picker.isLoungeOpen);
        room.Live(1);
        room.First.SitDown(LisbonTable);
        room.Play(_ => Bg.C.game.IsSummaryDisplayed());
        room.Live(3);
        Bg.C.popups.ClosePopUp();
    }

    private Part Measure(int games)
    {
        _frames.Sort();
        var frame = _frames[_frames.Count / 2];
        _frames.Clear();
        GC.Collect();
        GC.WaitForPendingFinalizers();
        // The store of images is emptied only after minutes of real time, but an hour of this test takes only a few.
        ImageStore.Shared.Clear();
        NativeMemory.GiveBack();
        using var process = Process.GetCurrentProcess();
        return new(
            games,
            GC.GetTotalMemory(forceFullCollection: true) / 1e6,
            process.WorkingSet64 / 1e6,
            Scene.Current.Root.FindAll<Component>(includeInactive: true).Count,
            frame
        );
    }

    /// <param name="Games">The number of games that were played in this part.</param>
    /// <param name="Heap">The megabytes of objects at the end.</param>
    /// <param name="Process">The megabytes of the whole process, without cached images.</param>
    /// <param name="Components">The number of components in the scene.</param>
    /// <param name="Frame">The milliseconds of a usual frame, which is the median.</param>
    private sealed record Part(int Games, double Heap, double Process, int Components, double Frame);
}
