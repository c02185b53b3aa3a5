/*
 * Fills the five texts of the contest help from their text keys once the popup is added; Create
 * builds it from a shared template, under the given parent if there is one, and the constructor
 * picks the transitions that the popup opens and closes with.
 */
namespace Kestrune.Client.Lobby;

/// <summary>Explains how contests work.</summary>
public sealed class InfoContestPopup : BgPopupBase
{
    [FromView]
    private readonly TextField _mainTitleTxt = null!,
        _subtitleTxt = null!,
        _infoTxt1 = null!,
        _infoTxt2 = null!,
        _infoTxt3 = null!;

    public InfoContestPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static InfoContestPopup Create(Node? parent = null) =>
        Bg.assets.templates.infoContest.Instantiate<InfoContestPopup>(parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        _mainTitleTxt.SetTextMapping("contest info popup title");
        _subtitleTxt.SetTextMapping("contest info popup sub title");
        _infoTxt1.SetTextMapping("contest info popup info text 1");
        _infoTxt2.SetTextMapping("contest info popup info text 2");
        _infoTxt3.SetTextMapping("contest info popup info text 3");
    }
}
