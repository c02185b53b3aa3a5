/*
 * Compares the results of pure text tools with fixed examples; no stage is needed, as nothing here
 * depends on a scene or on time. The XML part cleans a raw string and reads another into the
 * nested Sample. The rest covers cutting and parsing strings, the short forms of amounts, and the
 * table of names.
 */
namespace Kestrune.Client.Tests;

/// <summary>Tools for XML, strings, prices, and names of countries.</summary>
public sealed class TextTests
{
    /// <summary>
    /// Only a bare &amp; is escaped, while entities already there stay as they are. The byte order
    /// mark, white space around the text and anything before the first tag are dropped, so
    /// &amp;#65; disappears.
    /// </summary>
    [Theory]
    [InlineData("a & b &amp; c &lt;", "a &amp; b &amp; c &lt;")]
    [InlineData("\uFEFF <a>x</a>\n", "<a>x</a>")]
    [InlineData("&#65;<a/>", "<a/>")]
    [InlineData("", "")]
    public void Xml_is_cleaned(string raw, string expected) => Assert.Equal(expected, XMLTools.EncodeAmp(raw));

    [Fact]
    public void Xml_is_read_into_objects_and_may_not_name_files()
    {
        QuillmarLogger.WritesToConsole = false;
        Assert.Equal("x", XMLTools.ParseXmlString<Sample>("<Sample><name>x</name></Sample>").name);
        // The entity would put a file's content into the name. Reading must fail instead of
        // filling it in.
        Assert.Throws<InvalidOperationException>(() =>
            XMLTools.ParseXmlString<Sample>(
                "<!DOCTYPE Sample [<!ENTITY f SYSTEM 'file:///etc/hostname'>]><Sample><name>&f;</name></Sample>"
            )
        );
    }

    [Fact]
    public void Strings_are_cut_and_read()
    {
        Assert.Equal("bcde", "abcdef".Slice(1, -1));
        // The die takes two UTF-16 units, so a cut at 2 would split it. The result stops at a, one
        // shorter than allowed.
        Assert.Equal(("abc", "ab", "a"), ("abc".Max(10), "abc".Max(2), "a\U0001F3B2b".Max(2)));
        // The limit doesn't count the added ellipsis, and a space left at the cut is removed: "ab
        // cd" cut at 3 is "ab ", which becomes "ab…".
        Assert.Equal(("abc", "ab…", "ab…"), ("abc".Shorten(3), "abc".Shorten(2), "ab cd".Shorten(3)));
        // 2 × 1023 = 2046, which leaves 454 for the last part.
        Assert.Equal([1023, 1023, 454], new string('x', 2500).Divide(1023).Select(p => p.Length));
        var nothing = "".Divide(3);
        // Divide is lazy: the call on an empty string succeeds, and the exception comes when the
        // parts are first asked for.
        Assert.Throws<ArgumentException>(() => nothing.Any());
        Assert.Equal(-42, " -42 ".ToInt());
        Assert.Throws<FormatException>(() => "4.0".ToInt());
        Assert.Equal((7, 1.5f), ("x".ToIntOrDefault(7), "1.5".ToFloat()));
        Assert.Equal(("0xFF", "0xFFFFFFFF"), (255.ToHex(), (-1).ToHex()));
        Assert.Equal(
            ("DailyBonusReady", "A"),
            (GeneralUtilities.ToTermFormat("DAILY_BONUS_READY"), GeneralUtilities.ToTermFormat("A_"))
        );
    }

    /// <summary>
    /// The two forms part ways at 12345, where a price is still written in full and a buy-in is
    /// already shortened. 999999 rounds to 1000 thousand and stays in K, since the unit is chosen
    /// before rounding.
    /// </summary>
    [Theory]
    [InlineData(null, "", "")]
    [InlineData(0, "0", "0")]
    [InlineData(-5, "-5", "-5")]
    [InlineData(9999, "9,999", "9999")]
    [InlineData(12345, "12,345", "12.35K")]
    [InlineData(250000, "250K", "250K")]
    [InlineData(999999, "1,000K", "1000K")]
    [InlineData(2500000, "2.5M", "2.5M")]
    public void Prices_and_buy_ins_are_short(int? amount, string price, string buyIn) =>
        Assert.Equal((price, buyIn), (FormatUtils.FormatPrice(amount), FormatUtils.FormatBuyIn(amount)));

    [Fact]
    public void Jackpots_and_versions_are_written()
    {
        Assert.Equal(
            "1,234.50 123,456,789",
            $"{FormatUtils.FormatJackpot(1234.5)} {FormatUtils.FormatJackpot(123456789.4)}"
        );
        // Each part of a version has three digits in the code: 3.14 gives 3 × 1,000,000 + 14 ×
        // 1,000.
        Assert.Equal(
            (3_014_000, "1.2.3"),
            (FormatUtils.VersionToVersionCode("3.14"), FormatUtils.VersionCodeToVersion(1_002_003))
        );
    }

    [Fact]
    public void Countries_and_continents_have_a_name_in_every_language()
    {
        var names = TextModel.countryNameMap;
        Assert.Equal(254, names.Count);
        Assert.All(names.Values, row => Assert.Equal(9, row.Values.Count(name => name != "")));
        Assert.Equal(
            "ألمانيا Almanya Deutschland Allemagne Alemania Germania Germania Γερμανία גרמניה",
            string.Join(' ', names["Germany"].Values)
        );
        // The table also holds words that aren't countries, found by their English name and then
        // by the code of the language.
        Assert.Equal(("חברים", "L Europe"), (names["Friends"]["he"], names["Europe"]["fr"]));
    }

    /// <summary>An object that is read from XML.</summary>
    public sealed class Sample
    {
        public string? name;
    }
}
