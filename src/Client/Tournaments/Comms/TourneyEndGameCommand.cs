namespace Kestrune.Client.Tournaments;

/// <summary>
/// Received when a game of a tournament is over. Shows its result, and that of the round or match if this has ended, too.
/// </summary>
public partial class TourneyEndGameCommand : CommandBase
{
    public const int GAME_ID_IDX = 0;
    public const int GAME_SET_IDX = 1;
    public const int WINNER_DATA_IDX = 2;
    public const int LOSER_DATA_IDX = 3;
    public const int LOOSE_TYPE_IDX = 4;
    public const int SERIES_OVER_IDX = 5;
    public const int ADDITIONAL_WINNER_DATA_IDX = 6;
    public const int ADDITIONAL_LOOSER_DATA_IDX = 7;

    /// <summary>The index of the player's colour in the message. After a new login, the client may not know the colour.</summary>
    public const int SIDE_IDX = 8;

    /// <summary>The seconds for which a new level is celebrated between two games.</summary>
    private const float CelebrationTime = 3;

    private const int XP_IDX = 2;
    private const int TOTAL_XP_IDX = 3;
    private const int COINS_IDX = 4;
    private const int TROPHY_STEPS_IDX = 5;
    private const int TROPHIES_IDX = 6;
    private const int LOSER_BALANCE_IDX = 7;
    private const int WINNER_BALANCE_IDX = 8;

    private MMessage _message = null!;

    /// <summary>
    /// Whether the message came with a login, since the game ended while the connection was lost or the program was closed.
    /// </summary>
    private bool _isLate;

    public override string Code => "T6";

    private static GameModel game => Bg.M.game;

    private static TournamentModel tournament => Bg.M.tournament;

    private bool HasWon => GetWinnerColor() == game.playerColor;

    private CompositeParam Own => _message.GetComp(HasWon ? WINNER_DATA_IDX : LOSER_DATA_IDX);

    private bool IsLastSet => _message.GetInt(GAME_SET_IDX) == 0;

    /// <summary>Whether the player's next game of the round or match begins soon, by itself.</summary>
    private bool PlaysOn => tournament.IsRegular ? HasWon && !IsLastSet : _message.GetString(SERIES_OVER_IDX) == GoesOn;

    /// <summary>The experience that all games of the cup or match have brought the player.</summary>
    private int Xp => Own.GetInt(XP_IDX);

    private int Coins => Own.GetInt(COINS_IDX);

    public BgColor GetWinnerColor() => BgColors.FromServerValue(_message.GetInt(WINNER_DATA_IDX, 0));

    public override void Execute(MMessage message)
    {
        _isLate = message.ContainsIndex(SIDE_IDX);
        // The connection may have been lost just before the player saw the result, which is open now.
        if (_isLate && Bg.C.popups.IsPopupInQueue<TournamentSummaryPopupBase>())
            return;
        _message = message;
        Bg.C.tooltip.HideTooltips();
        // The client may never have seen this game, so the message says which colour was the player's.
        if (_isLate)
            (game.playerColor, game.isWatchGame) = (BgColors.FromServerValue(message.GetInt(SIDE_IDX)), false);
        else if (Bg.V.game == null)
        {
            // The player has just left the tournament, and reads so in the answer to that.
            EndGameCommand.Confirm(message.GetLong(GAME_ID_IDX));
            return;
        }
        Bg.C.commander.Lock();
        Bg.V.game?.ResetViewsAtEndGame();
        Bg.C.game.OnTournamentGameOver();
        if (game.isWatchGame)
            OpenWatchEndGamePopUp();
        else
        {
            EndGameCommand.LeadToResult(
                message.GetLong(GAME_ID_IDX),
                _isLate ? "" : message.GetString(LOOSE_TYPE_IDX),
                HasWon,
                OpenEndGamePopUp
            );
            UpdateOffers();
        }
        Bg.C.commander.Unlock();
    }

    public void OpenWatchEndGamePopUp()
    {
        var winner = HasWon ? Bg.M.leftWatch : Bg.M.opponent;
        Add(TournamentWatchEndGamePopup.Create(winner, _message.GetString(LOOSE_TYPE_IDX)).LeadsTo(ShowPyramid));
    }

    public void OpenEndGamePopUp()
    {
        Bg.V.game?.CelebrateLevel(PlaysOn ? CelebrationTime : 0);
        if (tournament.IsRegular)
            OpenRegularTournamentEndGamePopup();
        else
            OpenSeriesTournamentEndGamePopup();
    }

    public void OpenRegularTournamentEndGamePopup()
    {
        game.winner = GetWinnerColor();
        var wasOnBoard = game.gameId == _message.GetLong(GAME_ID_IDX);
        game.gameId = _message.GetLong(GAME_ID_IDX);
        if (PlaysOn)
        {
            if (Bg.C.popups.activePopup is not LevelUpLobbyPopup)
                Bg.C.popups.ClosePopUp();
            Add(TournamentWinGamePopup.Create().LeadsTo(ShowPyramid));
            return;
        }
        if (IsLastSet)
            TakeTotals();
        var popup = MakeRoundPopup().OnCancel(ShowTourneyLobby);
        popup.HasOpponent &= wasOnBoard;
        Add(popup);
    }

    /// <summary>Asks for the tournament's data; its lobby opens with the answer.</summary>
    public static void ShowTourneyLobby() => Bg.C.tournament.GetTournamentData(tournament.id);

    public static void ShowPyramid() => Bg.V.ShowTournamentPyramid(true).Done();

    /// <summary>Asks for banners, prices and prizes anew, since they depend on the player's level and stakes.</summary>
    private static void UpdateOffers() =>
        Bg.C.ims.RequestEventData(BgIMSController.EventDataRequestId.IMS_LOGIN_EVENT_ID).DoneQuietly();

    private TournamentSummaryPopupBase MakeRoundPopup()
    {
        if (!HasWon)
            return TournamentLooseLastRoundPopup.Create(Coins, Xp);
        if (tournament.activeRound is not { finalRound: true })
            return TournamentWinRoundPopup.Create(Coins, Xp);
        TakeTrophy();
        return TournamentWinPopup.Create(Coins, Xp);
    }

    private void TakeTrophy()
    {
        tournament.trophyCurrSteps = Own.GetInt(TROPHY_STEPS_IDX);
        tournament.trophyNum = Own.GetInt(TROPHIES_IDX);
        tournament.trophySteps = _message.GetInt(ADDITIONAL_WINNER_DATA_IDX, 1);
    }

    private void TakeTotals()
    {
        Bg.M.player.xp = Own.GetDouble(TOTAL_XP_IDX);
        Bg.M.player.SetTotalBalance(Own.GetLong(HasWon ? WINNER_BALANCE_IDX : LOSER_BALANCE_IDX));
    }

    private void Add(BgPopupBase popup)
    {
        if (popup is TournamentLooseLastRoundPopup lost)
            lost.LossType = _message.GetString(LOOSE_TYPE_IDX);
        var id = _message.GetLong(GAME_ID_IDX);
        popup.onSeen += () => EndGameCommand.Confirm(id);
        popup.onSeen += Bg.C.playWithFriends.ShowInvitationOfResult;
        Bg.C.popups.AddPopUp(popup, true);
    }
}
