namespace Kestrune.Client.Game;

/// <summary>The data of a game, most of which messages bring.</summary>
public partial class GameModel
{
    /// <summary>Called with the checker that the player has just hit.</summary>
    public Action<object>? onPlayerHitOpponent { get; set; }

    /// <summary>
    /// Called when the time of a turn is over and the reserve begins to run: the player's (true) or the opponent's
    /// (false).
    /// </summary>
    public Action<bool>? onTurnTimeFinished { get; set; }

    /// <summary>Called when the player has advanced in a challenge during the game.</summary>
    public Action<ChallengeModel>? onChallengeProgress { get; set; }

    /// <summary>
    /// The number of the last play message that was processed; -1 before the first. Counting starts anew in each turn, and after
    /// a return into the game.
    /// </summary>
    public int playCommandProcessed { get; set; } = -1;

    /// <summary>
    /// The number of the last play message that was sent; -1 before the first. Counting starts anew in each turn, and after a
    /// return into the game.
    /// </summary>
    public int playCommandCount { get; set; } = -1;

    /// <summary>
    /// Whether play messages are accepted whatever their number is. This is so until the next turn after the opponent has come
    /// back, or the player has begun to watch.
    /// </summary>
    public bool reconnectToGameIgnoreCommandCount { get; set; }

    public List<int> checkers { get; set; } = [];

    public List<int> initalCheckers { get; set; } = [];

    public List<LeaderBoardRowModel>? leaguePlayersLeaderboard { get; set; }

    public BgColor moveFrom { get; set; }

    public int moveTo { get; set; }

    public int hit { get; set; }

    /// <summary>The id of the running game or, after its end, of the last one; 0 for none.</summary>
    public long gameId { get; set; }

    public BgColor playerColor { get; set; }

    public List<int>? availableMoves { get; set; }

    public int availableBearoffMove { get; set; }

    public bool showFirstRoll { get; set; }

    public double xpForDouble { get; set; }

    public double xpForBonus { get; set; }

    public double xpForBet { get; set; }

    public bool showNoMovesDialogueMe { get; set; } = true;

    public bool showNoMovesDialogueOp { get; set; } = true;

    /// <summary>
    /// The seconds left of an interrupted turn; -1 for a turn that begins, 0 if its time is over and the reserve runs.
    /// </summary>
    public int turnTimeLeft { get; set; } = 1;

    /// <summary>Dice of this roll that may still be played.</summary>
    public List<int> validDices { get; set; } = [];

    public List<int> dices { get; set; } = [];

    /// <summary>The throws that decided who starts, each with the die of white and that of black.</summary>
    public List<List<int>> fullDiceArr { get; set; } = [];

    public int winsCount { get; set; }

    public int maxDoubleValue { get; set; }

    public bool isWatchGame { get; set; }

    public int doubleValue { get; set; } = 1;

    public int initialDouble { get; set; } = 2;

    /// <summary>The seconds that a side has for each turn before its reserve runs.</summary>
    public int turnTimerDelay { get; set; }

    public int playerPointsToWin { get; set; } = StartPips;

    public int opponentPointsToWin { get; set; } = StartPips;

    public BgColor winner { get; set; }

    public bool isPlayerCanBearOff { get; set; }

    public int doubleOffersCount { get; set; }

    public int doubleOffersAcceptedCount { get; set; }

    public int playerTurnsCount { get; set; }

    public int globalTurnsCount { get; set; }

    public int doubleDicesCount { get; set; }

    /// <summary>
    /// Whether the server has stopped the clocks of both sides, as it does while the player uses another program.
    /// </summary>
    public bool isUntimed { get; set; }

    /// <summary>
    /// The seconds that the side to move has left in reserve for the whole game, of <see cref="globalTimeTotal"/>.
    /// </summary>
    public int globalTimeLeft { get; set; }

    public int globalTimeTotal { get; set; }

    public long gameBet { get; set; }

    public int rematchTimeout { get; set; }

    /// <summary>
    /// The last message about a rematch that came while the game's summary wasn't on the screen; null if there was none.
    /// </summary>
    public MMessage? rematchNews { get; set; }

    public string looseType { get; set; } = "";

    public string winType { get; set; } = "";

    public int doubeOfferTime { get; set; } = 30;

    /// <summary>
    /// Whether the server lets the player double in this turn. It says so only when the player comes back into the
    /// game; in all other turns this is true.
    /// </summary>
    public bool mayDouble { get; set; } = true;

    /// <summary>
    /// The dice played in this turn, in order. With an older server, dice that can't be played are among them after a return into
    /// the game.
    /// </summary>
    public List<int> undoDices { get; set; } = [];

    /// <summary>
    /// The steps that the player made in this turn before coming back into the game. Each is a list of its start and its end.
    /// </summary>
    public List<List<int>> earlierSteps { get; set; } = [];

    public long minTableBalance { get; set; }

    public double actualMaxLoose { get; set; }

    /// <summary>
    /// Whether the two players have met so often today that the game only brings its stake: no experience, and nothing in the
    /// features.
    /// </summary>
    public bool isForStakeAlone { get; set; }

    public double gameXP { get; set; }

    public long gameBalance { get; set; }

    public float xpMultiplayer { get; set; }

    public long challengeDeltaBalance { get; set; }

    public long diceQuestDeltaBalance { get; set; }

    public int lastLevel { get; set; }

    public double lastXpProgressRatio { get; set; }

    public int albumID { get; set; }

    /// <summary>Whether a voucher has paid the player's stake in this game.</summary>
    public bool usedVoucher { get; set; }

    public string? variant { get; set; }

    /// <summary>The lesson that the player gets in this game; null outside of the tutorial.</summary>
    public GameTutorialModel? tutorialModel { get; set; }

    public bool tournamentGameIsRunning { get; set; }

    public bool reconnectToTournament { get; set; }

    public bool isReconnectToTournament { get; set; }

    public bool firstTurn { get; set; }

    public bool showContestPanel { get; set; } = true;

    public bool hideUndoButtonInFtue { get; set; }

    public bool isPlayWithFriendGame { get; set; }

    /// <summary>The player's wins against the friend minus the friend's wins.</summary>
    public int playWithFriendScore { get; set; }

    /// <summary>The number of games that the player has won against the friend.</summary>
    public int playWithFriendWins { get; set; }

    public bool showEndGame { get; set; }

    /// <summary>The id of the last game whose result the player has seen since the program's start; 0 for none.</summary>
    public long lastSeenResult { get; set; }

    public int currentDiceQuestId { get; set; }

    public int lastDiceQuestId { get; set; }

    public QuestStageModel lastDiceQuestStageModel { get; set; } = new();

    public MomentumStageModel lastDiceQuestMomentumModel { get; set; } = new();

    public int reconnectLastTurnDiceSkinId { get; set; }

    /// <summary>The packs of cards that the player has won in the game; null when no album was open to them.</summary>
    public List<AlbumAwardPackModel>? obtainedPacks { get; set; }

    public int coinsForPointsRate { get; set; }

    public long coinsForPointsDeltaBalance { get; set; }

    public int coinsForPointsDeltaPoints { get; set; }

    public QuestBoostModel? lastBoostModel { get; set; }

    public int boostBagId { get; set; }

    public int boostBagsAmount { get; set; }

    public float questMomentumFactor { get; set; } = 1;
}
