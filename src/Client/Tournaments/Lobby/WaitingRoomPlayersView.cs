/*
 * Shows a place for each player of a round and a text above or below them that follows the round's
 * state. Begin runs once there is both a model and a place in the hierarchy, in either order, and
 * listens for changes of the waiting players. Each change calls RefreshView, which counts the
 * missing players in state "W" and starts the countdown in state "C".
 */
namespace Kestrune.Client.Tournaments;

/// <summary>The players who wait for a round, and how many are missing or how many seconds it takes until the start.</summary>
public class WaitingRoomPlayersView : BgViewBehaviour
{
    /// <summary>The most players that stand in one row; larger rounds have two rows, in a smaller size.</summary>
    private const int OneRow = 4;
    private const float TwoRowsScale = 0.72f;
    private const float TwoRowsDrop = 76;

    [FromView]
    private readonly TextField _numPlayersText = null!;

    [FromView]
    private readonly Node _playersContainer = null!;

    private TournamentRoundModel _model = null!;
    private Timer? _countdownTimer;
    private int _countdownInterval;

    public void SetModel(TournamentRoundModel round)
    {
        _model = round;
        if (isAddedToHierarchy)
            Begin();
    }

    public void RefreshView()
    {
        var players = _model.waitingPlayers ?? [];
        if (_model.roundState == "W")
        {
            StopCountdown();
            // With 3 of 4 players here, 1 is missing and the text in the singular is used.
            var missing = _model.numPlayers - players.Count;
            if (missing == 1)
                _numPlayersText.SetTextMapping("waiting room player count txt");
            else
                _numPlayersText.SetTextMapping("waiting room players count txt", missing);
        }
        else if (_model.roundState == "C")
            StartCountdown();
        // Views from earlier calls are reused by their index, and new ones are created only where
        // none exists. Places from players.Count on are free.
        for (var i = 0; i < _model.numPlayers; i++)
        {
            var view =
                _playersContainer.Children.ElementAtOrDefault(i)?.Get<WaitingPlayerView>()
                ?? WaitingPlayerView.Create(_playersContainer);
            view.SetState(i >= players.Count, players.ElementAtOrDefault(i));
        }
    }

    public void StartCountdown()
    {
        // Ends a countdown that still runs, so that two timers never write the same text.
        StopCountdown();
        _countdownInterval = _model.countdownInterval;
        if (_countdownInterval > 0)
            _countdownTimer = new Timer(1, _countdownInterval, null, OnCountdownTimerUpdate).Start();
        OnCountdownTimerUpdate();
    }

    public void StopCountdown() => Timer.Dispose(ref _countdownTimer);

    protected override void OnAdded()
    {
        base.OnAdded();
        if (_model != null)
            Begin();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        StopCountdown();
    }

    private void Begin()
    {
        // Begin can run again for another round or after the view is added again; old listeners
        // would then refresh it too.
        RemoveListeners();
        _numPlayersText.text = "";
        var hasTwoRows = _model.numPlayers > OneRow;
        var scale = hasTwoRows ? TwoRowsScale : 1;
        _playersContainer.Scale = new(scale, scale);
        _numPlayersText.Node.Offset = new(0, hasTwoRows ? TwoRowsDrop : 0);
        _countdownInterval = 0;
        // Without a list of players the text stays empty until the first update.
        if (_model.waitingPlayers != null)
            RefreshView();
        listeners.Add(_model, nameof(TournamentRoundModel.onWaitingPlayersUpdate), RefreshView);
    }

    private void OnCountdownTimerUpdate()
    {
        // The pause before the games is added to the countdown: with 5 and 3 seconds, the text
        // starts at 8 and ends at 3.
        _numPlayersText.SetTextMapping("waiting room timer txt", _countdownInterval + _model.gameSetInterval);
        _countdownInterval--;
    }
}
