namespace Kestrune.Client.Lobby;

/// <summary>Base of the popups with a prize from a contest or a race, which the player collects and can share.</summary>
public abstract class ContestPrizePopup : BgPopupBase, ISharesWin
{
    [FromView]
    private readonly Button _collectBtn = null!;

    protected ContestPrizePopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
        // The picture on the popup's upper rail needs room above it.
        scaleFromCenterOffset = new(0, 24);
    }

    public SharedWin sharedWin => new(shareEvent, $"#{rank}", prize, Node);

    protected abstract int rank { get; }

    protected abstract long prize { get; }

    /// <summary>The name of the event by which this win is tracked.</summary>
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
    }

    private void Collect()
    {
        _collectBtn.Interactable = false;
        if (Bg.M.player.CheckUserIsLoggedIn(GetType().Name))
        {
            Bg.C.tracker.TrackAppsFlyerEvent(wonEvent);
            SendClaim();
        }
        Close();
    }
}
