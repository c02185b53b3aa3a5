using System.Collections;

namespace Kestrune.Client.Messaging;

/// <summary>
/// Goods that a popup still shows, and that aren't counted yet. They are counted even if the player closes the popup too soon,
/// and never twice: after another login, the balances hold them already.
/// </summary>
/// <param name="count">Called with goods that weren't delivered; when null, they are added to what the player has.</param>
public sealed class GoodsOnShow(Action<QuillmarGoodsList>? count = null)
{
    private readonly List<QuillmarGoodsList> _goods = [];

    /// <summary>The goods that aren't counted yet.</summary>
    public IReadOnlyList<QuillmarGoodsList> all => _goods.FindAll(Bg.M.player.goodsOnShow.Contains);

    /// <summary>Whether the player still has to be shown goods, even if a login has counted them meanwhile.</summary>
    public bool isPending => _goods.Count > 0;

    public void Add(QuillmarGoodsList goods)
    {
        TakeOver(goods);
        Bg.M.player.goodsOnShow.Add(goods);
    }

    /// <summary>Takes goods that were on show already, unless they are counted by now.</summary>
    public void TakeOver(QuillmarGoodsList goods) => _goods.Add(goods);

    /// <summary>Gives up goods that will be shown and counted elsewhere.</summary>
    /// <returns>Whether the goods were still to be counted here.</returns>
    public bool HandOver(QuillmarGoodsList goods) => _goods.Remove(goods) && Bg.M.player.goodsOnShow.Remove(goods);

    /// <summary>
    /// Lets goods fly from their container to where they are counted, unless that has been done. Goods that aren't in a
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

    /// <summary>Counts all goods that are still on show. Called when the popup goes.</summary>
    public void End()
    {
        foreach (var goods in _goods.ToArray())
            End(goods);
    }

    /// <summary>Counts these goods, if they are still on show.</summary>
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
