using System.Globalization;
using SkiaSharp;

namespace Kestrune.Client.Features.Race;

/// <summary>
/// The colour of the frame around the player's task for each type of race, for skins that need others than the view has. The
/// skin's file <c>RaceColorsTypes.json</c> has one for each number.
/// </summary>
public static class RaceColorsTypes
{
    private const string ASSET_NAME = "RaceColorsTypes";

    /// <returns>Null when the skin has no such file, or no colour for this type.</returns>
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
