namespace Kestrune.Client.Accounts;

/// <summary>Explains the rules, and answers other questions of new players, when the help page can't be opened in a browser.</summary>
public sealed class HelpPopup : BgPopupBase
{
    /// <summary>Leads players who have won all lessons back to them, except during a game.</summary>
    [FromView]
    private readonly Button _lessons = null!;

    public HelpPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static HelpPopup Create() => Bg.assets.templates.help.Instantiate<HelpPopup>();

    protected override void OnAdded()
    {
        base.OnAdded();
        _lessons.Node.Active = Bg.C.schooling.canRepeatLessons && !Bg.V.HasGame();
        listeners.Add(_lessons.OnClick, () => Bg.C.schooling.OpenSchoolingPopup(true, false, null));
    }
}
