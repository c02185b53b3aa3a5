/*
 * Connects the two buttons of a template to callbacks that the caller sets after Create, and hands
 * out the text fields, which stay as the template has them until the caller fills them. A click
 * only runs its callback: closing the view and spending coins are left to the caller.
 */
namespace Kestrune.Client.Game;

/// <summary>Asks before coins are spent on another turn of a wheel.</summary>
public class AreYouSureView : BgViewBehaviour
{
    [FromView("closeButton")]
    private readonly Button _closeButton = null!;

    [FromView("spinNowBtn")]
    private readonly Button _spinNowBtn = null!;

    [FromView("areYouSureTxt")]
    private readonly TextField _areYouSureTxt = null!;

    [FromView("winUpToTxt")]
    private readonly TextField _winUpToTxt = null!;

    [FromView("forOnlyTxt")]
    private readonly TextField _forOnlyTxt = null!;

    public Button closeButton => _closeButton;

    public Button spinNowBtn => _spinNowBtn;

    public TextField areYouSureTxt => _areYouSureTxt;

    public TextField winUpToTxt => _winUpToTxt;

    public TextField forOnlyTxt => _forOnlyTxt;

    public Action? onCloseClick { get; set; }

    public Action? onSpinClick { get; set; }

    public static AreYouSureView Create(Node parent) =>
        Bg.assets.templates.areYouSure.Instantiate<AreYouSureView>(parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        // The lambda reads the property at each click, so a callback set or replaced after this
        // point still counts.
        listeners.Add(_closeButton.OnClick, () => onCloseClick.SafeInvoke());
        listeners.Add(_spinNowBtn.OnClick, () => onSpinClick.SafeInvoke());
    }
}
