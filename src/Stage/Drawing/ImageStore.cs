using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Keeps images that could be made again: those of painters, and pictures at the sizes at which they are shown. They share one
/// memory budget, and the images that were unused for longest are dropped first. Any thread may use the store.
/// </summary>
public sealed class ImageStore : IDisposable
{
    private static readonly TimeSpan Forgotten = TimeSpan.FromMinutes(3);

    private const long EnoughForOne = 48 * 1024 * 1024;

    /// <summary>The memory budget, as a number of images that are as large as the window.</summary>
    private const int WindowsKept = 10;

    /// <summary>The number of freed bytes after which the memory is handed back to the system.</summary>
    private const long WorthGivingBack = 64 * 1024 * 1024;

    private readonly TimeProvider _time;
    private readonly ITimer _tidying;
    private readonly Dictionary<(object Subject, SKSize Size), List<StoredImage>> _images = [];

    /// <summary>All images, the one that was unused for longest first.</summary>
    private readonly LinkedList<StoredImage> _byUse = [];

    private long _freed;

    /// <summary>The times at which the current drawings began.</summary>
    private readonly List<long> _drawings = [];

    public ImageStore(long mostBytes = EnoughForOne, TimeProvider? time = null)
    {
        MostBytes = mostBytes;
        _time = time ?? TimeProvider.System;
        _tidying = _time.CreateTimer(_ => Tidy(), null, Forgotten / 3, Forgotten / 3);
    }

    /// <summary>The store that everything on the screen uses.</summary>
    public static ImageStore Shared { get; } = new();

    public long Bytes { get; private set; }

    public long MostBytes { get; private set; }

    /// <summary>
    /// The least budget in bytes, however small the window is. It has to be raised where many scenes run at once, which would
    /// otherwise drop each other's images.
    /// </summary>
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

    /// <summary>
    /// Begins a drawing. Images requested during the drawing stay valid until the returned object is disposed of.
    /// </summary>
    public Drawing BeginDrawing()
    {
        var start = _time.GetTimestamp();
        lock (_images)
            _drawings.Add(start);
        return new Drawing(this, start);
    }

    /// <summary>The image of a subject at exactly this size in pixels, made now if the store doesn't have it.</summary>
    public SKImage Get(object subject, SKSizeI pixels, Func<SKImage> make) =>
        (
            Find(subject, pixels, 1) ?? Make(subject, pixels, 1, new SKImageInfo(pixels.Width, pixels.Height), make)
        ).Image;

    /// <summary>Drops all images of a subject that no longer exists.</summary>
    public void Forget(object subject)
    {
        lock (_images)
            foreach (var image in _byUse.Where(i => ReferenceEquals(i.Key.Subject, subject)).ToList())
                Release(image);
    }

    /// <summary>Drops images that have long been unused; while the budget is exceeded, more recent ones too.</summary>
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

    /// <summary>Adapts the budget to the size of the window: a larger one needs larger images.</summary>
    public void Fit(SKSizeI window) =>
        MostBytes = Math.Max(LeastBudget, WindowsKept * new SKImageInfo(window.Width, window.Height).BytesSize64);

    /// <summary>
    /// Drops the images that were last used before a given moment, since a window of another size needs other images.
    /// </summary>
    /// <param name="moment">An earlier value of <see cref="Now"/>.</param>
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

    /// <summary>Drops all images; must not be called during a drawing.</summary>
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

    /// <summary>The sharpest image of a subject that the store has; null when there is none.</summary>
    internal StoredImage? FindSharpest(object subject, SKSize size)
    {
        lock (_images)
            return _images.TryGetValue((subject, size), out var scales)
                ? Use(scales.Where(image => image.IsMade).MaxBy(image => image.Scale))
                : null;
    }

    /// <summary>
    /// Makes an image of a subject. When several threads ask for the same image at once, one makes it and the others wait.
    /// </summary>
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

    /// <summary>The period of one drawing, during which the images that it uses are kept.</summary>
    public readonly struct Drawing(ImageStore store, long start) : IDisposable
    {
        public void Dispose()
        {
            lock (store._images)
                store._drawings.Remove(start);
        }
    }
}
