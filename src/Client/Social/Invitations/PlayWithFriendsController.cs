namespace Kestrune.Client.Social;

/// <summary>
/// Arranges games against friends: asks for the friends, sends and answers invitations, and keeps what lobby, game and summary
/// need to know of the current invitation.
/// </summary>
public class PlayWithFriendsController
{
    public const string ACTION_GET_TABLES_OPTIONS = "0";
    public const string ACTION_SEND_INVITE_REQUEST = "1";
    public const string ACTION_SEND_ACCEPT_REQUEST_IN_GAME = "2";
    public const string ACTION_SEND_ACCEPT_REQUEST = "3";
    public const string ACTION_SEND_DECLINE_REQUEST = "4";
    public const string ACTION_SEND_CANCEL_INVITION = "5";
    public const string ACTION_INVITATION_TIME_IS_UP = "6";

    /// <summary>The seconds between two requests for the list of friends, which also tells who is online.</summary>
    private const int DataInterval = 30;

    private const float DelayInGame = 2;

    private PlayWithFriendsSlider? _slider;
    private Timer? _getPlayWithFriendsDataTimer;
    private long _lastGetDataTime = -1;
    private string? _fbId;
    private string? _avatarId;
    private string? _friendName;
    private int _tableId;
    private bool _isForFun;

    /// <summary>The friend whose answer the player was waiting for when the connection was lost.</summary>
    private PlayWithFriendsPlayerModel? _missedFriend;

    /// <summary>
    /// Whether friends can come to this server, as its configuration says. Nobody else can come to the one that the program runs for
    /// its player alone.
    /// </summary>
    public bool isFeatureOpen { get; set; }

    /// <summary>Whether the player has put off an invitation, which is shown at the game's end or in the lobby.</summary>
    public bool userHasOpenInvitation { get; set; }

    /// <summary>Whether an invitation came while the game was searching for an opponent; it is shown after the search.</summary>
    public bool invitationWhileSearch { get; set; }

    /// <summary>Whether a game with a friend is about to begin, so that no other table may be opened.</summary>
    public bool playWithFriendGameStarted { get; set; }

    /// <summary>
    /// Whether an invitation still has to be shown, since it came before the lobby had its rooms, during a search for an opponent, or
    /// before a game's result.
    /// </summary>
    public bool showPlayWithFriendsInvitationSlider { get; set; }

    /// <summary>Whether an invitation that the player has accepted during a game still has to be shown in the lobby.</summary>
    public bool showPlayWithFriendsInvitationInGameSlider { get; set; }

    /// <summary>Whether the next popups of the message service are left out, since an invitation comes first.</summary>
    public bool blockPromotionPopups { get; set; }

    /// <summary>Whether clicks on friends are ignored, since the server hasn't answered the last one yet.</summary>
    public bool disablePlayClick { get; set; }

    /// <summary>Whether clicks on tables are ignored, since the server hasn't answered the last one yet.</summary>
    public bool disableTableBetClick { get; set; }

    /// <summary>The friend whom the player has last chosen to play against.</summary>
    public PlayWithFriendsPlayerModel? friendModel { get; private set; }

    public PlayWithFriendsSlider slider => _slider is { IsDestroyed: false } ? _slider : _slider = CreateSlider();

    /// <summary>
    /// Notes whom the player has invited, since the popup may be gone before the next login. An invitation can't be answered without a
    /// connection, and the server repeats it.
    /// </summary>
    public void OnConnectionLost()
    {
        _missedFriend = Bg.C.popups.Find<PlayWithFriendsInvitaionPopup>()?.awaitedFriend;
        CloseSlider();
    }

    /// <summary>
    /// Called when a login has led to a game. The invited friend had accepted before the server noticed that the connection was lost,
    /// so the invitation wasn't cancelled.
    /// </summary>
    public void OnGameFound() => _missedFriend = null;

    /// <summary>
    /// Forgets all invitations at a login. The server has withdrawn the one that the player sent, and repeats the one that the
    /// player received.
    /// </summary>
    public void Restart()
    {
        disablePlayClick = disableTableBetClick = playWithFriendGameStarted = false;
        userHasOpenInvitation = invitationWhileSearch = false;
        showPlayWithFriendsInvitationSlider = showPlayWithFriendsInvitationInGameSlider = false;
        CloseSlider();
    }

    public void CloseSlider()
    {
        if (IsSliderDisplayed())
            slider.SetSliderState(false, animate: false);
    }

    /// <summary>
    /// Called when a game is over. An unanswered invitation to play after it leaves the screen until the result shows it again. If it
    /// were accepted before, the next game would begin at once, behind the news of a new level. Lessons may lead on without such a result.
    /// </summary>
    public void OnGameOver()
    {
        playWithFriendGameStarted = false;
        if (!isAskedDuringGame || Bg.C.game.IsTutorial())
            return;
        CloseSlider();
        showPlayWithFriendsInvitationSlider = true;
    }

    /// <summary>Shows an invitation that came before the result of a game, which is open now.</summary>
    public void ShowInvitationOfResult()
    {
        if (!showPlayWithFriendsInvitationSlider)
            return;
        showPlayWithFriendsInvitationSlider = false;
        ShowSlider(PlayWithFriendsSlider.State.IN_END_GAME_STATE);
    }

    /// <summary>Whether the panel for a friend's invitation is on the screen.</summary>
    public bool IsSliderDisplayed() => _slider is { IsDestroyed: false, sliderState: true };

    /// <summary>
    /// Whether the panel still offers to play after the present game. The player hasn't answered an invitation that came during the
    /// game.
    /// </summary>
    public bool isAskedDuringGame =>
        IsSliderDisplayed() && slider.state == PlayWithFriendsSlider.State.IN_GAME_INVITE_STATE;

    public void InitSliderParams(
        string? fbId,
        string? avatarId,
        string? friendName,
        int tableId,
        bool isForFun = false
    ) => (_fbId, _avatarId, _friendName, _tableId, _isForFun) = (fbId, avatarId, friendName, tableId, isForFun);

    /// <summary>
    /// Shows the panel for an invitation, or for its end, over whatever the player does. Before a new player's first game,
    /// invitations are declined, since there are other things to learn first, unless the player has been inviting that friend.
    /// </summary>
    public void ShowSlider(PlayWithFriendsSlider.State state)
    {
        if (Bg.M.player is { isNewUser: true, numGames: 0 } && friendModel?.fbId != _fbId)
        {
            SendDeclineRequest();
            return;
        }
        if (
            state
            is PlayWithFriendsSlider.State.CANCELED_INVITATION_STATE
                or PlayWithFriendsSlider.State.EXPIRED_INVITATION_STATE
        )
            Show(state);
        else
            Bg.C.tables.RequestTableAsync(_tableId)
                .Done(_ => Show(state), error => Bg.ReportError($"No invitation is shown: {error.Message}"));
    }

    /// <summary>
    /// Called in the lobby to show an invitation that couldn't be shown when it came, or that was put off until a game's end.
    /// </summary>
    public void ShowLateInvitation()
    {
        if (showPlayWithFriendsInvitationSlider && Bg.M.game.isReconnectToTournament)
            SendDeclineRequest();
        else if (
            isAskedDuringGame
            || (
                showPlayWithFriendsInvitationSlider
                || showPlayWithFriendsInvitationInGameSlider
                || userHasOpenInvitation
            ) && !IsSliderDisplayed()
        )
            ShowSlider(PlayWithFriendsSlider.State.IN_LOBBY_STATE);
        else if (_missedFriend is { } friend && !IsSliderDisplayed())
        {
            // The server has withdrawn the player's own invitation when the connection was lost.
            InitSliderParams(friend.fbId, friend.avatarId, friend.nickname, tableId: 0);
            ShowSlider(PlayWithFriendsSlider.State.CANCELED_INVITATION_STATE);
        }
        _missedFriend = null;
        userHasOpenInvitation = false;
        showPlayWithFriendsInvitationSlider = showPlayWithFriendsInvitationInGameSlider = false;
    }

    /// <summary>
    /// Shows an invitation that came before the player was back in a running game. During a tournament, it is declined.
    /// </summary>
    public void ShowInvitationOfReconnect()
    {
        // No popup has waited for the invitation. Those after the game must open.
        blockPromotionPopups = false;
        // An invitation that was accepted for the time after the game is kept by userHasOpenInvitation.
        showPlayWithFriendsInvitationInGameSlider = false;
        if (!showPlayWithFriendsInvitationSlider)
            return;
        showPlayWithFriendsInvitationSlider = false;
        if (Bg.M.game.isReconnectToTournament)
            SendDeclineRequest();
        else
            ShowSlider(PlayWithFriendsSlider.State.IN_GAME_INVITE_STATE);
    }

    /// <summary>Shows an invitation that came during the search for an opponent. Called when the game has begun.</summary>
    public void ShowInvitationOfSearch(GameView game)
    {
        if (!invitationWhileSearch)
            return;
        Timer.Delay(
            DelayInGame,
            () =>
            {
                invitationWhileSearch = false;
                ShowSlider(PlayWithFriendsSlider.State.IN_GAME_INVITE_STATE);
            },
            // The invitation may have ended meanwhile.
            () => !game.isDisplayed || !invitationWhileSearch
        );
    }

    /// <summary>
    /// Shows an invitation that came during a search for an opponent which has led to no game. The player is in the lobby, or
    /// on the way there.
    /// </summary>
    public void ShowInvitationAfterSearch()
    {
        if (!invitationWhileSearch)
            return;
        (invitationWhileSearch, showPlayWithFriendsInvitationSlider) = (false, true);
        if (Bg.V.lobby is { isDisplayed: true })
            ShowLateInvitation();
    }

    /// <summary>Prepares the models for a game at the table of the invitation.</summary>
    public void InitGameParams()
    {
        if (Bg.M.lobby.GetTableById(_tableId) is not { } table)
            return;
        var collection = Bg.M.gameCollection;
        (collection.tableId, collection.roomId) = (table.id, Bg.M.lobby.GetRoomIdByTableId(table.id));
        (collection.tableType, collection.firstGameId) = (table.gameType, 0);
        // The lobby would otherwise lead the player back to where they chose their last table.
        collection.gameOrigin = OpenTableRequestOrigin.Unknown;
        (Bg.M.game.gameBet, Bg.M.game.maxDoubleValue) = (table.bet, table.maxDoubleValue);
    }

    /// <summary>
    /// Asks the server at which tables the player can meet a friend. An invitation on the screen is accepted if it comes from
    /// this friend, and otherwise declined, since a player can have only one.
    /// </summary>
    public void GetPlayWithFriendsTableOptions(PlayWithFriendsPlayerModel friend)
    {
        if (disablePlayClick)
            return;
        // The invitation may have come with a game's result, from which the player has returned to the lobby.
        if (
            IsSliderDisplayed()
            && slider.state
                is PlayWithFriendsSlider.State.IN_LOBBY_STATE
                    or PlayWithFriendsSlider.State.IN_END_GAME_STATE
        )
        {
            if (friend.fbId == _fbId)
            {
                slider.Accept();
                return;
            }
            SendDeclineRequest();
        }
        friendModel = friend;
        disablePlayClick = Invite(ACTION_GET_TABLES_OPTIONS, $"{friend.userId}", friend.fbId);
    }

    public void SendPlayWithFriendRequest(int tableId)
    {
        if (disableTableBetClick)
            return;
        _tableId = tableId;
        disableTableBetClick = Invite(ACTION_SEND_INVITE_REQUEST, tableId: $"{tableId}");
    }

    /// <summary>Accepts an invitation for the time after the current game.</summary>
    public void SendInGameAcceptRequest()
    {
        if (IsSliderDisplayed())
            slider.CloseView();
        userHasOpenInvitation = Invite(ACTION_SEND_ACCEPT_REQUEST_IN_GAME);
    }

    public void SendAcceptRequest()
    {
        if (IsSliderDisplayed())
            slider.CloseView();
        playWithFriendGameStarted = Invite(ACTION_SEND_ACCEPT_REQUEST);
    }

    public void SendDeclineRequest()
    {
        userHasOpenInvitation = false;
        if (IsSliderDisplayed())
            slider.CloseView();
        Invite(ACTION_SEND_DECLINE_REQUEST);
    }

    public void SendCancelInvitationRequest() => Invite(ACTION_SEND_CANCEL_INVITION);

    /// <returns>Whether the request was sent; false without a connection.</returns>
    public bool Invite(string action, string? userId = null, string? fbId = null, string? tableId = null)
    {
        var known = new[] { userId, fbId, tableId }
            .Where(id => !string.IsNullOrEmpty(id))
            .Select(SafeText.Clean)
            .ToList();
        return Bg.C.comms.Send(
            known.Count == 0
                ? BgMessages.Create<PlayWithFriendsInvitationCommand>(action)
                : BgMessages.Create<PlayWithFriendsInvitationCommand>(action, known)
        );
    }

    public void StartGetPlayWithFriendsDataTimer() =>
        _getPlayWithFriendsDataTimer ??= new Timer(DataInterval, 0, null, SendGetPlayWithFriendsData).Start();

    public void StopGetPlayWithFriendsDataTimer() => Timer.Dispose(ref _getPlayWithFriendsDataTimer);

    /// <summary>Asks the server for the friends and who of them is online, at most every 30 seconds.</summary>
    public void SendGetPlayWithFriendsData()
    {
        if (!isFeatureOpen || (_lastGetDataTime >= 0 && Now.SecondsSince(_lastGetDataTime) < DataInterval))
            return;
        _lastGetDataTime = Now.Seconds;
        Bg.C.comms.Send(BgMessages.Create<GetPlayWithFriendsDataCommand>());
    }

    /// <summary>Forgets the former player's friends, so that those of the new player can be asked for at once.</summary>
    public void Forget()
    {
        _lastGetDataTime = -1;
        Bg.M.playWithFriends.inviteCode = "";
        Bg.M.playWithFriends.playWithFriendsList = [];
    }

    private static PlayWithFriendsSlider CreateSlider()
    {
        var slider = Bg.assets.templates.playWithFriendsSlider.Instantiate<PlayWithFriendsSlider>(
            Bg.initParams.viewParams.playWithFriendsContainer
        );
        slider.SetSliderState(false, animate: false, forceChange: true);
        return slider;
    }

    private void Show(PlayWithFriendsSlider.State state)
    {
        var view = slider;
        view.Node.Active = true;
        view.SetModel(_fbId, _avatarId, _friendName, _tableId, state, _isForFun);
        view.UpdateView();
        if (view.SetSliderState(true))
            Bg.C.sound.PlaySfx("CHAT_BUBLE");
        else
            view.SetSliderState(true, animate: false, forceChange: true);
    }
}
