/*
 * Sets up a new game from one message: it chooses the controller, fills the game, player and
 * opponent models, prepares the board and the opening dice, and then loads the screen. The order
 * matters, since ReadPlayers needs the friend-game flag from ReadGame, and the mission step needs
 * the colour that ReadPlayers finds. The commander is locked at the start; a tournament that the
 * player has left, or a failed load, unlocks it again. After a successful load ShowGame waits for
 * an open summary to close before the game begins.
 */
using static Kestrune.Wire.StartGameField;

namespace Kestrune.Client.Game;

/// <summary>
/// Received when a new game begins. Most other messages wait until the board is on the screen and the dice have decided who
/// starts.
/// </summary>
public class StartGameCommand : StartGameCommandBase
{
    public const int DELAY_BEFORE_START_IDX = 3;
    public const int FIRST_ROLL_DICE_IDX = 4;
    public const int STARTING_SIDE_COLOR_IDX = 5;
    public const int TURN_TIME_IDX = 6;
    public const int GLOBAL_TIME_IDX = 7;
    public const int DOUBLE_TIME_IDX = 8;
    public const int ACTUAL_MAX_LOSE = 9;
    public const int FULL_ROLL_DICE_IDX = 10;
    public const int PLAY_WITH_FRIEND_DATA_IDX = 11;
    public const int IS_PLAY_WITH_FRIEND_GAME_IDX = 0;
    public const int IS_FOR_STAKE_ALONE_IDX = 16;

    /// <summary>The numbers of games, of all that the player has begun, whose start is tracked.</summary>
    private static readonly int[] FunnelGames = [2, 5, 25, 100, 250, 500];

    private const int ManyGames = 25;
    private const long HighBet = 1000;
    /// <summary>
    /// A player counts as new while daysFromRegistration is below this, so 6 still counts and 7
    /// doesn't.
    /// </summary>
    private const int FirstDays = 7;

    /// <summary>
    /// These four positions are -1 in the base class; setting them here is what makes the shared
    /// parsing find the values in this message.
    /// </summary>
    public StartGameCommand()
    {
        (C4P_RATE_IDX, INITIAL_DOUBLE_IDX, GAME_VARIANT_IDX, TUTORIAL_DATA_IDX) = (12, 13, 14, 15);
    }

    public override string Code => "G2";

    public override void Execute(MMessage message)
    {
        commander.Lock();
        HandleGameControllerSwapping(message);
        game.showFirstRoll = game.firstTurn = true;
        game.reconnectToTournament = false;
        // Decided before the counters below, so a tournament game that isn't entered is neither
        // counted nor tracked.
        if (Bg.M.gameCollection.tableType.IsTournament() && !EnterTournamentGame())
        {
            commander.Unlock();
            return;
        }
        player.numGames++;
        player.numGamesInSession++;
        // Needs the count just raised, and reads the bet as it stands before the game is reset.
        TrackStart();
        player.endGamebalance = -1;
        game.Reset();
        ReadGame(message);
        ReadPlayers(message);
        SetUpBoard();
        ReadOpeningThrows(message);
        game.turnColor = BgColors.FromServerValue(message.GetInt(STARTING_SIDE_COLOR_IDX));
        ProcessC4P(message);
        Bg.M.lobby.gameInProcces = true;
        // Returns with the commander still locked, as loading goes on after this method has ended.
        LoadGame(showPreloaderPopup: false, ShowGame);
    }

    protected override int At(StartGameField field) => field.InNew;

    protected override void ProcessMission(CompositeParam group)
    {
        base.ProcessMission(group);
        // The base call comes first because it may update currentCount, which is then kept as the
        // count at the start of the game. This is done only if the player is White.
        if (game.playerColor.IsWhite() && Bg.M.lobby.GetActiveChallenge() is { } challenge)
            challenge.startGameCount = challenge.currentCount;
    }

    private static bool EnterTournamentGame()
    {
        var round = Bg.M.tournament.activeRound!;
        game.maxDoubleValue = round.maxDouble;
        Bg.C.popups.ClosePopUp();
        round.showWatchButton = true;
        if (round.userLeftTheTournament)
        {
            Bg.Report("User Left Tournament");
            return false;
        }
        Bg.C.sound.PlaySfx("STRAT_ROUND");
        return true;
    }

    private void ReadGame(MMessage message)
    {
        game.gameId = message.GetLong(GAME_ID_IDX);
        game.doubeOfferTime = message.GetInt(DOUBLE_TIME_IDX);
        game.initialDouble = message.GetInt(INITIAL_DOUBLE_IDX);
        game.turnTimerDelay = message.GetInt(TURN_TIME_IDX);
        game.globalTimeTotal = game.globalTimeLeft = message.GetInt(GLOBAL_TIME_IDX);
        game.actualMaxLoose = message.GetDouble(ACTUAL_MAX_LOSE);
        // The group is tested for emptiness first, so the flag inside it is read only when there
        // is one.
        game.isPlayWithFriendGame =
            !message.IsEmptyComp(PLAY_WITH_FRIEND_DATA_IDX)
            && message.GetBool(PLAY_WITH_FRIEND_DATA_IDX, IS_PLAY_WITH_FRIEND_GAME_IDX);
        game.isForStakeAlone = message.TryGetInt(IS_FOR_STAKE_ALONE_IDX) != 0;
        Bg.C.doubler.Init();
    }

    private void ReadPlayers(MMessage message)
    {
        var (white, black) = (message.GetComp(WHITE_PLAYER_IDX), message.GetComp(BLACK_PLAYER_IDX));
        // Whoever isn't White by id is taken to be Black, and OrderWhite then puts the player's
        // own group first.
        game.playerColor = white.GetLong(At(INTERNAL_ID_IDX)) == player.user_id ? BgColor.White : BgColor.Black;
        var (own, their) = game.playerColor.OrderWhite(white, black);
        var opponent = Bg.M.opponent;
        ProcessDiceQuest(own);
        ProcessOpponent(their, opponent);
        opponent.cupId = their.TryGetInt(At(PLAYER_CUP_ID_IDX), 0);
        opponent.glickoRating = their.GetInt(At(GLICKO_RATING_IDX));
        opponent.isBot = their.GetString(At(IS_BOT_IDX));
        // A new game starts with the full clock, so the total read in ReadGame serves for the
        // opponent too.
        opponent.globalTimeLeft = game.globalTimeTotal;
        ProcessPlayer(own);
        ProcessMission(own);
        DownloadImage(opponent);
    }

    private static void SetUpBoard()
    {
        game.InitNewGameCheckers();
        // A table with its own setup replaces the standard position. The list is copied, so
        // changes to the game's list don't reach the table.
        if (Bg.M.lobby.GetTableById(Bg.M.gameCollection.tableId) is { boardSetup: { Count: > 0 } setup })
            game.initalCheckers = [.. setup];
        game.SetCheckers(game.initalCheckers);
        game.CountPoints();
    }

    private static void ReadOpeningThrows(MMessage message)
    {
        // The full list of throws is used only if its first entry is a non-empty group; otherwise
        // the single first throw is wrapped, so that [3, 5] becomes [[3, 5]] and readers get a
        // list of throws either way.
        var all = message.GetComp(FULL_ROLL_DICE_IDX);
        game.fullDiceArr =
            all.Count > 0 && all[0] is CompositeParam first && !first.IsEmptyComp()
                ? all.ToIntMatrix()
                : [message.GetComp(FIRST_ROLL_DICE_IDX).ToIntList()];
    }

    /// <summary>Shows the new game, once the summary of the last one has closed.</summary>
    private static void ShowGame()
    {
        if (Bg.C.popups.GetActivePopup<SummaryPopupBase>() is not { } summary)
        {
            Begin();
            return;
        }
        // Begin is handed over before the popup is closed, so that the closing already knows what
        // follows.
        summary.LeadsTo(Begin);
        Bg.C.popups.ClosePopUp(summary);

        static void Begin()
        {
            Bg.V.ShowGame();
            Bg.C.game.GameDelay();
        }
    }

    private static void TrackStart()
    {
        var (tracker, count, isNew) = (Bg.C.tracker, player.numGames, player.daysFromRegistration < FirstDays);
        if (count is 1 or 2 or 3 or 5)
            tracker.TrackFbEvent("NEW_USER_EVENTS", $"FUNNEL_START_GAME_{count}");
        tracker.AppsFlyerTrackIncrementalEvent("CL_FUNNEL_START_GAME_", count, FunnelGames, incremental: false);
        // Tests for equality, so it matches at the 25th game and not at later ones.
        if (count == ManyGames && isNew)
            tracker.TrackAppsFlyerEvent("CL_FUNNEL_PLAYED_25_GAMES_7_DAYS");
        if (Bg.M.gameCollection.tableType.IsTournament())
            TrackOnce("CL_FUNNEL_PLAYED_TOURNAMENT", isNew);
        if (game.gameBet == HighBet)
            TrackOnce("CL_FUNNEL_PLAYED_1000_TABLE", isNew);
    }

    private static void TrackOnce(string what, bool isNew)
    {
        // The flag in the local data outlasts this call and keeps the event from being sent again;
        // it is saved before tracking. The 7-day event goes out only together with that first one,
        // so a player who is no longer new then doesn't get it later.
        if (Bg.M.localData.HasProperty(what))
            return;
        Bg.M.localData.SaveBool(what, true);
        Bg.C.tracker.TrackAppsFlyerEvent(what);
        if (isNew)
            Bg.C.tracker.TrackAppsFlyerEvent($"{what}_7_DAYS");
    }
}
