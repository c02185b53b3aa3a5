using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>A small jackpot: places for its gems, and the prize that a full one pays.</summary>
public sealed class PickerMiniJackpotView : Component
{
    [FromView]
    private readonly Node _slots = null!;

    [FromView]
    private readonly Template _slot = null!;

    [FromView]
    private readonly Node _goodsContainer = null!;

    private PickerControllerBase _picker = null!;
    private PickerMiniJackpot _jackpot = new();
    private int _shown;

    public int type => _jackpot.type;

    /// <summary>Where the next gem goes.</summary>
    public Node NextSlot => _slots.Children[Math.Min(_shown, _slots.Children.Count - 1)];

    private Animator Anim => Node.Get<Animator>()!;

    public void Init(PickerMiniJackpot jackpot, PickerControllerBase picker)
    {
        _picker = picker;
        Anim.KeepsState = true;
        Show(jackpot);
    }

    public void Show(PickerMiniJackpot jackpot)
    {
        _jackpot = jackpot;
        _slots.DestroyChildren();
        for (var i = 0; i < jackpot.totalItems; i++)
        {
            _slot.Create(_slots);
            Fill(i, i < jackpot.currentItems);
        }
        _shown = jackpot.currentItems;
        _picker.baseFeature.PopulateGoods(_goodsContainer, jackpot.goods, eGoodsPrize.miniJackpot);
    }

    /// <summary>Lights the places that the gems take.</summary>
    public IEnumerator AddGems(int gems)
    {
        for (var i = Math.Min(gems, _jackpot.totalItems - _shown); i > 0; i--)
        {
            Fill(_shown, true);
            _slots.Children[_shown++].Tween().PunchScale(0.4, 0.35);
            yield return Wait.Seconds(0.12);
        }
    }

    /// <summary>Comes forward, and its prize flies to where it is counted.</summary>
    public IEnumerator Pay(QuillmarGoodsList goods)
    {
        Node.SortingOrder = 1;
        _picker.baseFeature.PlaySound("minijackpot completion goods presentation");
        _picker.baseFeature.PopulateGoods(_goodsContainer, goods, eGoodsPrize.miniJackpot);
        yield return Anim.PlaySingleState("pay");
        yield return _picker.baseFeature.DeliverGoods(_goodsContainer, goods);
        _picker.baseFeature.PlaySound("minijackpot completion fall");
        yield return Anim.PlaySingleState("rest");
        Node.SortingOrder = null;
    }

    private void Fill(int index, bool isFull)
    {
        var name = isFull ? "miniJackpotItem" : "miniJackpotItemEmpty";
        _slots.Children[index].Get<Picture>()!.Sprite = _picker.skin!.sprites[$"{name}_{type}"];
    }
}
