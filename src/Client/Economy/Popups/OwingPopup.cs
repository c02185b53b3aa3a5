namespace Kestrune.Client.Economy;

/// <summary>
/// A popup that makes a show of what the player has got. He has it all the same when the popup goes too soon, be it before its
/// turn has come.
/// </summary>
public abstract class OwingPopup : BgPopupBase
{
    protected GoodsOnShow owed { get; } = new();

    /// <summary>What a login has brought comes before the way into the lobby is free, and is seen there.</summary>
    protected internal override bool LeaveWhenSeen() => owed.all.Count > 0;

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
