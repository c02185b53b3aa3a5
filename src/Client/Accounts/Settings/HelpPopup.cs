namespace Kestrune.Client.Accounts;

/// <summary>Explains the rules, and answers other questions of new players, when the help page can't be opened in a browser.</summary>
public sealed class HelpPopup : BgPopupBase
{
    [FromView]
    private readonly Node _answers = null!;

    public HelpPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static HelpPopup Create() => Bg.assets.templates.help.Instantiate<HelpPopup>();

    /// <summary>Emphasises the questions. Each stands in the first line of its text.</summary>
    protected override void Init()
    {
        base.Init();
        foreach (var text in _answers.FindAll<Label>())
            text.Text = $"<color=#fff4df>{text.Text.Replace("\n", "</color>\n")}";
    }
}
