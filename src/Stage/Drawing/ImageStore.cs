using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// All images that can be made again: what painters painted, and pictures at the sizes at which they are shown. They share
/// one budget, and those that were unused for longest leave first. Any thread may use it.
/// </summary>
public sealed class ImageStore : IDisposable
{
    private static readonly TimeSpan Forgotten = TimeSpan.FromMinutes(3);

    private const long EnoughForOne = 48 * 1024 * 1024;

    /// <summary>Pictures of the window's size: what a room shows, and some of the one before, which the player may come back to.</summary>
    private const int WindowsKept = 10;

    /// <summary>So much is freed before it is worth telling the system.</summary>
    private const long WorthGivingBack = 64 * 1024 * 1024;

    private readonly TimeProvider _time;
    private readonly ITimer _tidying;
    private readonly Dictionary<(object Subject, SKSize Size), List<StoredImage>> _images = [];

    /// <summary>The same ones: what was unused for longest comes first.</summary>
    private readonly LinkedList<StoredImage> _byUse = [];

    private long _freed;

    /// <summary>When the drawings began that are under way.</summary>
    private readonly List<long> _drawings = [];

    public ImageStore(long mostBytes = EnoughForOne, TimeProvider? time = null)
    {
        MostBytes = mostBytes;
        _time = time ?? TimeProvider.System;
        _tidying = _time.CreateTimer(_ => Tidy(), null, Forgotten / 3, Forgotten / 3);
    }

    /// <summary>The one that everything on the screen uses.</summary>
    public static ImageStore Shared { get; } = new();

    public long Bytes { get; private set; }

    public long MostBytes { get; private set; }

    /// <summary>What it may keep in the smallest window. Where many scenes live at once, they would take each other's images.</summary>
    public long LeastBudget
    {
        get;
        set
        {
            field = value;
            MostBytes = Math.Max(MostBytes, value);
        }
    } = EnoughForOne;

    public long Now => _time.GetTimestamp();

    /// <summary>An image is good for the drawing in which it was asked for: this one lasts until it is disposed of.</summary>
    public Drawing BeginDrawing()
    {
        var start = _time.GetTimestamp();
        lock (_images)
            _drawings.Add(start);
        return new Drawing(this, start);
    }

    /// <summary>A subject's image of exactly so many pixels, made now if it has to be.</summary>
    public SKImage Get(object subject, SKSizeI pixels, Func<SKImage> make) =>
        (
            Find(subject, pixels, 1) ?? Make(subject, pixels, 1, new SKImageInfo(pixels.Width, pixels.Height), make)
        ).Image;

    /// <summary>The subject is gone, and nobody will ask for its images again.</summary>
    public void Forget(object subject)
    {
        lock (_images)
            foreach (var image in _byUse.Where(i => ReferenceEquals(i.Key.Subject, subject)).ToList())
                Release(image);
    }

    /// <summary>Lets go of what nobody has asked for in a long time, and of more when there is too much.</summary>
    public void Tidy()
    {
        lock (_images)
        {
            var now = _time.GetTimestamp();
            var inUse = _drawings.Count == 0 ? long.MaxValue : _drawings.Min();
            while (
                _byUse.First?.Value is { } image
                && image.LastUse < inUse
                && (Bytes > MostBytes || _time.GetElapsedTime(image.LastUse, now) >= Forgotten)
            )
                Release(image);
        }
    }

    /// <summary>A larger window needs larger images.</summary>
    public void Fit(SKSizeI window) =>
        MostBytes = Math.Max(LeastBudget, WindowsKept * new SKImageInfo(window.Width, window.Height).BytesSize64);

    /// <summary>Another size of the window needs other images: lets go of those that nobody has asked for since.</summary>
    /// <param name="moment">A <see cref="Now"/> of before.</param>
    public void ForgetUnusedSince(long moment)
    {
        lock (_images)
        {
            var inUse = _drawings.Count == 0 ? moment : Math.Min(moment, _drawings.Min());
            while (_byUse.First?.Value is { } image && image.LastUse < inUse)
                Release(image);
        }
        Task.Run(NativeMemory.GiveBack);
    }

    public void Dispose()
    {
        _tidying.Dispose();
        Clear();
    }

    /// <summary>Lets go of everything, when nothing is being drawn.</summary>
    public void Clear()
    {
        lock (_images)
            while (_byUse.First?.Value is { } image)
                Release(image);
    }

    internal StoredImage? Find(object subject, SKSize size, float scale)
    {
        lock (_images)
            return _images.TryGetValue((subject, size), out var scales)
                ? Use(scales.Find(image => image.Scale == scale))
                : null;
    }

    /// <summary>The sharpest image there is of a subject.</summary>
    internal StoredImage? FindSharpest(object subject, SKSize size)
    {
        lock (_images)
            return _images.TryGetValue((subject, size), out var scales)
                ? Use(scales.Where(image => image.IsMade).MaxBy(image => image.Scale))
                : null;
    }

    /// <summary>Threads that ask for the same at once wait for one of them.</summary>
    internal StoredImage Make(object subject, SKSize size, float scale, SKImageInfo pixels, Func<SKImage> make)
    {
        using var drawing = BeginDrawing();
        StoredImage? image;
        lock (_images)
        {
            if (!_images.TryGetValue((subject, size), out var scales))
                _images.Add((subject, size), scales = []);
            image = scales.Find(i => i.Scale == scale);
            if (image == null)
            {
                scales.Add(image = new StoredImage((subject, size), scale, pixels.BytesSize64, make));
                _byUse.AddLast(image.Place);
                Bytes += image.Bytes;
            }
            Use(image);
        }
        try
        {
            _ = image.Image;
        }
        catch (Exception)
        {
            lock (_images)
                if (_images.TryGetValue((subject, size), out var scales) && scales.Contains(image))
                    Release(image);
            throw;
        }
        if (Bytes > MostBytes)
            Tidy();
        return image;
    }

    private StoredImage? Use(StoredImage? image)
    {
        if (image == null)
            return null;
        image.LastUse = _time.GetTimestamp();
        _byUse.Remove(image.Place);
        _byUse.AddLast(image.Place);
        return image;
    }

    private void Release(StoredImage image)
    {
        _byUse.Remove(image.Place);
        _images[image.Key].Remove(image);
        if (_images[image.Key].Count == 0)
            _images.Remove(image.Key);
        Bytes -= image.Bytes;
        image.Release();
        _freed += image.Bytes;
        if (_freed < WorthGivingBack)
            return;
        _freed = 0;
        Task.Run(NativeMemory.GiveBack);
    }

    /// <summary>A time in which images are drawn with.</summary>
    public readonly struct Drawing(ImageStore store, long start) : IDisposable
    {
        public void Dispose()
        {
            lock (store._images)
                store._drawings.Remove(start);
        }
    }
}
