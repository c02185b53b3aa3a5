/*
 * Shows the places of a round's pyramid, its prizes and a line of text about the time left.
 * OnAdded sets up the fixed parts and then calls RefreshView, which runs again whenever the
 * positions change. One timer asks the server for the pips in the running games, and their arrival
 * updates the estimated wait; the other counts down to the next games. Both timers stop when the
 * view is removed. The text depends on the round's state, on whether the countdown runs and on
 * whether the player has already won a game.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>Shows a round as a pyramid: who meets whom, how far the games are, and when the next ones begin.</summary>
public class TourneyPyramidView : TourneyRoundModelViewBase, ITimerOwner
{
    /// <summary>
    /// The interval of the timer that asks for the pips.
    /// </summary>
    private const float UPDATE_PIPS_DELAY = 10;

    /// <summary>The seconds that a game still takes, on average, for each pip that the leading player has left.</summary>
    private const float SecondsPerPip = 1.6f;

    /// <summary>How much larger the places are in rounds of up to four players.</summary>
    private const float SmallRoundScale = 1.22f;

    [FromView]
    private readonly TourneyFrameView _frame = null!;

    [FromView]
    private readonly TextField _countdownText = null!,
        _name = null!,
        _secondPrize = null!,
        _prizeAmount = null!;

    [FromView]
    private readonly MultiImage _ticket = null!,
        _ring = null!,
        _prize = null!;

    [FromView]
    private readonly Node _prizeContainer = null!,
        _pyramidContainer = null!,
        _grid4Container = null!,
        _grid8Container = null!;

    private bool _isWinnerMiddleOfRound;
    private Timer? _updatePipsTimer;
    private Timer? _countdownTimer;
    /// <summary>
    /// The number that the countdown shows next; it drops by one after each update of the text.
    /// </summary>
    private int _countdownTimerRepeatCount;

    /// <summary>
    /// The player has won a game while others of the round still run, and no countdown has begun.
    /// </summary>
    private bool isWaiting =>
        _isWinnerMiddleOfRound && round.roundState == "R" && _countdownTimer is not { isRunning: true };

    /// <summary>The views of the places in this round's pyramid, the winner's first.</summary>
    public IEnumerable<TourneyPipsView> pipsViews =>
        _pyramidContainer.FindAll<TourneyPipsView>().OrderBy(view => view.pyramidPosIndex);

    public static TourneyPyramidView Create(TournamentRoundModel round, bool isWinnerMiddleOfRound, Node parent)
    {
        var view = Bg.assets.templates.tourneyPyramid.Instantiate<TourneyPyramidView>(parent);
        view.SetModel(round);
        view._isWinnerMiddleOfRound = isWinnerMiddleOfRound;
        return view;
    }

    public override void OnBackButtonClick() => Close();

    /// <summary>
    /// Asks for the pips only while time is running.
    /// </summary>
    public void OnTimeStateChange(bool isRunning)
    {
        if (isRunning)
            StartPipsTimer();
        else
            StopPipsTimer();
    }

    public void StopCountdownTimer() => Timer.Dispose(ref _countdownTimer);

    public void StopPipsTimer() => Timer.Dispose(ref _updatePipsTimer);

    protected override void OnAdded()
    {
        base.OnAdded();
        _frame.SetModel(tournament);
        _countdownText.text = "";
        ShowTitle(round.CurrentSet(0));
        ShowPrizes();
        // Two players need neither grid, four need the first, and eight need both.
        _grid4Container.Active = round.numPlayers > 2;
        _grid8Container.Active = round.numPlayers > 4;
        var scale = round.numPlayers > 4 ? 1 : SmallRoundScale;
        _pyramidContainer.Scale = new(scale, scale);
        RefreshView();
        listeners.Add(round, nameof(TournamentRoundModel.onPositionsUpdate), RefreshView);
        listeners.Add(round, nameof(TournamentRoundModel.onPipsUpdate), UpdateWait);
        listeners.Add(_frame.closeBtn.OnClick, Close);
        // In state "W" no pips are asked for. Otherwise the first request goes out at once instead
        // of after the timer's interval.
        if (round.roundState != "W")
        {
            StartPipsTimer();
            OnPipsTimerUpdate();
        }
        if (!Bg.M.game.isWatchGame)
            Bg.C.sound.PlaySfx("PYRAMID_OPEN");
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        StopPipsTimer();
        StopCountdownTimer();
    }

    /// <param name="set">The set that the player has reached, counted from the end of the round: 0 is the last one.</param>
    private void ShowTitle(int set)
    {
        // The sets count down to 0, so they are turned round for the title: with 3 sets, set 2 is
        // game 3 - 2 = 1 and set 1 is game 2. Set 0 gets a title without a game number.
        var number = round.roundIndex + 1;
        if (round.finalRound && set != 0)
            _name.SetTextMapping(TournamentRoundModel.KeyOfStage(set));
        else if (round.finalRound)
            _name.SetTextMapping("tourney pyramid tourney final title", TournamentName.Local(tournament.name));
        else if (set != 0)
            _name.SetTextMapping("tourney pyramid tourney round game title", number, round.numGameSets - set);
        else
            _name.SetTextMapping("tourney pyramid tourney round title", number);
    }

    private void ShowPrizes()
    {
        // The methods below only switch parts on, and SetTicketImage does nothing if there is no
        // ticket, so all are hidden first.
        _ticket.Node.Active = _ring.Node.Active = _prizeContainer.Active = false;
        SetTicketImage(_ticket);
        if (round.finalRound)
            SetRingImage(_ring);
        if (round.winnerCoins <= 0)
            return;
        SetPrizeImageAndAmount(_prize, _prizeAmount);
        _prizeContainer.Active = true;
    }

    /// <summary>The coins of the second prize, once the player can't miss it any more; 0 before.</summary>
    public long SurePrize =>
        round.finalRound && round.CurrentSet(0) == 0
            ? Bg.M.lobby.GetTableById(tournament.room, tournament.id)?.secondPlacePrize ?? 0
            : 0;

    private void ShowSecondPrize()
    {
        _secondPrize.Node.Active = SurePrize > 0;
        _secondPrize.text = $"{Bg.M.text.GetText("info tournament second prize")}: {Currency.Short(SurePrize)}";
    }

    private void RefreshView()
    {
        var places = round.pyramidPos ?? [];
        // The list starts at 0 but places are numbered from 1, so entry 0 is the winner's place.
        // Empty entries are skipped.
        for (var i = 0; i < places.Count; i++)
            if (places[i] is { } place)
                ShowPyramidPos(i + 1, place);
        ShowGlowPath();
        ShowSecondPrize();
        // This method runs at each change of positions, so a running countdown is left alone;
        // otherwise it would start over each time.
        if (round.roundState is "F" or "B" && _countdownTimer is not { isRunning: true })
            StartCountdownTimer();
        else if (round.roundState == "R")
            UpdateCountdownText("R");
    }

    private void ShowPyramidPos(int position, TourneyPyramidPosModel place)
    {
        // The views are found by their own number, not by their order in the layout. A place
        // without a view is reported and skipped, and the others are still shown.
        if (pipsViews.FirstOrDefault(view => view.pyramidPosIndex == position) is not { } view)
        {
            Bg.ReportError($"Couldnt find Pips pos:{position} model:{place}");
            return;
        }
        view.SetModel(place);
        if (place.type == TourneyPyramidPosModel.PosType.P)
        {
            view.SetState(TourneyPipsView.State.Avatar);
            // All players stand in the lowest row, and further up a name would lie on the way to the next place.
            if (position >= round.numPlayers)
                view.ShowName(round.NameOf(place.id));
        }
        else if (place.type == TourneyPyramidPosModel.PosType.G && !IsOnPath(position))
        {
            view.SetState(TourneyPipsView.State.Pips);
            // SetState has just switched the button on, so it can be hidden only after that. The
            // pips stay visible.
            if (round.roundState == "B" || !round.showWatchButton)
                view.HideWatchButton();
        }
    }

    /// <summary>Whether a place of the pyramid lies on the player's way to the top.</summary>
    private bool IsOnPath(int position)
    {
        // Halving a place gives the one above it: from place 11 the way leads over 5 and 2 to 1.
        // The starting place itself doesn't count.
        for (var place = round.playerInitialPos / 2; place >= 1; place /= 2)
            if (place == position)
                return true;
        return false;
    }

    private void ShowGlowPath()
    {
        // The places where the player stands, from the highest to the lowest, because pipsViews is
        // sorted by number.
        var own = pipsViews
            .Where(view => view.model is { type: TourneyPyramidPosModel.PosType.P } place)
            .Where(view => view.model!.id == Bg.M.player.user_id)
            .ToList();
        foreach (var view in own)
            view.SetAvatarGlow(true);
        // The highest place has no line glow, as the player hasn't moved on from it. With places
        // 2, 5 and 11, the lines of 5 and 11 glow.
        foreach (var view in own.Skip(1))
            view.SetLineGlow(true);
    }

    private void StartCountdownTimer()
    {
        StopCountdownTimer();
        _countdownTimerRepeatCount = round.secondsToNextGames;
        if (_countdownTimerRepeatCount > 0)
            _countdownTimer = new Timer(1, _countdownTimerRepeatCount, null, OnCountdownTimerUpdate).Start();
        // Shows the first number without waiting for a tick: from 5 seconds, this call writes 5
        // and the timer's ticks go on with 4. If no seconds are left, no timer starts and this
        // call alone writes the text.
        OnCountdownTimerUpdate();
    }

    private void OnCountdownTimerUpdate()
    {
        UpdateCountdownText(round.roundState);
        _countdownTimerRepeatCount--;
    }

    private void UpdateCountdownText(string? state)
    {
        // The wait comes before the countdown. In state "R" a number is written only while the
        // countdown still runs, so an old one isn't shown again.
        if (isWaiting)
            ShowWait();
        else if (state is "F" or "B" || state == "R" && _countdownTimer is { isRunning: true })
            _countdownText.SetTextMapping("tourney pyramid countdown", _countdownTimerRepeatCount);
    }

    private void UpdateWait()
    {
        if (isWaiting)
            ShowWait();
    }

    /// <summary>Shows about how many minutes the other games still take, once the server has sent their pips.</summary>
    private void ShowWait()
    {
        // The game with the most pips left decides the wait. Without any game the maximum is 0,
        // and the text says that the player has won. With 100 pips, 100 * 1.6 / 60 is about 2.7,
        // shown as 3 minutes.
        var pips = (round.pyramidPos ?? [])
            .Where(place => place?.type == TourneyPyramidPosModel.PosType.G)
            .Select(place => place!.pips)
            .DefaultIfEmpty()
            .Max();
        if (pips == 0)
            _countdownText.SetTextMapping("tourney pyramid countdown you won");
        else
            _countdownText.SetTextMapping("tourney pyramid wait", Math.Ceiling(pips * SecondsPerPip / 60));
    }

    private void StartPipsTimer() =>
        _updatePipsTimer ??= new Timer(UPDATE_PIPS_DELAY, 0, null, OnPipsTimerUpdate).Start();

    private void OnPipsTimerUpdate() =>
        Bg.C.comms.Send(BgMessages.Create<GetTournamentRoundPIPsCommand>(round.roundNum));

    private void Close()
    {
        // The close button takes no clicks while the popup is open, so a second popup can't be
        // opened with it. Only cancelling makes it clickable again.
        _frame.closeBtn.Node.Hittable = false;
        var popup = ExitGamePopup.Create(0, 0, 0);
        popup.OnExitState(state => _frame.closeBtn.Node.Hittable = state == ExitGamePopup.ExitState.Cancel);
        Bg.C.popups.ShowPopup(popup, true, true);
    }
}
