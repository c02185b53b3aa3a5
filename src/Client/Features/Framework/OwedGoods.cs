using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Goods that a lounge still shows, and that the player's balances don't include yet. If the player leaves early, the rest is
/// added all the same, and nothing is added twice.
/// </summary>
public sealed class OwedGoods
{
    private readonly FeatureControllerBase _feature;
    private readonly GoodsOnShow _shown;

    public OwedGoods(FeatureControllerBase feature)
    {
        (_feature, _shown) = (feature, new(goods => feature.baseFeature.UpdateGoods(goods)));
        feature.onLoungeClosed.Add(Pay);
    }

    /// <inheritdoc cref="GoodsOnShow.all"/>
    public IReadOnlyList<QuillmarGoodsList> all => _shown.all;

    /// <summary>Adds goods that were won. Without an open lounge they go to the player's balances at once.</summary>
    public void Add(QuillmarGoodsList goods)
    {
        _shown.Add(goods);
        if (!_feature.isLoungeOpen)
            Pay();
    }

    /// <summary>Lets goods fly from where they are shown to where they are counted, unless they are counted already.</summary>
    public IEnumerator Deliver(Node container, QuillmarGoodsList goods)
    {
        if (_shown.HandOver(goods))
            yield return _feature.baseFeature.PayGoods(container, goods);
    }

    /// <summary>Drops goods that weren't won after all, or that the balance already has.</summary>
    public void Forget(QuillmarGoodsList goods) => _shown.HandOver(goods);

    /// <summary>Adds all goods that no view has delivered to the player's balances at once.</summary>
    public void Pay() => _shown.End();

    /// <summary>Adds these goods to the player's balances at once, if no view has delivered them.</summary>
    public void Pay(QuillmarGoodsList goods) => _shown.End(goods);
}
