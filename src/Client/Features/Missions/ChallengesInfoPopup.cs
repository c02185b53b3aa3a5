/*
 * Fills a static popup with mapped texts when it is added; it keeps no state and listens to
 * nothing of its own.
 */
namespace Kestrune.Client.Features.Missions;

/// <summary>Explains what challenges are.</summary>
public sealed class ChallengesInfoPopup : BgPopupBase
{
    [FromView]
    private readonly TextField _bgTitle1 = null!,
        _bgTitle2 = null!,
        _title1 = null!,
        _title2 = null!,
        _infoText1 = null!,
        _infoText2 = null!,
        _infoText3 = null!;

    public ChallengesInfoPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <summary>
    /// Builds the popup at once from its template, without a promise. Creating it isn't enough to
    /// open it: ChallengesView hands the result to Bg.C.popups, either by itself or on top of
    /// another popup.
    /// </summary>
    public static ChallengesInfoPopup Create(Node? parent = null) =>
        Bg.assets.templates.challengesInfo.Instantiate<ChallengesInfoPopup>(parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        _bgTitle1.SetTextMapping("challenges info popup bg title 1");
        _bgTitle2.SetTextMapping("challenges info popup bg title 2");
        _title1.SetTextMapping("challenges info popup title 1");
        _title2.SetTextMapping("challenges info popup title 2");
        _infoText1.SetTextMapping("challenges info popup info text 1");
        _infoText2.SetTextMapping("challenges info popup info text 2");
        _infoText3.SetTextMapping("challenges info popup info text 3");
    }
}
