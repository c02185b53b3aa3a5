using System.Xml.Linq;

namespace Kestrune.LocalServer.Features;

/// <summary>The level at which each feature opens, as the configuration tells it to clients.</summary>
internal static class FeatureLevels
{
    private static readonly Lazy<XElement> Config = new(() =>
    {
        using var file = EmbeddedFile.Open("config.xml");
        return XElement.Load(file);
    });

    /// <summary>By the name before "MinLevel".</summary>
    public static int Of(string feature) =>
        (int?)Config.Value.Element($"{feature}MinLevel")?.Attribute("level")
        ?? throw new InvalidDataException($"config.xml has no {feature}MinLevel");
}
