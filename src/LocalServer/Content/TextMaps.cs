using System.Security.Cryptography;
using Kestrune.Content;

namespace Kestrune.LocalServer;

/// <summary>The texts of each language, as files that lie in the content folder.</summary>
internal sealed class TextMaps
{
    private readonly string _folder = Path.Combine(ContentFolder.Path, "texts");

    public string? Find(string iso)
    {
        var file = Path.Combine(_folder, $"textmap_{iso}.xml");
        return iso.All(char.IsAsciiLetter) && File.Exists(file) ? file : null;
    }

    /// <summary>Changes with any text. Clients keep what they loaded for months, but each version has its own address.</summary>
    public string Version()
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var file in Directory.EnumerateFiles(_folder, "*.xml").Order(StringComparer.Ordinal))
            hash.AppendData(File.ReadAllBytes(file));
        return Convert.ToHexStringLower(hash.GetHashAndReset().AsSpan(0, 6));
    }
}
