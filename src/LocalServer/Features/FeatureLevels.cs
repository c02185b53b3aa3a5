using System.Xml.Linq;

namespace Kestrune.LocalServer.Features;

/// <summary>The level at which each feature opens, read from the configuration that clients get.</summary>
internal static class FeatureLevels
{
    private static readonly Lazy<XElement> Config = new(() =>
    {
        using var file = EmbeddedFile.Open("config.xml");
        return XElement.Load(file);
    });

    /// <summary>The level at which a feature opens.</summary>
    /// <param name="feature">The feature's name in config.xml, without "MinLevel".</param>
    public static int Of(string feature) =>
        (int?)Config.Value.Element($"{feature}MinLevel")?.Attribute("level")
        ?? throw new InvalidDataException($"config.xml has no {feature}MinLevel");
}
