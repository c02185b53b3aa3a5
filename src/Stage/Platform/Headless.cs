using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A scene without a window: its time is in the caller's hands and its picture can be read.</summary>
public sealed class Headless : IDisposable
{
    // Most scenes without a window are never looked at.
    private readonly Lazy<SKSurface> _surface;

    public Headless(int width = 1280, int height = 720, ManualTime? time = null)
    {
        Time = time ?? new ManualTime();
        Scene = new Scene(Time);
        Scene.Resize(new SKSizeI(width, height));
        // Whatever machine it runs on, its notices reach no desktop.
        Scene.System<Notices>().Poster = (_, _) => { };
        _surface = new(() => SKSurface.Create(new SKImageInfo(width, height)));
    }

    public Scene Scene { get; }

    public ManualTime Time { get; }

    public Node Root => Scene.Root;

    /// <summary>Lets the scene live for so many seconds, frame by frame.</summary>
    public void Run(double seconds = 0, double frame = 1.0 / 60)
    {
        var frames = Math.Max(1, (int)Math.Ceiling(seconds / frame - 1e-6));
        for (var i = 0; i < frames; i++)
        {
            Time.Advance(TimeSpan.FromSeconds(frame));
            Scene.Step();
        }
    }

    /// <summary>Runs until the condition holds; false when it doesn't within so many seconds.</summary>
    public bool RunUntil(Func<bool> condition, double most = 30)
    {
        for (var left = most; left > 0; left -= 1.0 / 60)
        {
            if (condition())
                return true;
            Run();
        }
        return condition();
    }

    /// <summary>
    /// The same as in a window, which runs only the frames that the scene wants. The answer says how many these were, and in
    /// how many of them something was drawn.
    /// </summary>
    public (int Frames, int Drawn) Doze(double seconds, double frame = 1.0 / 60)
    {
        var (frames, drawn) = (0, 0);
        if (Scene.NeedsDraw)
            Scene.DrawChanges(_surface.Value.Canvas);
        for (var left = seconds; ; frames++)
        {
            var pause = Math.Max(frame, Scene.NextFrameIn ?? double.PositiveInfinity);
            if (pause > left)
            {
                Time.Advance(TimeSpan.FromSeconds(left));
                return (frames, drawn);
            }
            Time.Advance(TimeSpan.FromSeconds(pause));
            left -= pause;
            Scene.Step();
            if (Scene.NeedsDraw && Scene.DrawChanges(_surface.Value.Canvas).Count > 0)
                drawn++;
        }
    }

    public SKImage Draw()
    {
        var surface = _surface.Value;
        surface.Canvas.Clear(SKColors.Transparent);
        Scene.Draw(surface.Canvas);
        return surface.Snapshot();
    }

    /// <summary>Writes the picture to a PNG file and gives its path.</summary>
    public string Save(string path)
    {
        // What was never drawn before may be provisional the first time.
        Draw().Dispose();
        using var image = Draw();
        Write(image, path);
        return path;
    }

    /// <summary>Writes a picture that lies in memory to a PNG file: quickly, since hardly any is kept for long.</summary>
    public static void Write(SKImage image, string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var pixels = image.PeekPixels();
        using var data = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, zLibLevel: 2))!;
        using var file = File.Create(path);
        data.SaveTo(file);
    }

    public void Dispose()
    {
        Scene.Dispose();
        if (_surface.IsValueCreated)
            _surface.Value.Dispose();
    }
}
