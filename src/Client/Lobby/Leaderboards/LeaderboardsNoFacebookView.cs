/*
 * Chooses between two messages by one test, made in Explain from the shown board and the player's
 * friends. OnAdded subscribes Explain to the leaderboard's data update and also runs it at once,
 * so the texts are right from the start and follow a change of board. The coin bonus and the
 * button's label are set only in OnAdded.
 */
namespace Kestrune.Client.Lobby;

/// <summary>
/// Shown instead of an empty leaderboard. To players without friends it offers to sign in; otherwise it says that the rows
/// couldn't be loaded.
/// </summary>
public sealed class LeaderboardsNoFacebookView : BgViewBehaviour
{
    public const string TEXT_KEY_NO_FRIENDS_TITLE = "nf title";
    public const string TEXT_KEY_NO_FRIENDS_MESSAGE = "nf msg";
    public const string TEXT_KEY_NO_FRIENDS_FB_CONNECT_BONUS_ = "facebook connect bonus txt";
    public const string TEXT_KEY_NO_FRIENDS_FB_CONNECT_BUTTON = "facebook connect";
    public const string SPRITE_NAME_COIN_ICON = "prize_coin_icon";

    [FromView]
    private readonly TextField _titleTxt = null!,
        _msgTxt = null!,
        _bonus_txt = null!;

    [FromView]
    private readonly Node _friends = null!,
        _offer = null!;

    [FromView]
    private readonly Button _facebookConnect = null!;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.M.leaderboard, nameof(LeaderBoardModel.onLeaderBoardDataUpdate), Explain);
        Explain();
        var coin = RichTextExtensions.GetSpriteAssetString(SPRITE_NAME_COIN_ICON);
        // With an empty fbConnectData, FirstOrDefault makes the shown amount 0.
        _bonus_txt.SetTextMapping(
            TEXT_KEY_NO_FRIENDS_FB_CONNECT_BONUS_,
            $"{coin} {Currency.Long((long)Bg.M.bonus.fbConnectData.FirstOrDefault())}"
        );
        _facebookConnect.SetTextMapping(TEXT_KEY_NO_FRIENDS_FB_CONNECT_BUTTON);
        listeners.Add(_facebookConnect.OnClick, Bg.C.facebook.LoginAndEnter);
    }

    private void Explain()
    {
        // On any other board, or when the player has friends, the error texts are chosen instead.
        var lacksFriends =
            Bg.M.leaderboard.currentBoardId == LeaderBoardModel.FriendsBoard && !LeaderboardController.HasFriends;
        _friends.Active = lacksFriends;
        // A player who is already connected but has no friends sees _friends without the offer.
        _offer.Active = lacksFriends && Bg.C.facebook.isAvailable && !Bg.M.player.IsConnectedToFacebook();
        _titleTxt.SetTextMapping(lacksFriends ? TEXT_KEY_NO_FRIENDS_TITLE : "feature error title");
        _msgTxt.SetTextMapping(lacksFriends ? TEXT_KEY_NO_FRIENDS_MESSAGE : "feature error text");
    }
}
