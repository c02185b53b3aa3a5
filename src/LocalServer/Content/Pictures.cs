/*
 * Looks up the file behind a picture's name in a dictionary that is filled once, on construction,
 * from the "pictures.txt" of each feature folder and of the content folder itself.
 */
using Kestrune.Content;

namespace Kestrune.LocalServer;

/// <summary>
/// Finds pictures by the names under which clients ask for them. For a picture of a feature, this name begins with the
/// feature's name.
/// </summary>
internal sealed class Pictures
{
    /// <summary>
    /// A name that occurs twice makes ToDictionary throw, so names must be unique across the
    /// tables, prefixes included.
    /// </summary>
    private readonly Dictionary<string, string> _files = ContentFolder
        .Features.SelectMany(folder => Read(folder, $"{Path.GetFileName(folder)}-"))
        .Concat(Read(ContentFolder.Path, ""))
        .ToDictionary();

    public IEnumerable<string> Names => _files.Keys;

    public string? Find(string address) => _files.GetValueOrDefault(address);

    private static IEnumerable<KeyValuePair<string, string>> Read(string folder, string start)
    {
        var table = Path.Combine(folder, "pictures.txt");
        return !File.Exists(table)
            ? []
            : File.ReadLines(table)
                .Where(line => !line.StartsWith('#'))
                .Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                .Where(words => words.Length > 1)
                .Select(words => KeyValuePair.Create(start + words[0], FileOf(folder, words[1])));
    }

    /// <summary>
    /// A name without ".svg" leads to the shared artwork. With "x/y.svg" the drawing "y.svg" comes
    /// from feature "x"; without exactly one slash, it comes from the table's own folder.
    /// </summary>
    private static string FileOf(string folder, string picture) =>
        !picture.EndsWith(".svg", StringComparison.Ordinal)
            ? Path.Combine(ContentFolder.Path, "artwork", $"{picture}.webp")
        : picture.Split('/') is [var feature, var drawing]
            ? Path.Combine(ContentFolder.Path, "features", feature, "art", drawing)
        : Path.Combine(folder, "art", picture);
}
