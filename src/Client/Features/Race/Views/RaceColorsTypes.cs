using System.Globalization;
using SkiaSharp;

namespace Kestrune.Client.Features.Race;

/// <summary>
/// The colours for the lower edge of the card with the player's task, one for each type of race. They are in the skin's file
/// <c>RaceColorsTypes.json</c>.
/// </summary>
public static class RaceColorsTypes
{
    private const string ASSET_NAME = "RaceColorsTypes";

    /// <returns>The colour for this type of race; null when the skin has none.</returns>
    public static SKColor? Find(FeatureSkin? skin, int raceType)
    {
        if (skin?.texts.ContainsKey(ASSET_NAME) != true)
            return null;
        if (skin.ReadColors(ASSET_NAME).TryGetValue(raceType.ToString(CultureInfo.InvariantCulture), out var color))
            return color;
        QuillmarLogger.Error($"could not find color matching race type:{raceType}");
        return null;
    }
}
