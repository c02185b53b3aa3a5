/*
 * Lays out the tournaments of the lobby's tournament room in pages that the player can leaf
 * through. OnAdded connects the list's page event to the indicator and then calls
 * AddCurrentContent, which rebuilds everything and raises that event for page 0. After the opening
 * animation, newly unlocked tournaments are announced.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>Shows all tournaments, eight to a page.</summary>
public class TournamentsPopup : BgPopupBase
{
    private const int ITEMS_PER_PAGE = 8;

    [FromView("page")]
    private readonly Template _pageContainerTemplate = null!;

    [FromView]
    private readonly PageIndicatorView _pageIndicators = null!;

    [FromView]
    private readonly HorizontalGroupList _horGroupList = null!;

    /// <summary>
    /// The page nodes by page number, created as views arrive and replaced by an empty list at each
    /// rebuild.
    /// </summary>
    private List<Node> _pages = [];

    public TournamentsPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
        // The picture on the popup's upper rail needs room above it.
        scaleFromCenterOffset = new(0, 22);
    }

    public HorizontalGroupList horGroupList => _horGroupList;

    public static TournamentsPopup Create() => Bg.assets.templates.tournaments.Instantiate<TournamentsPopup>();

    public void AddCurrentContent()
    {
        _horGroupList.ResetList();
        _pageIndicators.ClearIndicators();
        _pages = [];
        var tables = Bg.M.lobby.GetRoomById(LobbyModel.TOURNAMENTS_ROOM_ID)?.tables ?? [];
        // The dearest unlocked table that the player's balance covers; null if there is none, and
        // then nothing is recommended.
        var best = tables
            .Where(table => table.unLocked && table.bet <= Bg.M.player.totalBalance)
            .MaxBy(table => table.bet);
        // Rounds up: 17 tables give 24 / 8 = 3 pages, and none give 7 / 8 = 0.
        var pages = (tables.Count + ITEMS_PER_PAGE - 1) / ITEMS_PER_PAGE;
        // Runs over all places and not just the tables, so the last page is filled up with locked
        // ones. With 17 tables, places 17 to 23 are such fillers.
        for (var i = 0; i < pages * ITEMS_PER_PAGE; i++)
        {
            var table = tables.ElementAtOrDefault(i) ?? new TableModel { lockMode = ServerLockMode.LOCKED };
            var view = BaseTableView.Create(null, table, i, Node);
            AddToHorizontalGroupPage(view, i);
            if (table == best && view is TournamentTableView tournament)
                tournament.Recommend();
        }
        if (pages > 1)
            _pageIndicators.BuildIndicators(pages, 0);
        _horGroupList.onPageChangedEnd.Raise(0);
    }

    /// <summary>
    /// Expects indexes in rising order, because a call adds at most one page. Index 8 opens the
    /// second page; jumping from 7 to 16 would ask for a page that doesn't exist.
    /// </summary>
    public void AddToHorizontalGroupPage(BaseTableView view, int index)
    {
        var page = index / ITEMS_PER_PAGE;
        if (page >= _pages.Count)
        {
            _pages.Add(_pageContainerTemplate.Create(_horGroupList.Node));
            _horGroupList.AddPage(_pages[page]);
        }
        view.Node.MoveTo(_pages[page]);
        view.Node.Scale = new(1, 1);
    }

    public void UpdatePageIndicator(int page) => _pageIndicators.currentPage = page;

    public override void OnCloseClick()
    {
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
        base.OnCloseClick();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // Must precede AddCurrentContent, or the event it raises would miss the indicator.
        listeners.Add(_horGroupList.onPageChangedEnd, UpdatePageIndicator);
        AddCurrentContent();
    }

    protected override void OnEnterAnimationComplete()
    {
        base.OnEnterAnimationComplete();
        foreach (var table in Bg.M.lobby.GetTables(Bg.M.levelUp.unlockedTableIds))
            if (table.gameType.IsTournament())
                Bg.C.newContent.ShowUnlocked(table);
    }
}
