using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// What a player has won and a lounge still shows. Whoever leaves before he has seen it all has it all the same, and nothing is
/// counted twice.
/// </summary>
public sealed class OwedGoods
{
    private readonly List<QuillmarGoodsList> _goods = [];
    private readonly FeatureControllerBase _feature;

    public OwedGoods(FeatureControllerBase feature)
    {
        _feature = feature;
        feature.onLoungeClosed.Add(Pay);
        // After another login the balances hold all that was won.
        Bg.C.onReconnected += _goods.Clear;
        Bg.M.player.onUserIdChange += _ => _goods.Clear();
    }

    /// <summary>What has yet to fly, though the server has counted it: also what was just bought, and isn't taken yet.</summary>
    public IReadOnlyList<QuillmarGoodsList> all
    {
        get
        {
            var owed = _goods.FindAll(Bg.M.player.goodsOnShow.Contains);
            if (_feature.GetSubView<FeaturePurchaseSuccessfullView>()?.waiting is { } bought)
                owed.Add(bought);
            return owed;
        }
    }

    /// <summary>They were won. Without a lounge nobody shows them, and they are counted at once.</summary>
    public void Add(QuillmarGoodsList goods)
    {
        _goods.Add(goods);
        Bg.M.player.goodsOnShow.Add(goods);
        if (!_feature.isLoungeOpen)
            Pay();
    }

    /// <summary>Lets them fly from where they are shown to where they are counted, if they aren't already.</summary>
    public IEnumerator Deliver(Node container, QuillmarGoodsList goods)
    {
        if (Take(goods))
            yield return _feature.baseFeature.DeliverGoods(container, goods);
    }

    /// <summary>They weren't won after all, or have been told before.</summary>
    public void Forget(QuillmarGoodsList goods) => Take(goods);

    /// <summary>Counts what no view has delivered.</summary>
    public void Pay()
    {
        foreach (var goods in _goods.ToArray())
            Pay(goods);
    }

    /// <inheritdoc cref="Pay()"/>
    public void Pay(QuillmarGoodsList goods)
    {
        if (Take(goods))
            _feature.baseFeature.UpdateGoods(goods);
    }

    private bool Take(QuillmarGoodsList goods) => _goods.Remove(goods) && Bg.M.player.goodsOnShow.Remove(goods);
}
