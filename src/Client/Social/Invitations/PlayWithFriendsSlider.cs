using SkiaSharp;

namespace Kestrune.Client.Social;

/// <summary>The panel in which a friend's invitation comes in from the side, over the lobby, a game or its end.</summary>
public class PlayWithFriendsSlider : SliderView
{
    private const float Height = -90;
    private const float HeightInGame = -245;

    /// <summary>The distance between the panel and the button that closes a popup.</summary>
    private const float Gap = 8;

    /// <summary>The seconds in which the panel makes room for a popup's button.</summary>
    private const double RoomTime = 0.2;

    /// <summary>The seconds for which a player who is there can read how an invitation has ended.</summary>
    private const double NewsTime = 5;

    [FromView]
    private readonly AvatarView _profilePic = null!;

    [FromView]
    private readonly TextField _friendNameTxt = null!,
        _playWithFriendsTxt1 = null!,
        _playWithFriendsTxt2 = null!,
        _betTxt = null!;

    [FromView]
    private readonly Node _bet = null!;

    [FromView]
    private readonly Button _acceptButton = null!,
        _declineButton = null!;

    private State _state;
    private string? _fbId;
    private string? _avatarId;
    private string? _friendName;
    private int _tableId;
    private bool _isForFun;
    private float _height = Height;

    public PlayWithFriendsSlider()
    {
        sliderAlign = Align.Right;
        sliderTransitionDuration = 0.5f;
        ease = Ease.InBack;
    }

    /// <summary>Where the player is when the invitation is shown, or how the invitation has ended.</summary>
    public enum State
    {
        IN_LOBBY_STATE = 1,
        IN_GAME_INVITE_STATE = 2,
        IN_GAME_STATE = 3,
        IN_END_GAME_STATE = 4,
        CANCELED_INVITATION_STATE = 5,
        EXPIRED_INVITATION_STATE = 6,
    }

    public State state => _state;

    private bool IsOver => _state is State.CANCELED_INVITATION_STATE or State.EXPIRED_INVITATION_STATE;

    public void SetModel(
        string? fbId,
        string? avatarId,
        string? friendName,
        int tableId,
        State state,
        bool isForFun = false
    ) =>
        (_fbId, _avatarId, _friendName, _tableId, _state, _isForFun) = (
            fbId,
            avatarId,
            friendName,
            tableId,
            state,
            isForFun
        );

    public void UpdateView()
    {
        listeners.Remove();
        // The news of an invitation's end would otherwise cover the button with which the player can invite that friend again.
        autoCloseMode = IsOver ? AutoCloseClickMode.OutsideView : AutoCloseClickMode.None;
        this.Tween().Kill();
        // The time begins when the mouse moves. A player who was away would otherwise never learn of the invitation.
        if (IsOver)
            listeners.AddOnce(Scene.System<Pointer>().Moved, _ => this.Tween().Wait(NewsTime).OnDone(CloseView));
        // In a game the panel lies over the opponent, and not over the buttons of the player's turn. After a reconnect the
        // invitation comes before the game is seen.
        var isPlaying =
            _state == State.IN_GAME_INVITE_STATE
            || (Bg.V.HasGame() && Bg.C.popups.activePopup is not (SummaryPopupBase or TournamentSummaryPopupBase));
        _height = isPlaying ? HeightInGame : Height;
        sliderContent.Position = new(sliderContent.Position.X, FindHeight());
        _profilePic.SetModel(_fbId, _avatarId);
        _friendNameTxt.SetName(_friendName);
        ShowBet();
        ShowWords();
        listeners.Add(_acceptButton.OnClick, Accept);
        listeners.Add(_declineButton.OnClick, OnDeclineClick);
        Action<BgPopupBase> makeRoom = _ => MakeRoom();
        foreach (
            var change in new[]
            {
                nameof(BgPopupManager.onPopupAdded),
                nameof(BgPopupManager.onPopupEntered),
                nameof(BgPopupManager.onPopupRemoved),
            }
        )
            listeners.Add(Bg.C.popups, change, makeRoom);
        SetInteractable(true);
    }

    /// <summary>Accepts the invitation, or offers coins to a player who can't pay the stake.</summary>
    public void Accept()
    {
        if (_state == State.IN_GAME_INVITE_STATE)
            Bg.C.playWithFriends.SendInGameAcceptRequest();
        else if (
            _isForFun
            || Bg.M.lobby.GetTableById(_tableId) is not { } table
            || Bg.M.player.totalBalance >= table.bet
        )
            Bg.C.playWithFriends.SendAcceptRequest();
        else if (Bg.C.game.GetSummary() is { } summary)
            summary.LeaveForCoins(table.bet);
        else
            Bg.C.ims.HandleInsufficiantBalanceEvent(table.bet, fifo: true);
    }

    public void CloseView()
    {
        SetInteractable(false);
        SetSliderState(false);
    }

    protected override void OnSliderStateChange(bool state)
    {
        base.OnSliderStateChange(state);
        // A popup may have opened while the panel was coming in.
        if (state)
            MakeRoom();
    }

    /// <summary>Moves the panel off the button that closes the popup below it, and back when that popup has gone.</summary>
    private void MakeRoom() =>
        FrameHooks.OnEnterFrame(() =>
        {
            if (IsDestroyed || !sliderState || isEntering)
                return;
            sliderContent.Tween().Kill();
            sliderContent.Tween().MoveY(FindHeight(), RoomTime, Ease.OutSine);
        });

    /// <returns>The panel's usual height or, if it would cover the foremost popup's X there, one below that button.</returns>
    private float FindHeight()
    {
        if (Bg.V.floatLayer.FindAll<CloseButton>().LastOrDefault() is not { } close)
            return _height;
        var (button, panel, screen) = (close.Node.WorldBounds, sliderContent.WorldBounds, Bg.V.backLayer.WorldBounds);
        var top = panel.Top + _height - sliderContent.Position.Y;
        var usual = SKRect.Create(screen.Right - panel.Width, top, panel.Width, panel.Height);
        return usual.IntersectsWith(button) ? _height + button.Bottom + Gap - top : _height;
    }

    private void ShowBet()
    {
        var table = IsOver ? null : Bg.M.lobby.GetTableById(_tableId);
        _bet.Active = table != null;
        if (table != null)
            _betTxt.SetTextMapping("play with friends bet txt", Currency.Short(_isForFun ? 0 : table.bet));
    }

    private void ShowWords()
    {
        var (words, accept) = _state switch
        {
            State.IN_LOBBY_STATE => ("challenge", "accept"),
            State.IN_GAME_INVITE_STATE => ("challenge", "wait"),
            State.IN_END_GAME_STATE => ("waiting", "play"),
            State.CANCELED_INVITATION_STATE => ("canceled invitation", ""),
            State.EXPIRED_INVITATION_STATE => ("time is up", ""),
            _ => ("waiting", ""),
        };
        _playWithFriendsTxt1.SetTextMapping($"play with friends {words} txt 1");
        _playWithFriendsTxt2.SetTextMapping($"play with friends {words} txt 2");
        _acceptButton.Node.Active = accept != "";
        if (accept != "")
            _acceptButton.SetTextMapping($"play with friends {accept} button");
        _declineButton.SetTextMapping(IsOver ? "subpopup close btn" : "play with friends decline button");
    }

    private void OnDeclineClick()
    {
        if (IsOver)
            CloseView();
        else
            Bg.C.playWithFriends.SendDeclineRequest();
    }

    private void SetInteractable(bool value) => _acceptButton.Interactable = _declineButton.Interactable = value;
}
