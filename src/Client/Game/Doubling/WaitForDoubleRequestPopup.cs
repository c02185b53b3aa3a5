/*
 * Counts down the opponent's time to answer and closes itself when time and reserve are used up.
 * DoubleController also closes it when an answer or a redouble arrives, and OnRemoved then stops
 * the clock.
 */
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

    private AnswerClock? _clock;

    public WaitForDoubleRequestPopup()
    {
        popupGroup = BgPopupGroup.Game;
        showModalBackground = false;
        transitionIn = NO_TRANSITION;
        transitionOut = FADE_OUT;
    }

    public static WaitForDoubleRequestPopup Create(Node? parent = null) =>
        Bg.assets.templates.waitForDoubleRequest.Instantiate<WaitForDoubleRequestPopup>(parent);

    /// <summary>
    /// Does nothing, so the back button can't dismiss the popup while the answer is pending.
    /// </summary>
    public override void OnBackButtonClick() { }

    protected override void OnAdded()
    {
        base.OnAdded();
        // The nickname is escaped so that markup characters in it appear as plain text.
        _title.SetTextMapping(
            "waitfordoublerequestpopup title",
            RichText.Escape(Bg.M.opponent.nickname?.ToUpperInvariant() ?? "")
        );
        // A clock from an earlier showing would keep writing to the same bar and text.
        _clock?.Stop();
        _clock = new(_progressBar, _timerTxt, Close);
        _clock.Start();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _clock?.Stop();
    }

    protected override void PlaySound() => Bg.C.sound.PlaySfx("DOUBLE_OFFER_" + Bg.M.text.lang?.iso);
}
