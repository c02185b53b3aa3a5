using System.Text;
using System.Xml.Serialization;

namespace Kestrune.Client.Common;

/// <summary>The text of a bundle's button in each language, from a document in the bundle.</summary>
public sealed class BundleTextMap
{
    [XmlElement("CTA")]
    public CtaMap Cta { get; set; } = new();

    /// <summary>Reads the texts from the bundle's document; null when the bundle has none.</summary>
    public static BundleTextMap? Read(byte[]? document) =>
        document == null
            ? null
            : XMLTools.ParseXmlString<BundleTextMap>(XMLTools.EncodeAmp(Encoding.UTF8.GetString(document)));

    /// <summary>The text of the bundle's button in a language; null when there is none.</summary>
    public string? GetText(string iso) => Cta.Keys.LastOrDefault(key => key.Lang == iso)?.Text;

    /// <summary>The text of the bundle's button in all languages.</summary>
    public sealed class CtaMap
    {
        [XmlElement("key")]
        public List<Key> Keys { get; set; } = [];
    }

    /// <summary>The text of the bundle's button in one language.</summary>
    public sealed class Key
    {
        [XmlAttribute("lang")]
        public string Lang { get; set; } = "";

        [XmlAttribute("text")]
        public string Text { get; set; } = "";
    }
}
