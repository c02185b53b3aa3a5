/*
 * Reads the view XML and the client's C# sources as plain text, collects the text keys that two
 * patterns capture, and fails if one of them is no label in the English text map. Keys that are
 * put together at run time escape it, and a new way of asking for a text needs its own form in a
 * pattern.
 */
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Kestrune.Content;

namespace Kestrune.Client.Tests;

/// <summary>Every text that is asked for by a key has words.</summary>
public sealed partial class TextMapTests
{
    private static readonly XElement Map = XElement.Load(Path.Combine(ContentFolder.Path, "texts/textmap_en.xml"));

    [Fact]
    public void Keys_of_views_and_code_are_in_the_map()
    {
        var known = Map.Elements("key").Select(key => (string)key.Attribute("label")!).ToHashSet();
        var views = Files("content/views", "*.xml").SelectMany(text => ViewKey().Matches(text));
        var code = Files("src/Client", "*.cs").SelectMany(text => CodeKey().Matches(text));
        var missing = views
            .Concat(code)
            .Select(match => match.Groups[1].Value)
            .Distinct()
            .Where(k => !known.Contains(k));
        Assert.Empty(missing);
    }

    private static IEnumerable<string> Files(string folder, string pattern) =>
        Directory
            .EnumerateFiles(Path.Combine(Repository.Root, folder), pattern, SearchOption.AllDirectories)
            .Select(File.ReadAllText);

    // A brace begins a value that a part of a view is given.
    [GeneratedRegex("""\b(?:key|title)="([^"{]+)"\s""")]
    private static partial Regex ViewKey();

    /// <summary>
    /// The closing quote must be followed by a comma, semicolon or bracket, so the literal is the
    /// whole key: GetText("a" + b) isn't matched.
    /// </summary>
    [GeneratedRegex("""(?:SetTextMapping\(|text\.GetText\(|string TEXT_KEY\w* = )"([^"{]+)"\)?[,;)]""")]
    private static partial Regex CodeKey();
}
