namespace Kestrune.Client.Accounts;

/// <summary>
/// The button in the settings that shows how checkers are moved, and lets the player change that. It is disabled during a game.
/// </summary>
public sealed class TapMethodButtonView : BgViewBehaviour
{
    [FromView]
    private readonly Button _button = null!;

    protected override void OnAdded()
    {
        base.OnAdded();
        _button.SetTextMapping(Bg.M.tapMethod.isSingleTap ? "single tap method title" : "double tap method title");
        _button.Interactable = !Bg.V.HasGame();
        listeners.Add(
            _button.OnClick,
            () => Bg.C.popups.DisplayPopup(TapMethodSelectPopup.Create(), PopupDisplayMode.ShowAndKeep)
        );
    }
}
