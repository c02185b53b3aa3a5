namespace Kestrune.Client.Accounts;

/// <summary>Opens the choice of how checkers are moved; not in the middle of a game.</summary>
public sealed class TapMethodButtonView : Component
{
    [FromView]
    private Button _button = null!;

    protected override void OnStart()
    {
        _button.SetTextMapping("tap method button choose");
        _button.Interactable = !Bg.V.HasGame();
        _button.OnClick.Add(() => Bg.C.popups.ShowPopup(TapMethodSelectPopup.Create(), true, false));
    }
}
