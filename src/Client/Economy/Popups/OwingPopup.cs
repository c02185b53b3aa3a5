namespace Kestrune.Client.Economy;

/// <summary>
/// A popup that gives goods to the player, who gets them even if the popup closes too soon or is never shown.
/// </summary>
public abstract class OwingPopup : BgPopupBase
{
    protected GoodsOnShow owed { get; } = new();

    /// <summary>Whether goods still have to be shown. The popup then stays open after a login.</summary>
    protected internal override bool LeaveWhenSeen() => owed.isPending;

    public override void DestroyPopup(Action? callback = null)
    {
        owed.End();
        base.DestroyPopup(callback);
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        owed.End();
    }
}
