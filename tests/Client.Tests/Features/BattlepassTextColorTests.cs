using Kestrune.Client.Features.BattlePass;
using SkiaSharp;

namespace Kestrune.Client.Tests.Features;

/// <summary>The colours that a skin may set for the battle pass, and for the frame of the race.</summary>
public sealed class BattlepassTextColorTests
{
    [Theory]
    [InlineData(null, null)]
    [InlineData("""{ "6": "#ffffff" }""", null)]
    [InlineData("""{ "6": "#ffffff", "7": "#102030" }""", "#102030")]
    [InlineData("no colours", null)]
    public void A_race_has_the_colour_of_its_type(string? file, string? frame)
    {
        var skin = new FeatureSkin(texts: file == null ? [] : new() { ["RaceColorsTypes"] = file });
        SKColor? expected = frame == null ? null : Css.Color(frame);
        Assert.Equal(expected, RaceColorsTypes.Find(skin, RaceProgressModel.RACE_EVENT_ID_WIN_GAMES));
    }

    [Theory]
    // The skin's file, and the colour of a locked stage; null leaves the usual one.
    [InlineData(null, null)]
    [InlineData("""{ "progressBarActiveColor": "#ffffff" }""", null)]
    [InlineData("""{ "progressBarLockedColor": "#102030" }""", "#102030")]
    [InlineData("""{ "progressBarLockedColor": "sky" }""", null)]
    [InlineData("no colours", null)]
    public void A_skin_names_only_the_colours_that_it_wants(string? file, string? ahead)
    {
        var skin = new FeatureSkin(texts: file == null ? [] : new() { ["BattlePassTextColorTypes"] = file });
        SKColor? expected = ahead == null ? null : Css.Color(ahead);
        Assert.Equal(expected, BattlepassTextColorTypes.Of(skin)?.progressBarLockedColor);
    }
}
