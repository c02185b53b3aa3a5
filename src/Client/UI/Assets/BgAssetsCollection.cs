using Kestrune.Content;

namespace Kestrune.Client.UI;

/// <summary>All that is shown and heard: the shipped content, and the templates of the views in it.</summary>
public sealed class BgAssetsCollection
{
    private static readonly Lazy<Package> Shipped = new(() => new Package(ContentSource.Open(ContentFolder.Path)));

    static BgAssetsCollection()
    {
        ViewWords.Register();
        SpriteSheets.Default = new ShippedSprites(shipped);
    }

    /// <summary>The content that came with the program; it never changes, so all clients of a process share it.</summary>
    public static Package shipped => Shipped.Value;

    public Package content { get; set; } = shipped;

    public ViewTemplateRegistry templates { get; } = new();

    /// <summary>The texts of each language that are shipped.</summary>
    public IReadOnlyDictionary<string, TextFileRef> langs { get; } =
        TextModel.languages.Keys.ToDictionary(iso => iso, TextFileRef (iso) => new LangRef(iso));

    /// <summary>Whether a sound that isn't there is reported.</summary>
    public bool notifyOnEmptyAudio { get; set; } = true;

    public Sound? GetAudio(string name)
    {
        var sound = Scene.Current.System<Sounds>().Book.Find(name);
        if (sound == null && notifyOnEmptyAudio)
            Bg.ReportError($"no audio clip found at:{name}");
        return sound;
    }

    public TextFileRef? GetLangRef(BgLang lang) => langs.GetValueOrDefault(lang.iso);
}

/// <summary>Carries the collection in the scene.</summary>
public sealed class BgAssets : Component
{
    public BgAssetsCollection assets { get; } = new();
}
