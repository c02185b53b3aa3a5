using Tab = Kestrune.Client.Lobby.LeaderboardsPopup.Tab;

namespace Kestrune.Client.Lobby;

/// <summary>
/// Shows the leaderboards of the player's friends, of the country, of its part of the world, and of the whole world.
/// </summary>
public sealed class LeaderboardsView : BgViewBehaviour
{
    /// <summary>The seconds after which the popup has come to rest, so that a place in it can be pointed at.</summary>
    private const float TimeToEnter = 0.6f;

    [FromView]
    private readonly Node _leaderboardsContainer = null!;

    [FromView]
    private readonly ResizableListAdapter _list = null!;

    [FromView]
    private readonly TextField _rankingRank = null!,
        _rankingPlayer = null!,
        _rankingLevel = null!;

    [FromView]
    private readonly MultiImage _flag = null!;

    [FromView]
    private readonly LeaderboardsNoFacebookView _noFacebookView = null!;

    [FromView]
    private readonly Button _friendsTab = null!,
        _globalTab = null!,
        _localTab = null!,
        _regionTab = null!;

    private TabsController _controller = null!;
    private ListPlayerItemViewBehaviour _meRowController = null!;

    /// <summary>The leaderboard that is shown first.</summary>
    public Tab first { get; set; } = Tab.Friends;

    public LeaderBoardModel model => Bg.M.leaderboard;

    /// <returns>Whether the shown leaderboard has changed.</returns>
    public bool SetTab(Tab tab) => _controller.SetCurrent(tab);

    protected override void Init()
    {
        base.Init();
        _controller = new([
            Make(Tab.Friends, _friendsTab),
            Make(Tab.Global, _globalTab),
            Make(Tab.Local, _localTab),
            Make(Tab.Region, _regionTab),
        ]);
        _controller.Init();
        _meRowController = _list.Node.GetOrAdd<ListPlayerItemViewBehaviour>();
        _meRowController.SetInitItemViewHandler(OnModelViewChange);
        _list.SetOnModelViewChange(OnModelViewChange);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (model.currentBoardId == (int)Tab.Friends)
            Bg.C.tooltip.ShowTooltip(TooltipId.LEADERBOARD_INVITE_TOOLTIP);
        ShowTexts();
        _controller.GetState(Tab.Friends)!.lockContainer.Active = false;
        foreach (var tab in (Tab[])[Tab.Local, Tab.Global, Tab.Region])
            SetTabLockState(tab);
        foreach (var tab in _controller.GetStates())
            FollowRank(tab);

        listeners.Add(model, nameof(LeaderBoardModel.onLeaderBoardDataUpdate), OnDataUpdate);
        _controller.stateViewChangeHandler = (tab, active) => HandleTabViewChange(tab.id, active);
        _controller.RegisterStateButtons();
        SetInteractable(true);
        if (!SetTab(first))
            UpdateView(first);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _controller.RemoveAllListeners();
        Bg.C.tooltip.HideTooltips();
        Bg.V.preloader.Hide();
    }

    private static TabViewModel Make(Tab id, Button tab) =>
        new()
        {
            id = id,
            button = tab,
            buttonOverlay = tab.Node.Descendant("overlay")!,
            lockContainer = tab.Node.Descendant("lockContainer")!,
            lockTxt = tab.Node.Descendant("lockTxt")!.Get<TextField>()!,
            rankDelta = tab.Node.Find<RankDeltaView>(includeInactive: true)!,
        };

    private void ShowTexts()
    {
        _flag.SetFlagSprite(Bg.M.player.country);
        _rankingRank.SetTextMapping("ltitle rank");
        _rankingPlayer.SetTextMapping("ltitle player");
        _rankingLevel.SetTextMapping("ltitle xp");
        _controller.GetStateButton(Tab.Friends)!.SetText(GetTabName(Tab.Friends));
        _controller.GetStateButton(Tab.Local)!.SetText(LangTools.ToCapitals(Bg.M.text.GetText("ltitle country tab")));
        _controller.GetStateButton(Tab.Global)!.SetText(GetTabName(Tab.Global));
        _controller.GetStateButton(Tab.Region)!.SetText(GetTabName(Tab.Region));
    }

    private void HandleTabViewChange(Tab tab, bool active)
    {
        if (!active)
            return;
        _meRowController.Invalidate();
        UpdateView(tab);
    }

    /// <summary>
    /// Asks for a tab's leaderboard and lets the player wait for it. The wait ends at once if the rows came a moment ago
    /// or can't be asked for.
    /// </summary>
    private void UpdateView(Tab tab)
    {
        _leaderboardsContainer.Active = false;
        _noFacebookView.Node.Active = false;
        Bg.C.tooltip.HideTooltips();
        SetInteractable(false);
        Bg.V.preloader.Show();
        Bg.C.leaderboard.GetLeaderboard((int)tab);
    }

    private void OnDataUpdate()
    {
        SetInteractable(true);
        var rows = model.currentLeaderBoardData;
        // Another leaderboard may have had more rows, so the player's own row has to be found before the list shows.
        _meRowController.playerIndex = rows.FindIndex(row => row.isMe);
        _leaderboardsContainer.Active = rows.Count > 0;
        _noFacebookView.Node.Active = rows.Count == 0;
        _meRowController.Invalidate();
        if (rows.Count > 0)
        {
            _list.SafeResetItems(rows.Count);
            _meRowController.UpdateView();
            Timer.Delay(TimeToEnter, ExplainRank, () => !isDisplayed);
        }
        Bg.V.preloader.Hide();
    }

    /// <summary>
    /// Points once at the player's own row, but not among friends, where few others are listed and the player is asked to invite
    /// some.
    /// </summary>
    private void ExplainRank()
    {
        if (model.currentBoardId == (int)Tab.Friends)
            return;
        var rows = _list.Node.FindAll<LeaderboardsItemView>();
        // The copy at the list's edge comes last, and stands for a row that is out of view.
        if (rows.FindLast(row => row.model is { isMe: true } && row.Node.IsActiveInTree) is { } own)
        {
            var bounds = own.Node.WorldBounds;
            Bg.C.tooltip.ShowTooltip(TooltipId.LEADERBOARD_TOOLTIP, new(bounds.MidX, bounds.Top));
        }
    }

    private void OnModelViewChange(Node row, int index) =>
        row.Get<LeaderboardsItemView>()!.SetModel(model.currentLeaderBoardData[index]);

    private void SetTabLockState(Tab tab)
    {
        var state = _controller.GetState(tab)!;
        var minLevel = GetLeftMenuRow(tab)?.minLevel ?? 0;
        var locked = Bg.M.player.level < minLevel;
        state.lockTxt.text = $"{minLevel}";
        state.enabled = !locked;
        state.button!.Interactable = !locked;
        state.lockContainer.Active = locked;
    }

    /// <summary>Shows on an open tab how the player's rank has moved, also when the rank changes later.</summary>
    private void FollowRank(TabViewModel tab)
    {
        if (GetLeftMenuRow(tab.id) is not { } board)
            return;
        listeners.Add(board, nameof(board.onLeaderboardRankDeltaChange), Show);
        Show();

        void Show() => tab.rankDelta.Show(tab.lockContainer.Active ? 0 : board.rankDelta);
    }

    private void SetInteractable(bool value)
    {
        foreach (var tab in _controller.GetStates())
            tab.button!.Node.Hittable = value && tab != _controller.currentState;
    }

    private string GetTabName(Tab tab) => LangTools.ToCapitals(GetLeftMenuRow(tab)?.GetLocalName() ?? "");

    private LeaderBoardLeftMenuRowModel? GetLeftMenuRow(Tab tab) =>
        model.newLeaderBoards.Find(board => board.id == (int)tab);

    /// <summary>A leaderboard's tab, the lock on it, and how the player's rank has moved.</summary>
    public sealed class TabViewModel : TabViewModelBase<Tab>
    {
        /// <summary>The node that covers the tab until the player has reached the leaderboard's level.</summary>
        public required Node lockContainer { get; init; }

        public required TextField lockTxt { get; init; }

        public required RankDeltaView rankDelta { get; init; }
    }

    /// <summary>Switches between the tabs of the leaderboards.</summary>
    public sealed class TabsController(IEnumerable<TabViewModel> tabs) : TabsControllerBase<TabViewModel, Tab>(tabs);
}
