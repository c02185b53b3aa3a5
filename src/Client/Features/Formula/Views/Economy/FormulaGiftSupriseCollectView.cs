using System.Collections;

namespace Kestrune.Client.Features.Formula;

/// <summary>Shows a gift that lay below an orb: it comes to the middle, opens, and its goods fly away.</summary>
public sealed class FormulaGiftSupriseCollectView : FormulaBaseModelReceiverView, IFormulaGiftSupriseCollectView
{
    private const float FlightTime = 0.5f;

    /// <summary>The seconds for which the goods from an opened gift can be read before they fly away.</summary>
    private const float ReadingTime = 0.5f;

    [FromView]
    private readonly Node _container = null!,
        _flyingGift = null!,
        _goodsContainer = null!;

    public IEnumerator CollectGiftRoutine(int orbIndex, QuillmarGoodsList goods)
    {
        var anim = Node.Get<Animator>()!;
        _container.Active = true;
        _flyingGift.Tween().Kill();
        _flyingGift.Position = default;
        var place = _flyingGift.WorldPosition;
        if (controller.GetSubView<FormulaCurrentGuessRowView>()?.GetCurrentGuessOrbViewByIndex(orbIndex) is { } orb)
        {
            _flyingGift.WorldPosition = orb.giftIndicatorPosition;
            orb.HideGiftIndicator();
        }
        services.PopulateGoods(_goodsContainer, goods, eGoodsPrize.tier);
        try
        {
            services.PlaySound(FormulaLounge.SOUND_GIFT_AND_STORE_ITEM_FLY_TO_MIDDLE_SCREEN);
            anim.Play("fly_to_center");
            yield return _flyingGift.Tween().MoveWorld(place, FlightTime, Ease.InOutCubic);
            services.PlaySound(FormulaLounge.SOUND_GIFT_OPEN_ANIMATION);
            yield return anim.PlaySingleState("open");
            yield return Wait.Seconds(ReadingTime);
            yield return controller.DeliverGoods(_goodsContainer, goods);
        }
        finally
        {
            // Hidden also when the show is broken off, since nothing may cover the lounge.
            _container.Active = false;
        }
    }

    protected override void OnModel() => _container.Active = false;
}
