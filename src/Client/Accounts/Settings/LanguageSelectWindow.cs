namespace Kestrune.Client.Accounts;

/// <summary>
/// Lets the player choose the language of the game. The view has a button for each language, named by its code.
/// </summary>
public sealed class LanguageSelectWindow : BgPopupBase
{
    [FromView]
    private readonly Node _langs = null!;

    private Preloader? _preloader;

    public LanguageSelectWindow()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static LanguageSelectWindow Create(Node? parent = null) =>
        Bg.assets.templates.langSelect.Instantiate<LanguageSelectWindow>(parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        foreach (var button in _langs.FindAll<Button>())
        {
            var lang = TextModel.languages[button.Node.Name];
            var isCurrent = lang == Bg.M.text.lang;
            button.SetText(lang.name);
            button.Interactable = !isCurrent;
            if (button.Node.Descendant("chosen") is { } mark)
                mark.Active = isCurrent;
            listeners.Add(button.OnClick, () => Choose(lang));
        }
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _preloader?.Hide();
    }

    private void Choose(BgLang lang)
    {
        _preloader ??= new Preloader(Node);
        _preloader.Show(new Preloader.DisplayConfig(showModalBg: true, modalBgAlpha: 0.2f, loaderRect: Bg.V.viewport));
        Speak(lang).Finally(_preloader.Hide).Done();
    }

    /// <summary>
    /// Changes the language once its texts have arrived. If they don't arrive, the former language stays, and the player can
    /// choose again.
    /// </summary>
    private async IPromise Speak(BgLang lang)
    {
        var before = Bg.M.text.lang;
        await Bg.M.text.Load(lang);
        // The player may have left the window and chosen another language meanwhile, which then applies.
        if (Bg.M.localData.LoadString(Property.ClientLang) != lang.iso)
            return;
        if (Bg.M.text.lang != lang)
        {
            await Bg.M.text.Load(before);
            return;
        }
        RefreshTextFields();
        OnCloseClick();
    }

    /// <summary>Hides the screen and shows it again, so that all its views write their texts anew.</summary>
    internal static void RefreshTextFields()
    {
        // Otherwise a slot machine could be stuck in the middle of a spin.
        Bg.C.sideGames.GetInstance()?.BreakOff();
        var screen = Bg.V.backLayer;
        screen.Active = false;
        screen.Active = true;
        foreach (var field in screen.FindAll<TextField>())
            if (field.Enabled)
                field.UpdateLocale();
    }
}
