using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Tournaments;

/// <summary>Shown when a game of a match is over and the match goes on.</summary>
public class SeriesEndGamePopup : BgPopupBase
{
    private static readonly SkiaSharp.SKPoint RoomForReason = new(0, -16);

    [FromView]
    private readonly AvatarView _playerAvatar = null!,
        _opponentAvatar = null!;

    [FromView]
    private readonly TextField _matchToTxt = null!,
        _matchToValTxt = null!,
        _winTxt = null!,
        _whyTxt = null!,
        _playerWinsTxt = null!,
        _opponentWinsTxt = null!,
        _playerNameTxt = null!,
        _opponentNameTxt = null!,
        _countdownTxt = null!,
        _gainerTxt = null!,
        _pointsTxt = null!;

    [FromView]
    private readonly Panel _cube = null!,
        _checker = null!;

    [FromView]
    private readonly Node _worth = null!,
        _times = null!;

    private bool _isWinner;
    private int _winType;
    private int _points;
    private string _lossType = "";
    private Timer? _countdown;

    public SeriesEndGamePopup()
    {
        popupGroup = BgPopupGroup.Game;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <param name="isWinner">Whether the player has won the game.</param>
    /// <param name="winType">2 for a gammon, 3 for a backgammon, any other number for a plain win.</param>
    /// <param name="points">The points that the game has brought.</param>
    /// <param name="lossType">
    /// The server's letter for the way in which the game was lost; empty when it was played to its end.
    /// </param>
    /// <param name="parent">The node in which the popup is created; without one, the popup waits to be shown.</param>
    public static SeriesEndGamePopup Create(
        bool isWinner,
        int winType,
        int points = 0,
        string lossType = "",
        Node? parent = null
    )
    {
        var popup = Bg.assets.templates.seriesEndGame.Instantiate<SeriesEndGamePopup>(parent);
        (popup._isWinner, popup._winType, popup._points, popup._lossType) = (isWinner, winType, points, lossType);
        return popup;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        var (player, opponent, round) = (Bg.M.player, Bg.M.opponent, Bg.M.tournament.activeRound!);
        _playerAvatar.SetModel(player);
        _opponentAvatar.SetModel(opponent);
        _playerNameTxt.SetName(player.nickname);
        _opponentNameTxt.SetName(opponent.nickname);
        _matchToTxt.SetTextMapping("series popup match to");
        _matchToValTxt.text = $"{round.matchTo}";
        _playerWinsTxt.text = $"{round.playerWinsCount}";
        _opponentWinsTxt.text = $"{round.opponentWinsCount}";
        // The texts have the numbers 1 to 3 for the winner, from the highest win down, and 4 to 6 for the loser.
        var height = _winType is 2 or 3 ? 4 - _winType : 3;
        _winTxt.SetTextMapping($"series popup win text{(_isWinner ? height : height + 3)}");
        _whyTxt.text = SummaryReason.Explain(_lossType, _isWinner);
        if (_whyTxt.text != "")
            _winTxt.Node.Offset = RoomForReason;
        ShowWorth();
        CountDown(round.secondsToNextGames);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _countdown);
    }

    /// <summary>Shows how the game's points come about: the value of the cube, times 1, 2 or 3 for the kind of win.</summary>
    private void ShowWorth()
    {
        var height = _winType is 2 or 3 ? _winType : 1;
        var cube = _points / height;
        var loser = _isWinner ? Bg.M.game.opponentColor : Bg.M.game.playerColor;
        _worth.Active = _points > 0;
        _cube.Node.Active = cube > 1;
        _cube.Painter = new CubePainter(cube);
        _checker.Node.Active = height > 1;
        _checker.Painter = new CheckerPainter(BoardLook.Current.OfColor(loser)) { Count = height };
        _times.Active = cube > 1 && height > 1;
        // Points of the opponent must not look like a gain.
        _gainerTxt.Node.Active = !_isWinner;
        _gainerTxt.SetName(Bg.M.opponent.nickname);
        if (!_isWinner)
            _pointsTxt.fontColor = _gainerTxt.fontColor;
        _pointsTxt.SetTextMapping(_points == 1 ? "series end game quit msg1" : "series end game quit msg2", _points);
    }

    /// <summary>Counts down to the next game of the match, which begins by itself.</summary>
    private void CountDown(int seconds)
    {
        _countdownTxt.Node.Active = seconds > 0;
        if (seconds <= 0)
            return;
        _countdown = new Timer(1, seconds, null, Show).Start();
        Show();

        void Show() => _countdownTxt.SetTextMapping("tourney pyramid countdown", _countdown!.remainingCount);
    }
}
