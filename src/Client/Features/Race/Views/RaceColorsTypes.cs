using System.Globalization;
using SkiaSharp;

namespace Kestrune.Client.Features.Race;

/// <summary>
/// Colours of the frame around the player's task, by the type of the race, in a skin that wants others than the views have: its file
/// <c>RaceColorsTypes.json</c> gives one to each number.
/// </summary>
public static class RaceColorsTypes
{
    private const string ASSET_NAME = "RaceColorsTypes";

    /// <returns>None when the skin has no such file, or leaves out this type.</returns>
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
