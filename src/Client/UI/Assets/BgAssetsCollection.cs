using Kestrune.Content;

namespace Kestrune.Client.UI;

/// <summary>The client's assets: the shipped content, and the templates of the views in it.</summary>
public sealed class BgAssetsCollection
{
    private static readonly Lazy<Package> Shipped = new(() => new Package(ContentSource.Open(ContentFolder.Path)));

    static BgAssetsCollection()
    {
        ViewWords.Register();
        SpriteSheets.Default = new ShippedSprites(shipped);
    }

    /// <summary>The content that is shipped with the program. It never changes, so all clients in a process share it.</summary>
    public static Package shipped => Shipped.Value;

    public Package content => shipped;

    public ViewTemplateRegistry templates { get; } = new();

    /// <summary>The shipped texts of each language, by its code.</summary>
    public IReadOnlyDictionary<string, TextFileRef> langs { get; } =
        TextModel.languages.Keys.ToDictionary(iso => iso, TextFileRef (iso) => new LangRef(iso));

    /// <summary>Whether missing sounds are reported as errors.</summary>
    public bool notifyOnEmptyAudio { get; set; } = true;

    public Sound? GetAudio(string name)
    {
        var sound = Scene.Current.System<Sounds>().Book.Find(name);
        if (sound == null && notifyOnEmptyAudio)
            Bg.ReportError($"no audio clip found at:{name}");
        return sound;
    }

    /// <summary>Renders a sound, so that it begins at once when it is played. Resolves with null when there is no such sound.</summary>
    public async IPromise<Sound?> GetAudioAsync(string name)
    {
        try
        {
            var sound =
                Scene.Current.System<Sounds>().Book.Find(name) ?? throw new FileNotFoundException("there is no recipe");
            await sound.Prepare();
            return sound;
        }
        catch (Exception error)
        {
            if (notifyOnEmptyAudio)
                Bg.ReportError($"audio clip load failed at:{name} with error:{error.Message}");
            return null;
        }
    }

    public TextFileRef? GetLangRef(BgLang lang) => langs.GetValueOrDefault(lang.iso);
}

/// <summary>Holds the client's assets in the scene.</summary>
public sealed class BgAssets : Component
{
    public BgAssetsCollection assets { get; } = new();
}
