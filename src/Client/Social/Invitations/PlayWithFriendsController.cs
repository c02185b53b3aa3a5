namespace Kestrune.Client.Social;

/// <summary>
/// Games against friends: asks for them, sends and answers invitations, and holds what lobby, game and summary need to know
/// of the present one.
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

    /// <summary>Seconds between two looks at who is here.</summary>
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

    public bool isFeatureOpen { get; set; }

    /// <summary>The player has said yes during a game, and his friend waits for its end.</summary>
    public bool userHasOpenInvitation { get; set; }

    /// <summary>An invitation came while an opponent was searched for; it is shown after that.</summary>
    public bool invitationWhileSearch { get; set; }

    /// <summary>A game with a friend begins: no other table may be opened meanwhile.</summary>
    public bool playWithFriendGameStarted { get; set; }

    /// <summary>An invitation came before the lobby had its rooms.</summary>
    public bool showPlayWithFriendsInvitationSlider { get; set; }

    /// <summary>The same for one that the player has accepted during a game.</summary>
    public bool showPlayWithFriendsInvitationInGameSlider { get; set; }

    /// <summary>An invitation is on its way: no message may come before it.</summary>
    public bool blockPromotionPopups { get; set; }

    /// <summary>The server has been asked for tables, and hasn't answered yet.</summary>
    public bool disablePlayClick { get; set; }

    /// <summary>An invitation has been sent, and the server hasn't answered yet.</summary>
    public bool disableTableBetClick { get; set; }

    /// <summary>The friend whom the player chose last.</summary>
    public PlayWithFriendsPlayerModel? friendModel { get; private set; }

    public PlayWithFriendsSlider slider => _slider is { IsDestroyed: false } ? _slider : _slider = CreateSlider();

    /// <summary>
    /// The player is in anew: the server has taken his own invitation back, and says again what he is still invited to.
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

    /// <summary>An invitation is on the screen.</summary>
    public bool IsSliderDisplayed() => _slider is { IsDestroyed: false, sliderState: true };

    public void InitSliderParams(
        string? fbId,
        string? avatarId,
        string? friendName,
        int tableId,
        bool isForFun = false
    ) => (_fbId, _avatarId, _friendName, _tableId, _isForFun) = (fbId, avatarId, friendName, tableId, isForFun);

    /// <summary>Shows the invitation over whatever the player does; who has never played has other things to learn first.</summary>
    public void ShowSlider(PlayWithFriendsSlider.State state)
    {
        if (Bg.M.player is { isNewUser: true, numGames: 0 })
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

    /// <summary>The lobby is there: what came before it had its rooms, or was put off until a game's end, is shown now.</summary>
    public void ShowLateInvitation()
    {
        if (showPlayWithFriendsInvitationSlider && Bg.M.game.isReconnectToTournament)
            SendDeclineRequest();
        else if (
            (showPlayWithFriendsInvitationSlider || showPlayWithFriendsInvitationInGameSlider || userHasOpenInvitation)
            && !IsSliderDisplayed()
        )
            ShowSlider(PlayWithFriendsSlider.State.IN_LOBBY_STATE);
        userHasOpenInvitation = false;
        showPlayWithFriendsInvitationSlider = showPlayWithFriendsInvitationInGameSlider = false;
    }

    /// <summary>The player has come back into a game that was running: there his friend's invitation waits for its end.</summary>
    public void ShowInvitationOfReconnect()
    {
        // What he has put off until then is remembered by itself.
        showPlayWithFriendsInvitationInGameSlider = false;
        if (!showPlayWithFriendsInvitationSlider)
            return;
        showPlayWithFriendsInvitationSlider = false;
        if (Bg.M.game.isReconnectToTournament)
            SendDeclineRequest();
        else
            ShowSlider(PlayWithFriendsSlider.State.IN_GAME_INVITE_STATE);
    }

    /// <summary>What came while an opponent was searched for is shown once the game has begun.</summary>
    public void ShowInvitationOfSearch(GameView game)
    {
        if (!invitationWhileSearch)
            return;
        invitationWhileSearch = false;
        Timer.Delay(
            DelayInGame,
            () => ShowSlider(PlayWithFriendsSlider.State.IN_GAME_INVITE_STATE),
            () => !game.isDisplayed
        );
    }

    /// <summary>No game follows the search: the player is in the lobby, or on his way there.</summary>
    public void ShowInvitationAfterSearch()
    {
        if (!invitationWhileSearch)
            return;
        (invitationWhileSearch, showPlayWithFriendsInvitationSlider) = (false, true);
        if (Bg.V.lobby is { isDisplayed: true })
            ShowLateInvitation();
    }

    /// <summary>The game that comes is played at the table of the invitation.</summary>
    public void InitGameParams()
    {
        if (Bg.M.lobby.GetTableById(_tableId) is not { } table)
            return;
        var collection = Bg.M.gameCollection;
        (collection.tableId, collection.roomId) = (table.id, Bg.M.lobby.GetRoomIdByTableId(table.id));
        (collection.tableType, collection.firstGameId) = (table.gameType, 0);
        (Bg.M.game.gameBet, Bg.M.game.maxDoubleValue) = (table.bet, table.maxDoubleValue);
    }

    /// <summary>Asks at which tables the player can meet a friend.</summary>
    public void GetPlayWithFriendsTableOptions(PlayWithFriendsPlayerModel friend)
    {
        if (disablePlayClick)
            return;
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

    /// <summary>The player wants to, once his game is over.</summary>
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

    /// <returns>False without a connection: then there is no answer to wait for.</returns>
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

    /// <summary>Asks for the friends, and who of them is here; not more often than anything changes.</summary>
    public void SendGetPlayWithFriendsData()
    {
        if (!isFeatureOpen || (_lastGetDataTime >= 0 && Now.SecondsSince(_lastGetDataTime) < DataInterval))
            return;
        _lastGetDataTime = Now.Seconds;
        Bg.C.comms.Send(BgMessages.Create<GetPlayWithFriendsDataCommand>());
    }

    /// <summary>Another player has come. He has friends of his own, and asks for them at once.</summary>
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
