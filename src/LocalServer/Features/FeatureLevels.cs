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

    /// <summary>The level at which a feature opens; one that nobody reaches if the feature is switched off.</summary>
    /// <param name="feature">The feature's name in config.xml, without "MinLevel".</param>
    public static int Of(string feature) =>
        IsOff(feature)
            ? int.MaxValue
            : (int?)Config.Value.Element($"{feature}MinLevel")?.Attribute("level")
                ?? throw new InvalidDataException($"config.xml has no {feature}MinLevel");

    private static bool IsOff(string feature) =>
        Config
            .Value.Elements()
            .Any(element =>
                element.Name.LocalName.Equals($"is{feature}Active", StringComparison.OrdinalIgnoreCase)
                && (int?)element.Attribute("sts") == 0
            );
}
