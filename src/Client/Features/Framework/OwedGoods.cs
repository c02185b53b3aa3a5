using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// What a player has won and a lounge still shows. Whoever leaves before he has seen it all has it all the same, and nothing is
/// counted twice.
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

    /// <summary>They were won. Without a lounge nobody shows them, and they are counted at once.</summary>
    public void Add(QuillmarGoodsList goods)
    {
        _shown.Add(goods);
        if (!_feature.isLoungeOpen)
            Pay();
    }

    /// <summary>Lets them fly from where they are shown to where they are counted, if they aren't already.</summary>
    public IEnumerator Deliver(Node container, QuillmarGoodsList goods)
    {
        if (_shown.HandOver(goods))
            yield return _feature.baseFeature.PayGoods(container, goods);
    }

    /// <summary>They weren't won after all, or have been told before.</summary>
    public void Forget(QuillmarGoodsList goods) => _shown.HandOver(goods);

    /// <summary>Counts what no view has delivered.</summary>
    public void Pay() => _shown.End();

    /// <inheritdoc cref="Pay()"/>
    public void Pay(QuillmarGoodsList goods) => _shown.End(goods);
}
