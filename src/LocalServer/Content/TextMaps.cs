using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Xml.Linq;
using Kestrune.Content;

namespace Kestrune.LocalServer;

/// <summary>The texts of each language as clients fetch them. They don't change while the program runs.</summary>
internal static class TextMaps
{
    private const string English = "en";

    private static readonly ConcurrentDictionary<string, XElement?> Documents = new();

    private static readonly Lazy<string> Hash = new(ComputeHash);

    /// <summary>
    /// A hash of all texts. It is part of their address, so that clients, which keep texts for months, fetch changed texts.
    /// </summary>
    public static string Version => Hash.Value;

    /// <summary>All texts of a language, in English where a translation is missing; null for an unknown language.</summary>
    public static XElement? Find(string iso) =>
        iso.Length == 2 && iso.All(char.IsAsciiLetter) ? Documents.GetOrAdd(iso, Compose) : null;

    private static XElement? Compose(string iso)
    {
        var own = TextMap.Load(iso);
        if (own == null || iso == English)
            return own;
        var known = own.Elements("key").Select(LabelOf).ToHashSet();
        own.Add(TextMap.Load(English)!.Elements("key").Where(key => !known.Contains(LabelOf(key))));
        return own;
    }

    private static string ComputeHash()
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var file in TextMap.Files)
            hash.AppendData(File.ReadAllBytes(file));
        return Convert.ToHexStringLower(hash.GetHashAndReset().AsSpan(0, 6));
    }

    private static string? LabelOf(XElement key) => (string?)key.Attribute("label");
}
