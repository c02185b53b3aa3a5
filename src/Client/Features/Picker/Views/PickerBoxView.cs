using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Picker;

/// <summary>A box: closed until the player spends pickers on it, then broken. It shows for a moment what it held.</summary>
public sealed class PickerBoxView : Component
{
    /// <summary>The box is drawn in a square of this side.</summary>
    private const float Side = 150;

    /// <summary>Seconds until the hammer comes down.</summary>
    private const float Blow = 0.5f;
    private const double GemTime = 0.75;

    [FromView]
    private readonly Node _face = null!;

    [FromView]
    private readonly Picture _jar = null!;

    [FromView]
    private readonly Node _goodsContainer = null!;

    [FromView]
    private readonly Picture _found = null!;

    [FromView]
    private readonly Button _button = null!;

    [FromView]
    private readonly Emitter _shards = null!;

    private PickerControllerBase _picker = null!;
    private int _index;

    private Animator Anim => Node.Get<Animator>()!;

    /// <param name="look">0 for a broken one.</param>
    public void Init(int index, int look, PickerControllerBase picker)
    {
        (_index, _picker) = (index, picker);
        _jar.Sprite = picker.skin!.sprites[$"box_{look}"];
        _button.OnClick.Add(OnClick);
        _button.Interactable = look != 0;
        Anim.KeepsState = true;
        Anim.Play(look == 0 ? "broken" : "idleOn");
    }

    /// <summary>Breaks, and ends when what it held has been seen or has left.</summary>
    public IEnumerator OnBoxBreak(QuillmarGoodsList goods)
    {
        _button.Interactable = false;
        var services = _picker.baseFeature;
        services.PlaySound("break vase");
        // What flies out passes over the others.
        Node.SortingOrder = 1;
        Anim.Play("break", 1);
        yield return Wait.Seconds(Blow);
        _shards.Play();
        _jar.Sprite = _picker.skin!.sprites["box_0"];
        if (!goods.IsFakeItem())
            services.PopulateGoods(_goodsContainer, goods, eGoodsPrize.box);
        if (goods.IsPickerGemItem())
            yield return DeliverGem(goods.GetGemId());
        else if (goods.IsJackpotItem())
            yield return Reveal("jackpot", "jackpot found");
        else if (goods.IsDisqualifyItem())
            yield return Reveal("snake", "snake found vase");
        else if (goods.IsEmptyItem())
            services.StartRoutine(Reveal("nothing", "nothing found vase"));
        else
            services.StartRoutine(services.DeliverGoods(_goodsContainer, goods));
        if (!IsDestroyed)
            Node.SortingOrder = null;
    }

    protected override void OnResize() => _face.Scale = new SKPoint(Node.Width / Side, Node.Width / Side);

    private void OnClick()
    {
        if (!_picker.isInteractable)
            return;
        if (!_picker.canOpenBoxes)
        {
            _picker.onInsufficientPickers.Raise();
            return;
        }
        _button.Interactable = false;
        _picker.OnBoxClick(_index);
    }

    private IEnumerator Reveal(string picture, string sound)
    {
        _picker.baseFeature.PlaySound(sound);
        _found.Sprite = _picker.skin!.sprites[picture];
        yield return Anim.PlaySingleState("reveal");
    }

    /// <summary>A gem flies to the next free place of its jackpot.</summary>
    private IEnumerator DeliverGem(int type)
    {
        var jackpot = _picker.popup?.Node.FindAll<PickerMiniJackpotView>().Find(view => view.type == type);
        if (jackpot == null)
            yield break;
        _found.Sprite = _picker.skin!.sprites[$"miniJackpotItem_{type}"];
        yield return Anim.PlaySingleState("gem");
        _picker.baseFeature.PlaySound("minijackpot gem fly");
        var target = jackpot.NextSlot;
        _found.Node.Tween().Scale(target.Width / _found.Node.Width / _face.Scale.X, GemTime, Ease.InOutCubic);
        yield return _found.Node.Tween().MoveWorld(target.WorldCenter, GemTime, Ease.InOutCubic);
        _picker.baseFeature.PlaySound("minijackpot gem hit");
        _found.Node.Active = false;
    }
}
