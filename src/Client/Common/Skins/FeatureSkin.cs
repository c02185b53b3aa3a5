using System.Text;
using System.Text.Json;
using SkiaSharp;

namespace Kestrune.Client.Common;

/// <summary>The pictures, sounds and views that give a feature its look. They are shipped with the game, or downloaded.</summary>
public sealed class FeatureSkin(
    Dictionary<string, Sprite>? sprites = null,
    Dictionary<string, Sound>? sounds = null,
    Dictionary<string, Template>? viewTemplates = null,
    BundleTextMap? bundleTextMap = null,
    Dictionary<string, string>? texts = null
)
{
    private const string TextMap = "texts/BundleTextMap.txt";
    private const string Extension = ".bundle";

    /// <summary>The skin's pictures by their names, whose case doesn't matter.</summary>
    public Dictionary<string, Sprite> sprites { get; } = InAnyCase(sprites);

    public Dictionary<string, Sound> sounds { get; } = InAnyCase(sounds);

    public Dictionary<string, Template> viewTemplates { get; } = viewTemplates ?? [];

    /// <summary>The text of the skin's button in each language; null when there is none.</summary>
    public BundleTextMap? bundleTextMap { get; } = bundleTextMap;

    /// <summary>The text of each of the skin's JSON files by the file's name, such as <c>config</c>.</summary>
    public Dictionary<string, string> texts { get; } = texts ?? [];

    /// <summary>
    /// Finds a skin in a package: pictures and sounds called <c>name-…</c>, and views in the folder <c>name</c>. In the skin,
    /// they are listed without this prefix. Null when the package has none of them.
    /// </summary>
    public static FeatureSkin? Find(Package package, string name)
    {
        var skin = new FeatureSkin(
            Under(package.Pictures.Names, $"{name}-").ToDictionary(key => key, key => package.Sprite($"{name}-{key}")),
            Under(package.Sounds.Names, $"{name}-")
                .ToDictionary(key => key.Replace('-', ' '), key => package.Sounds.Find($"{name}-{key}")!),
            Under(package.Views, $"{name}/").ToDictionary(key => key, key => package.Template($"{name}/{key}")!),
            BundleTextMap.Read(package.Source.Read(TextMap)),
            package
                .Source.List($"features/{name}")
                .Where(file => file.EndsWith(".json", StringComparison.Ordinal))
                .ToDictionary(
                    file => Path.GetFileNameWithoutExtension(file),
                    file => Encoding.UTF8.GetString(package.Source.Read(file)!)
                )
        );
        return skin.sprites.Count + skin.sounds.Count + skin.viewTemplates.Count > 0 ? skin : null;
    }

    /// <summary>The name of the skin at an address: the last part of the path, without <c>.bundle</c>.</summary>
    public static string NameOf(string path)
    {
        var file = path[(path.LastIndexOf('/') + 1)..].Split('?')[0];
        return file.EndsWith(Extension, StringComparison.Ordinal) ? file[..^Extension.Length] : file;
    }

    /// <summary>
    /// Reads the colours in one of the skin's JSON files, by their names. Returns none when the file is missing or malformed.
    /// </summary>
    public IReadOnlyDictionary<string, SKColor> ReadColors(string file)
    {
        try
        {
            return JsonSerializer
                .Deserialize<Dictionary<string, string>>(texts.GetValueOrDefault(file, "{}"))!
                .ToDictionary(color => color.Key, color => Css.Color(color.Value));
        }
        catch (Exception error) when (error is JsonException or FormatException)
        {
            QuillmarLogger.Error($"{file}: {error.Message}");
            return new Dictionary<string, SKColor>();
        }
    }

    /// <summary>Adds the pictures, sounds, views and settings of another skin, but not the text of its button.</summary>
    public void AddFromAnotherSkin(FeatureSkin skin)
    {
        Add(sprites, skin.sprites);
        Add(sounds, skin.sounds);
        Add(viewTemplates, skin.viewTemplates);
        Add(texts, skin.texts);
    }

    /// <summary>Adds those pictures, sounds and views of another skin whose names this skin doesn't have yet.</summary>
    public FeatureSkin LieOver(FeatureSkin below)
    {
        Fill(sprites, below.sprites);
        Fill(sounds, below.sounds);
        Fill(viewTemplates, below.viewTemplates);
        return this;

        static void Fill<T>(Dictionary<string, T> own, Dictionary<string, T> others)
        {
            foreach (var (name, asset) in others)
                own.TryAdd(name, asset);
        }
    }

    private static Dictionary<string, T> InAnyCase<T>(Dictionary<string, T>? assets)
    {
        var all = new Dictionary<string, T>(StringComparer.OrdinalIgnoreCase);
        Add(all, assets ?? []);
        return all;
    }

    private static void Add<T>(Dictionary<string, T> own, Dictionary<string, T> others)
    {
        foreach (var (name, asset) in others)
            if (!own.TryAdd(name, asset))
                QuillmarLogger.Error($"object with the name of {name} of type {typeof(T).Name} already exist");
    }

    private static IEnumerable<string> Under(IEnumerable<string> names, string start) =>
        names.Where(name => name.StartsWith(start, StringComparison.Ordinal)).Select(name => name[start.Length..]);
}
