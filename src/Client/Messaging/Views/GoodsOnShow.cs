using System.Collections;

namespace Kestrune.Client.Messaging;

/// <summary>
/// Goods that a view still shows, and that the displayed balances don't include yet. They are added even if the player closes
/// the view too soon, and never twice: after another login, the balances include them already.
/// </summary>
/// <param name="count">Called with goods that weren't delivered; when null, they are added to the player's balances.</param>
public sealed class GoodsOnShow(Action<QuillmarGoodsList>? count = null)
{
    private readonly List<QuillmarGoodsList> _goods = [];

    /// <summary>The goods that the player's displayed balances don't include yet.</summary>
    public IReadOnlyList<QuillmarGoodsList> all => _goods.FindAll(Bg.M.player.goodsOnShow.Contains);

    /// <summary>Whether some goods haven't been delivered yet, even if the balances include them since another login.</summary>
    public bool isPending => _goods.Count > 0;

    public void Add(QuillmarGoodsList goods)
    {
        TakeOver(goods);
        Bg.M.player.goodsOnShow.Add(goods);
    }

    /// <summary>Takes over goods that were put on show before this popup opened.</summary>
    public void TakeOver(QuillmarGoodsList goods) => _goods.Add(goods);

    /// <summary>Removes goods, so that they are no longer added to the balances when the view goes.</summary>
    /// <returns>Whether the goods were held here and the player's balances still lack them.</returns>
    public bool HandOver(QuillmarGoodsList goods) => _goods.Remove(goods) && Bg.M.player.goodsOnShow.Remove(goods);

    /// <summary>
    /// Lets goods fly from their container to where they are counted, unless they were delivered before. Goods that aren't in a
    /// container are counted at once.
    /// </summary>
    public IEnumerator Deliver(Node? container, QuillmarGoodsList goods)
    {
        if (!HandOver(goods))
            yield break;
        if (container?.Get<MiniGameGoodsContainer>() != null)
            yield return Bg.C.goods.DeliverGoods(container, goods);
        else
            Bg.C.goods.UpdateGoods(goods);
    }

    /// <summary>Adds all goods that are still on show to the player's balances.</summary>
    public void End()
    {
        foreach (var goods in _goods.ToArray())
            End(goods);
    }

    /// <summary>Adds the goods to the player's balances, if they are still on show.</summary>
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
