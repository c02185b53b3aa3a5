using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>Shows received packs of stickers, which appear in a row and fly to the album.</summary>
public partial class BgCometEffectsController
{
    public const float DURATION_PACK_APPEAR = 1.7f;
    public const float DURATION_PACK_FLY = 0.97f;
    public const float DURATION_PACK_DELAY = 0.3f;

    /// <summary>The share of the screen's width that a row of packs may take.</summary>
    private const float RowShare = 0.8f;

    private const float PackScale = 2f / 3;
    private const float HideTime = 0.2f;
    private const float AppearTime = 0.25f;

    private double _lastPackLands;

    /// <summary>The greatest width that one pack takes in a row, in units of the scene.</summary>
    public float packWidth { get; } = 280;

    /// <summary>Shows a received pack, which then flies to the album. Packs of a row appear one after another.</summary>
    /// <param name="spriteId">The pack's picture.</param>
    /// <param name="pack_i">The pack's place in the row, counted from 0.</param>
    /// <param name="totalPacks">The number of packs and chests in the row.</param>
    /// <param name="isJoker">Whether the pack is a joker. The open album has a place of its own for jokers.</param>
    /// <param name="canvasGroup">The item that stands for the pack in the list of goods.</param>
    /// <param name="hideGoodsAfterDelivery">Whether the item in the list of goods fades out.</param>
    /// <param name="prize">The goods whose amount rises where the pack arrives; null for no amount.</param>
    public void CreatePackComet(
        string spriteId,
        int pack_i,
        int totalPacks,
        bool isJoker,
        Node canvasGroup,
        bool hideGoodsAfterDelivery,
        QuillmarGood? prize = null
    )
    {
        FrameHooks.StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return Wait.Seconds(pack_i * DURATION_PACK_DELAY);
            CreateSinglePackComet(spriteId, pack_i, totalPacks, isJoker, canvasGroup, hideGoodsAfterDelivery, prize);
        }
    }

    /// <summary>Shows a received pack at once, and lets it fly to the album.</summary>
    /// <inheritdoc cref="CreatePackComet"/>
    public void CreateSinglePackComet(
        string spriteId,
        int pack_i,
        int totalPacks,
        bool isJoker,
        Node canvasGroup,
        bool hideGoodsAfterDelivery,
        QuillmarGood? prize = null
    )
    {
        var target = Bg.C.goods.GetPacksIcon(isJoker, 2, true);
        var pack = Bg.C.pooling.Spawn(Bg.assets.templates.packReceived);
        pack.Tween().Scale(PackScale, AppearTime, Ease.OutBack, from: PackScale / 2);
        if (pack.Find<MultiImage>() is { } image)
            image.SetSprite(spriteId);
        else
            Bg.ReportError("Pack multiimage is null");
        pack.Position = new SKPoint(GetPackPosX(totalPacks, pack_i), 0);
        // A single pack needs no row: it grows where it was won.
        if (totalPacks == 1 && canvasGroup.IsActiveInTree)
            pack.WorldPosition = Within(canvasGroup.WorldCenter, pack.Size);
        _lastPackLands = Scene.Current.Clock.Time + DURATION_PACK_APPEAR + DURATION_PACK_FLY;
        new PrizeFlight(prize)
        {
            Delay = DURATION_PACK_APPEAR,
            Seconds = DURATION_PACK_FLY,
            Ease = Ease.InSine,
        }.Send(pack, target, () => Bg.C.pooling.Despawn(pack));
        if (hideGoodsAfterDelivery && !canvasGroup.IsDestroyed)
            canvasGroup.Tween().Fade(0, HideTime);
    }

    /// <summary>Waits until no pack is in the air, so that nothing opens under one.</summary>
    public IEnumerator WaitForPacks()
    {
        while (Scene.Current.Clock.Time < _lastPackLands)
            yield return null;
    }

    /// <summary>Lets all packs in the air fade, so that none lies over the way into a game.</summary>
    public void HidePacks()
    {
        var name = Bg.assets.templates.packReceived.Get()!.Name;
        foreach (var pack in Bg.V.effectsLayer.Children.Where(thing => thing.Name == name))
            pack.Tween().Fade(0, HideTime);
    }

    /// <summary>The x coordinate of a pack in its row, measured from the middle of the screen.</summary>
    public float GetPackPosX(int totalPacks, int pack_i)
    {
        // On a dense screen, the pixels alone would make the row wider than the scene.
        var room = Math.Min(Scene.Current.Pixels.Width, Scene.Current.Size.Width);
        var width = Math.Min(packWidth, room * RowShare / totalPacks);
        return width * pack_i - 0.5f * width * (totalPacks - 1);
    }

    /// <summary>The point nearest to a place at which a whole pack fits on the screen.</summary>
    private static SKPoint Within(SKPoint place, SKSize pack)
    {
        var (screen, x, y) = (Scene.Current.Size, pack.Width * PackScale / 2, pack.Height * PackScale / 2);
        return new(Math.Clamp(place.X, x, screen.Width - x), Math.Clamp(place.Y, y, screen.Height - y));
    }
}
