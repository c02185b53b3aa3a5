namespace Kestrune.Client.Lobby;

/// <summary>Base of popups that announce what a new level has opened. Their button leads there.</summary>
public abstract class NewContentBase : BgPopupBase
{
    [FromView]
    private readonly Button _actionButton = null!;

    private bool _userClickedPlay;

    protected NewContentBase()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public Button actionButton => _actionButton;

    public override void OnCloseClick() => Decide(isGoing: false);

    /// <summary>True, since the lobby doesn't repeat an announcement that the player has seen, even if only for a moment.</summary>
    protected internal override bool LeaveWhenSeen() => true;

    /// <summary>Does nothing, since the popup comes with a sound of its own.</summary>
    protected override void PlaySound() { }

    protected override void OnAdded()
    {
        base.OnAdded();
        _userClickedPlay = false;
        Bg.C.sound.PlaySfx("NEW_CONTENT");
        listeners.Add(_actionButton.OnClick, () => Decide(isGoing: true));
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        if (_userClickedPlay && Bg.V.lobby.IsDisplayed())
            OpenNewContent();
        else
            UpdateNewContentModels();
    }

    protected abstract void OpenNewContent();

    /// <summary>Called when the popup has closed without leading to the new content.</summary>
    protected virtual void UpdateNewContentModels() { }

    private void Decide(bool isGoing)
    {
        _userClickedPlay = isGoing;
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
        Close();
    }
}
