using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Pictures by name. Names stand in one table, <c>pictures.txt</c>; a file
/// under <c>art/</c> that no line names goes by its own name, and a country's flag by its letters: <c>flag-pt</c>. What a feature names
/// and doesn't have itself is one of the drawings that all share; <c>snakes/icon.svg</c> is one of another feature's.
/// </summary>
public sealed partial class Pictures : IDisposable
{
    private readonly ContentSource _source;
    private readonly Pictures? _fallback;
    private readonly Dictionary<string, string> _files = [];
    private readonly ConcurrentDictionary<string, Lazy<Artwork>> _artwork = new();
    private Task _reading = Task.CompletedTask;

    /// <param name="fallback">Where names are looked up that this package doesn't have.</param>
    public Pictures(ContentSource source, Pictures? fallback = null)
    {
        _source = source;
        _fallback = fallback;
        foreach (var (name, file) in PackageFiles.Art(source))
            _files[name] = file;
        foreach (var file in source.List("artwork"))
            if (FlagFile().Match(file) is { Success: true } flag)
                _files[$"flag-{Letter(flag.Groups[1])}{Letter(flag.Groups[2])}"] = file;
        foreach (var (start, file, bytes) in PackageFiles.Read(source, "pictures.txt"))
            ReadTable(start, file, bytes);
    }

    public IEnumerable<string> Names => _files.Keys.Union(_fallback?.Names ?? []);

    public bool Has(string name) => _files.ContainsKey(name) || (_fallback?.Has(name) ?? false);

    /// <summary>The size in which the picture was drawn; only its proportions matter to most callers.</summary>
    public SKSize SizeOf(string name) => Find(name)?.Size ?? default;

    /// <summary>What of the picture is not empty, as shares of its width and height.</summary>
    public SKRect OutlineOf(string name) => Find(name)?.Outline ?? new SKRect(0, 0, 1, 1);

    /// <summary>The picture at exactly this size in pixels; null when there is none of that name.</summary>
    public SKImage? Get(string name, SKSizeI pixels)
    {
        if (!_files.ContainsKey(name))
            return _fallback?.Get(name, pixels);
        return pixels.Width <= 0 || pixels.Height <= 0 ? null : Find(name)?.At(pixels);
    }

    /// <summary>Reads a picture on another thread, after those that were asked for before, so that showing it first costs nothing.</summary>
    public void Prepare(string name)
    {
        if (!_files.ContainsKey(name))
            _fallback?.Prepare(name);
        else if (!_artwork.ContainsKey(name))
            lock (_files)
                _reading = _reading.ContinueWith(_ => Find(name), TaskScheduler.Default);
    }

    /// <summary>Reads those of this package itself.</summary>
    /// <exception cref="ContentException">One of them is damaged or missing.</exception>
    internal void ReadAll()
    {
        foreach (var name in _files.Keys)
            Find(name);
    }

    public void Dispose()
    {
        foreach (var artwork in _artwork.Values)
            if (artwork.IsValueCreated)
                ImageStore.Shared.Forget(artwork.Value);
    }

    /// <summary>Flags are named by the codes of two letters that exist for nothing else.</summary>
    [GeneratedRegex("^artwork/1f1(e[6-9a-f]|f[0-9a-f])-1f1(e[6-9a-f]|f[0-9a-f])[.]webp$")]
    private static partial Regex FlagFile();

    private static char Letter(Group code) => (char)('a' + Convert.ToInt32(code.Value, 16) - 0xe6);

    private Artwork? Find(string name)
    {
        if (!_files.TryGetValue(name, out var file))
            return _fallback?.Find(name);
        return _artwork
            .GetOrAdd(
                name,
                _ => new Lazy<Artwork>(() =>
                    Artwork.Load(file, _source.Read(file) ?? throw new ContentException(file, 0, "the file is missing"))
                )
            )
            .Value;
    }

    private void ReadTable(string start, string file, byte[] bytes)
    {
        var number = 0;
        foreach (var line in System.Text.Encoding.UTF8.GetString(bytes).Split('\n'))
        {
            number++;
            if (line.TrimStart().StartsWith('#') || string.IsNullOrWhiteSpace(line))
                continue;
            var words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length < 2)
                throw new ContentException(file, number, "a line needs a name and a file");
            var isOwn = _files.ContainsKey(start + Path.GetFileNameWithoutExtension(words[1]));
            _files[start + words[0]] =
                !words[1].EndsWith(".svg", StringComparison.Ordinal) ? $"artwork/{words[1]}.webp"
                : words[1].Split('/') is [var feature, var drawing] ? $"features/{feature}/art/{drawing}"
                : $"{(isOwn ? file[..^"pictures.txt".Length] : "")}art/{words[1]}";
        }
    }
}
