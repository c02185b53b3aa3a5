namespace Kestrune.Client.Accounts;

/// <summary>
/// The button in the settings that shows how checkers are moved, and lets the player change that. It is disabled during a game.
/// </summary>
public sealed class TapMethodButtonView : Component
{
    [FromView]
    private readonly Button _button = null!;

    protected override void OnStart()
    {
        _button.SetTextMapping(Bg.M.tapMethod.isSingleTap ? "single tap method title" : "double tap method title");
        _button.Interactable = !Bg.V.HasGame();
        _button.OnClick.Add(() => Bg.C.popups.ShowPopup(TapMethodSelectPopup.Create(), true, false));
    }
}
