using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Tiles;

/// <summary>Tells the player why a booster can't be used now.</summary>
public sealed class TileMatchingNotificationView : LoungeModule<BaseTileMatchingController>, ITileNotificationView
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _twinText = null!,
        _hammerText = null!,
        _plusOneText = null!;

    private Routine? _routine;

    public void ShowTwinNotification() => Show(_twinText);

    public void ShowHammerNotification() => Show(_hammerText);

    public void ShowPlusOneNotification() => Show(_plusOneText);

    protected override void OnModel()
    {
        _container.Active = false;
        services.LocaliseText(_twinText, "TileMatching notification cant use twin");
        services.LocaliseText(_hammerText, "TileMatching notification cant use hammer");
        services.LocaliseText(_plusOneText, "TileMatching notification cant use plus one");
    }

    private void Show(Label text)
    {
        foreach (var other in (Label[])[_twinText, _hammerText, _plusOneText])
            other.Node.Active = other == text;
        _routine?.Stop();
        _routine = services.StartRoutine(PlayAnimation());
    }

    private IEnumerator PlayAnimation()
    {
        _container.Active = true;
        yield return Node.Get<Animator>().PlaySingleState("enter");
        _container.Active = false;
    }
}

/// <summary>
/// Shows a gift that the player has drawn: it comes to the middle, opens and shows its goods, which the player already owns.
/// </summary>
public sealed class TileMatchingGiftOpenGoodsView : LoungeModule<BaseTileMatchingController>, ITileMatchingGiftView
{
    private const double MoveTime = 0.5;

    [FromView]
    private readonly Node _container = null!,
        _goodsContainer = null!,
        _giftBox = null!;

    public IEnumerator StartOpenGiftRoutine(QuillmarGoodsList goods, Node from)
    {
        var anim = Node.Get<Animator>();
        _container.Active = _giftBox.Active = true;
        _giftBox.WorldPosition = from.WorldCenter;
        services.PopulateGoods(_goodsContainer, goods, eGoodsPrize.miniJackpot);
        anim?.Play("move_to_center");
        yield return _giftBox.Tween().MoveWorld(Node.ToWorld.MapPoint(Middle), MoveTime, Ease.InOutCubic);
        yield return anim.PlaySingleState("open");
        Hide();
    }

    protected override void OnModel()
    {
        Hide();
        // A gift whose show was broken off would otherwise stay on screen.
        Listen(controller.onPlanChanged, Hide);
    }

    /// <summary>The place of the gift, with room above it for its goods.</summary>
    private SKPoint Middle => new(Node.Width / 2, Node.Height / 2 + 70);

    private void Hide() => _container.Active = _giftBox.Active = false;
}
