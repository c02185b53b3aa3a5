using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>Brings goods into the balances.</summary>
public class GoodsController
{
    private const float PacksIconDelay = 2;

    public void LoadCommonBundle() { }

    /// <summary>Where packs fly to. The strip that shows them slides in for so many seconds.</summary>
    public SKPoint GetPacksIcon(bool isJoker, float slideDuration, bool addDelayBeforeShowingIcon)
    {
        if (Bg.V.lobby?.GetFooterPacks() is not { } packs)
            return new SKPoint(Scene.Current.Size.Width / 2, Scene.Current.Size.Height);
        if (addDelayBeforeShowingIcon)
            Timer.Delay(PacksIconDelay).Done(() => packs.SlideInAndOut(slideDuration));
        else
            packs.SlideInAndOut(slideDuration);
        return packs.pos;
    }
}
