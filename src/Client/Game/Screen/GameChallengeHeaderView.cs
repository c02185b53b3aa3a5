namespace Kestrune.Client.Game;

/// <summary>
/// A strip with the challenge for which the game counts. It slides in a few seconds after the start, whenever the
/// challenge advances, and when the player clicks its picture. If the table's stake is too low for the challenge, it
/// invites the player once to a higher one.
/// </summary>
public sealed class GameChallengeHeaderView : BgViewBehaviour, ITimerOwner
{
    /// <summary>The opacity of the challenge's picture as long as nothing of the challenge is done.</summary>
    private const float Asleep = 0.45f;

    [FromView]
    private readonly SliderView _slider = null!;

    [FromView]
    private readonly Button _challengeButton = null!;

    [FromView]
    private readonly HigherBetViewModel _higherBetView = null!;

    [FromView]
    private readonly ChallengeHeaderProgreeView _headerProgressView = null!;

    /// <summary>How far the player is in the challenge, as a number; empty at 0.</summary>
    [FromView]
    private readonly TextField _doneText = null!;

    [FromView]
    private readonly Picture _target = null!;

    private State _state = State.Progress;
    private MissionModel? _missionModel;
    private ChallengeModel? _challengeModel;
    private Timer? _challengeTimer;
    private int _openings;

    /// <summary>Raised when the mission's time ends while the strip shows it.</summary>
    public event Action? onChallengeTimerComplete;

    /// <summary>What the strip shows: the progress of the challenge, or an invitation to a table with a higher bet.</summary>
    public enum State
    {
        Progress = 1,
        HigherBet = 2,
    }

    /// <summary>Whether the challenge can still be done.</summary>
    public enum MissionState
    {
        Expired = 0,
        Running = 1,
        Completed = 2,
    }

    /// <summary>The seconds for which the strip stays open.</summary>
    public float visibleDuration { get; set; } = 5;

    /// <summary>The seconds before the strip first slides in.</summary>
    public float activationDelay { get; set; } = 7;

    private static GameModel game => Bg.M.game;

    /// <summary>Stops the countdown while the connection is lost.</summary>
    public void OnTimeStateChange(bool isRunning)
    {
        StopChallengeTimer();
        if (isRunning && _slider.sliderState)
            UpdateView();
    }

    /// <summary>Slides the strip in after a delay in seconds, or hides it if there is no challenge to show.</summary>
    public void UpdateChallengePanel(float delay)
    {
        if (FindState() is { } state)
            AnimateChellengesPanel(delay, state);
        else
            _slider.SetSliderState(false, animate: false);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _challengeButton.Node.Active = false;
        Bg.V.game?.InGamePanelParentView.Get<InGamePanelParentView>()?.TakeIn(_challengeButton.Node);
        _slider.onSliderStateChange += OnSliderStateChange;
        onChallengeTimerComplete += Close;
        listeners.Add(_challengeButton.OnClick, OnChallengeButtonClick);
        listeners.Add<ChallengeModel>(game, nameof(GameModel.onChallengeProgress), _ => UpdateChallengePanel(0));
        listeners.Add(Bg.M.lobby, nameof(LobbyModel.onMissionsDataUpdate), OnMissionsUpdate);
        _slider.SetSliderState(false, animate: false, forceChange: true);
        UpdateChallengePanel(activationDelay);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _slider.onSliderStateChange -= OnSliderStateChange;
        onChallengeTimerComplete -= Close;
        StopChallengeTimer();
    }

    /// <summary>Shows a challenge of which the client has only heard after the game's start.</summary>
    private void OnMissionsUpdate()
    {
        if (_challengeModel == null)
            UpdateChallengePanel(activationDelay);
    }

    private static State? FindState()
    {
        if (game.isPlayWithFriendGame || game.isWatchGame || !Bg.M.gameCollection.tableType.IsCash())
            return null;
        var (lobby, missions, tableId) = (Bg.M.lobby, Bg.C.missions, Bg.M.gameCollection.tableId);
        if (lobby.GetChallengeById(missions.gameMissionId, missions.gameChallengeId) is { } counting)
            return counting.tableList.Contains(tableId) ? State.Progress : null;
        var isInvited =
            lobby.GetActiveChallenge() is { showNewChallengeTableMessage: true, currentCount: 0 } next
            && lobby.GetTableById(tableId) is { isSpecial: false } table
            && next.GetFirstTable() is { } better
            && table.bet < better.bet;
        return isInvited ? State.HigherBet : null;
    }

    private void AnimateChellengesPanel(float delay, State state)
    {
        SetModel(state);
        _challengeModel?.showNewChallengeTableMessage = false;
        var opening = ++_openings;
        Timer.Delay(delay, OpenOverBoard, IsOutdated);

        // The strip would cover the way of the checkers, which is shown to new players as the game begins.
        void OpenOverBoard()
        {
            if (Bg.V.game is { board.opening: { } start })
                start.WhenOver(Open);
            else
                Open();
        }

        void Open()
        {
            if (IsOutdated())
                return;
            _slider.SetSliderState(true);
            UpdateView();
            Timer.Delay(visibleDuration, Close, IsOutdated);
        }

        bool IsOutdated() => !isDisplayed || opening != _openings;
    }

    private void OnChallengeButtonClick() => UpdateChallengePanel(0);

    private void Close() => _slider.SetSliderState(false);

    private void SetModel(State state)
    {
        var (lobby, missions) = (Bg.M.lobby, Bg.C.missions);
        _state = state;
        _missionModel = lobby.GetMissionById(missions.gameMissionId);
        _challengeModel =
            state == State.HigherBet
                ? lobby.GetActiveChallenge()
                : lobby.GetChallengeById(missions.gameMissionId, missions.gameChallengeId);
    }

    private void UpdateView()
    {
        _higherBetView.Node.Active = _state == State.HigherBet;
        _headerProgressView.Node.Active = _state == State.Progress;
        StopChallengeTimer();
        if (_challengeModel == null)
            return;
        if (_state == State.HigherBet)
            _higherBetView.SetHigherBetState(_challengeModel);
        else
            SetProgressState(
                _missionModel is not { hasExpired: false } ? MissionState.Expired
                : _challengeModel.currentCount == _challengeModel.totalCount ? MissionState.Completed
                : MissionState.Running
            );
    }

    private void SetProgressState(MissionState state)
    {
        _headerProgressView.Init(_challengeModel!, state);
        if (state == MissionState.Running)
            StartChallengeTimer(_missionModel!);
    }

    private void StartChallengeTimer(MissionModel mission)
    {
        var left = (int)Math.Max(1, mission.timeLeft);
        _challengeTimer = new Timer(1, left, () => onChallengeTimerComplete?.Invoke(), OnChallengeTimerUpdate).Start();
        OnChallengeTimerUpdate();
    }

    private void StopChallengeTimer() => Timer.Dispose(ref _challengeTimer);

    /// <summary>Shows the time left, counted from the mission's end so that it never drifts.</summary>
    private void OnChallengeTimerUpdate() => _headerProgressView.ShowTime(_missionModel!.timeLeft);

    private void OnSliderStateChange(bool isOpen)
    {
        if (isOpen)
            return;
        StopChallengeTimer();
        // The strip is also closed at the start of the game, before it has shown anything.
        if (_openings > 0 && _challengeModel != null)
            SetChallengeButtonState();
    }

    private void SetChallengeButtonState()
    {
        if (_state != State.Progress)
            return;
        InGamePanelParentView.Set(_challengeButton.Node, _challengeButton.Node, isWanted: true);
        InGamePanelParentView.Reveal(_challengeButton.Node);
        var done = _challengeModel!.currentCount;
        _doneText.text = done > 0 ? Currency.Short(done) : "";
        (_target.Saturation, _target.Node.Alpha) = done > 0 ? (1, 1) : (0, Asleep);
    }
}
