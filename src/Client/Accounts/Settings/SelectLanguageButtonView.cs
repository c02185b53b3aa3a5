namespace Kestrune.Client.Accounts;

/// <summary>
/// Shows the current language, and lets the player choose another. During a game the button is disabled, and a tooltip says why.
/// </summary>
public sealed class SelectLanguageButtonView : BgViewBehaviour
{
    private const float TooltipTime = 5;

    [FromView]
    private readonly Button _button = null!;

    [FromView(Optional = true)]
    private readonly Node? _tooltip = null;

    protected override void OnAdded()
    {
        base.OnAdded();
        var isPlaying = Bg.V.HasGame();
        _button.SetText(Bg.M.text.lang?.name ?? "");
        _button.Interactable = !isPlaying;
        listeners.Add(
            _button.OnClick,
            () => Bg.C.popups.DisplayPopup(LanguageSelectWindow.Create(), PopupDisplayMode.ShowAndKeep)
        );
        if (_tooltip == null)
            return;
        _tooltip.Active = isPlaying;
        if (isPlaying)
            SingleTapChecker.Create(() => _tooltip.Active = false, TooltipTime);
    }
}
