/*
 * Redraws itself as a whole whenever the shared leaderboard model reports an update; opening it
 * only registers the listeners. Each redraw first works out the ranks to show, then finds the race
 * and derives the state from it, and only then switches the containers and fills the list for that
 * state. The order matters because the rows read the ranks, the race and the state from fields.
 * Running and finished races have separate lists, each with its own controller for the player's
 * row. A clock runs only while a race is announced or running.
 */
namespace Kestrune.Client.Lobby;

/// <summary>Shows the running race, the results of the last one, or the time until the next one begins.</summary>
public sealed class ContestRaceView : BgViewBehaviour, ITimerOwner
{
    [FromView]
    private readonly Button _backButton = null!,
        _raceInfoButton = null!;

    [FromView]
    private readonly Node _titlesContainer = null!,
        _raceRunningContainer = null!,
        _raceOverContainer = null!,
        _noRacesContainer = null!,
        _previewTimerContainer = null!;

    [FromView]
    private readonly TextField _rankTxt = null!,
        _playerTxt = null!,
        _pointsTxt = null!,
        _prizeTxt = null!,
        _raceEndDateTxt = null!,
        _runningRaceTimerTxt = null!,
        _notAssignedTxt = null!,
        _tabTitle = null!,
        _raceEndedTxt = null!,
        _emptyTxt = null!,
        _previewRaceTimerTxt = null!;

    [FromView]
    private readonly MultiImage _soonIcon = null!,
        _runningIcon = null!,
        _overIcon = null!;

    [FromView]
    private readonly ResizableListAdapter _runningRaceList = null!,
        _finishedRaceList = null!;

    [FromView]
    private readonly ContestPaytableView _paytableView = null!;

    /// <summary>
    /// Holds, for each of the two lists, the controller that draws the player's own row; Init fills
    /// it and ShowRows looks it up.
    /// </summary>
    private readonly Dictionary<ResizableListAdapter, ListPlayerItemViewBehaviour> _meRowControllers = [];
    private State _state;
    private RaceModel? _raceModel;
    /// <summary>
    /// Runs parallel to models, one rank per row. Fill reads both with the same index, so this has
    /// to be rebuilt whenever the rows change.
    /// </summary>
    private List<int> _raceRankingOverrides = [];
    private Timer? _raceTimer;

    /// <summary>What the view shows: no race, an announced one, a running one, or the results of one that is over.</summary>
    public enum State
    {
        NoRaces = 0,
        Preview = 1,
        Running = 2,
        PostView = 3,
    }

    /// <summary>
    /// The same list that ContestLeaderboardView shows, so its content belongs to whichever contest
    /// or race was loaded last.
    /// </summary>
    public List<LeaderBoardRowModel> models => Bg.M.leaderboard.currentContestLeaderBoardData;

    public int leaderboardCount => models.Count;

    public TextField raceTimerTxt => _state == State.Running ? _runningRaceTimerTxt : _previewRaceTimerTxt;

    /// <summary>Stops the race's clock while the connection is lost.</summary>
    public void OnTimeStateChange(bool isOn)
    {
        // Disposing first means that a repeated call with true can't leave two clocks running. A
        // restarted clock needs no catching up, since it reckons from the current time.
        Timer.Dispose(ref _raceTimer);
        if (isOn)
            StartRaceTimer();
    }

    protected override void Init()
    {
        base.Init();
        foreach (var list in (ResizableListAdapter[])[_runningRaceList, _finishedRaceList])
        {
            var ownRow = _meRowControllers[list] = list.Node.GetOrAdd<ListPlayerItemViewBehaviour>();
            ownRow.SetInitItemViewHandler(Fill);
            var padding = list.Node.Get<ListPaddingBehaviour>()!;
            // Rows in the list also get bottom padding that depends on the row count; the player's
            // own row above is drawn by Fill alone.
            list.SetOnModelViewChange(
                (row, index) =>
                {
                    Fill(row, index);
                    padding.ApplyBottomPadding(leaderboardCount, row, index);
                }
            );
        }
        // Until the first update the state isn't known, so the parts that need a race stay hidden
        // and the text for no races is set.
        foreach (var part in (Node[])[_titlesContainer, _raceRunningContainer, _raceOverContainer])
            part.Active = false;
        _previewTimerContainer.Active = false;
        _emptyTxt.SetTextMapping("empty no races txt");
        ShowIcon();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_backButton.OnClick, OnBackButtonClicked);
        listeners.Add(_raceInfoButton.OnClick, ShowRaceInfoPopup);
        listeners.Add(Bg.M.leaderboard, nameof(LeaderBoardModel.onCurrentContestLeaderboardUpdate), UpdateView);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _raceTimer);
        Bg.V.preloader.Hide();
    }

    private void OnBackButtonClicked() => Node.FindAbove<ContestPopup>()?.SetState(ContestPopup.State.LiveContest);

    private static void ShowRaceInfoPopup() =>
        Bg.C.popups.DisplayPopup(RaceInfoPopup.Create(), PopupDisplayMode.ShowAndKeep);

    private void UpdateView()
    {
        Bg.V.preloader.Hide();
        // StartRaceTimer at the end overwrites the field, so the old clock must be stopped before,
        // or it would go on ticking beside the new one.
        Timer.Dispose(ref _raceTimer);
        // Rows ranked 1, 2 and 3 with 50, 50 and 40 points, the first two with equal prizes, get
        // 1, 1 and 3.
        _raceRankingOverrides = ShareRanks(models);
        FindRace();
        var hasRows = leaderboardCount > 0;
        // An announced race uses the same container as no race at all, with the countdown added
        // and another text.
        _noRacesContainer.Active = _state is State.NoRaces or State.Preview;
        _previewTimerContainer.Active = _state == State.Preview;
        _raceRunningContainer.Active = _state == State.Running;
        _raceOverContainer.Active = _state == State.PostView;
        // Results keep their titles even without rows, while a running race without rows shows a
        // notice in place of titles and prizes.
        _titlesContainer.Active = _state == State.PostView || (_state == State.Running && hasRows);
        _paytableView.Node.Active = _state == State.Running && hasRows;
        _notAssignedTxt.Node.Active = _state == State.Running && !hasRows;
        ShowTitles();
        ShowIcon();
        switch (_state)
        {
            case State.NoRaces or State.Preview:
                _emptyTxt.SetTextMapping($"empty {(_state == State.Preview ? "preview" : "no races")} txt");
                break;
            case State.Running:
                _raceEndDateTxt.SetTextMapping("race ends in txt");
                // The race can't be null here, because FindRace gives NoRaces when it finds none.
                _notAssignedTxt.SetTextMapping(
                    $"empty {(_raceModel!.isUserAssignedToRace ? "no races" : "no players")} txt"
                );
                _paytableView.SetModel(_raceModel.prizeDistribution);
                ShowRows(_runningRaceList);
                break;
            case State.PostView:
                _raceEndedTxt.SetTextMapping("race is over txt");
                _tabTitle.SetTextMapping("race ended title txt");
                ShowRows(_finishedRaceList);
                break;
        }
        StartRaceTimer();
    }

    /// <summary>
    /// The rank to show in each row. A row with the same points and prize as the row above shows the rank that the
    /// server gave the row above.
    /// </summary>
    private static List<int> ShareRanks(List<LeaderBoardRowModel> rows) =>
        [
            .. rows.Select(
                (row, place) =>
                    place > 0
                    && rows[place - 1] is var above
                    && Equals((row.score, row.prizeAmount), (above.score, above.prizeAmount))
                        ? above.rank
                        : row.rank
            ),
        ];

    private void FindRace()
    {
        var lobby = Bg.M.lobby;
        _raceModel = lobby.GetActiveRace() ?? lobby.GetPreviewRace();
        // The order of the tests decides: no race at all, then one that is only announced, then
        // one that is running. What remains is an active race that no longer runs, whose results
        // are shown.
        _state =
            _raceModel == null ? State.NoRaces
            : lobby.GetActiveRace() == null ? State.Preview
            : lobby.GetRunningRace() != null ? State.Running
            : State.PostView;
    }

    /// <summary>Shows the picture for the kind of the race; without a race, that of the third kind.</summary>
    private void ShowIcon()
    {
        // All three pictures are set, whichever container is visible, so a change of state needs
        // no further step.
        foreach (var icon in (MultiImage[])[_soonIcon, _runningIcon, _overIcon])
            icon.SetSprite($"{_raceModel?.raceTypeId ?? RaceModel.LastType}");
    }

    private void ShowTitles()
    {
        _rankTxt.SetTextMapping("contest title rank txt");
        _playerTxt.SetTextMapping("contest title player txt");
        _pointsTxt.SetTextMapping("contest title points txt");
        _prizeTxt.SetTextMapping("contest title prizes txt");
        // Matches the rows, which show prizes only for a Completed status; during the race the
        // paytable lists them instead.
        _prizeTxt.Node.Active = _state == State.PostView;
    }

    private void ShowRows(ResizableListAdapter list)
    {
        var ownRow = _meRowControllers[list];
        // The index is -1 if the player has no row. The controller gets it and is invalidated
        // before the list is reset, and is redrawn only once the list has its new rows.
        ownRow.playerIndex = models.FindIndex(row => row.isMe);
        ownRow.Invalidate();
        list.SafeResetItems(leaderboardCount);
        ownRow.UpdateView();
    }

    private void StartRaceTimer()
    {
        // Without a race, or with one that is over, there is nothing to count down to.
        if (_raceModel == null || _state is not (State.Preview or State.Running))
            return;
        Show();
        _raceTimer = new Timer(1, 0, null, Show).Start();

        void Show()
        {
            // An announced race counts down to its start, a running one to its end. At 0 the clock
            // stays there: the state changes only with the next leaderboard update.
            var end = _state == State.Preview ? _raceModel.startDate : _raceModel.endDate;
            raceTimerTxt.text = Dates.ConvertToDDHHMMSS(Math.Max(0, end - Now.Seconds));
        }
    }

    private void Fill(Node item, int index)
    {
        // The index must lie within the list, since neither the ranks nor the rows are read with a
        // fallback.
        var rank = _raceRankingOverrides[index];
        var status = _state == State.Running ? ContestModel.Status.Running : ContestModel.Status.Completed;
        // Finds the first of up to three rank ranges that holds the rank. With ranges 1-1, 2-3 and
        // 4-10, rank 3 has index 1 and so cup 2, silver; a rank outside them gives -1, and so 0
        // for no cup. As the shared rank is used, tied neighbours can get the same cup.
        var cup = _raceModel!
            .cupsDistribution.Take(3)
            .ToList()
            .FindIndex(cup => cup.Item1 <= rank && rank <= cup.Item2);
        item.Get<ContestLeaderboardItemView>()!
            .SetModel(models[index], rank, status, ContestLeaderboardItemView.LeaderboardType.Race, cup + 1);
    }
}
