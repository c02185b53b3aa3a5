namespace Kestrune.Client.Lobby;

/// <summary>Base of popups that say what the player has won against many others. He collects it, and may tell his friends.</summary>
public abstract class ContestPrizePopup : BgPopupBase
{
    [FromView]
    private readonly Button _collectBtn = null!;

    [FromView]
    private readonly Node _shareContainer = null!;

    [FromView]
    private readonly Toggle _fbShareToggle = null!;

    protected ContestPrizePopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
        // Its picture reaches over the upper rail.
        scaleFromCenterOffset = new(0, 24);
    }

    /// <summary>Of the player's way from the first start on.</summary>
    protected abstract string wonEvent { get; }

    protected abstract FaceookShareEventId shareEvent { get; }

    protected Button collectBtn => _collectBtn;

    /// <summary>Asks the server for the prize.</summary>
    protected abstract void SendClaim();

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_collectBtn.OnClick, Collect);
        _collectBtn.Interactable = true;
        var canShare = Bg.M.player.IsConnectedToFacebook();
        _shareContainer.Active = canShare;
        _fbShareToggle.SetSilently(canShare);
        listeners.Add<bool>(_fbShareToggle.OnChange, isOn => Bg.M.player.shareAvailable = isOn);
    }

    private void Collect()
    {
        _collectBtn.Interactable = false;
        if (Bg.M.player.CheckUserIsLoggedIn(GetType().Name))
        {
            Bg.C.tracker.TrackAppsFlyerEvent(wonEvent);
            SendClaim();
        }
        if (_fbShareToggle.IsOn)
            Bg.C.facebook.Share(shareEvent);
        Close();
    }
}
