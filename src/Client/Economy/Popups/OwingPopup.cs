namespace Kestrune.Client.Economy;

/// <summary>
/// A popup that makes a show of what the player has got. He has it all the same when the popup goes too soon, be it before its
/// turn has come.
/// </summary>
public abstract class OwingPopup : BgPopupBase
{
    protected GoodsOnShow owed { get; } = new();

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
