namespace Kestrune.Client.Economy;

/// <summary>Asks before coins are spent on another turn of a wheel.</summary>
public class AreYouSureView : BgViewBehaviour
{
    [field: FromView]
    public Button closeButton { get; } = null!;

    [FromView]
    private readonly Button _spinNowBtn = null!;
    public Button spinNowBtn => _spinNowBtn;

    [FromView]
    private readonly TextField _areYouSureTxt = null!;
    public TextField areYouSureTxt => _areYouSureTxt;

    [FromView]
    private readonly TextField _winUpToTxt = null!;
    public TextField winUpToTxt => _winUpToTxt;

    [FromView]
    private readonly TextField _forOnlyTxt = null!;
    public TextField forOnlyTxt => _forOnlyTxt;

    public Action? onCloseClick { get; set; }

    public Action? onSpinClick { get; set; }

    public static AreYouSureView Create(Node parent) =>
        Bg.assets.templates.areYouSure.Instantiate<AreYouSureView>(parent);

    /// <summary>Asks somebody who leaves a game of luck whether he doesn't want to play.</summary>
    /// <param name="parent">The popup that he leaves.</param>
    /// <param name="question">The key of what he is asked.</param>
    /// <param name="most">What he could win.</param>
    /// <param name="price">What it costs.</param>
    /// <param name="leave">He leaves.</param>
    /// <param name="play">He stays.</param>
    public static AreYouSureView Ask(Node parent, string question, string most, string price, Action leave, Action play)
    {
        var view = Create(parent);
        view.areYouSureTxt.SetTextMapping(question);
        view.winUpToTxt.SetTextMapping("respin right title txt", most);
        view.forOnlyTxt.SetTextMapping("respin for only txt", price);
        view.onCloseClick = () => Answer(leave);
        view.onSpinClick = () => Answer(play);
        return view;

        void Answer(Action then)
        {
            // Another click on the close button finds it still there, and means it.
            then();
            view.Node.Destroy();
        }
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(closeButton.OnClick, () => onCloseClick.SafeInvoke());
        listeners.Add(spinNowBtn.OnClick, () => onSpinClick.SafeInvoke());
    }
}
