/*
 * Shows the player and the opponent of a series match side by side while the pairing is under way.
 * OnAdded sets both places to missing, listens for changes to the round's waiting players and
 * fills in those already known. Once StartCountdown is called, a timer replaces the status text
 * with the seconds left. Removing the view stops that timer.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>Shown while the server looks for an opponent for the match, and until a game of it begins.</summary>
public class SeriesFindPlayerView : TourneyRoundModelViewBase
{
    [FromView]
    private readonly TextField _nameTxt = null!,
        _serching = null!,
        _prizeAmount = null!;

    [FromView]
    private readonly Node _prizeContainer = null!,
        _spinner = null!;

    [FromView]
    private readonly MultiImage _prize = null!,
        _ticket = null!,
        _ringImg = null!;

    [FromView]
    private readonly TourneyFrameView _frame = null!;

    [FromView]
    private readonly WaitingPlayerView _playerAvatar = null!,
        _opponentAvatar = null!;

    private TournamentModel _model = null!;
    /// <summary>
    /// Null while no countdown runs; StartCountdown uses this to tell whether it may start one.
    /// </summary>
    private Timer? _countdownTimer;

    public static SeriesFindPlayerView Create(TournamentModel tournament, Node parent)
    {
        var view = Bg.assets.templates.seriesFindPlayer.Instantiate<SeriesFindPlayerView>(parent);
        view._model = tournament;
        return view;
    }

    /// <summary>
    /// A second call during a running countdown is ignored, so the count doesn't start over. An
    /// interval of zero or less gives no countdown.
    /// </summary>
    public void StartCountdown()
    {
        if (_countdownTimer != null || round.gameSetInterval <= 0)
            return;
        _countdownTimer = new Timer(1, round.gameSetInterval, StopCounter, SetCounterText).Start();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // Comes before the code below that reads the round. The tournament must have an active
        // round by now.
        SetModel(_model.activeRound!);
        _frame.SetModel(_model);
        _frame.closeBtn.Node.Active = false;
        _ticket.Node.Active = _ringImg.Node.Active = _prizeContainer.Active = false;
        // Checked before finalRound, so that a series of a single round shows its points and not
        // the title of a final.
        if (numRounds == 1)
            _nameTxt.SetTextMapping("game bet match to", round.matchTo);
        else if (round.finalRound)
            _nameTxt.SetTextMapping("tournaments final title");
        else
            _nameTxt.SetTextMapping("tournaments round title", round.roundIndex + 1);
        _serching.SetTextMapping("series find player searching txt");
        SetTicketImage(_ticket);
        if (round.finalRound)
            SetRingImage(_ringImg);
        if (round.winnerCoins > 0)
        {
            SetPrizeImageAndAmount(_prize, _prizeAmount);
            _prizeContainer.Active = true;
        }
        _playerAvatar.SetState(missingPlayer: true);
        _opponentAvatar.SetState(missingPlayer: true);
        _spinner.Active = true;
        listeners.Add(round, nameof(TournamentRoundModel.onWaitingPlayersUpdate), AddPlayersAvatars);
        // A player who comes back to a match has an opponent already.
        ShowPlayers();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        StopCounter();
    }

    /// <summary>
    /// Resets the score only when an update brings the list to two players. OnAdded calls
    /// ShowPlayers directly instead, so a player who returns to a running match keeps the points.
    /// </summary>
    private void AddPlayersAvatars()
    {
        ShowPlayers();
        if (round.waitingPlayers is { Count: 2 })
            round.playerWinsCount = round.opponentWinsCount = 0;
    }

    private void ShowPlayers()
    {
        var players = round.waitingPlayers ?? [];
        foreach (var player in players)
        {
            (player.isUser ? _playerAvatar : _opponentAvatar).SetState(missingPlayer: false, player);
            // The player's own entry leaves the spinner on, since the search goes on until an
            // opponent is there.
            if (!player.isUser)
                _spinner.Active = false;
        }
        if (players.Count == 2)
            _serching.SetTextMapping("series find player found player txt");
    }

    /// <summary>
    /// Counts down from the interval: with 10 seconds and a current count of 3, the text shows 7.
    /// </summary>
    private void SetCounterText() =>
        _serching.SetTextMapping(
            "series find player countdown txt",
            round.gameSetInterval - _countdownTimer!.currentCount
        );

    private void StopCounter() => Timer.Dispose(ref _countdownTimer);
}
