namespace Kestrune.Client.Features.Picker;

/// <summary>Base of what is laid over the boxes until the player has answered it: its goods, and one button.</summary>
public abstract class PickerNotice : LoungeModule<PickerControllerBase>
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Node _goodsContainer = null!;

    [FromView]
    private readonly Button _button = null!;

    public bool isOn => _container.Active;

    protected Node goodsContainer => _goodsContainer;

    protected override void OnModel()
    {
        Hide();
        _button.OnClick.Add(() =>
        {
            _button.Interactable = false;
            OnClick();
        });
        // A button that waits for an answer comes back when there is none.
        Listen(controller.onInteractableChange, isFree => _button.Interactable = isFree);
    }

    protected abstract void OnClick();

    protected void Show(string sound, QuillmarGoodsList? goods = null, eGoodsPrize place = eGoodsPrize.tierCollection)
    {
        _container.Active = true;
        _button.Interactable = true;
        services.PlaySound(sound);
        if (goods != null)
            services.PopulateGoods(_goodsContainer, goods, place);
        Node.Get<Animator>()?.Play("enter");
    }

    protected void Hide() => _container.Active = false;
}
