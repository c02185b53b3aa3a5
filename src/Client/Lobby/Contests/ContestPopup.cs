namespace Kestrune.Client.Lobby;

/// <summary>Shows the running contests, those that are over, and the races, which open at a level of their own.</summary>
public sealed class ContestPopup : BgPopupBase
{
    private ContestScreens _screens = null!;
    private Tab? _initalTabIndex;

    public ContestPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
        // The picture on the popup's upper rail needs room above it.
        scaleFromCenterOffset = new(0, 24);
    }

    /// <summary>The tabs of the popup with contests and races.</summary>
    public enum Tab
    {
        Live = 0,
        Completed = 1,
        Race = 4,
    }

    /// <summary>
    /// The pages of the popup with contests and races. A page with a tab has the same number as the tab.
    /// </summary>
    public enum State
    {
        LiveContest = 0,
        PastContest = 1,
        LiveLeaderboard = 2,
        PastLeaderboard = 3,
        Race = 4,
    }

    public State currentState => _screens.currentState;

    public static ContestPopup Create(Tab? selected = null, Node? parent = null)
    {
        var popup = Bg.assets.templates.contests.Instantiate<ContestPopup>(parent);
        popup._initalTabIndex = selected;
        return popup;
    }

    public void SetState(State state) => _screens.SetState(state);

    public T? GetTabView<T>(Tab tab)
        where T : class => _screens.GetTabView<T>(tab);

    protected override void Init()
    {
        base.Init();
        _screens = new(Node);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _screens.Open(_initalTabIndex ?? Tab.Live);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _screens.Close();
    }
}
