/*
 * Compares the text maps of the languages with the English one and with the keys that views and
 * code name. Load turns a language into pairs of label and text, and the English pairs decide
 * which labels, places for values and capitals are expected. Two regular expressions find the keys
 * in C# source and the labels whose texts must differ from each other. Most tests gather what is
 * wrong into a list and expect it to be empty, so that a failure names the labels, keys or texts
 * concerned.
 */
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Kestrune.Content;

namespace Kestrune.Client.Tests;

/// <summary>Checks the texts of all languages: none twice, none missing, and each translation with all places for values.</summary>
public sealed partial class TextMapTests
{
    public static TheoryData<string> Languages => [.. TextModel.languages.Keys];

    [Theory]
    [MemberData(nameof(Languages))]
    public void A_language_has_every_text_once_and_with_the_places_of_the_english_one(string iso)
    {
        // Without DistinctBy, a label that stands twice in English would make ToDictionary throw
        // before the test could report it.
        var english = Load("en").DistinctBy(key => key.Label).ToDictionary(key => key.Label, key => key.Text);
        var texts = Load(iso);

        var twice = texts.CountBy(key => key.Label).Where(count => count.Value > 1).Select(count => count.Key);
        // A label that English lacks is passed over, as there is nothing to compare it with.
        var broken = texts
            .Where(key => english.TryGetValue(key.Label, out var text) && Places(key.Text) != Places(text))
            .Select(key => key.Label);
        // An empty English text needs no translation. For the others only the label is looked for,
        // so a translation that is itself empty doesn't count as missing.
        var missing = english
            .Where(key => key.Value != "")
            .Select(key => key.Key)
            .Except(texts.Select(key => key.Label));

        Assert.Equal([], twice.Concat(broken).Concat(missing));
    }

    [Theory]
    [MemberData(nameof(Languages))]
    public void Titles_and_buttons_are_in_capitals_in_every_language(string iso)
    {
        var capitals = Load("en").Where(key => IsInCapitals(key.Text)).Select(key => key.Label).ToHashSet();
        var mixed = Load(iso).Where(key => capitals.Contains(key.Label) && key.Text.Any(char.IsLower));
        Assert.Equal([], mixed.Select(key => $"{key.Label}: {key.Text}"));

        // A text needs at least two letters to count, so a single capital such as "A" sets no rule
        // for the translations. Letters without case pass, since only lower-case ones are refused.
        static bool IsInCapitals(string text) => text.Count(char.IsLetter) > 1 && !text.Any(char.IsLower);
    }

    /// <summary>
    /// Names that differ only in case count as the same, and only labels that KeyOfName matches are
    /// compared.
    /// </summary>
    [Theory]
    [MemberData(nameof(Languages))]
    public void No_two_events_offers_or_stickers_have_the_same_name(string iso) =>
        Assert.Equal(
            [],
            Load(iso)
                .Where(key => KeyOfName().IsMatch(key.Label))
                .CountBy(key => key.Text, StringComparer.CurrentCultureIgnoreCase)
                .Where(count => count.Value > 1)
                .Select(count => count.Key)
        );

    [Fact]
    public void The_shipped_texts_can_be_had_as_the_map_of_a_language() =>
        Assert.Equal(
            "SPIELEN",
            TextModel.Read(new BgAssetsCollection().GetLangRef(BgLang.German)!.Get()!)["table play"].text
        );

    [Fact]
    public void Every_text_that_a_view_names_is_there()
    {
        var known = Load("en").Select(key => key.Label).ToHashSet();
        // Elements without a key or with an empty one are skipped, and so are keys with a "{",
        // which aren't plain labels that could be looked up.
        var missing = Directory
            .EnumerateFiles(ContentFolder.Path, "*.xml", SearchOption.AllDirectories)
            .SelectMany(file => XElement.Load(file).DescendantsAndSelf())
            .Select(element => (string?)element.Attribute("key"))
            .Where(key => key is { Length: > 0 } && !key.Contains('{') && !known.Contains(key));

        Assert.Equal([], missing.Distinct());
    }

    /// <summary>Translations that stand behind a key's end belong to no key, and nobody would read them.</summary>
    [Fact]
    public void No_translation_stands_outside_of_a_key()
    {
        // Only text directly beneath a "texts" root is looked at; Trim leaves nothing of line
        // breaks and indentation.
        var loose = Directory
            .EnumerateFiles(ContentFolder.Path, "*.xml", SearchOption.AllDirectories)
            .Select(XElement.Load)
            .Where(root => root.Name == "texts")
            .SelectMany(root => root.Nodes().OfType<XText>())
            .Select(text => text.Value.Trim())
            .Where(text => text != "");

        Assert.Equal([], loose);
    }

    [Fact]
    public void Every_text_that_code_names_is_there()
    {
        var known = Load("en").Select(key => key.Label).ToHashSet();
        var missing = Directory
            .EnumerateFiles(Path.Combine(Repository.Root, "src/Client"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => KeyInCode().Matches(File.ReadAllText(file)))
            .Select(match => match.Groups[1].Value)
            .Where(key => !known.Contains(key));

        Assert.Equal([], missing.Distinct());
    }

    /// <summary>
    /// A language without a map gives an empty list, so its texts are reported as missing instead
    /// of ending the test with a null reference.
    /// </summary>
    private static List<(string Label, string Text)> Load(string iso) =>
        [
            .. TextMap
                .Load(iso)
                ?.Elements("key")
                .Select(key => ((string)key.Attribute("label")!, (string)key.Attribute("text")!))
                ?? [],
        ];

    /// <summary>
    /// Splitting gives one part more than there are places: "{-} of {-}" gives 3 and a text without
    /// places 1. The surplus doesn't matter, as both texts are counted alike.
    /// </summary>
    private static int Places(string text) => text.Split("{-}").Length;

    /// <summary>
    /// Group 1 is the key. It must be a whole literal, followed by a comma, semicolon or closing
    /// bracket, so a key that is put together with "+" or holds a "{" isn't matched and isn't
    /// checked.
    /// </summary>
    [GeneratedRegex("""(?:SetTextMapping\(|text\.GetText\(|string TEXT_KEY\w* = )"([^"{]+)"\)?[,;)]""")]
    private static partial Regex KeyInCode();

    /// <summary>
    /// The anchors differ: "banner " and "album card " must begin a label, " lobby name" must end
    /// it.
    /// </summary>
    [GeneratedRegex("^banner | lobby name$|^album card ")]
    private static partial Regex KeyOfName();
}
