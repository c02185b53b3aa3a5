namespace Kestrune.Client.Common;

/// <summary>The looks and sounds of a feature, by their names; they lie in the shipped content or arrive later.</summary>
public sealed class FeatureSkin(
    Dictionary<string, Sprite>? sprites = null,
    Dictionary<string, Sound>? sounds = null,
    Dictionary<string, Template>? viewTemplates = null
)
{
    public Dictionary<string, Sprite> sprites { get; } = sprites ?? [];

    public Dictionary<string, Sound> sounds { get; } = sounds ?? [];

    public Dictionary<string, Template> viewTemplates { get; } = viewTemplates ?? [];

    /// <summary>
    /// The skin of this name in a package: pictures and sounds called <c>name-…</c>, and the views in the folder <c>name</c>.
    /// Each is known by the rest of its name, in which a sound has blanks for dashes. None when there is nothing of it.
    /// </summary>
    public static FeatureSkin? Find(Package package, string name)
    {
        var skin = new FeatureSkin(
            Under(package.Pictures.Names, $"{name}-").ToDictionary(key => key, key => package.Sprite($"{name}-{key}")),
            Under(package.Sounds.Names, $"{name}-")
                .ToDictionary(key => key.Replace('-', ' '), key => package.Sounds.Find($"{name}-{key}")!),
            Under(package.Views, $"{name}/").ToDictionary(key => key, key => package.Template($"{name}/{key}")!)
        );
        return skin.sprites.Count + skin.sounds.Count + skin.viewTemplates.Count > 0 ? skin : null;
    }

    private static IEnumerable<string> Under(IEnumerable<string> names, string start) =>
        names.Where(name => name.StartsWith(start, StringComparison.Ordinal)).Select(name => name[start.Length..]);
}
