namespace Kestrune.Client.Accounts;

/// <summary>
/// The code with which the player enters the web store: hidden until the player asks for it, then ready to be copied.
/// </summary>
public sealed class ExternalStoreCodeView : BgViewBehaviour
{
    private const string Hidden = "********";
    private const float TooltipTime = 2.2f;

    [FromView]
    private readonly TextField _storeCodeTitle = null!,
        _code = null!,
        _codeTooltipTxt = null!;

    [FromView]
    private readonly Button _copyCodeBtn = null!;

    [FromView]
    private readonly Node _codeTooltip = null!;

    /// <summary>
    /// The code for the web store; empty until the server has sent one. Each code can be used once, so the settings begin without
    /// one whenever they open.
    /// </summary>
    private string _externalStoreCode = "";

    protected override void OnAdded()
    {
        base.OnAdded();
        Node.Active = Bg.M.lobby.useExternalStoreCode;
        _storeCodeTitle.SetTextMapping("settings popup store code");
        listeners.Add(_copyCodeBtn.OnClick, OnClick);
        Refresh();
    }

    private void Refresh()
    {
        var isKnown = _externalStoreCode != "";
        _code.text = isKnown ? _externalStoreCode : Hidden;
        _copyCodeBtn.SetTextMapping(isKnown ? "share copy button" : "settings popup show code");
    }

    private void OnClick()
    {
        if (_externalStoreCode == "")
            Ask();
        else
            Copy();
    }

    private void Ask()
    {
        _copyCodeBtn.Interactable = false;
        Bg.C.ims.SendGetExternalStoreToken(() => _externalStoreCode = Bg.M.lobby.externalStoreCode)
            .Done(() =>
            {
                if (IsDestroyed)
                    return;
                _copyCodeBtn.Interactable = true;
                Refresh();
            });
    }

    private void Copy()
    {
        Scene.System<Clipboard>().Text = _externalStoreCode;
        _codeTooltipTxt.SetTextMapping("settings popup code copied", Bg.initParams.social.webStoreUrl);
        _codeTooltip.Active = true;
        SingleTapChecker.Create(() => _codeTooltip.Active = false, TooltipTime);
    }
}
