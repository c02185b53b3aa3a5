using SkiaSharp;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>
/// Colours of the stages' numbers in a skin whose pictures want others: its file <c>BattlePassTextColorTypes.json</c> names them as
/// styles do. One that it doesn't name stays as the views have it.
/// </summary>
/// <param name="keyProgressBarViewColor">Beside the bar of keys.</param>
/// <param name="progressBarLockedColor">Of stages that are still ahead.</param>
/// <param name="progressBarActiveColor">Of reached ones.</param>
public sealed record BattlepassTextColorTypes(
    SKColor? keyProgressBarViewColor,
    SKColor? progressBarLockedColor,
    SKColor? progressBarActiveColor
)
{
    private const string ASSET_NAME = "BattlePassTextColorTypes";

    /// <returns>None when the skin names none, or nobody understands them.</returns>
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
