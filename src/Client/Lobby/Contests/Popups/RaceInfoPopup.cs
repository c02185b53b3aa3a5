/*
 * Explains races, in a layout that depends on whether the lobby has an active race when the popup
 * is added. With a race, ShowRace fills two pages and a table of points from the race's ranges,
 * and the next and back buttons call Slide to swap the pages. Without one, ShowNoRace writes fixed
 * texts and wires no buttons.
 */
namespace Kestrune.Client.Lobby;

/// <summary>Explains how races work, on two pages while there is a race.</summary>
public sealed class RaceInfoPopup : BgPopupBase
{
    private const float moveDuration = 0.5f;

    [FromView]
    private readonly Node _containerActiveRace = null!,
        _containerNoRace = null!,
        _screen1 = null!,
        _screen2 = null!,
        _tableContent = null!;

    [FromView]
    private readonly Template _tableItemTemplate = null!;

    [FromView]
    private readonly TextField _screen1InfoTitle = null!,
        _screen1InfoText = null!,
        _screen2InfoTitle = null!,
        _screen2InfoText = null!,
        _mainTitle = null!,
        _NoRaceInfoTitle1 = null!,
        _NoRaceInfoTitle2 = null!,
        _NoRaceInfoText1 = null!,
        _NoRaceInfoText2 = null!;

    [FromView]
    private readonly TextField[] _roundedRects = null!;

    [FromView]
    private readonly MultiImage _screen2Image = null!;

    [FromView]
    private readonly Button _next = null!,
        _back = null!;

    public RaceInfoPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    private static bool isActiveRace => Race != null;

    /// <summary>
    /// Looked up anew at each read, with an answer that depends on the clock. A race that has ended
    /// still counts while its results are shown.
    /// </summary>
    private static RaceModel? Race => Bg.M.lobby.GetActiveRace();

    public static RaceInfoPopup Create() => new SceneObjectRef("contests/raceInfo").Instantiate<RaceInfoPopup>();

    protected override void OnAdded()
    {
        base.OnAdded();
        (_containerActiveRace.Active, _containerNoRace.Active) = (isActiveRace, !isActiveRace);
        if (Race is { } race)
            ShowRace(race);
        else
            ShowNoRace();
    }

    private void ShowNoRace()
    {
        _mainTitle.SetTextMapping("no_race_info_main_title");
        _NoRaceInfoTitle1.SetTextMapping("no_race_info_title_1");
        _NoRaceInfoText1.SetTextMapping("no_race_info_text_1", "");
        _NoRaceInfoTitle2.SetTextMapping("no_race_info_title_2");
        _NoRaceInfoText2.SetTextMapping("no_race_info_text_2");
    }

    private void ShowRace(RaceModel race)
    {
        var points = race.pointsDistribution;
        _next.SetTextMapping("race info next button txt");
        _back.SetTextMapping("race info back button txt");
        // The upper rank of the last range is taken as the number of winners, which relies on the
        // ranges being in ascending order: 1-1, 2-3, 4-10 gives 10. An empty list yields a default
        // tuple and so 0.
        var winners = points.LastOrDefault().Item2;
        _screen1InfoTitle.SetTextMapping("race_info_title_1");
        _screen1InfoText.SetTextMapping("race_info_text_1", winners);
        _screen2Image.SetSprite($"{race.raceTypeId}");
        _screen2InfoTitle.SetTextMapping("race_info_title_2");
        _screen2InfoText.SetTextMapping("race_info_text_2", winners);
        // Removes whatever the table holds, so that it ends up with one row per range and nothing
        // else.
        _tableContent.DestroyChildren();
        foreach (var range in points)
            _tableItemTemplate.Create(_tableContent).Get<RacePointsItemView>()!.SetModel(RanksOf(range), range.Item3);
        // Runs over the boxes, so boxes without a range are blanked and ranges without a box
        // appear only in the table.
        for (var i = 0; i < _roundedRects.Length; i++)
            _roundedRects[i].text = i < points.Count ? RanksOf(points[i]) : "";
        listeners.Add(_next.OnClick, () => Slide(_screen1, _screen2, way: -1));
        listeners.Add(_back.OnClick, () => Slide(_screen2, _screen1, way: 1));
        (_screen1.Active, _screen2.Active) = (true, false);
        _screen1.Position = default;
    }

    /// <summary>
    /// A range from 1 to 1 reads "#1", one from 4 to 10 reads "#4-10".
    /// </summary>
    private static string RanksOf((int From, int To, int Points) range) =>
        range.From == range.To ? $"#{range.From}" : $"#{range.From}-{range.To}";

    /// <summary>Slides from one page to another. Meanwhile the buttons that turn the pages can't be clicked.</summary>
    private void Slide(Node from, Node to, int way)
    {
        // The way gives the direction in which both pages move. With a width of 600 and way -1,
        // the old page goes from 0 to -600 while the new one comes from 600 to 0; way 1 mirrors
        // this.
        var width = _containerActiveRace.Width;
        // Both buttons stay dead until the new page has arrived, since a second click would start
        // rival tweens on the same two pages.
        _next.Node.Hittable = _back.Node.Hittable = false;
        to.Active = true;
        from.Tween().MoveX(way * width, moveDuration, Ease.InOutSine, from: 0).OnDone(() => from.Active = false);
        to.Tween()
            .MoveX(0, moveDuration, Ease.InOutSine, from: -way * width)
            .OnDone(() => _next.Node.Hittable = _back.Node.Hittable = true);
    }
}
