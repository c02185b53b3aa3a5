/*
 * Shows a page of up to three tiles at a time for the chosen tab, built from the lists in
 * Bg.M.trophies and the albums of Bg.C.album. CreateAsync stores the wanted tab before the popup
 * is shown; Init makes the tab controller, and OnAdded sets the texts, attaches the listeners and
 * opens the first tab. From then on each tab change goes through SwitchTo, which sets the current
 * tab, updates the buttons and overlays, and has BuildContent make the pages anew. OnRemoved saves
 * the open tab, and LastTab reads it back when the popup is added again without a wanted tab.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>
/// Shows what the player has won: rings, cups, dice, boards and albums, three to a page. Here the player also chooses
/// dice and a board.
/// </summary>
public sealed class TrophiesPopup : BgPopupBase
{
    /// <summary>
    /// The spelling is part of the key under which the tab is stored on the device, so with another
    /// spelling the tabs saved so far wouldn't be found.
    /// </summary>
    public const string lastTabIndexKey = "lastTropyTabIndex";

    private const int TilesOnPage = 3;
    private const string FirstCup = "r_g";

    [FromView]
    private readonly HorizontalGroupList _pager = null!;

    [FromView]
    private readonly PageIndicatorView _indicators = null!;

    [FromView("page")]
    private readonly Template _pageContainerTemplate = null!;

    private readonly List<Node> _pages = [];
    private TabController _controller = null!;
    /// <summary>
    /// Set by CreateAsync and cleared at the end of the first OnAdded, so it decides the tab for
    /// one showing; after that LastTab does.
    /// </summary>
    private Tab? _initalTab;
    /// <summary>
    /// Counts the tiles on all pages since the last BuildContent. Add uses it to tell when a page
    /// is full.
    /// </summary>
    private int _contentItemsLength;

    public TrophiesPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <summary>The tabs of the trophy room.</summary>
    public enum Tab
    {
        /// <summary>
        /// The numbers are saved by OnRemoved, so a changed number would bring players back to
        /// another tab. The names matter too: Make finds the nodes by them.
        /// </summary>
        Dice = 0,
        Rings = 1,
        Cups = 2,
        Albums = 3,
        Boards = 4,
    }

    public Tab tab { get; set; }

    private static TrophyCollectionModel Trophies => Bg.M.trophies;

    /// <param name="tab">The tab to begin with; the one that was seen last when none is given.</param>
    public static IPromise<TrophiesPopup> CreateAsync(Tab? tab, bool showPreloader, Node? parent = null) =>
        BgViewFactory.CreateAsync<TrophiesPopup>(
            Bg.assets.templates.trophies,
            popup => popup._initalTab = tab,
            showPreloader
        );

    public override void OnCloseClick()
    {
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
        base.OnCloseClick();
    }

    protected override void Init()
    {
        base.Init();
        _controller = new(Enum.GetValues<Tab>().Select(Make));
        _controller.Init();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // Albums isn't in this list, so its button and overlay are given no text here.
        foreach (
            var (id, key) in new[]
            {
                (Tab.Dice, "dice"),
                (Tab.Cups, "cups"),
                (Tab.Rings, "rings"),
                (Tab.Boards, "boards"),
            }
        )
        {
            var state = _controller.GetState(id)!;
            state.button!.SetTextMapping($"trophies view {key} tab");
            state.view!.Find<TextField>(includeInactive: true)!.SetTextMapping($"trophies view {key} tab");
        }
        foreach (var state in _controller.GetStates())
            listeners.Add(state.button!.OnClick, () => SwitchTo(state.id));
        listeners.Add(_pager.onPageChangedEnd, ShowPage);
        // This has to come before ChosenTile, which reads the current tab, and before ChangePage,
        // which needs the pages that SwitchTo builds.
        SwitchTo(_initalTab ?? LastTab());
        // A player who was led here for something new sees it at once.
        if (_initalTab != null && ChosenTile() is var tile and > 0)
            _pager.ChangePage(tile / TilesOnPage, false);
        // If another popup interrupts this one, the player comes back to the tab that was open.
        _initalTab = null;
        Bg.ReportEvent(BgTrackedEvent.EnterTrophyRoom, "");
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Bg.M.localData.SaveInt(lastTabIndexKey, (int)tab);
    }

    /// <summary>
    /// A saved number that belongs to no tab, such as 7, gives Dice.
    /// </summary>
    private static Tab LastTab() =>
        (Tab)Bg.M.localData.LoadInt(lastTabIndexKey) is var last && Enum.IsDefined(last) ? last : Tab.Dice;

    /// <summary>
    /// Gives the place of the chosen dice or board in its list, or -1 when it isn't there. OnAdded
    /// turns pages just for results above 0, as the first page is already shown: place 4 gives 4 /
    /// 3 = 1, the second page.
    /// </summary>
    private int ChosenTile() =>
        tab switch
        {
            Tab.Dice => Trophies.dice.FindIndex(dice => dice.id == Bg.M.player.diceSkinId),
            Tab.Boards => Trophies.boards.FindIndex(board => board.id == Bg.M.player.selectedBoardId),
            _ => 0,
        };

    /// <summary>
    /// Node names are made from the tab's name: Dice needs "DiceButton" and "DiceOverlay".
    /// </summary>
    private TabViewModel Make(Tab id) =>
        new()
        {
            id = id,
            button = Node.Descendant($"{id}Button")!.Get<Button>(),
            view = Node.Descendant($"{id}Overlay"),
        };

    private void SwitchTo(Tab next)
    {
        tab = next;
        _controller.SetCurrent(next);
        BuildContent();
    }

    /// <summary>
    /// Pager, page list, indicators and tile count are cleared together, since Add relies on a
    /// count of 0 to make the first page.
    /// </summary>
    private void BuildContent()
    {
        _pager.ResetList();
        _pages.Clear();
        _indicators.ClearIndicators();
        _contentItemsLength = 0;
        switch (tab)
        {
            case Tab.Dice:
                Add(
                    Trophies.dice,
                    (dice, page) => DiceTrophyView.Create(dice.id, DiceTrophyView.ViewType.Trophy, page)
                );
                break;
            case Tab.Rings:
                Add(Enumerable.Range(0, Trophies.trophies.Count), RingView.Create);
                break;
            case Tab.Cups:
                // The placeholder goes into the shared model, so a later rebuild finds one cup and
                // adds no second one. It stays until the list is replaced.
                if (Trophies.cups.Count == 0)
                    Trophies.cups.Add(new CupModel { type = FirstCup });
                Add(Trophies.cups, CupView.Create);
                break;
            case Tab.Albums:
                Add(Albums(), AlbumsTrophyView.Create);
                break;
            case Tab.Boards:
                Add(Trophies.boards, BoardTrophyView.Create);
                break;
        }
        // Three tiles fit on one page and get no indicators; four make two pages and get them.
        if (_contentItemsLength > TilesOnPage)
            _indicators.BuildIndicators(_pages.Count, 0);
        // Rings open at the last one with progress: index 5 gives 5 / 3 = 1, the second page. With
        // no progress the index is -1, and the first page is kept.
        if (tab == Tab.Rings && Trophies.trophies.FindLastIndex(ring => ring.currentStep > 0) is var last and > 0)
            _pager.ChangePage(last / TilesOnPage, false);
        else
            ShowPage(0);
    }

    /// <summary>The player's albums, the latest first; a single null, for an empty place, when there are none.</summary>
    private static IEnumerable<AlbumPreviewModel?> Albums() =>
        Bg.C.album.AlbumToShowInTrophiesRoom.AsEnumerable().Reverse().DefaultIfEmpty();

    private void Add<T>(IEnumerable<T> items, Func<T, Node, Component> create)
    {
        foreach (var item in items)
        {
            // True for tiles 0, 3, 6 and so on, so seven tiles make pages of 3, 3 and 1. An empty
            // list makes no page.
            if (_contentItemsLength % TilesOnPage == 0)
                AddPage();
            create(item, _pages[^1]);
            _contentItemsLength++;
        }
    }

    private void AddPage()
    {
        var page = _pageContainerTemplate.Create(Node);
        _pages.Add(page);
        _pager.AddPage(page);
    }

    private void ShowPage(int page) => _indicators.currentPage = page;

    /// <summary>A tab of the trophy room.</summary>
    public sealed class TabViewModel : StateViewModelBase<Tab>;

    /// <summary>Switches between the tabs. An overlay takes the place of the chosen tab's button.</summary>
    public sealed class TabController(IEnumerable<TabViewModel> tabs) : SubViewsControllerBase<TabViewModel, Tab>(tabs)
    {
        protected override void SetButtonState(TabViewModel state, bool value)
        {
            base.SetButtonState(state, value);
            state.button!.Node.Active = !value;
        }
    }
}
