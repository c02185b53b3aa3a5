namespace Kestrune.Client.Game;

/// <summary>
/// Asks the player whether to accept a double. If the time runs out, the server answers for the player. The board stays bright,
/// so that the player can judge the position.
/// </summary>
public abstract class DoubleRequestPopupBase : BgPopupBase
{
    private const string TimerSound = "DOUBLE_TIMER";
    private const int TimerSoundLength = 2;

    /// <summary>The fewest points that a game can be worth after a double.</summary>
    private const int LeastDoubled = 2;

    /// <summary>The picture of a coin within a text.</summary>
    private const string Coin = "<sprite=0>";

    private DoubleRequestViewModel _view = null!;
    private AnswerClock _clock = null!;

    protected DoubleRequestPopupBase()
    {
        popupGroup = BgPopupGroup.Game;
        showModalBackground = false;
        // The parts of the popup come in one after another, not as a whole.
        transitionIn = NO_TRANSITION;
        transitionOut = FADE_OUT;
    }

    public DoubleRequestViewModel view => _view;

    protected static GameModel game => Bg.M.game;

    protected static bool IsCash => Bg.M.gameCollection.tableType.IsCash();

    protected internal override bool isUrgent => true;

    public override void OnBackButtonClick() { }

    protected abstract string GetTitleTextMapping();

    protected abstract string GetResignButtonTextMapping();

    protected abstract string GetAcceptButtonTextMapping();

    protected override void Init()
    {
        base.Init();
        _view = Node.Get<DoubleRequestViewModel>()!;
        _clock = new(_view.progressBar, _view.progressText, Close);
        _clock.Ticked += PlayTick;
        _view.wildVariantAnimatorAddition.Node.Active = GameVariantHelper.InWildOrWilder();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _view.title.SetTextMapping(GetTitleTextMapping());
        _view.resignButton.SetTextMapping(GetResignButtonTextMapping());
        _view.acceptButton.SetTextMapping(GetAcceptButtonTextMapping());
        _view.redoubleButton.Node.Active = false;
        ShowStake();
        Answer(_view.resignButton, Bg.C.doubler.SendDeclineRequest);
        Answer(_view.acceptButton, Bg.C.doubler.SendAcceptRequest);
        StartCountdown();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        StopCountdown();
    }

    protected override void OnExitAnimationStart()
    {
        base.OnExitAnimationStart();
        StopCountdown();
        // The buttons of the player's turn may take the place of the answers before the rest of the popup has faded.
        foreach (var answer in new[] { _view.acceptButton, _view.redoubleButton, _view.resignButton })
            answer.Node.Active = false;
    }

    protected override void PlaySound() => Bg.C.sound.PlaySfx("DOUBLE_OFFER_" + Bg.M.text.lang?.iso);

    /// <summary>Lets a button answer the offer. The popup sends only one answer, and closes then.</summary>
    protected void Answer(Button button, Action send) =>
        listeners.Add(
            button.OnClick,
            () =>
            {
                if (isLeaving)
                    return;
                send();
                Close();
            }
        );

    /// <summary>
    /// Writes on the buttons what both sides play for after the double, and what declining costs the player; in a match, the points
    /// that it gives the opponent.
    /// </summary>
    private void ShowStake()
    {
        _view.cashContainer.Active = IsCash;
        _view.tourneyContainer.Active = !IsCash;
        (IsCash ? _view.newBetTextVal : _view.doubleTextVal_tourney).text = Worth(game.doubleValue);
        _view.redoubleStake.text = Worth(game.doubleValue * 2);
        _view.resignStake.text = DescribePrice();
    }

    private static string DescribePrice()
    {
        if (!IsCash)
            return Points(game.UndoubledValue());
        var price = GameBetAmountView.PriceOfDeclining;
        return $"{Coin} {(price > 0 ? "−" : "")}{Currency.Long(price)}";
    }

    private static string Worth(int cube) =>
        IsCash
            ? $"{Coin} {Currency.Long(GameBetAmountView.StakeAt(cube))}"
            : Points(Math.Min(cube, Math.Max(PointsToGo, LeastDoubled)));

    private static string Points(int points) =>
        points == 1
            ? Bg.M.text.GetText("series end game quit msg1")
            : Bg.M.text.GetText("series end game quit msg2", points);

    /// <summary>The points that the side behind still needs to win the match; int.MaxValue if no match is played.</summary>
    private static int PointsToGo =>
        Bg.M.tournament.activeRound is { matchTo: > 0 } round
            ? round.matchTo - Math.Min(round.playerWinsCount, round.opponentWinsCount)
            : int.MaxValue;

    private void StartCountdown()
    {
        _clock.Start();
        AppTools.CallPlayer();
    }

    private void PlayTick(int seconds)
    {
        // Played in pieces, the ticking rests together with the clock.
        if (seconds % TimerSoundLength == 0)
            Bg.C.sound.PlaySfx(TimerSound);
    }

    private void StopCountdown()
    {
        if (_clock.Stop())
            Bg.C.sound.StopFXSound(TimerSound);
    }
}
