using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>Brings goods into the balances.</summary>
public class GoodsController
{
    public void LoadCommonBundle() { }

    /// <summary>Where packs fly to; the foot of the screen while no view shows them.</summary>
    public SKPoint GetPacksIcon(bool isJoker, float slideDuration, bool addDelayBeforeShowingIcon) =>
        new(Scene.Current.Size.Width / 2, Scene.Current.Size.Height);
}
