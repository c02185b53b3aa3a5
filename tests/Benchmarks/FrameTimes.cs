using Kestrune.Gallery;

namespace Kestrune.Benchmarks;

/// <summary>Measures how long whole frames take, from the step of the scene to its last pixel.</summary>
internal static class FrameTimes
{
    public static readonly SKSizeI Small = new(1280, 720);
    public static readonly SKSizeI Large = new(3840, 2160);

    /// <summary>The frames per second of a quick display.</summary>
    private const double Rate = 144;

    /// <summary>The median frame time in milliseconds of a game in which the dice roll and some checkers fly.</summary>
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
        // The pointer stays to the left of its first place, since no room comes before the one on show.
        return OfFrame(stage, i => pointer.Move(new SKPoint(640 - 300 * MathF.Abs(MathF.Sin(i * 0.05f)), 300)));
    }

    /// <summary>The mean frame time in milliseconds while a pack of the album opens.</summary>
    public static double Pack(SKSizeI size) => Lived("AlbumPackOpens", 1.9, 6.6, size);

    /// <summary>The mean frame time in milliseconds while the teacher comes and points at a checker.</summary>
    public static double Lesson(SKSizeI size) => Lived("LessonTap", 0, 2, size);

    /// <summary>The mean frame time in milliseconds while confetti falls after a won lesson.</summary>
    public static double LessonWon(SKSizeI size) => Lived("LessonWon", 0, 3, size);

    /// <summary>The mean frame time in milliseconds while the dice board's camera goes along with the token.</summary>
    public static double Walk(SKSizeI size) => Lived("DiceBoardWalk", 1, 3.5, size);

    /// <summary>The mean frame time in milliseconds while the dice board's camera leaves the token for the boss, who is hit.</summary>
    public static double Boss(SKSizeI size) => Lived("DiceBoardBossHit", 3.4, 1.7, size);

    /// <summary>
    /// The mean frame time in milliseconds while the glass over the picker's great prize breaks, with splinters, rays
    /// and confetti.
    /// </summary>
    public static double Glass(SKSizeI size) => Lived("PickerGlassBreaks", 0.6, 4, size);

    /// <summary>
    /// The mean frame time in milliseconds while a gem fills a small jackpot of the picker, which comes forward and
    /// pays.
    /// </summary>
    public static double Jackpot(SKSizeI size) => Lived("PickerMiniJackpot", 0.6, 6, size);

    /// <summary>The mean frame time in milliseconds while the last orbs of a code are judged, and its prize is paid.</summary>
    public static double Code(SKSizeI size) => Lived("FormulaFound", 1, 9, size);

    /// <summary>The mean frame time in milliseconds while a picture of the puzzle gets its last piece and comes to life.</summary>
    public static double Picture(SKSizeI size) => Lived("PuzzleReveal", 0.9, 3, size);

    /// <summary>
    /// The mean frame time in milliseconds while a gold sticker comes out of its door, and all doors of the next wall
    /// shut.
    /// </summary>
    public static double Doors(SKSizeI size) => Lived("StickersNextWall", 0.9, 8, size);

    /// <summary>The mean frame time in milliseconds while a group jumps over the lava, and the stone that they leave goes down.</summary>
    public static double Lava(SKSizeI size) => Lived("LavaJump", 1.2, 5, size);

    /// <summary>The mean frame time in milliseconds while the player walks to the next milestones.</summary>
    public static double Road(SKSizeI size) => Lived("MilestoneWalk", 0.6, 3, size);

    /// <summary>The mean frame time in milliseconds while the wheel of fortune turns over a lounge.</summary>
    public static double Wheel(SKSizeI size) => Lived("DiceBoardWheel", 3, 3, size);

    /// <summary>
    /// The mean frame time in milliseconds while an exhibit runs by itself. The quickest of three runs counts, since the
    /// compiler or other programs may have slowed down the rest.
    /// </summary>
    /// <param name="exhibit">The exhibit's name in the gallery.</param>
    /// <param name="after">The seconds that pass before measuring begins.</param>
    /// <param name="seconds">The seconds that are measured.</param>
    /// <param name="size">The size of the window in pixels.</param>
    private static double Lived(string exhibit, double after, double seconds, SKSizeI size) =>
        Enumerable.Range(0, 3).Min(_ => LivedOnce(exhibit, after, seconds, size));

    private static double LivedOnce(string exhibit, double after, double seconds, SKSizeI size)
    {
        using var stage = Hang(exhibit, size, 0.1);
        using var surface = SKSurface.Create(
            new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Opaque)
        );
        Run((int)(after * Rate));
        var start = System.Diagnostics.Stopwatch.GetTimestamp();
        var frames = (int)(seconds * Rate);
        Run(frames);
        return System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalMilliseconds / frames;

        void Run(int count)
        {
            for (var i = 0; i < count; i++)
            {
                stage.Time.Advance(TimeSpan.FromSeconds(1 / Rate));
                stage.Scene.Step();
                stage.Scene.DrawChanges(surface.Canvas);
            }
        }
    }

    /// <summary>Lets a checker fly to and fro without end, lifted and with its shadow below.</summary>
    private static void Wander(CheckerView checker, SKPoint home, bool isOut)
    {
        const double seconds = 0.5;
        ((IHandled)checker).Travel(360, seconds, false);
        checker
            .Tween()
            .MoveLocal(isOut ? home + new SKPoint(300, 200) : home, seconds, Ease.InOutSine)
            .OnDone(() => Wander(checker, home, !isOut));
    }

    private static Headless Hang(string exhibit, SKSizeI size, double seconds = 1)
    {
        var stage = new Headless(size.Width, size.Height);
        stage.Scene.Failed += problem => throw new InvalidOperationException(problem.ToString());
        Exhibit.All.Single(e => e.Name == exhibit).Hang(stage.Scene);
        stage.Run(seconds);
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
