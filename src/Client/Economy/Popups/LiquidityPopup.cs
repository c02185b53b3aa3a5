/*
 * Shows the number of waiting players that Create was given and offers to invite friends. The
 * number is stored after instantiation and read once in OnAdded, so the texts don't follow later
 * changes.
 */
namespace Kestrune.Client.Economy;

/// <summary>Tells how many waiting players it takes until a table opens.</summary>
public class LiquidityPopup : BgPopupBase
{
    [FromView]
    private readonly Button _inviteFriends = null!;

    [FromView]
    private readonly TextField _titleTxt = null!;

    [FromView]
    private readonly TextField _subtitleTxt1 = null!;

    [FromView]
    private readonly TextField _subtitleTxt2 = null!;

    private int _numWaiting;

    public LiquidityPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static LiquidityPopup Create(int numWaiting, Node? parent = null)
    {
        var popup = Bg.assets.templates.liquidity.Instantiate<LiquidityPopup>(parent);
        popup._numWaiting = numWaiting;
        return popup;
    }

    /// <summary>
    /// Plays the click sound, then leaves the closing to the base class.
    /// </summary>
    public override void OnCloseClick()
    {
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
        base.OnCloseClick();
    }

    /// <summary>
    /// Closes this popup before the one for invitations is opened. It calls Close directly, so the
    /// sound in OnCloseClick isn't requested here.
    /// </summary>
    private void OnInviteClick()
    {
        Close();
        Bg.C.social.ShowInviteFriendsPopup(fifo: false);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // Formatted once, as both subtitles take the same number.
        var waiting = Currency.Long(_numWaiting);
        _titleTxt.SetTextMapping("liquidity popup title");
        _subtitleTxt1.SetTextMapping("liquidity popup txt1", waiting);
        _subtitleTxt2.SetTextMapping("liquidity popup txt2", waiting);
        _inviteFriends.SetTextMapping("liquidity popup invite button");
        listeners.Add(_inviteFriends.OnClick, OnInviteClick);
    }
}
