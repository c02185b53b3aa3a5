using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// The pictures of a package by name. A drawing is named after its file (see <see cref="PackageFiles"/>), and a flag after its
/// country's two letters: <c>flag-pt</c>. The tables, <c>pictures.txt</c>, name all other pictures, and can give a drawing more
/// names.
/// </summary>
public sealed partial class Pictures : IDisposable
{
    private readonly ContentSource _source;
    private readonly Pictures? _fallback;
    private readonly Dictionary<string, string> _files = [];
    private readonly ConcurrentDictionary<string, Lazy<Artwork>> _artwork = new();
    private Task _reading = Task.CompletedTask;

    /// <param name="fallback">Supplies the pictures that this package doesn't have.</param>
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

    /// <summary>The natural size of a picture; empty when there is none of that name.</summary>
    public SKSize SizeOf(string name) => Find(name)?.Size ?? default;

    /// <summary>The rectangle around all but the faintest pixels of a picture, as fractions of its width and height.</summary>
    public SKRect OutlineOf(string name) => Find(name)?.Outline ?? new SKRect(0, 0, 1, 1);

    /// <summary>A picture at exactly this size in pixels; null when there is none of that name or the size is empty.</summary>
    public SKImage? Get(string name, SKSizeI pixels)
    {
        if (!_files.ContainsKey(name))
            return _fallback?.Get(name, pixels);
        return pixels.Width <= 0 || pixels.Height <= 0 ? null : Find(name)?.At(pixels);
    }

    /// <summary>Reads a picture on another thread, after those requested before, so that it can be shown without delay.</summary>
    public void Prepare(string name)
    {
        if (!_files.ContainsKey(name))
            _fallback?.Prepare(name);
        else if (!_artwork.ContainsKey(name))
            lock (_files)
                _reading = _reading.ContinueWith(_ => Find(name), TaskScheduler.Default);
    }

    /// <summary>Reads all pictures of this package, to find those that are damaged.</summary>
    /// <exception cref="ContentException">A picture is damaged or missing.</exception>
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

    /// <summary>
    /// Matches the files of flags: a country's two letters are written as two code points that are used only for this.
    /// </summary>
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
