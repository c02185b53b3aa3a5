namespace Kestrune.Client.Features.Crafting;

/// <summary>Base of the notices that show the prize of an attack or a raid.</summary>
public abstract class CraftingSpoilsView : LoungeNotice<BaseCraftingController>, IOverVillage
{
    [FromView]
    private readonly Label _title = null!;

    private Action _onTaken = () => { };

    public void HideView() => Hide();

    public bool TryPutAway()
    {
        var isOpen = isOn;
        if (isOpen)
            OnClick();
        return isOpen;
    }

    protected void Show(string textKey, string userName, QuillmarGoodsList goods, Action onTaken)
    {
        _onTaken = onTaken;
        Show("spoils", goods, eGoodsPrize.tier);
        services.LocaliseText(_title, textKey, userName);
    }

    protected override void OnClick()
    {
        Hide();
        _onTaken();
    }
}

/// <summary>Shows the prize of an attack, and whether a shield has held the attack off.</summary>
public sealed class CraftingAttackPrizeView : CraftingSpoilsView
{
    public void Show(CraftingAttackModel result, string userName, Action onTaken) =>
        Show(
            result.wasShielded ? "crafting attack popup attack blocked" : "crafting attack popup attack success",
            userName,
            result.multipliedAwardedGoods,
            onTaken
        );

    protected override void OnClick()
    {
        services.PlaySound("Crafting_attack_collect");
        base.OnClick();
    }
}

/// <summary>Shows the prize of a raid.</summary>
public sealed class RaidPrizeDialog : CraftingSpoilsView
{
    public void Show(CraftingRaidModel raid, Action onTaken) =>
        Show("crafting raid success", raid.UserModel.userName, raid.multipliedAwardedGoods, onTaken);
}
