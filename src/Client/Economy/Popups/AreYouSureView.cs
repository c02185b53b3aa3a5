namespace Kestrune.Client.Economy;

/// <summary>Asks a player who leaves a game of luck without playing whether they really want to.</summary>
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

    /// <summary>Asks a player who is about to leave a game of luck whether they really want to.</summary>
    /// <param name="parent">The popup that the player is about to leave.</param>
    /// <param name="question">The key of the question's text.</param>
    /// <param name="most">The most that the player could win.</param>
    /// <param name="price">The price of the game.</param>
    /// <param name="leave">Called when the player leaves.</param>
    /// <param name="play">Called when the player stays to play.</param>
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
            // The question must still be there: without it, the popup would ask again instead of closing.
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
