using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>Shows received chests, which come to the front and open.</summary>
public partial class BgCometEffectsController
{
    public const float DURATION_CHEST_ANIMATION = 3;

    /// <param name="good">The chest.</param>
    /// <param name="viewInFrontIndex">The chest's place in the row, counted from 0.</param>
    /// <param name="totalViewsInFront">The number of packs and chests in the row.</param>
    /// <param name="canvasGroup">The item that stands for the chest in the list of goods, and fades.</param>
    public void CreateChestDelivery(GoodBag good, int viewInFrontIndex, int totalViewsInFront, Node canvasGroup)
    {
        var chest = Bg.C.pooling.Spawn(Bg.assets.templates.chestReceived);
        chest.Scale = new SKPoint(PackScale, PackScale);
        chest.MoveToFront();
        chest.Position = new SKPoint(GetPackPosX(totalViewsInFront, viewInFrontIndex), 0);
        chest.Find<ChestReceivedView>()!.Init(good);
        Timer.Delay(DURATION_CHEST_ANIMATION).Done(() => Bg.C.pooling.Despawn(chest));
        canvasGroup.Tween().Fade(0, HideTime);
    }
}
