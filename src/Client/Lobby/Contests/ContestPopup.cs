namespace Kestrune.Client.Lobby;

/// <summary>Contests that run, those that are over, and races, which open at a level of their own.</summary>
public sealed class ContestPopup : BgPopupBase
{
    [FromView]
    private readonly Button _liveTab = null!,
        _completedTab = null!,
        _raceTab = null!;

    [FromView]
    private readonly Node _live = null!,
        _completed = null!,
        _race = null!;

    private TabsController _controller = null!;

    public ContestPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
        // Its picture reaches over the upper rail.
        scaleFromCenterOffset = new(0, 24);
    }

    public enum Tab
    {
        Live = 0,
        Completed = 1,
        Race = 4,
    }

    public Tab currentTab => _controller.current;

    public static ContestPopup Create() => Bg.assets.templates.contests.Instantiate<ContestPopup>();

    protected override void Init()
    {
        base.Init();
        _controller = new([
            Make(Tab.Live, _liveTab, _live),
            Make(Tab.Completed, _completedTab, _completed),
            Make(Tab.Race, _raceTab, _race),
        ]);
        _controller.Init();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _liveTab.SetTextMapping("contest header live button");
        _completedTab.SetTextMapping("contest header completed button");
        _raceTab.SetTextMapping("contest header race button");
        var minLevel = Bg.M.lobby.racesMinLevel;
        var isOpen = Bg.M.player.level >= minLevel;
        _controller.GetState(Tab.Race)!.enabled = _raceTab.Interactable = isOpen;
        foreach (var state in _controller.GetStates())
            state.button!.Node.Descendant("lockContainer")!.Active = !state.enabled;
        _raceTab.Node.Descendant("lockTxt")!.Get<TextField>()!.text = $"{minLevel}";
        _controller.RegisterStateButtons();
        _controller.SetCurrent(Tab.Live);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _controller.RemoveAllListeners();
    }

    private static TabViewModel Make(Tab id, Button button, Node view) =>
        new()
        {
            id = id,
            button = button,
            buttonOverlay = button.Node.Descendant("overlay")!,
            view = view,
        };

    public sealed class TabViewModel : TabViewModelBase<Tab>;

    public sealed class TabsController(IEnumerable<TabViewModel> tabs) : TabsControllerBase<TabViewModel, Tab>(tabs);
}
