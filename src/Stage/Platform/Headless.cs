using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Runs a scene without a window, mostly for tests. The caller moves its time and can read its picture.</summary>
public sealed class Headless : IDisposable
{
    // Made when it is first needed, since most scenes without a window are never drawn.
    private readonly Lazy<SKSurface> _surface;

    public Headless(int width = 1280, int height = 720, ManualTime? time = null)
    {
        Time = time ?? new ManualTime();
        Scene = new Scene(Time);
        Scene.Resize(new SKSizeI(width, height));
        // Notices of a scene without a window must not appear on the desktop.
        Scene.System<Notices>().Poster = (_, _) => { };
        _surface = new(() => SKSurface.Create(new SKImageInfo(width, height)));
    }

    public Scene Scene { get; }

    public ManualTime Time { get; }

    public Node Root => Scene.Root;

    /// <summary>Runs the scene frame by frame for this many seconds, but for at least one frame.</summary>
    public void Run(double seconds = 0, double frame = 1.0 / 60)
    {
        var frames = Math.Max(1, (int)Math.Ceiling(seconds / frame - 1e-6));
        for (var i = 0; i < frames; i++)
        {
            Time.Advance(TimeSpan.FromSeconds(frame));
            Scene.Step();
        }
    }

    /// <summary>Runs the scene until a condition holds; false when it doesn't within this many seconds.</summary>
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
    /// Runs only the frames that the scene asks for, as a window does. Returns how many these were, and in how many of them
    /// something was drawn.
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

    /// <summary>Writes the scene's picture to a PNG file and returns the file's path.</summary>
    public string Save(string path)
    {
        // Drawn twice, because the first drawing may contain provisional parts.
        Draw().Dispose();
        using var image = Draw();
        Write(image, path);
        return path;
    }

    /// <summary>
    /// Writes an image to a PNG file, with little compression, since this is quick and few of the files are kept.
    /// </summary>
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
