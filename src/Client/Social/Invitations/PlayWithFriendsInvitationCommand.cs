/*
 * Turns server messages about invitations into popup states, slider states and flags on
 * PlayWithFriendsController. Execute sorts them by status, then by action, then by whether the
 * inviter's user id is the player's own. For the inviter, TellInviter mostly switches the popup
 * that is already open. For the invited player, TellInvited shows a slider or leaves a flag for
 * later, and opens the popup only when the game begins. Keep must hand the inviter's details to
 * the controller before a slider shows them, since ShowSlider is given only a state.
 */
namespace Kestrune.Client.Social;

/// <summary>
/// Received with news of an invitation to a game between friends, and as the answer to requests for one. The inviter and the
/// invited player are shown different things.
/// </summary>
public class PlayWithFriendsInvitationCommand : CommandBase
{
    /// <summary>
    /// Positions at the top level of the message. The two friend entries are nested parts that
    /// share one layout, while the layout of the response part depends on the action.
    /// </summary>
    public const int STATUS_IDX = 0;
    public const int ACTION_ID_IDX = 1;
    public const int INVITING_FRIEND_DATA_IDX = 3;
    public const int INVITED_FRIEND_DATA_IDX = 4;
    public const int ACTION_RESPONSE_DATA_IDX = 5;
    public const int IS_FOR_FUN_IDX = 6;
    public const int IS_FOR_STAKE_ALONE_IDX = 7;

    /// <summary>
    /// Positions inside either friend part. The user id is read only from the inviter's part, to
    /// tell which side the player is on.
    /// </summary>
    public const int FRIEND_USER_ID_IDX = 0;
    public const int FRIEND_FACEBOOK_ID_IDX = 1;
    public const int FRIEND_NICKNAME_IDX = 2;
    public const int FRIEND_AVATAR_ID_IDX = 3;

    /// <summary>
    /// Positions inside the response part when an invitation is sent. For table options that part
    /// is instead a plain list of table ids.
    /// </summary>
    public const int INVITE_RESPONSE_TABLE_ID_IDX = 0;
    public const int INVITE_RESPONSE_EXPIRATION_TIME_IDX = 1;
    public const int INVITE_RESPONSE_FRIEND_ONLINE_IDX = 2;

    /// <summary>
    /// The table id has the same position as in an invitation, so Keep can read both kinds of
    /// message with one constant.
    /// </summary>
    public const int ACCEPT_IN_GAME_RESPONSE_TABLE_ID_IDX = 0;
    public const int ACCEPT_IN_GAME_RESPONSE_FRIEND_GAME_ID_IDX = 1;

    /// <summary>
    /// Only this status lets the action be looked at; the others end in Refuse.
    /// </summary>
    private const string Fine = "0";
    private const string Unavailable = "2";
    private const string Over = "3";
    private const string CantPlay = "4";

    public override string Code => "LK";

    private static PlayWithFriendsController friends => Bg.C.playWithFriends;

    /// <summary>
    /// Searched for anew on each access, so the result can change within one method once popups are
    /// cleared.
    /// </summary>
    private static PlayWithFriendsInvitaionPopup? popup => Bg.C.popups.Find<PlayWithFriendsInvitaionPopup>();

    /// <summary>The result of the player's game, or of a tournament; null before it comes.</summary>
    private static BgPopupBase? Result =>
        Bg.C.popups.Find<SummaryPopupBase>() ?? (BgPopupBase?)Bg.C.popups.Find<TournamentSummaryPopupBase>();

    /// <summary>Whether the player's game is over, and the player hasn't seen the result yet, which shows invitations.</summary>
    private static bool IsResultDue =>
        (Bg.M.game.showEndGame || Bg.C.game.gameEnded) && !Bg.C.game.IsTutorial() && Result is not { isSeen: true };

    /// <summary>
    /// Without rooms the lobby can't show a slider yet, so Receive and Remember leave flags
    /// instead.
    /// </summary>
    private static bool hasNoRoomsYet => Bg.M.lobby.rooms.Count == 0;

    public override void Execute(MMessage message)
    {
        // Whatever the answer says, the player may choose again.
        friends.disablePlayClick = false;
        var action = message.GetString(ACTION_ID_IDX);
        // The order matters: a refusal is handled whatever its action is, and a table list before
        // the inviter's id is compared. Only the remaining news is split between the two sides.
        if (message.GetString(STATUS_IDX) is not Fine and var status)
            Refuse(status);
        else if (action == PlayWithFriendsController.ACTION_GET_TABLES_OPTIONS)
            ShowTables(message);
        else if (message.GetLong(INVITING_FRIEND_DATA_IDX, FRIEND_USER_ID_IDX) == Bg.M.player.user_id)
            TellInviter(action, message);
        else
            TellInvited(action, message);
    }

    private static void Refuse(string status)
    {
        // No request is pending after a refusal, so stakes can be clicked again whatever the
        // status says.
        friends.userHasOpenInvitation = friends.playWithFriendGameStarted = friends.disableTableBetClick = false;
        // The friend comes from the controller, not from the message. With "2" or "4" but no
        // friendModel nothing is shown, and a status other than these and "3" only resets the
        // flags.
        if (status is Unavailable or CantPlay && friends.friendModel is { } friend)
        {
            var data = new InvitationData
            {
                facebookId = friend.fbId,
                nickname = friend.nickname,
                avatarId = friend.avatarId,
            };
            Show(data, PlayWithFriendsInvitaionPopup.PopupState.FRIEND_UNAVAILABLE, removeCurrent: false);
        }
        else if (status == Over)
            friends.ShowSlider(PlayWithFriendsSlider.State.CANCELED_INVITATION_STATE);
    }

    private static void ShowTables(MMessage message)
    {
        // Without any table ids there is nothing to choose from, so no popup opens.
        if (message.IsEmptyComp(ACTION_RESPONSE_DATA_IDX))
            return;
        // The player is the one inviting here, so the popup needs the invited friend's part.
        var data = ReadFriend(message, INVITED_FRIEND_DATA_IDX);
        data.tableIds = message.GetComp(ACTION_RESPONSE_DATA_IDX).ToIntList();
        // The ids alone go to the popup, which requests the tables itself once it is shown.
        Show(data, PlayWithFriendsInvitaionPopup.PopupState.TABLE_OPTIONS, removeCurrent: false);
    }

    /// <summary>
    /// Most cases use the popup only if it is still open; when the player has closed it, just the
    /// flags change.
    /// </summary>
    private static void TellInviter(string action, MMessage message)
    {
        var data = ReadFriend(message, INVITED_FRIEND_DATA_IDX);
        switch (action)
        {
            case PlayWithFriendsController.ACTION_SEND_INVITE_REQUEST:
                var answer = message.GetComp(ACTION_RESPONSE_DATA_IDX);
                data.tableId = answer.GetInt(INVITE_RESPONSE_TABLE_ID_IDX);
                data.expirationTime = answer.GetLong(INVITE_RESPONSE_EXPIRATION_TIME_IDX);
                // When false, the popup offers ways to contact the friend instead of waiting for a
                // response.
                data.isFriendOnline = answer.GetBool(INVITE_RESPONSE_FRIEND_ONLINE_IDX);
                // The player may have closed the popup before the answer came. Nobody would then
                // be waiting for the friend, so the invitation is withdrawn.
                if (popup is { } open)
                {
                    open.SwitchStates(PlayWithFriendsInvitaionPopup.PopupState.INVITATION_SENT, data);
                    break;
                }
                Bg.Report("PlayWithFriendsInvitaionPopup is not opened");
                friends.SendCancelInvitationRequest();
                break;
            case PlayWithFriendsController.ACTION_SEND_ACCEPT_REQUEST_IN_GAME:
                data.gameId = message.GetLong(ACTION_RESPONSE_DATA_IDX, ACCEPT_IN_GAME_RESPONSE_FRIEND_GAME_ID_IDX);
                popup?.SwitchStates(PlayWithFriendsInvitaionPopup.PopupState.WAIT_FOR_GAME_END, data);
                break;
            case PlayWithFriendsController.ACTION_SEND_ACCEPT_REQUEST:
                popup?.SwitchStates(PlayWithFriendsInvitaionPopup.PopupState.START_GAME, data);
                // Follows SwitchStates because StartCountdown sets playWithFriendGameStarted to
                // false; in this order the flag ends up true. It runs even when no popup is open.
                BeginGame();
                break;
            case PlayWithFriendsController.ACTION_SEND_DECLINE_REQUEST:
                friends.userHasOpenInvitation = false;
                popup?.SwitchStates(PlayWithFriendsInvitaionPopup.PopupState.FRIEND_UNAVAILABLE, data);
                break;
            case PlayWithFriendsController.ACTION_SEND_CANCEL_INVITION:
                friends.userHasOpenInvitation = false;
                // Uses Close and not OnCloseClick, which would answer the cancellation with
                // another one.
                popup?.Close();
                break;
            case PlayWithFriendsController.ACTION_INVITATION_TIME_IS_UP:
                friends.userHasOpenInvitation = false;
                popup?.SwitchStates(PlayWithFriendsInvitaionPopup.PopupState.EXPIRED_INVITATION, data);
                break;
        }
    }

    /// <summary>
    /// The same actions seen from the other side: the friend to show is now the inviter, and the
    /// player may be anywhere in the game.
    /// </summary>
    private static void TellInvited(string action, MMessage message)
    {
        switch (action)
        {
            case PlayWithFriendsController.ACTION_SEND_INVITE_REQUEST:
                Receive(message);
                break;
            case PlayWithFriendsController.ACTION_SEND_ACCEPT_REQUEST_IN_GAME:
                Remember(message);
                break;
            case PlayWithFriendsController.ACTION_SEND_ACCEPT_REQUEST:
                // A player who has invited the friend at the same moment hasn't answered there.
                friends.CloseSlider();
                // The list of friends would otherwise still be leaving when the board appears.
                Bg.C.popups.ClearFromQueuePopupsOfType<SocialPopup>();
                // This player has had no popup so far, so a new one is created directly in
                // START_GAME, in place of the current popup.
                Show(
                    ReadFriend(message, INVITING_FRIEND_DATA_IDX),
                    PlayWithFriendsInvitaionPopup.PopupState.START_GAME,
                    removeCurrent: true
                );
                BeginGame();
                break;
            case PlayWithFriendsController.ACTION_SEND_DECLINE_REQUEST:
                // The invitation is closed, and there is nothing to show for it.
                friends.userHasOpenInvitation = false;
                break;
            case PlayWithFriendsController.ACTION_SEND_CANCEL_INVITION:
                End(PlayWithFriendsSlider.State.CANCELED_INVITATION_STATE);
                break;
            case PlayWithFriendsController.ACTION_INVITATION_TIME_IS_UP:
                End(PlayWithFriendsSlider.State.EXPIRED_INVITATION_STATE);
                break;
        }
    }

    /// <summary>Shows the invitation of a friend, now or later, or declines it, depending on what the player does.</summary>
    private static void Receive(MMessage message)
    {
        // Two friends who both want a game would otherwise decline each other's invitations.
        var inviter = message.GetComp(INVITING_FRIEND_DATA_IDX).GetString(FRIEND_FACEBOOK_ID_IDX);
        // A popup that has failed, or is still choosing a stake for this same friend, gives way.
        // If the player is choosing for Ann and Ann's invitation arrives, it is received; if Ben's
        // arrives, the popup stays and Ben is declined below.
        if (popup is { } open && (open.hasFailed || open.IsChoosingFor(inviter)))
        {
            // A click on one of the stakes would otherwise hit a table behind them.
            Bg.C.popups.KeepClicksOff();
            Bg.C.popups.ClearFromQueuePopupsOfType<PlayWithFriendsInvitaionPopup>();
        }
        // A player who is inviting somebody, or is at a tournament, can't come.
        if (popup != null || Bg.V.HasTourney())
        {
            friends.SendDeclineRequest();
            return;
        }
        // Stored before the branches, since both the sliders shown now and those left to a flag
        // need the inviter's details.
        Keep(message);
        // The first match wins. Without rooms, during a search or just before a result, only flags
        // are set; in the lobby, during a game or at a seen result, a slider appears at once.
        // IsResultDue has to come before the test for a missing result, or a finished game whose
        // result isn't open yet would count as still running. A rematch leads to a decline.
        if (hasNoRoomsYet)
            friends.showPlayWithFriendsInvitationSlider = friends.blockPromotionPopups = true;
        else if (Bg.C.popups.Find<FindGamePopup>() != null)
            friends.invitationWhileSearch = true;
        else if (Bg.V.lobby is { isDisplayed: true })
            friends.ShowSlider(PlayWithFriendsSlider.State.IN_LOBBY_STATE);
        else if (IsResultDue)
            friends.showPlayWithFriendsInvitationSlider = true;
        else if (Result is not { } result)
            friends.ShowSlider(PlayWithFriendsSlider.State.IN_GAME_INVITE_STATE);
        else if (result is SummaryPopupBase { rematchGame: true })
            friends.SendDeclineRequest();
        else
            friends.ShowSlider(PlayWithFriendsSlider.State.IN_END_GAME_STATE);
    }

    /// <summary>Remembers that the player has accepted an invitation for the time after the current game.</summary>
    private static void Remember(MMessage message)
    {
        Keep(message);
        // Stays set until the game begins or the invitation is declined, cancelled, refused or
        // expired.
        friends.userHasOpenInvitation = true;
        // Uses a different flag from Receive, because this invitation is already accepted. Outside
        // the lobby nothing is shown now, and only the stored details and the open invitation
        // remain.
        if (hasNoRoomsYet)
            friends.showPlayWithFriendsInvitationInGameSlider = friends.blockPromotionPopups = true;
        else if (Bg.V.lobby is { isDisplayed: true })
            friends.ShowSlider(PlayWithFriendsSlider.State.IN_LOBBY_STATE);
    }

    /// <summary>
    /// Clears the flags that would still bring up the invitation later, and only then tells the
    /// player how it ended.
    /// </summary>
    private static void End(PlayWithFriendsSlider.State how)
    {
        friends.userHasOpenInvitation = friends.invitationWhileSearch = false;
        friends.showPlayWithFriendsInvitationSlider = friends.showPlayWithFriendsInvitationInGameSlider = false;
        friends.ShowSlider(how);
    }

    /// <summary>
    /// Shared by both sides, and called after the popup has been given START_GAME. From here on the
    /// invitation no longer counts as open.
    /// </summary>
    private static void BeginGame()
    {
        friends.userHasOpenInvitation = false;
        friends.playWithFriendGameStarted = true;
        friends.InitGameParams();
    }

    /// <summary>
    /// Reads the table id from the response part, so it suits only an invitation or an acceptance
    /// during a game, which both have it at position 0.
    /// </summary>
    private static void Keep(MMessage message)
    {
        var inviter = ReadFriend(message, INVITING_FRIEND_DATA_IDX);
        friends.InitSliderParams(
            inviter.facebookId,
            inviter.avatarId,
            inviter.nickname,
            message.GetInt(ACTION_RESPONSE_DATA_IDX, INVITE_RESPONSE_TABLE_ID_IDX),
            inviter.isForFun
        );
    }

    /// <summary>
    /// The place chooses whose details are read, normally those of the other player. The two game
    /// flags come from the top level of the message, and any number but zero means true. Table,
    /// game, expiration and online state are left for the caller to fill in.
    /// </summary>
    private static InvitationData ReadFriend(MMessage message, int place)
    {
        var friend = message.GetComp(place);
        return new()
        {
            facebookId = friend.GetString(FRIEND_FACEBOOK_ID_IDX),
            nickname = friend.GetString(FRIEND_NICKNAME_IDX),
            avatarId = friend.GetString(FRIEND_AVATAR_ID_IDX),
            isForFun = message.TryGetInt(IS_FOR_FUN_IDX) != 0,
            isForStakeAlone = message.TryGetInt(IS_FOR_STAKE_ALONE_IDX) != 0,
        };
    }

    /// <summary>
    /// Creates a new popup with its state already set; one that is open is changed through
    /// SwitchStates instead.
    /// </summary>
    private static void Show(InvitationData data, PlayWithFriendsInvitaionPopup.PopupState state, bool removeCurrent) =>
        Bg.C.popups.ShowPopup(PlayWithFriendsInvitaionPopup.Create(data, state), removeCurrent, fifo: false);
}
