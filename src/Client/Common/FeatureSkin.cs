namespace Kestrune.Client.Common;

/// <summary>The looks and sounds of a feature, by their names; they arrive with the feature's own content.</summary>
public sealed class FeatureSkin(
    Dictionary<string, Sprite>? sprites = null,
    Dictionary<string, Sound>? sounds = null,
    Dictionary<string, Template>? viewTemplates = null
)
{
    public Dictionary<string, Sprite> sprites { get; } = sprites ?? [];

    public Dictionary<string, Sound> sounds { get; } = sounds ?? [];

    public Dictionary<string, Template> viewTemplates { get; } = viewTemplates ?? [];
}
