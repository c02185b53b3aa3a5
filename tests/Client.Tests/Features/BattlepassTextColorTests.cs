using Kestrune.Client.Features.BattlePass;
using SkiaSharp;

namespace Kestrune.Client.Tests.Features;

/// <summary>Colours that a skin wants for the numbers of the battle pass.</summary>
public sealed class BattlepassTextColorTests
{
    [Theory]
    // What the skin says, and the colour of a stage that is still ahead.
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
