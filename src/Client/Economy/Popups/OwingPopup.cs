namespace Kestrune.Client.Economy;

/// <summary>
/// A popup that hands goods to the player. They are counted even if the popup goes too soon, or is dropped before its turn has
/// come.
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
