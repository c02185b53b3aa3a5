namespace Kestrune.Client.Game;

/// <summary>Both players beside the board: who they are, whose turn it is, and how much time is left.</summary>
public class HeaderBar : BgViewBehaviour
{
    private const float SlideTime = 0.4f;

    [FromView]
    private readonly HeaderBarPlayerView _player = null!;

    [FromView]
    private readonly HeaderBarPlayerView _oppopnent = null!;

    [FromView]
    private readonly SliderView _miniProfileSliderView = null!;

    public TimerView playerTimer => _player.timer;

    public AvatarView playerPic => _player.profilePic;

    public TimerView opponentTimer => _oppopnent.timer;

    public AvatarView opponentPic => _oppopnent.profilePic;

    private static GameModel game => Bg.M.game;

    public void ShowTurnIndicator()
    {
        ShowClocks(true);
        _player.turnGlow.Active = game.isPlayersTurn;
        _oppopnent.turnGlow.Active = game.isOpponentsTurn;
    }

    /// <summary>Shows which player has to answer a double, and hides the clocks meanwhile.</summary>
    public void ShowWhoAnswers(bool isPlayer)
    {
        ShowClocks(false);
        (_player.turnGlow.Active, _oppopnent.turnGlow.Active) = (isPlayer, !isPlayer);
    }

    public void HideTurnIndicator()
    {
        foreach (var side in new[] { _player, _oppopnent })
        {
            side.turnGlow.Active = false;
            side.SetHurried(false);
        }
    }

    public void OnPlayerProfileClick()
    {
        if (game.isWatchGame || !Bg.M.player.CheckUserIsLoggedIn(nameof(OnPlayerProfileClick)))
            return;
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
        playerPic.SetInteractable(false);
        PlayerProfile.Show(PopupDisplayMode.AddNext).Finally(Unlock).Done();
    }

    public void OnOpponentProfileClick()
    {
        Bg.Report(nameof(OnOpponentProfileClick));
        Bg.C.tooltip.HideTooltips();
        if (game.isWatchGame)
            return;
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
        OnOpponentProfileOpen();
    }

    public void OnOpponentProfileOpen() => _miniProfileSliderView.SetSliderState(true);

    /// <summary>Lets the player's picture be clicked again.</summary>
    public void Unlock() => playerPic.SetInteractable(true);

    protected override void Init()
    {
        base.Init();
        _miniProfileSliderView.sliderAlign = SliderView.Align.Right;
        _miniProfileSliderView.arrivesIn = Node;
        _miniProfileSliderView.autoCloseMode = SliderView.AutoCloseClickMode.Always;
        _miniProfileSliderView.sliderTransitionDuration = SlideTime;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        HideTurnIndicator();
        SetPlayerView(_player, game.isWatchGame ? Bg.M.leftWatch : Bg.M.player);
        SetPlayerView(_oppopnent, Bg.M.opponent);
        if (Bg.C.game.CanOpenPlayerProfile())
            listeners.Add(playerPic.onProfileClick, OnPlayerProfileClick);
        listeners.Add(opponentPic.onProfileClick, OnOpponentProfileClick);
        listeners.Add<bool>(
            _miniProfileSliderView,
            nameof(SliderView.onSliderStateChange),
            isOpen => opponentPic.SetInteractable(!isOpen)
        );
        _miniProfileSliderView.sliderContent.Active = false;
        // The pictures are created after this bar, and make themselves unclickable then.
        FrameHooks.OnEnterFrame(() =>
        {
            if (!isDisplayed)
                return;
            playerPic.SetInteractable(true);
            opponentPic.SetInteractable(true);
        });
    }

    private void ShowClocks(bool isShown) => playerTimer.Node.Alpha = opponentTimer.Node.Alpha = isShown ? 1 : 0;

    /// <summary>Creates the background of the plates beside the board, which is another one in tournaments.</summary>
    internal static Painter CreatePlate() =>
        Bg.assets.content.Value<Painter>(Bg.M.gameCollection.tableType.IsCash() ? "plate" : "tournament-plate");

    private static void SetPlayerView(HeaderBarPlayerView view, IPlayerModel model)
    {
        view.bg.Painter = CreatePlate();
        view.profilePic.SetModel(model as IUserModel);
        view.flag.SetFlagSprite(model.country);
        view.timer.radialTimer.Clear();
    }
}

/// <summary>One player's part of the bar beside the board: picture, flag and clocks.</summary>
public class HeaderBarPlayerView : Component
{
    /// <summary>The background of the player's plate; games of a tournament have another one.</summary>
    [field: FromView]
    public Panel bg { get; } = null!;

    [field: FromView]
    public TimerView timer { get; } = null!;

    [field: FromView]
    public AvatarView profilePic { get; } = null!;

    [field: FromView]
    public MultiImage flag { get; } = null!;

    private const double Breath = 0.9;

    [FromView]
    private readonly Node _turnGlow = null!;
    private bool _isHurried;

    public Node turnGlow => _turnGlow;

    protected override void OnCreate() => timer.onGlobalTimerStart += () => SetHurried(true);

    /// <summary>
    /// Sets whether the ring around the player pulses in red, as it does while their reserve of time is running.
    /// </summary>
    public void SetHurried(bool isHurried)
    {
        if (_isHurried == isHurried)
            return;
        _isHurried = isHurried;
        Scene.System<Tweens>().Kill(_turnGlow);
        _turnGlow.Alpha = 1;
        _turnGlow.Get<Panel>()!.Painter = Bg.assets.content.Value<Painter>(
            isHurried ? "hurried-plate" : "chosen-plate"
        );
        if (isHurried)
            _turnGlow.Tween().Fade(0.6, Breath / 2, Ease.InOutSine).Loop(yoyo: true);
    }
}
