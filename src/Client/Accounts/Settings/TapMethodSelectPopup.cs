/*
 * Writes the player's choice straight to the shared model as soon as a button is clicked, then
 * redraws both buttons' animations from that model, so the popup keeps no copy of the choice.
 */
namespace Kestrune.Client.Accounts;

/// <summary>
/// Lets the player choose how checkers are moved: with one click on the checker, or with a second click on its destination.
/// </summary>
public sealed class TapMethodSelectPopup : BgPopupBase
{
    private const string ANIM_STATE_ACTIVE = "Active";
    private const string ANIM_STATE_INACTIVE = "Inactive";

    [FromView]
    private readonly Button _singleTapButton = null!,
        _doubleTapButton = null!;

    [FromView]
    private readonly Animator _singleTapAnim = null!,
        _doubleTapAnim = null!;

    public TapMethodSelectPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public bool isSingleTapMethod
    {
        get => Bg.M.tapMethod.isSingleTap;
        set => Bg.M.tapMethod.isSingleTap = value;
    }

    public static TapMethodSelectPopup Create(Node? parent = null) =>
        Bg.assets.templates.tapMethodSelect.Instantiate<TapMethodSelectPopup>(parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        ShowMethod();
        listeners.Add(_singleTapButton.OnClick, () => Choose(isSingle: true));
        listeners.Add(_doubleTapButton.OnClick, () => Choose(isSingle: false));
    }

    private void Choose(bool isSingle)
    {
        // A click on the method already in use ends here, so its animation isn't started again.
        if (isSingle == isSingleTapMethod)
            return;
        // Must come before ShowMethod, which reads the stored value rather than an argument.
        isSingleTapMethod = isSingle;
        ShowMethod();
    }

    private void ShowMethod()
    {
        // The two animators always get opposite states: after a change to double tap, the first
        // plays "Inactive" and the second "Active".
        _singleTapAnim.Play(isSingleTapMethod ? ANIM_STATE_ACTIVE : ANIM_STATE_INACTIVE);
        _doubleTapAnim.Play(isSingleTapMethod ? ANIM_STATE_INACTIVE : ANIM_STATE_ACTIVE);
    }
}
