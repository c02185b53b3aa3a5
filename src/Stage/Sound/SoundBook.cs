using System.Collections.Concurrent;
using Kestrune.Content;

namespace Kestrune.Stage;

/// <summary>
/// Finds sounds by name, as the recipes under <c>sounds/</c> and those of the features describe them. A recipe with a mistake is
/// left out and listed in <see cref="Errors"/>.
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

    /// <param name="fallback">The book that supplies the sounds that this one lacks; null for none.</param>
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

    /// <summary>The sounds that come with the game.</summary>
    public static SoundBook Shipped => TheShipped.Value;

    public IReadOnlyList<ContentException> Errors { get; }

    public IEnumerable<string> Names => _recipes.Keys;

    /// <summary>
    /// Finds a sound by its name. A recipe named <c>YOU_START_*</c> stands for all names that begin with <c>YOU_START_</c>, such
    /// as one for each language.
    /// </summary>
    public Sound? Find(string name)
    {
        if (_sounds.TryGetValue(name, out var known))
            return known;
        return RecipeOf(name) is { } recipe ? _sounds.GetOrAdd(name, new Sound(name, recipe)) : null;
    }

    /// <summary>Reads the shipped sounds on another thread, before the first one is needed.</summary>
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
