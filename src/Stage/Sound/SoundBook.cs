using System.Collections.Concurrent;
using Kestrune.Content;

namespace Kestrune.Stage;

/// <summary>
/// Sounds by name, as the recipes under <c>sounds/</c> describe them. A recipe that is wrong is left out and stands in
/// <see cref="Errors"/>.
/// </summary>
public sealed class SoundBook
{
    private static readonly Lazy<SoundBook> TheShipped = new(() =>
        new SoundBook(ContentSource.Open(ContentFolder.Path))
    );

    private readonly SoundBook? _fallback;
    private readonly Dictionary<string, Recipe> _recipes = [];
    private readonly ConcurrentDictionary<string, Sound> _sounds = new();
    private readonly Dictionary<string, Instrument> _instruments;
    private readonly RenderedSounds _rendered;

    /// <param name="fallback">Where names are looked up that this package doesn't have.</param>
    public SoundBook(ContentSource source, SoundBook? fallback = null)
    {
        _fallback = fallback;
        _rendered = fallback?._rendered ?? new RenderedSounds();
        _instruments = fallback == null ? [] : new Dictionary<string, Instrument>(fallback._instruments);
        var reader = new RecipeReader(_instruments, _recipes, _rendered, RecipeOf);
        foreach (var file in source.List("sounds").Where(f => f.EndsWith(".xml", StringComparison.Ordinal)))
            reader.Read(file, source.Read(file)!);
        foreach (var (start, file, bytes) in PackageFiles.ReadOfFeatures(source, "sounds.xml"))
            reader.Read(file, bytes, start);
        reader.Finish();
        Errors = reader.Errors;
    }

    /// <summary>The sounds that come with the program.</summary>
    public static SoundBook Shipped => TheShipped.Value;

    public IReadOnlyList<ContentException> Errors { get; }

    public IEnumerable<string> Names => _recipes.Keys;

    /// <summary>
    /// The sound of this name. A recipe whose name ends in * answers to all names that begin so, which serves sounds that
    /// are asked for by language.
    /// </summary>
    public Sound? Find(string name)
    {
        if (_sounds.TryGetValue(name, out var known))
            return known;
        return RecipeOf(name) is { } recipe ? _sounds.GetOrAdd(name, new Sound(name, recipe)) : null;
    }

    /// <summary>Reads the shipped sounds on another thread, before they are first asked for.</summary>
    internal static void OpenShipped()
    {
        if (!TheShipped.IsValueCreated)
            Task.Run(() => TheShipped.Value);
    }

    private Recipe? RecipeOf(string name)
    {
        if (_recipes.TryGetValue(name, out var recipe))
            return recipe;
        for (var end = name.LastIndexOf('_'); end > 0; end = name.LastIndexOf('_', end - 1))
            if (_recipes.TryGetValue(name[..(end + 1)] + "*", out recipe))
                return recipe;
        return _fallback?.RecipeOf(name);
    }
}
