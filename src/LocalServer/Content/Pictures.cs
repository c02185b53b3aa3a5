using Kestrune.Content;

namespace Kestrune.LocalServer;

/// <summary>Pictures by the address under which clients ask for them, which stands in the table of all pictures.</summary>
internal sealed class Pictures
{
    private readonly Dictionary<string, string> _files = File.ReadLines(
            Path.Combine(ContentFolder.Path, "pictures.txt")
        )
        .Where(line => !line.StartsWith('#'))
        .Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        .Where(words => words.Length > 1)
        .ToDictionary(words => words[0], words => FileOf(words[1]));

    public string? Find(string address) => _files.GetValueOrDefault(address);

    private static string FileOf(string picture) =>
        picture.EndsWith(".svg", StringComparison.Ordinal)
            ? Path.Combine(ContentFolder.Path, "art", picture)
            : Path.Combine(ContentFolder.Path, "artwork", $"{picture}.webp");
}
