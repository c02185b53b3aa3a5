/*
 * Draws one choice or its slot: Show fills in the goods, and SetState sets the check mark and
 * whether a click counts.
 */
namespace Kestrune.Client.Messaging;

/// <summary>Something that can be chosen, or the slot into which it goes.</summary>
public sealed class DiyChoiceView : BgViewBehaviour
{
    [FromView]
    private readonly Button _button = null!;

    [FromView]
    private readonly Node _goods = null!;

    [FromView(Optional = true)]
    private readonly Node? _check = null;

    public Signal onClick => _button.OnClick;

    public void Show(QuillmarGoodsList? goods) =>
        Bg.C.goods.PopulateGoods(_goods, goods, new PromotionGoodsTemplates_OneSizeWithCoins());

    public void SetState(bool isChosen, bool isUsable)
    {
        _check?.Active = isChosen;
        _button.Interactable = isUsable;
        // Dims only a view that has a check node; without one, it stays fully opaque even when
        // unusable.
        Node.Alpha = isUsable || _check == null ? 1 : 0.45f;
    }
}
