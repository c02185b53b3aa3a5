/*
 * Offers to invite friends and leads on to the invitation popup. Neither the level nor showing it
 * only once is checked here; that rests with whoever calls Create. OnAdded fills in the texts and
 * hooks the button, and OnInviteClick closes this popup before opening the next.
 */
namespace Kestrune.Client.Social;

/// <summary>
/// Suggests once, at a certain level, that the player invites friends to compare themselves with in the leaderboards.
/// </summary>
public sealed class LeaderboardInviteFriendsPopup : BgPopupBase
{
    [FromView("title")]
    private readonly TextField _titleTxt = null!;

    [FromView("text")]
    private readonly TextField _subtitleTxt = null!;

    [FromView]
    private readonly Button _inviteFriends = null!;

    public LeaderboardInviteFriendsPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static LeaderboardInviteFriendsPopup Create(Node? parent = null) =>
        Bg.assets.templates.leaderboardInviteFriends.Instantiate<LeaderboardInviteFriendsPopup>(parent);

    public override void OnCloseClick()
    {
        // The click sound belongs to this way out; OnInviteClick calls Close directly and plays
        // none itself.
        base.OnCloseClick();
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _titleTxt.SetTextMapping("friends leaderboard title");
        _subtitleTxt.SetTextMapping("friends leaderboard txt");
        _inviteFriends.SetTextMapping("friends leaderboard button");
        listeners.Add(_inviteFriends.OnClick, OnInviteClick);
    }

    private void OnInviteClick()
    {
        Close();
        Bg.C.social.ShowInviteFriendsPopup(fifo: false);
    }
}
