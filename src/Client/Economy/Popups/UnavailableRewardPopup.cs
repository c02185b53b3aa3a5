/*
 * Sets its texts by key when the popup is added, and sends a click on the invite button through
 * the popup's own close handling before the invite popup is requested.
 */
namespace Kestrune.Client.Economy;

/// <summary>Tells that no video with a reward is available just now.</summary>
public sealed class UnavailableRewardPopup : BgPopupBase
{
    [FromView]
    private readonly TextField _txt1 = null!;

    [FromView]
    private readonly TextField _txt2 = null!;

    [FromView]
    private readonly Button _inviteBtn = null!;

    public UnavailableRewardPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static UnavailableRewardPopup Create() =>
        Bg.assets.templates.unavailableReward.Instantiate<UnavailableRewardPopup>();

    public override void OnCloseClick()
    {
        base.OnCloseClick();
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _txt1.SetTextMapping("unavailable video text 1");
        _txt2.SetTextMapping("unavailable video text 2");
        _inviteBtn.SetTextMapping("invite friends button");
        listeners.Add(_inviteBtn.OnClick, OnInviteClick);
    }

    private void OnInviteClick()
    {
        // This runs the override above, not just the base handling, so the invite click already
        // plays the button sound; playing it here too would sound it twice.
        OnCloseClick();
        Bg.C.social.ShowInviteFriendsPopup(fifo: false);
    }
}
