namespace Kestrune.Client.Tournaments;

/// <summary>A game of a match is over, and the match goes on.</summary>
public class SeriesEndGamePopup : BgPopupBase
{
    [FromView]
    private readonly AvatarView _playerAvatar = null!,
        _opponentAvatar = null!;

    [FromView]
    private readonly TextField _matchToTxt = null!,
        _matchToValTxt = null!,
        _winTxt = null!,
        _playerWinsTxt = null!,
        _opponentWinsTxt = null!,
        _playerNameTxt = null!,
        _opponentNameTxt = null!,
        _countdownTxt = null!;

    private bool _isWinner;
    private int _winType;
    private Timer? _countdown;

    public SeriesEndGamePopup()
    {
        popupGroup = BgPopupGroup.Game;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <param name="isWinner">Whether the player has won the game.</param>
    /// <param name="winType">1 for a plain win, 2 for a gammon, 3 for a backgammon.</param>
    /// <param name="parent">Without one it waits to be shown.</param>
    public static SeriesEndGamePopup Create(bool isWinner, int winType, Node? parent = null)
    {
        var popup = Bg.assets.templates.seriesEndGame.Instantiate<SeriesEndGamePopup>(parent);
        (popup._isWinner, popup._winType) = (isWinner, winType);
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
        // 1 to 3 for the winner from the highest win down, 4 to 6 for the loser.
        var height = _winType is 2 or 3 ? 4 - _winType : 3;
        _winTxt.SetTextMapping($"series popup win text{(_isWinner ? height : height + 3)}");
        CountDown(round.gameSetInterval);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _countdown);
    }

    /// <summary>The match goes on by itself.</summary>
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
