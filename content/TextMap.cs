using System.Xml.Linq;

namespace Kestrune.Content;

/// <summary>The shipped texts: all languages side by side, in a file for each room and each feature.</summary>
public static class TextMap
{
    /// <summary>All in which texts stand.</summary>
    public static IEnumerable<string> Files =>
        Directory
            .EnumerateFiles(Path.Combine(ContentFolder.Path, "texts"))
            .Order(StringComparer.Ordinal)
            .Concat(ContentFolder.Features.Select(feature => Path.Combine(feature, "texts.xml")).Where(File.Exists));

    /// <summary>What is read while the program starts, by the English words: the other texts come later.</summary>
    public static IReadOnlyDictionary<string, string> LoadFirst(string iso) =>
        XElement
            .Load(Path.Combine(ContentFolder.Path, "texts", "start.xml"))
            .Elements("key")
            .Where(key => key.Attribute(iso) != null)
            .ToDictionary(key => key.Attribute("label")!.Value, key => key.Attribute(iso)!.Value);

    /// <summary>The texts of a language as clients read them; none for a language that isn't spoken here.</summary>
    /// <param name="iso">Its two letters.</param>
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
