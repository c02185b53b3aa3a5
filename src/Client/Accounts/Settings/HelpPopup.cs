namespace Kestrune.Client.Accounts;

/// <summary>Explains the rules, and answers other questions of new players, when the help page can't be opened in a browser.</summary>
public sealed class HelpPopup : BgPopupBase
{
    public HelpPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static HelpPopup Create() => Bg.assets.templates.help.Instantiate<HelpPopup>();
}
