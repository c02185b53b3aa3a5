/*
 * Switches between a container of tabs and two lists of players, so that one of the three is
 * visible at a time. The constructor finds the nodes and builds the tabs; Open then sets labels,
 * locks and listeners, and Close removes the listeners. SetState drives the display, while a
 * change of tab reports back through the controller, and both keep currentState up to date.
 */
using State = Kestrune.Client.Lobby.ContestPopup.State;
using Tab = Kestrune.Client.Lobby.ContestPopup.Tab;

namespace Kestrune.Client.Lobby;

/// <summary>
/// The tabs with contests and races, and the lists of one contest's players, which are shown instead of the tabs.
/// </summary>
public sealed class ContestScreens
{
    private readonly Node _contestsContainer;
    private readonly ContestLeaderboardView _liveLeaderboardsContainer;
    private readonly ContestLeaderboardView _pastLeaderboardsContainer;
    private readonly TabsController _controller;

    /// <param name="view">The node in which tabs and lists are found by their names.</param>
    public ContestScreens(Node view)
    {
        _contestsContainer = view.Descendant("contestsContainer")!;
        _liveLeaderboardsContainer = FindList("liveLeaderboardsContainer");
        _pastLeaderboardsContainer = FindList("pastLeaderboardsContainer");
        _controller = new([Make(Tab.Live, "live"), Make(Tab.Completed, "completed"), Make(Tab.Race, "race")]);
        _controller.Init();

        ContestLeaderboardView FindList(string name) => view.Descendant(name)!.Get<ContestLeaderboardView>()!;

        // The name ties the nodes together: "live" is the tab's view, and "liveTab" is its button,
        // which must contain an "overlay".
        TabViewModel Make(Tab id, string name)
        {
            var button = view.Descendant($"{name}Tab")!.Get<Button>()!;
            return new()
            {
                id = id,
                button = button,
                buttonOverlay = button.Node.Descendant("overlay")!,
                view = view.Descendant(name)!,
            };
        }
    }

    public State currentState { get; private set; }

    /// <summary>The component of the given type in the view of a tab.</summary>
    public T? GetTabView<T>(Tab tab)
        where T : class => _controller.GetStateView<T>(tab);

    /// <summary>Shows the tabs, always beginning with the running contests, whatever tab is given.</summary>
    public void Open(Tab first = Tab.Live)
    {
        _controller.GetStateButton(Tab.Live)!.SetTextMapping("contest header live button");
        _controller.GetStateButton(Tab.Completed)!.SetTextMapping("contest header completed button");
        _controller.GetStateButton(Tab.Race)!.SetTextMapping("contest header race button");
        LockRaces();
        // The cast relies on each tab having the number of its page, as Race is 4 in both enums.
        _controller.onStateChange = change => currentState = (State)change.current;
        _controller.RegisterStateButtons();
        _controller.SetCurrent(first);
        // This also hides a list of players that was left showing when the tabs were last closed.
        SetState(State.LiveContest);
    }

    public void Close() => _controller.RemoveAllListeners();

    public void SetState(State state)
    {
        Bg.Report($"{state}");
        // Set here too because a list of players has no tab, so no change of tab would report it.
        currentState = state;
        var isList = state is State.LiveLeaderboard or State.PastLeaderboard;
        _contestsContainer.Active = !isList;
        _liveLeaderboardsContainer.Node.Active = state == State.LiveLeaderboard;
        _pastLeaderboardsContainer.Node.Active = state == State.PastLeaderboard;
        // For the lists, 2 and 3, the controller keeps its tab, since casting them would give a
        // Tab that doesn't exist.
        if (!isList)
            _controller.SetCurrent((Tab)state);
    }

    /// <summary>
    /// Runs only from Open, so a level gained while the tabs are showing unlocks the races at the
    /// next opening.
    /// </summary>
    private void LockRaces()
    {
        var minLevel = Bg.M.lobby.racesMinLevel;
        var races = _controller.GetState(Tab.Race)!;
        // Reaching the level is enough: with a minimum of 10, level 10 opens the races and level 9
        // leaves them locked.
        races.enabled = races.button!.Interactable = Bg.M.player.level >= minLevel;
        // Goes through all tabs, so each button needs a "lockContainer", even one that is never
        // locked here.
        foreach (var tab in _controller.GetStates())
            tab.button!.Node.Descendant("lockContainer")!.Active = !tab.enabled;
        races.button.Node.Descendant("lockTxt")!.Get<TextField>()!.text = $"{minLevel}";
    }

    private sealed class TabViewModel : TabViewModelBase<Tab>;

    private sealed class TabsController(IEnumerable<TabViewModel> tabs) : TabsControllerBase<TabViewModel, Tab>(tabs);
}
