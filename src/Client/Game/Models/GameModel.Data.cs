namespace Kestrune.Client.Game;

/// <summary>What the messages of a game carry.</summary>
public partial class GameModel
{
    /// <summary>Called with the checker that the player has just hit.</summary>
    public Action<object>? onPlayerHitOpponent { get; set; }

    /// <summary>Called when a turn's time is over and the game's own clock runs: the player's (true) or the opponent's.</summary>
    public Action<bool>? onTurnTimeFinished { get; set; }

    /// <summary>Called when the game has brought a challenge further.</summary>
    public Action<ChallengeModel>? onChallengeProgress { get; set; }

    /// <summary>
    /// The number of the last move that came from the server; <see cref="playCommandCount"/> is that of the last one sent
    /// to it.
    /// </summary>
    public int playCommandProcessed { get; set; } = -1;

    public int playCommandCount { get; set; } = -1;

    /// <summary>Whether moves are taken whatever their number is, after a return into the game.</summary>
    public bool reconnectToGameIgnoreCommandCount { get; set; }

    public List<int> checkers { get; set; } = [];

    public List<int> initalCheckers { get; set; } = [];

    public List<LeaderBoardRowModel>? leaguePlayersLeaderboard { get; set; }

    public BgColor moveFrom { get; set; }

    public int moveTo { get; set; }

    public int hit { get; set; }

    /// <summary>The id of the running game; 0 when there is none.</summary>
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

    /// <summary>Seconds left of a turn that is taken up again; below 1 for a whole turn.</summary>
    public int turnTimeLeft { get; set; } = 1;

    /// <summary>Dice of this roll that may still be played.</summary>
    public List<int> validDices { get; set; } = [];

    public List<int> dices { get; set; } = [];

    /// <summary>The throws that decided who starts.</summary>
    public List<List<int>> fullDiceArr { get; set; } = [];

    public int winsCount { get; set; }

    public int maxDoubleValue { get; set; }

    public bool isWatchGame { get; set; }

    public int doubleValue { get; set; } = 1;

    public int initialDouble { get; set; } = 2;

    /// <summary>The seconds of a turn.</summary>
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

    /// <summary>The seconds left on the clock of the whole game; <see cref="globalTimeTotal"/> has all of them.</summary>
    public int globalTimeLeft { get; set; }

    public int globalTimeTotal { get; set; }

    public long gameBet { get; set; }

    public int rematchTimeout { get; set; }

    public string looseType { get; set; } = "";

    public string winType { get; set; } = "";

    public int doubeOfferTime { get; set; } = 30;

    /// <summary>Whether the player may double in this turn: only once, and not in turns in which nobody doubles.</summary>
    public bool mayDouble { get; set; } = true;

    /// <summary>Dice played in this turn, in order.</summary>
    public List<int> undoDices { get; set; } = [];

    /// <summary>The steps that the player made in this turn before coming back into the game, each from where and to where.</summary>
    public List<List<int>> earlierSteps { get; set; } = [];

    public long minTableBalance { get; set; }

    public double actualMaxLoose { get; set; }

    /// <summary>Whether the two have played so often today that the game brings neither experience nor anything else.</summary>
    public bool isForStakeAlone { get; set; }

    public double gameXP { get; set; }

    public long gameBalance { get; set; }

    public float xpMultiplayer { get; set; }

    public long challengeDeltaBalance { get; set; }

    public long diceQuestDeltaBalance { get; set; }

    public int lastLevel { get; set; }

    public double lastXpProgressRatio { get; set; }

    public int albumID { get; set; }

    public bool usedVoucher { get; set; }

    public string? variant { get; set; }

    /// <summary>The lesson, if the game is one.</summary>
    public GameTutorialModel? tutorialModel { get; set; }

    public bool tourneyGameStarted { get; set; }

    public bool tournamentGameIsRunning { get; set; }

    public bool reconnectToTournament { get; set; }

    public bool isReconnectToTournament { get; set; }

    public bool firstTurn { get; set; }

    public bool showContestPanel { get; set; } = true;

    public bool hideUndoButtonInFtue { get; set; }

    public bool isPlayWithFriendGame { get; set; }

    /// <summary>By how many games the player leads against this friend.</summary>
    public int playWithFriendScore { get; set; }

    /// <summary>The number of games that the player has won against this friend.</summary>
    public int playWithFriendWins { get; set; }

    public bool showEndGame { get; set; }

    public int currentDiceQuestId { get; set; }

    public int lastDiceQuestId { get; set; }

    public QuestStageModel lastDiceQuestStageModel { get; set; } = new();

    public MomentumStageModel lastDiceQuestMomentumModel { get; set; } = new();

    public int reconnectLastTurnDiceSkinId { get; set; }

    /// <summary>Packs of cards won in the game.</summary>
    public List<AlbumAwardPackModel> obtainedPacks { get; set; } = [];

    public int coinsForPointsRate { get; set; }

    public long coinsForPointsDeltaBalance { get; set; }

    public int coinsForPointsDeltaPoints { get; set; }

    public QuestBoostModel? lastBoostModel { get; set; }

    public int boostBagId { get; set; }

    public int boostBagsAmount { get; set; }

    public float questMomentumFactor { get; set; } = 1;
}
