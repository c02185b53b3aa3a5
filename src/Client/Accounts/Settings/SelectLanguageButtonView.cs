namespace Kestrune.Client.Accounts;

/// <summary>
/// Shows the current language, and lets the player choose another. During a game the button is disabled, and a tooltip says why.
/// </summary>
public sealed class SelectLanguageButtonView : Component
{
    private const float TooltipTime = 5;

    [FromView]
    private readonly Button _button = null!;

    [FromView(Optional = true)]
    private readonly Node? _tooltip = null;

    protected override void OnStart()
    {
        var isPlaying = Bg.V.HasGame();
        _button.SetText(Bg.M.text.lang?.name ?? "");
        _button.Interactable = !isPlaying;
        _button.OnClick.Add(() => Bg.C.popups.ShowPopup(LanguageSelectWindow.Create(), true, false));
        if (_tooltip == null)
            return;
        _tooltip.Active = isPlaying;
        if (isPlaying)
            SingleTapChecker.Create(() => _tooltip.Active = false, TooltipTime);
    }
}
