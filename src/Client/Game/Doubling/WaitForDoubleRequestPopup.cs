namespace Kestrune.Client.Game;

/// <summary>Shown while the player waits for the answer to a double.</summary>
public class WaitForDoubleRequestPopup : BgPopupBase
{
    [FromView("waitTitle")]
    private readonly TextField _title = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    [FromView]
    private readonly TextField _timerTxt = null!;

    private Timer? _timer;

    public WaitForDoubleRequestPopup()
    {
        popupGroup = BgPopupGroup.Game;
        showModalBackground = false;
        transitionIn = NO_TRANSITION;
        transitionOut = FADE_OUT;
    }

    public static WaitForDoubleRequestPopup Create(Node? parent = null) =>
        Bg.assets.templates.waitForDoubleRequest.Instantiate<WaitForDoubleRequestPopup>(parent);

    public override void OnBackButtonClick() { }

    protected override void OnAdded()
    {
        base.OnAdded();
        _title.SetTextMapping(
            "waitfordoublerequestpopup title",
            RichText.Escape(Bg.M.opponent.nickname?.ToUpperInvariant() ?? "")
        );
        Timer.Dispose(ref _timer);
        _timer = new Timer(1, Bg.C.doubler.answerTimeLeft, Close, ShowTime) { isHeld = () => Bg.M.game.isUntimed };
        _timer.onTick += () => _progressBar.SetValue(1 - Math.Min(1, _timer?.progress ?? 1));
        _timer.Start();
        ShowTime();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _timer);
    }

    protected override void PlaySound() => Bg.C.sound.PlaySfx("DOUBLE_OFFER_" + Bg.M.text.lang?.iso);

    private void ShowTime() => _timerTxt.text = Dates.Convert(_timer?.remainingCount ?? 0, Dates.TimerTextMode.MMSS);
}
