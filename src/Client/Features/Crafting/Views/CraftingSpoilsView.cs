namespace Kestrune.Client.Features.Crafting;

/// <summary>What an attack or a raid has brought. It is counted already.</summary>
public sealed class CraftingSpoilsView : LoungeNotice<BaseCraftingController>
{
    [FromView]
    private readonly Label _title = null!;

    private Action _onTaken = () => { };

    public void Show(string textKey, string userName, QuillmarGoodsList goods, Action onTaken)
    {
        _onTaken = onTaken;
        Show("spoils", goods, eGoodsPrize.tier);
        services.LocaliseText(_title, textKey, userName);
    }

    public void HideView() => Hide();

    protected override void OnClick()
    {
        Hide();
        _onTaken();
    }
}
