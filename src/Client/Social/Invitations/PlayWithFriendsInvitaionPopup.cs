/*
 * Walks the inviting player through one state at a time, each shown by the
 * PlayWithFriendsSubContainer whose state matches. Create sets the friend, the invitation data and
 * the first state before the popup is shown; OnAdded then fills in both players and calls
 * ShowState. From there SwitchStates replaces state and data, mostly when
 * PlayWithFriendsInvitationCommand brings news from the server. Every ShowState first clears what
 * the previous state left behind, its listeners and timers included, and then builds the new one.
 * The player's own choices go out as requests through PlayWithFriendsController.
 */
namespace Kestrune.Client.Social;

/// <summary>
/// Leads a player who invites a friend from the choice of a table to the game, or says why there is none. The invited player
/// sees only the last step, when the game begins.
/// </summary>
public sealed class PlayWithFriendsInvitaionPopup : BgPopupBase
{
    /// <summary>
    /// Caps the stakes on offer: with six tables only the first four get a button.
    /// </summary>
    private const int MostTables = 4;
    /// <summary>
    /// Seconds from the moment START_GAME is shown until the popup closes itself.
    /// </summary>
    private const int Countdown = 5;

    [FromView]
    private readonly AvatarView _userAvatar = null!,
        _friendAvatar = null!;

    [FromView]
    private readonly TextField _userNickname = null!,
        _friendNickname = null!;

    [FromView]
    private readonly MultiImage _userFlag = null!,
        _friendFlag = null!;

    [FromView]
    private readonly ShareButtonsView _shareButtons = null!;

    private List<PlayWithFriendsSubContainer> _stateContainers = [];
    /// <summary>
    /// Set by BuildState before anything reads it. Its state can differ from _currentState, because
    /// an offline friend turns INVITATION_SENT into SENT_SHARE.
    /// </summary>
    private PlayWithFriendsSubContainer _shown = null!;
    /// <summary>
    /// Built from the data given to Create and not rebuilt by SwitchStates, so the friend stays the
    /// same while _invitationData is replaced with each answer.
    /// </summary>
    private PlayWithFriendsPlayerModel _friendModel = MakeFriend(new());
    private InvitationData _invitationData = new();
    private PopupState _currentState = PopupState.TABLE_OPTIONS;
    private Timer? _invitationTimer;
    private Timer? _countdownTimer;

    public PlayWithFriendsInvitaionPopup()
    {
        popupGroup = BgPopupGroup.Game;
        transitionIn = transitionOut = NO_TRANSITION;
    }

    /// <summary>The steps from the choice of a table to the game, and the ways in which an invitation can fail.</summary>
    public enum PopupState
    {
        TABLE_OPTIONS = 1,
        INVITATION_SENT = 2,
        WAIT_FOR_GAME_END = 3,
        FRIEND_UNAVAILABLE = 4,
        START_GAME = 5,
        EXPIRED_INVITATION = 6,
        INVITATION_OFFLINE_SENT = 7,
        /// <summary>
        /// BuildState picks this for an INVITATION_SENT whose friend is offline; _currentState
        /// stays INVITATION_SENT meanwhile, so awaitedFriend still names the friend.
        /// </summary>
        SENT_SHARE = 8,
    }

    /// <summary>Whether the invitation has failed, so that the popup only tells the player why there is no game.</summary>
    public bool hasFailed => _currentState is PopupState.FRIEND_UNAVAILABLE or PopupState.EXPIRED_INVITATION;

    /// <summary>The friend whose answer the player waits for; null before the invitation, and once it is answered.</summary>
    public PlayWithFriendsPlayerModel? awaitedFriend =>
        _currentState
            is PopupState.INVITATION_SENT
                or PopupState.INVITATION_OFFLINE_SENT
                or PopupState.WAIT_FOR_GAME_END
        // The player has chosen the stake, and the server hasn't answered.
        || _currentState == PopupState.TABLE_OPTIONS && friends.disableTableBetClick
            ? _friendModel
            : null;

    /// <summary>Whether the player is still choosing the stake for a game with the given friend.</summary>
    public bool IsChoosingFor(string? fbId) => _currentState == PopupState.TABLE_OPTIONS && _friendModel.fbId == fbId;

    /// <summary>
    /// True only in START_GAME, where the countdown closes the popup and the close button is
    /// hidden.
    /// </summary>
    protected internal override bool staysForGame => _currentState == PopupState.START_GAME;

    private static PlayWithFriendsController friends => Bg.C.playWithFriends;

    /// <summary>
    /// Only fills the fields and shows nothing itself. They have to be set before the popup is
    /// added, because OnAdded reads the friend and shows the state from them.
    /// </summary>
    public static PlayWithFriendsInvitaionPopup Create(InvitationData data, PopupState state, Node? parent = null)
    {
        var popup = Bg.assets.templates.playWithFriendsInvitation.Instantiate<PlayWithFriendsInvitaionPopup>(parent);
        (popup._friendModel, popup._invitationData, popup._currentState) = (MakeFriend(data), data, state);
        return popup;
    }

    /// <summary>Shows a new state or, while another popup covers this one, as soon as this one comes back.</summary>
    public void SwitchStates(PopupState state, InvitationData data)
    {
        (_currentState, _invitationData) = (state, data);
        // While the popup isn't displayed only the fields change, and the ShowState call in
        // OnAdded picks them up later.
        if (isDisplayed)
            ShowState();
    }

    /// <summary>Closes the popup, and withdraws the player's invitation unless it has failed or the game is beginning.</summary>
    public override void OnCloseClick()
    {
        // TABLE_OPTIONS counts as an invitation too, so closing before a stake is chosen also
        // sends the cancellation.
        if (!hasFailed && _currentState != PopupState.START_GAME)
            friends.SendCancelInvitationRequest();
        Close();
    }

    protected override void Init()
    {
        base.Init();
        // ClearStateView deactivates the containers, so a search for active ones alone could miss
        // some, and First in BuildState would throw for their states.
        _stateContainers = Node.FindAll<PlayWithFriendsSubContainer>(includeInactive: true);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        var player = Bg.M.player;
        _userAvatar.SetModel(player);
        _userNickname.SetName(player.nickname);
        _userFlag.SetFlagSprite(player.country);
        _friendAvatar.SetModel(_friendModel);
        _friendNickname.SetName(_friendModel.nickname);
        _friendFlag.SetFlagSprite(_friendModel.country);
        // Comes last and runs on each adding, so a state that was switched while the popup was
        // hidden is built here.
        ShowState();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        // BeginGame raises this flag for the game that starts; it ends with the popup.
        friends.playWithFriendGameStarted = false;
        StopTimers();
    }

    /// <summary>
    /// The invitation carries no country, so it is looked up by Facebook id in the loaded list of
    /// friends; a friend who isn't in the list gets an empty country. The fixed online value plays
    /// no part in choosing the state: BuildState goes by isFriendOnline in the invitation data.
    /// </summary>
    private static PlayWithFriendsPlayerModel MakeFriend(InvitationData data)
    {
        var known = Bg.M.playWithFriends.playWithFriendsList.Find(friend => friend.fbId == data.facebookId);
        return new(
            userId: 0,
            data.facebookId,
            data.nickname,
            known?.country ?? "",
            data.avatarId,
            level: "",
            plScore: 0,
            winLose: 0,
            frScore: 0,
            online: true
        );
    }

    /// <summary>
    /// Clearing has to come first: it removes listeners and stops timers, and would undo what
    /// BuildState has just set up.
    /// </summary>
    private void ShowState()
    {
        ClearStateView();
        BuildState();
    }

    private void ClearStateView()
    {
        foreach (var container in _stateContainers)
            container.Node.Active = false;
        // Offer adds a click listener each time a state is built. Without this, a button shown a
        // second time would act twice on one click.
        RemoveListeners();
        StopTimers();
        // This callback is assigned directly and isn't in listeners, so it has to be dropped
        // separately.
        _shareButtons.onInviteClicked = null;
        // A newly built state takes clicks on stakes again. In TABLE_OPTIONS this also makes
        // awaitedFriend null until the player chooses.
        friends.disableTableBetClick = false;
    }

    private void BuildState()
    {
        // A friend who is offline doesn't see the invitation, and has to be told in another way.
        var shown =
            _currentState == PopupState.INVITATION_SENT && !_invitationData.isFriendOnline
                ? PopupState.SENT_SHARE
                : _currentState;
        // Throws when no container has the state, so each state that can be shown needs one in the
        // template.
        _shown = _stateContainers.First(container => container.state == shown);
        _shown.Node.Active = true;
        // Once the game is beginning the player can't back out, and the countdown closes the popup
        // instead.
        closeButton!.Node.Active = shown != PopupState.START_GAME;
        switch (shown)
        {
            case PopupState.TABLE_OPTIONS:
                ShowTitle(
                    _invitationData.isForFun ? "play with friends for fun title" : "play with friends choose bet txt"
                );
                OfferTables();
                break;
            case PopupState.INVITATION_SENT:
                ShowTitle("play with friends initation sent txt");
                _shown.subTitle?.SetTextMapping("play with friends waiting for response txt");
                StartInvitationTimer();
                break;
            case PopupState.INVITATION_OFFLINE_SENT:
                ShowTitle("play with friends initation sent txt");
                StartInvitationTimer();
                break;
            case PopupState.WAIT_FOR_GAME_END:
                ShowTitle("play with friends friend in game txt1", FriendName);
                _shown.subTitle?.SetTextMapping("play with friends friend in game txt2");
                // Goes through OnCloseClick, so the invitation is withdrawn. The buttons of the
                // two failed states call Close directly, as there is nothing left to withdraw.
                Offer(_shown.cancelButton!, "play with friends cancel button", OnCloseClick);
                break;
            case PopupState.FRIEND_UNAVAILABLE:
                ShowTitle("play with friends friend unavailable txt", FriendName);
                Offer(_shown.backToMenuButton!, "play with friends back to menu button", Close);
                break;
            case PopupState.EXPIRED_INVITATION:
                ShowTitle("play with friends expired invitaion txt");
                Offer(_shown.backToMenuButton!, "play with friends back to menu button", Close);
                break;
            case PopupState.START_GAME:
                ShowTitle("play with friends ready txt");
                Bg.C.popups.ClearFromQueuePopupsOfType<SocialPopup>();
                StartCountdown();
                break;
            case PopupState.SENT_SHARE:
                OfferChannels();
                break;
        }
        // A game for fun takes precedence over a stake alone. The general disclaimer is left out
        // while the player is still choosing a table, but an offline friend's SENT_SHARE gets it,
        // because the test looks at _currentState.
        if (_invitationData.isForFun)
            _shown.disclaimer?.SetTextMapping("play with friends for fun txt");
        else if (_invitationData.isForStakeAlone)
            _shown.disclaimer?.SetTextMapping("play with friends stake alone txt");
        else if (_currentState != PopupState.TABLE_OPTIONS)
            _shown.disclaimer?.SetTextMapping("play with friends disclaimer txt");
    }

    /// <summary>The friend's name, escaped for texts that may have markup.</summary>
    private string FriendName => RichText.Escape(_friendModel.nickname ?? "");

    private void ShowTitle(string key, params object?[] tokens) => _shown.title.SetTextMapping(key, tokens);

    /// <summary>
    /// The listener lasts until the next ClearStateView, so the offer holds only for the state
    /// being built.
    /// </summary>
    private void Offer(Button button, string key, Action act)
    {
        button.SetTextMapping(key);
        listeners.Add(button.OnClick, act);
    }

    private void OfferTables()
    {
        var buttons = _shown.buttonsContainer!.Children.Take(MostTables).ToList();
        // Hidden until the tables arrive, and Zip stops at the shorter list: with three tables the
        // fourth button stays hidden.
        buttons.ForEach(button => button.Active = false);
        // Kept to recognise a late answer, since SwitchStates may replace _invitationData while
        // the request is under way.
        var data = _invitationData;
        Bg.C.tables.ResquestTablesAsync(data.tableIds)
            .Done(
                tables =>
                {
                    // The answer can come after the popup was closed, covered or switched to
                    // another state. Using it then would put buttons and listeners into a view
                    // that no longer offers these tables.
                    if (
                        IsDestroyed
                        || !isDisplayed
                        || _invitationData != data
                        || _currentState != PopupState.TABLE_OPTIONS
                    )
                        return;
                    foreach (var (button, table) in buttons.Zip(tables))
                        Offer(button, table);
                },
                error => Bg.ReportError($"No table can be offered: {error.Message}")
            );
    }

    /// <summary>
    /// Needs a Button on the node and a descendant called "coin". A game for fun hides the coin and
    /// shows a play label; otherwise the button shows the shortened bet.
    /// </summary>
    private void Offer(Node node, TableModel table)
    {
        node.Active = true;
        var button = node.Get<Button>()!;
        node.Descendant("coin")!.Active = !_invitationData.isForFun;
        if (_invitationData.isForFun)
            button.SetTextMapping("play with friends play button");
        else
            button.SetText(Currency.Short(table.bet));
        listeners.Add(button.OnClick, () => OnTableChosen(table));
    }

    /// <summary>
    /// The balance is checked here before anything is requested, and an exact match is enough: a
    /// balance of 500 pays for a bet of 500. A game for fun skips the check.
    /// </summary>
    private void OnTableChosen(TableModel table)
    {
        if (_invitationData.isForFun || Bg.M.player.totalBalance >= table.bet)
        {
            // The popup stays in TABLE_OPTIONS until the server's answer switches it.
            friends.SendPlayWithFriendRequest(table.id);
            return;
        }
        // Close alone doesn't withdraw the invitation, so the cancellation is sent explicitly
        // before the popup goes.
        friends.SendCancelInvitationRequest();
        Bg.C.ims.HandleInsufficiantBalanceEvent(table.bet, fifo: false);
        Close();
    }

    private void OfferChannels()
    {
        _shareButtons.SetModel("share play with friend content subject", "share play with friend content body");
        // The same data goes on to INVITATION_OFFLINE_SENT, so its timer still counts to the
        // expiration time the server gave.
        _shareButtons.onInviteClicked = channel =>
        {
            // What was only copied isn't sent yet, and the player may want another way after all.
            if (channel is NativeInviter)
                _shown.subTitle?.SetTextMapping("invite friends copied");
            else
                SwitchStates(PopupState.INVITATION_OFFLINE_SENT, _invitationData);
        };
        if (_shareButtons.haveButtonsToDisplay)
            ShowTitle("play with friends contact offline freind txt", FriendName);
        else
            ShowTitle("play with friends send offline initation txt");
        _shown.subTitle?.SetTextMapping("play with friends offline friend txt");
    }

    /// <summary>
    /// Only displays the remaining time. When it runs out the text disappears but the state stays,
    /// until the server's news that time is up switches it.
    /// </summary>
    private void StartInvitationTimer()
    {
        var text = _shown.timer!;
        // With an expiration time of 1000 and a current time of 940 this gives 60 ticks of one
        // second. The cap keeps the cast from overflowing for a far-off time; zero or less hides
        // the text and starts no timer.
        var seconds = (int)Math.Min(int.MaxValue, _invitationData.expirationTime - Now.Seconds);
        text.Node.Active = seconds > 0;
        if (seconds <= 0)
            return;
        _invitationTimer = new Timer(1, seconds, () => text.Node.Active = false, Show);
        _invitationTimer.Start();
        // Shows the full time at once instead of a second later. It has to follow the assignment,
        // because Show reads _invitationTimer.
        Show();

        void Show() => text.SetTimerText(_invitationTimer, Dates.TimerTextMode.MMSS);
    }

    private void StartCountdown()
    {
        // On a displayed popup this runs inside SwitchStates, before the command's BeginGame sets
        // the flag to true.
        friends.playWithFriendGameStarted = false;
        var text = _shown.timer!;
        // Writes the 5 directly, as the ticks only bring the numbers after it.
        text.text = $"{Countdown}";
        _countdownTimer = new Timer(1, Countdown, Close, () => text.text = $"{_countdownTimer?.remainingCount}");
        _countdownTimer.Start();
    }

    /// <summary>
    /// Called for each state change and on removal, when either timer may not have been started, so
    /// that no callback reaches a text of a state that has gone.
    /// </summary>
    private void StopTimers()
    {
        Timer.Dispose(ref _invitationTimer);
        Timer.Dispose(ref _countdownTimer);
    }
}
