using System.Xml.Linq;

namespace Kestrune.Content;

/// <summary>The shipped texts of a language: its own file, and what the features have in it.</summary>
public static class TextMap
{
    /// <summary>All in which texts stand.</summary>
    public static IEnumerable<string> Files =>
        Directory
            .EnumerateFiles(Path.Combine(ContentFolder.Path, "texts"))
            .Order(StringComparer.Ordinal)
            .Concat(ContentFolder.Features.Select(FileOf).Where(File.Exists));

    /// <summary>None for a language that isn't spoken here.</summary>
    /// <param name="file">Its name ends in the two letters that the features' texts have for the language.</param>
    public static XElement? Load(string file)
    {
        var path = Path.Combine(ContentFolder.Path, file);
        if (!File.Exists(path))
            return null;
        var map = XElement.Load(path);
        var iso = Path.GetFileNameWithoutExtension(file)[^2..];
        foreach (var key in ContentFolder.Features.SelectMany(TextsOf))
            if (key.Attribute(iso) is { } text)
                map.Add(new XElement("key", key.Attribute("label"), new XAttribute("text", text.Value)));
        return map;
    }

    private static IEnumerable<XElement> TextsOf(string feature)
    {
        var file = FileOf(feature);
        return File.Exists(file) ? XElement.Load(file).Elements("key") : [];
    }

    private static string FileOf(string feature) => Path.Combine(feature, "texts.xml");
}
