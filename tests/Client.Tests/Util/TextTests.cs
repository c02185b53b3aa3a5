namespace Kestrune.Client.Tests;

public sealed class TextTests
{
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
        Assert.Equal(("abc", "ab", "a"), ("abc".Max(10), "abc".Max(2), "a\U0001F3B2b".Max(2)));
        Assert.Equal([1023, 1023, 454], new string('x', 2500).Divide(1023).Select(p => p.Length));
        Assert.Equal(-42, " -42 ".ToInt());
        Assert.Throws<FormatException>(() => "4.0".ToInt());
        Assert.Equal((7, 1.5f), ("x".ToIntOrDefault(7), "1.5".ToFloat()));
        Assert.Equal(("0xFF", "0xFFFFFFFF"), (255.ToHex(), (-1).ToHex()));
        Assert.Equal("é", ConversionsUtils.FromBase64(ConversionsUtils.ToBase64("é")));
        Assert.Equal(
            ("DailyBonusReady", "A"),
            (GeneralUtilities.ToTermFormat("DAILY_BONUS_READY"), GeneralUtilities.ToTermFormat("A_"))
        );
    }

    public sealed class Sample
    {
        public string? name;
    }
}
