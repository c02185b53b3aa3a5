using System.Xml.Serialization;

namespace Kestrune.Client.UI;

/// <summary>The elements of a text map in XML.</summary>
public static class LangData
{
    /// <summary>All texts of a language.</summary>
    [XmlRoot("map")]
    public sealed class TextMap
    {
        [XmlElement("lang")]
        public Lang? Lang { get; set; }

        [XmlElement("key")]
        public List<Key> Keys { get; set; } = [];
    }

    /// <summary>The direction in which the language of the map is read.</summary>
    public sealed class Lang
    {
        [XmlAttribute("dir")]
        public string? Dir { get; set; }
    }

    /// <summary>A text with its key, and the font and size that it asks for.</summary>
    public sealed class Key
    {
        [XmlAttribute("label")]
        public string? Label { get; set; }

        [XmlAttribute("size")]
        public string? Size { get; set; }

        [XmlAttribute("font")]
        public string? Font { get; set; }

        [XmlAttribute("text")]
        public string? Text { get; set; }
    }
}
