using System.Text;
using System.Text.Json;
using System.Xml.Linq;

namespace Kestrune.Release;

/// <summary>Collects the licences of everything that a release contains in one text.</summary>
/// <param name="knownTexts">A folder with the texts of well-known licences, for the many packages that only name theirs.</param>
internal sealed class Licences(string knownTexts)
{
    private const string OwnersPlace = "Copyright (c) <year> <copyright holders>";

    /// <param name="folder">
    /// A folder with one folder for each package, which holds the package's description, its licence, or both.
    /// </param>
    public string Gather(string folder)
    {
        var packages = Directory
            .EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .GroupBy(file => Path.GetDirectoryName(file)!)
            .OrderBy(package => package.Key, StringComparer.OrdinalIgnoreCase);
        // Many packages share a licence, whose text is then written only once.
        var users = new Dictionary<string, List<string>>();
        foreach (var package in packages)
        foreach (var text in TextsOf(package))
        {
            if (!users.TryGetValue(text, out var names))
                users[text] = names = [];
            names.Add(Path.GetRelativePath(folder, package.Key).Replace('\\', '/'));
        }
        var all = new StringBuilder("Kestrune Backgammon contains the work of others, under these licences.\n");
        foreach (var (text, names) in users)
            all.Append($"\n{new string('=', 80)}\n{string.Join('\n', names)}\n{new string('=', 80)}\n\n{text}\n");
        return all.ToString();
    }

    private IEnumerable<string> TextsOf(IEnumerable<string> files)
    {
        var texts = files.Where(file => Path.GetExtension(file) is not (".nuspec" or ".json")).Order().ToArray();
        if (!texts.Any(file => Path.GetFileName(file).StartsWith("LICENSE", StringComparison.OrdinalIgnoreCase)))
            yield return KnownText(files.First(file => Path.GetExtension(file) is ".nuspec" or ".json"));
        foreach (var file in texts)
            yield return File.ReadAllText(file).ReplaceLineEndings("\n").Trim();
    }

    /// <param name="description">The package's own description, which names its licence and its authors.</param>
    private string KnownText(string description)
    {
        var (licence, owner) = Path.GetExtension(description) == ".json" ? ReadJson(description) : ReadXml(description);
        using var known = JsonDocument.Parse(File.ReadAllText(Path.Combine(knownTexts, $"{licence}.json")));
        var text = known.RootElement.GetProperty("licenseText").GetString()!.Trim();
        return text.Contains(OwnersPlace) ? text.Replace(OwnersPlace, owner) : $"{owner}\n\n{text}";
    }

    private static (string Licence, string Owner) ReadJson(string file)
    {
        using var package = JsonDocument.Parse(File.ReadAllText(file));
        string Read(string name) => package.RootElement.GetProperty(name).GetString()!;
        return (Read("license"), $"{Read("description")}\nCopyright (c) {Read("author")}");
    }

    private static (string Licence, string Owner) ReadXml(string file)
    {
        var package = XDocument
            .Load(file)
            .Descendants()
            .ToLookup(element => element.Name.LocalName, element => element.Value);
        var owner = package["copyright"].FirstOrDefault() ?? $"Copyright (c) {package["authors"].First()}";
        return (package["license"].First(), owner);
    }
}
