namespace Kestrune.Client.Accounts;

/// <summary>
/// Explains the rules, and answers other questions of new players. It has the answers of the help page, for players without a browser
/// and for those whom it leads back to the lessons.
/// </summary>
public sealed class HelpPopup : BgPopupBase
{
    [FromView]
    private readonly Button _lessons = null!;

    public HelpPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <summary>Whether this popup leads back to the lessons: for players who have won all of them, except during a game.</summary>
    public static bool LeadsToLessons => Bg.C.schooling.canRepeatLessons && !Bg.V.HasGame();

    public static HelpPopup Create() => Bg.assets.templates.help.Instantiate<HelpPopup>();

    protected override void OnAdded()
    {
        base.OnAdded();
        _lessons.Node.Active = LeadsToLessons;
        listeners.Add(_lessons.OnClick, () => Bg.C.schooling.OpenSchoolingPopup(true, false, null));
    }
}
