using System.Collections;

namespace Kestrune.Client.Messaging;

/// <summary>
/// What was won in a popup that still makes a show of it. Whoever closes the popup before the end has it all the same, and
/// nothing is counted twice: after another login, the balances hold all of it.
/// </summary>
/// <param name="count">Counts what wasn't delivered, where that isn't done by the game itself.</param>
public sealed class GoodsOnShow(Action<QuillmarGoodsList>? count = null)
{
    private readonly List<QuillmarGoodsList> _goods = [];

    /// <summary>What isn't counted yet.</summary>
    public IReadOnlyList<QuillmarGoodsList> all => _goods.FindAll(Bg.M.player.goodsOnShow.Contains);

    public void Add(QuillmarGoodsList goods)
    {
        TakeOver(goods);
        Bg.M.player.goodsOnShow.Add(goods);
    }

    /// <summary>The same with what was on show before, unless it counts by now.</summary>
    public void TakeOver(QuillmarGoodsList goods) => _goods.Add(goods);

    /// <summary>Somebody else shows and counts them.</summary>
    /// <returns>False when they count already.</returns>
    public bool HandOver(QuillmarGoodsList goods) => _goods.Remove(goods) && Bg.M.player.goodsOnShow.Remove(goods);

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
        foreach (var goods in _goods.ToArray())
            End(goods);
    }

    /// <summary>The same for some of it.</summary>
    public void End(QuillmarGoodsList goods)
    {
        if (!HandOver(goods))
            return;
        if (count != null)
            count(goods);
        else
            Bg.C.goods.UpdateGoods(goods);
    }
}
