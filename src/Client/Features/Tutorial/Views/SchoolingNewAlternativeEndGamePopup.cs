/*
 * Shows the result, both players and the balance, then leads to the next game by a click or a
 * countdown. Create stores the result that Init reads, and the countdown starts only when the
 * enter animation is complete. Both ways end in TriggerNextGame, where _nextGameTriggered lets one
 * attempt through at a time.
 */
namespace Kestrune.Client.Features.Tutorial;

/// <summary>
/// Shows the end of the first game for players who know backgammon. The second one begins by itself after some seconds.
/// </summary>
public sealed class SchoolingNewAlternativeEndGamePopup : BgPopupBase
{
    private const float TIMER_TICK_INTERVAL = 1;
    /// <summary>
    /// Counted in ticks of TIMER_TICK_INTERVAL, so 8 ticks of one second make 8 seconds.
    /// </summary>
    private const int DEFAULT_AUTO_START_COUNTDOWN = 8;

    [FromView]
    private readonly Node _winnerImage = null!;

    [FromView]
    private readonly Node _loserImage = null!;

    [FromView]
    private readonly AvatarView _playerProfilePicture = null!;

    [FromView]
    private readonly AvatarView _opponentProfilePicture = null!;

    [FromView]
    private readonly TextField _playerNameText = null!;

    [FromView]
    private readonly TextField _opponentNameText = null!;

    [FromView]
    private readonly TextField _scoreText = null!;

    [FromView]
    private readonly TextField _balanceText = null!;

    [FromView]
    private readonly Button _playNextGameBtn = null!;

    [FromView]
    private readonly TextField _timerText = null!;

    private bool _won;
    /// <summary>
    /// True from the start of an attempt until it fails; it stays true if the next game is on its
    /// way.
    /// </summary>
    private bool _nextGameTriggered;
    private Timer? _countdown;

    public SchoolingNewAlternativeEndGamePopup()
    {
        popupGroup = BgPopupGroup.Game;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static BgPopupBase Create(bool win)
    {
        Bg.Report($"[NEW_FTUE] {nameof(SchoolingNewAlternativeEndGamePopup)} Initialize win={win}");
        var templates = Bg.assets.templates;
        var popup = templates.schoolingNewAlternativeEndGameSummary.Instantiate<SchoolingNewAlternativeEndGamePopup>();
        popup._won = win;
        return popup;
    }

    /// <summary>
    /// Left empty so that the back button doesn't close the popup; the way on is the next game.
    /// </summary>
    public override void OnBackButtonClick() { }

    protected override void Init()
    {
        base.Init();
        var (player, opponent) = (Bg.M.player, Bg.M.opponent);
        _winnerImage.Active = _won;
        _loserImage.Active = !_won;
        _playerProfilePicture.SetModel(player);
        _opponentProfilePicture.SetModel(opponent);
        // Nicknames are escaped so that markup characters in them appear as plain text. A missing
        // name is shown as empty.
        _playerNameText.text = RichText.Escape(player.nickname ?? "");
        _opponentNameText.text = RichText.Escape(opponent.nickname ?? "");
        _scoreText.text = LangTools.ToScore(Bg.M.game.winsCount, opponent.winsCount);
        _balanceText.text = Currency.Long(player.balance);
        _playNextGameBtn.SetTextMapping(SchoolingLounge.TEXT_KEY_NEW_ALT_END_GAME_PLAY_NEXT_BTN);
        // Shows the full 8 seconds during the enter animation, before the countdown has begun.
        UpdateTimerText(DEFAULT_AUTO_START_COUNTDOWN);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_playNextGameBtn.OnClick, TriggerNextGame);
    }

    protected override void OnEnterAnimationComplete()
    {
        base.OnEnterAnimationComplete();
        // The button already works during the animation, so a click may have come first; then no
        // countdown is needed.
        if (_nextGameTriggered)
            return;
        // Ends a countdown left from an earlier run, so that two never tick at once.
        Timer.Dispose(ref _countdown);
        _countdown = new Timer(TIMER_TICK_INTERVAL, DEFAULT_AUTO_START_COUNTDOWN, TriggerNextGame);
        _countdown.onRepeat += () => UpdateTimerText(_countdown?.remainingCount ?? 0);
        _countdown.Start();
    }

    protected override void OnLeft()
    {
        // Without this, the countdown could run out and begin a game after the popup has left.
        base.OnLeft();
        Timer.Dispose(ref _countdown);
    }

    private void UpdateTimerText(int secondsRemaining) =>
        _timerText.SetTextMapping(SchoolingLounge.TEXT_KEY_NEW_ALT_END_GAME_TIMER, secondsRemaining);

    /// <summary>
    /// Begins the next game, once, after a click or when time is up. If the table doesn't open, the player can try again.
    /// </summary>
    private void TriggerNextGame()
    {
        if (_nextGameTriggered)
            return;
        _nextGameTriggered = true;
        // A click must also stop the countdown, which would otherwise go on changing the text.
        Timer.Dispose(ref _countdown);
        _playNextGameBtn.Interactable = false;
        Bg.Report($"[NEW_FTUE] {GetType().Name} {nameof(TriggerNextGame)}");
        Bg.C.schooling.OnClickNewAlternativePlayNextGame()
            .Done(isOnTheWay =>
            {
                // The answer can arrive after the popup is destroyed, when the button must be left
                // alone. After a failure the countdown isn't started again, so the next attempt
                // waits for a click.
                if (!isOnTheWay && !IsDestroyed)
                    (_nextGameTriggered, _playNextGameBtn.Interactable) = (false, true);
            });
    }
}
