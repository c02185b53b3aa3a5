using System.Xml.Serialization;

namespace Kestrune.Client.Core;

/// <summary>
/// The description of a sheet of pictures as its file has it:
/// <c>&lt;TextureAtlas width="64" height="32"&gt;&lt;SubTexture name="jar" x="0" y="0" width="32" height="32" /&gt;…</c>
/// </summary>
public static class TextureAtlasData
{
    /// <summary>The root of the description: the size of the sheet, and its pictures.</summary>
    [XmlRoot("TextureAtlas")]
    public sealed class TextureAtlas
    {
        [XmlAttribute("height")]
        public string Height { get; set; } = "";

        [XmlAttribute("width")]
        public string Width { get; set; } = "";

        /// <summary>
        /// The name of the sheet's file. It is ignored, since the sheet's address differs from the description's only in the
        /// extension.
        /// </summary>
        [XmlAttribute("imagePath")]
        public string? ImagePath { get; set; }

        [XmlElement("SubTexture")]
        public List<SubTexture> SubTextures { get; set; } = [];
    }

    /// <summary>A picture in the sheet: its name and its rectangle.</summary>
    public sealed class SubTexture
    {
        [XmlAttribute("height")]
        public string Height { get; set; } = "";

        [XmlAttribute("width")]
        public string Width { get; set; } = "";

        [XmlAttribute("x")]
        public string X { get; set; } = "";

        /// <summary>The pixels between the top of the sheet and the picture.</summary>
        [XmlAttribute("y")]
        public string Y { get; set; } = "";

        /// <summary>The name of the picture, with or without folders before it.</summary>
        [XmlAttribute("name")]
        public string Name { get; set; } = "";

        [XmlAttribute("rotated")]
        public string? Rotated { get; set; }
    }
}
