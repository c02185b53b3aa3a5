using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>
/// A box of the picker: closed until the player spends pickers on it, then broken. It shows for a moment what it held.
/// </summary>
public sealed class PickerBoxView : Component
{
    /// <summary>The seconds until the hammer strikes.</summary>
    private const float Blow = 0.5f;

    [FromView]
    private readonly Picture _jar = null!;

    [FromView]
    private readonly Node _goodsContainer = null!;

    [FromView]
    private readonly Picture _found = null!;

    [FromView]
    private readonly Label _amount = null!;

    [FromView]
    private readonly Button _button = null!;

    [FromView]
    private readonly Emitter _shards = null!;

    private PickerControllerBase _picker = null!;
    private IBoxesContainer _group = null!;
    private int _index;
    private bool _isBroken;

    private Animator Anim => Node.Get<Animator>()!;

    private IBaseFeature Services => _picker.baseFeature;

    /// <param name="index">The number of the box, from 0.</param>
    /// <param name="look">The look of the box; 0 for a broken one.</param>
    /// <param name="picker">The controller, which opens the box.</param>
    /// <param name="group">The group of boxes, which lets a gem from this box fly to its jackpot.</param>
    public void Init(int index, int look, PickerControllerBase picker, IBoxesContainer group)
    {
        (_index, _picker, _group, _isBroken) = (index, picker, group, look == 0);
        _jar.Sprite = picker.GetBoxSprite(look);
        _button.OnClick.Add(OnClick);
        _button.Interactable = !_isBroken;
        Anim.KeepsState = true;
        Anim.Play(_isBroken ? "broken" : "idleOn");
    }

    /// <summary>
    /// Breaks the box. The routine waits until a gem has flown to its jackpot, or the cup or the snake was seen. It doesn't
    /// wait for other content.
    /// </summary>
    public IEnumerator OnBoxBreak(QuillmarGoodsList goods)
    {
        _isBroken = true;
        _button.Interactable = false;
        Services.PlaySound("break vase");
        // The flying content passes over the other boxes.
        Node.SortingOrder = 1;
        Anim.Play("break", 1);
        yield return Wait.Seconds(Blow);
        _shards.Play();
        _jar.Sprite = _picker.GetBoxSprite(0);
        if (!goods.IsFakeItem())
            Services.PopulateGoods(_goodsContainer, goods, eGoodsPrize.box);
        if (goods.IsPickerGemItem())
            yield return DeliverGem(goods);
        else if (goods.IsJackpotItem())
            yield return RevealItem("jackpot", "jackpot found");
        else if (goods.IsDisqualifyItem())
            yield return RevealItem("snake", "snake found vase");
        else if (goods.IsEmptyItem())
            Services.StartRoutine(RevealItem("nothing", "nothing found vase"));
        else
            Services.StartRoutine(_picker.Deliver(_goodsContainer, goods));
        if (!IsDestroyed)
            Node.SortingOrder = null;
    }

    private void OnClick()
    {
        if (!_picker.isInteractable || _isBroken)
            return;
        if (_picker.canOpenBoxes)
            _picker.OnBoxClick(_index);
        else
            _picker.OnClickWithoutPickers();
    }

    private IEnumerator RevealItem(string picture, string sound)
    {
        Services.PlaySound(sound);
        _found.Sprite = _picker.skin!.sprites[picture];
        yield return Anim.PlaySingleState("turnOn");
    }

    private IEnumerator DeliverGem(QuillmarGoodsList goods)
    {
        var (type, count) = (goods.GetGemId(), goods.GetGemQuantity());
        _found.Sprite = _picker.skin!.sprites[$"miniJackpotItem_{type}"];
        _amount.Text = count > 1 ? $"x{count}" : "";
        yield return Anim.PlaySingleState("gem");
        if (_picker.popup?.Node.FindAll<PickerMiniJackpotView>().Find(view => view.type == type) is { } jackpot)
            yield return _group.DeliverGem(_found.Node, jackpot);
        else
            _found.Node.Active = false;
    }
}
