using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>Packs of stickers: they appear in a row and fly to the album.</summary>
public partial class BgCometEffectsController
{
    public const float DURATION_PACK_APPEAR = 1.7f;
    public const float DURATION_PACK_FLY = 0.97f;
    public const float DURATION_PACK_DELAY = 0.3f;

    /// <summary>Share of the screen that a row of packs may take.</summary>
    private const float RowShare = 0.8f;

    private const float PackScale = 2f / 3;
    private const float HideTime = 0.2f;
    private const float AppearTime = 0.25f;

    private double _lastPackLands;

    /// <summary>Most room that one pack takes in a row.</summary>
    public float packWidth { get; } = 280;

    /// <summary>A pack of a row; each one comes a little after the one before it.</summary>
    /// <param name="spriteId">Which pack it is.</param>
    /// <param name="pack_i">Its place in the row, counted from 0.</param>
    /// <param name="totalPacks">Packs in the row.</param>
    /// <param name="isJoker">Jokers have a place of their own.</param>
    /// <param name="canvasGroup">The thing in the list of goods that stands for it.</param>
    /// <param name="hideGoodsAfterDelivery">That thing then fades.</param>
    /// <param name="prize">What it stands for.</param>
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
        // One alone needs no row: it grows where it was won.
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

    /// <summary>Waits until no pack is in the air: for what would open under them.</summary>
    public IEnumerator WaitForPacks()
    {
        while (Scene.Current.Clock.Time < _lastPackLands)
            yield return null;
    }

    /// <summary>Where a pack stands in its row, measured from the middle of the screen.</summary>
    public float GetPackPosX(int totalPacks, int pack_i)
    {
        // A dense screen has more pixels than the scene has units.
        var room = Math.Min(Scene.Current.Pixels.Width, Scene.Current.Size.Width);
        var width = Math.Min(packWidth, room * RowShare / totalPacks);
        return width * pack_i - 0.5f * width * (totalPacks - 1);
    }

    /// <summary>The place that is nearest to this one and shows the whole pack.</summary>
    private static SKPoint Within(SKPoint place, SKSize pack)
    {
        var (screen, x, y) = (Scene.Current.Size, pack.Width * PackScale / 2, pack.Height * PackScale / 2);
        return new(Math.Clamp(place.X, x, screen.Width - x), Math.Clamp(place.Y, y, screen.Height - y));
    }
}
