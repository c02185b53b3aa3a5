using System.Xml.Serialization;

namespace Kestrune.Client.UI;

/// <summary>Reads text maps from XML.</summary>
public static class LangData
{
    [XmlRoot("map")]
    public sealed class TextMap
    {
        [XmlElement("lang")]
        public Lang? Lang { get; set; }

        [XmlElement("key")]
        public List<Key> Keys { get; set; } = [];
    }

    public sealed class Lang
    {
        [XmlAttribute("dir")]
        public string? Dir { get; set; }
    }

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
