using System.Xml.Linq;

namespace Kestrune.Content;

/// <summary>The shipped texts: a file for each part of the game and for each feature, with all languages side by side.</summary>
public static class TextMap
{
    /// <summary>The files that hold the texts.</summary>
    public static IEnumerable<string> Files =>
        Directory
            .EnumerateFiles(Path.Combine(ContentFolder.Path, "texts"))
            .Order(StringComparer.Ordinal)
            .Concat(ContentFolder.Features.Select(feature => Path.Combine(feature, "texts.xml")).Where(File.Exists));

    /// <summary>The texts that are shown while the program starts, by their English words; the rest is loaded later.</summary>
    public static IReadOnlyDictionary<string, string> LoadFirst(string iso) =>
        XElement
            .Load(Path.Combine(ContentFolder.Path, "texts", "start.xml"))
            .Elements("key")
            .Where(key => key.Attribute(iso) != null)
            .ToDictionary(key => key.Attribute("label")!.Value, key => key.Attribute(iso)!.Value);

    /// <summary>Loads all texts of a language in the form that clients read; null for a language that isn't supported.</summary>
    /// <param name="iso">The language's two-letter code.</param>
    public static XElement? Load(string iso)
    {
        if (iso.Length != 2 || !iso.All(char.IsAsciiLetter))
            return null;
        var keys = Files
            .SelectMany(file => XElement.Load(file).Elements("key"))
            .Where(key => key.Attribute(iso) != null)
            .Select(key => new XElement("key", key.Attribute("label"), new XAttribute("text", key.Attribute(iso)!.Value)))
            .ToList();
        var direction = iso is "ar" or "he" ? "rtl" : "ltr";
        return keys.Count == 0 ? null : new XElement("map", new XElement("lang", new XAttribute("dir", direction)), keys);
    }
}
