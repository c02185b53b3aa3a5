using System.Security.Cryptography;
using System.Xml.Linq;
using Kestrune.Content;

namespace Kestrune.LocalServer;

/// <summary>The texts of each language, as clients ask for them.</summary>
internal sealed class TextMaps
{
    private const string English = "en";

    /// <summary>All texts of a language, in English where it has none; null for an unknown language.</summary>
    public XElement? Find(string iso)
    {
        if (!iso.All(char.IsAsciiLetter) || TextMap.Load(iso) is not { } own)
            return null;
        if (iso == English)
            return own;
        var known = own.Elements("key").Select(LabelOf).ToHashSet();
        own.Add(TextMap.Load(English)!.Elements("key").Where(key => !known.Contains(LabelOf(key))));
        return own;
    }

    /// <summary>Changes with any text. Clients keep what they loaded for months, but each version has its own address.</summary>
    public static string Version()
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var file in TextMap.Files)
            hash.AppendData(File.ReadAllBytes(file));
        return Convert.ToHexStringLower(hash.GetHashAndReset().AsSpan(0, 6));
    }

    private static string? LabelOf(XElement key) => (string?)key.Attribute("label");
}
