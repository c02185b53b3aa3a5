using System.Collections;

namespace Kestrune.Client.Messaging;

/// <summary>
/// What was won in a popup that still makes a show of it. Whoever closes the popup before the end has it all the same, and
/// nothing is counted twice.
/// </summary>
public sealed class GoodsOnShow
{
    private readonly List<QuillmarGoodsList> _goods = [];

    /// <summary>After another login the balances hold all that was won.</summary>
    public GoodsOnShow() => Bg.C.onReconnected += _goods.Clear;

    public void Add(QuillmarGoodsList goods)
    {
        _goods.Add(goods);
        Bg.M.player.coinsOnShow += goods.GetGoodsCoinsValue();
    }

    /// <summary>Somebody else shows and counts them.</summary>
    /// <returns>False when they count already.</returns>
    public bool HandOver(QuillmarGoodsList goods)
    {
        if (!_goods.Remove(goods))
            return false;
        Bg.M.player.coinsOnShow = Math.Max(0, Bg.M.player.coinsOnShow - goods.GetGoodsCoinsValue());
        return true;
    }

    /// <summary>Lets them fly from where they are shown to where they count, if they don't already.</summary>
    public IEnumerator Deliver(Node? container, QuillmarGoodsList goods)
    {
        if (!HandOver(goods))
            yield break;
        if (container?.Get<MiniGameGoodsContainer>() != null)
            yield return Bg.C.goods.DeliverGoods(container, goods);
        else
            Bg.C.goods.UpdateGoods(goods);
    }

    /// <summary>The popup has gone: counts what it hasn't delivered.</summary>
    public void End()
    {
        Bg.C.onReconnected -= _goods.Clear;
        foreach (var goods in _goods.ToArray())
            if (HandOver(goods))
                Bg.C.goods.UpdateGoods(goods);
    }
}
