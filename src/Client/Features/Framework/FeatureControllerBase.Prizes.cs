using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>How goods that were won or bought are shown in the lounge, before they fly to where they are counted.</summary>
public abstract partial class FeatureControllerBase
{
    /// <summary>The seconds for which a prize is shown before it flies.</summary>
    private const double ReadingTime = 1.2;

    /// <summary>The prizes that the lounge shows and that haven't flown yet.</summary>
    private OwedGoods? _won;

    /// <summary>
    /// Called when the player has bought something in the lounge. An open lounge with a view for purchases shows the goods;
    /// otherwise they are counted at once.
    /// </summary>
    public void OnPurchaseSuccessfull(QuillmarGoodsList goods)
    {
        popup?.CloseAllOnTop();
        if (isLoungeOpen && GetSubView<FeaturePurchaseSuccessfullView>() is { } view)
            view.OnPurchaseSuccessful(goods, baseFeature, OnPurchaseTaken);
        else
            baseFeature.UpdateGoods(goods);
    }

    /// <summary>Called when the player has taken goods that were bought while the lounge was open.</summary>
    protected virtual void OnPurchaseTaken() => onPlanChanged.Raise();

    /// <summary>
    /// Shows a prize in the lounge's node <c>won</c>, and then lets it fly to where it is counted. Without an open lounge, or
    /// without this node, the prize is counted at once.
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

    /// <summary>Lets the player read a prize before it flies. It is counted at once if the lounge closes meanwhile.</summary>
    private IEnumerator Deliver(Node place, OwedGoods won, QuillmarGoodsList goods)
    {
        place.Tween().PunchScale(0.3, 0.4);
        yield return Wait.Seconds(ReadingTime);
        if (won.all.Contains(goods))
            yield return won.Deliver(place, goods);
        else if (!place.IsDestroyed)
            // A new login has already told the balance with this prize, so nothing flies.
            baseFeature.PopulateGoods(place, new(), eGoodsPrize.tier);
    }
}
