using SkiaSharp;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>
/// The colours that a skin gives the numbers of a battle pass's stages, in its file <c>BattlePassTextColorTypes.json</c>. Null
/// keeps the colour of the view.
/// </summary>
/// <param name="keyProgressBarViewColor">The colour beside the bar of keys.</param>
/// <param name="progressBarLockedColor">The colour for stages that aren't reached.</param>
/// <param name="progressBarActiveColor">The colour for reached stages.</param>
public sealed record BattlepassTextColorTypes(
    SKColor? keyProgressBarViewColor,
    SKColor? progressBarLockedColor,
    SKColor? progressBarActiveColor
)
{
    private const string ASSET_NAME = "BattlePassTextColorTypes";

    /// <returns>Null when the skin names no colours, or they can't be read.</returns>
    public static BattlepassTextColorTypes? Of(FeatureSkin? skin)
    {
        if (skin?.ReadColors(ASSET_NAME) is not { Count: > 0 } colors)
            return null;
        return new(
            Find(nameof(keyProgressBarViewColor)),
            Find(nameof(progressBarLockedColor)),
            Find(nameof(progressBarActiveColor))
        );

        SKColor? Find(string name) => colors.TryGetValue(name, out var color) ? color : null;
    }
}
