using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>What was won or bought is seen in the lounge before it flies to where it is counted.</summary>
public abstract partial class FeatureControllerBase
{
    /// <summary>Seconds that a prize is shown before it flies to where it is counted.</summary>
    private const double ReadingTime = 1.2;

    /// <summary>What is shown in the lounge and hasn't flown yet.</summary>
    private OwedGoods? _won;

    /// <summary>Something was bought for the feature: an open lounge shows it, else it is counted.</summary>
    public void OnPurchaseSuccessfull(QuillmarGoodsList goods)
    {
        while (popup?.TryCloseTop() == true) { }
        if (isLoungeOpen && GetSubView<FeaturePurchaseSuccessfullView>() is { } view)
            view.OnPurchaseSuccessful(goods, baseFeature, OnPurchaseTaken);
        else
            baseFeature.UpdateGoods(goods);
    }

    /// <summary>The player has seen and taken what he bought over the lounge.</summary>
    protected virtual void OnPurchaseTaken() => onPlanChanged.Raise();

    /// <summary>
    /// Shows what was won in the lounge's node <c>won</c>, from where it flies to the places where it is counted. Without a lounge
    /// it is counted at once.
    /// </summary>
    public void Pay(QuillmarGoodsList goods)
    {
        if (goods.Goods.Count == 0)
            return;
        if (isLoungeOpen && popup!.Node.Descendant("won") is { } place)
        {
            baseFeature.PopulateGoods(place, goods, eGoodsPrize.tier);
            _won ??= new(this);
            _won.Add(goods);
            FrameHooks.StartRoutine(Deliver(place, _won, goods));
        }
        else
            baseFeature.UpdateGoods(goods);
    }

    /// <summary>It can be read before it flies. When the lounge closes meanwhile it is counted at once.</summary>
    private IEnumerator Deliver(Node place, OwedGoods won, QuillmarGoodsList goods)
    {
        place.Tween().PunchScale(0.3, 0.4);
        yield return Wait.Seconds(ReadingTime);
        if (won.all.Contains(goods))
            yield return won.Deliver(place, goods);
        else if (!place.IsDestroyed)
            // Another login has told it already, and nothing flies any more.
            baseFeature.PopulateGoods(place, new(), eGoodsPrize.tier);
    }
}
