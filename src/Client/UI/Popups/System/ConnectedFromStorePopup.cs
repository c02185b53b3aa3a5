namespace Kestrune.Client.UI;

/// <summary>Tells the player that the game waits while they are in the web store, and lets them come back.</summary>
public sealed class ConnectedFromStorePopup : BgPopupBase
{
    [FromView]
    private readonly Button _button = null!;

    public ConnectedFromStorePopup()
    {
        popupGroup = BgPopupGroup.FatalError;
        transitionIn = NO_TRANSITION;
        transitionOut = SCALE_OUT_FADE;
    }

    public static ConnectedFromStorePopup Create(Node? parent = null) =>
        Bg.assets.templates.connectedFromStore.Instantiate<ConnectedFromStorePopup>(parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_button.OnClick, Revive);
    }

    private void Revive()
    {
        Bg.Report("ConnectedFromStorePopup Click for Revive");
        Bg.C.Revive();
    }
}
