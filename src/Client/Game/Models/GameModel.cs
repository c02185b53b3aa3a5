namespace Kestrune.Client.Game;

/// <summary>
/// The one game that is played, watched or taken up again. The board is a list of signed counts, white's positive: the 24
/// points, the bars of white and black, and what they have borne off.
/// </summary>
public partial class GameModel
{
    public const int BAR_IDX = 24;
    public const int BEARING_IDX = 26;

    private const int Places = 28;
    private const int StartPips = 167;
    private const int ShortGamePips = 69;

    private BgColor _doubleCubeOwner = BgColor.White;
    private BgColor _turnColor;
    private List<List<int>>? _moveHints;
    private ContestModel? _contestGameModel;

    public GameModel() => InitNewGameCheckers();

    public Action? onGameEnd { get; set; }

    public Action? onTurnColorChange { get; set; }

    public Action? onDoublingCubeOwnerChange { get; set; }

    public Action? onMoveHintsUpdate { get; set; }

    public BgColor doubleCubeOwner
    {
        get => _doubleCubeOwner;
        set
        {
            _doubleCubeOwner = value;
            onDoublingCubeOwnerChange.SafeInvoke();
        }
    }

    public BgColor turnColor
    {
        get => _turnColor;
        set
        {
            if (_turnColor == value)
                return;
            _turnColor = value;
            onTurnColorChange.SafeInvoke();
        }
    }

    /// <summary>The steps that the server suggests for the player's dice; null without a suggestion.</summary>
    public List<List<int>>? moveHints
    {
        get => _moveHints;
        set
        {
            _moveHints = value;
            onMoveHintsUpdate.SafeInvoke();
        }
    }

    public ContestModel? contestGameModel
    {
        get => _contestGameModel;
        set
        {
            _contestGameModel?.StopPrizePoolTimer();
            _contestGameModel = value;
        }
    }

    public BgColor opponentColor => playerColor == BgColor.Black ? BgColor.White : BgColor.Black;

    public bool isPlayersTurn => turnColor == playerColor;

    public bool isOpponentsTurn => !isPlayersTurn;

    /// <summary>Whether it is the player's turn in a game that they play themselves, not one that they watch.</summary>
    public bool isOwnTurn => isPlayersTurn && !isWatchGame;

    /// <summary>The index in the board's list at which a colour's checkers on the bar are counted.</summary>
    public static int BarOf(BgColor color) => BAR_IDX + (color.IsWhite() ? 0 : 1);

    /// <summary>The index in the board's list at which the checkers that a colour has borne off are counted.</summary>
    public static int TrayOf(BgColor color) => BEARING_IDX + (color.IsWhite() ? 0 : 1);

    public int GetPlayerBarCheckersCount() => checkers.ElementAtOrDefault(BarOf(playerColor));

    public bool PlayerHasCheckersOnBar() => GetPlayerBarCheckersCount() != 0;

    public void SetCheckers(IEnumerable<int> places) => checkers = [.. places.Take(Places)];

    public void InitNewGameCheckers()
    {
        validDices = [];
        dices = [];
        checkers = [.. new int[Places]];
        initalCheckers = StartPosition.Create();
    }

    /// <summary>Counts the pips of both sides, for the time until the server sends them.</summary>
    public void CountPoints()
    {
        var (white, black) = (0, 0);
        for (var i = 0; i < BAR_IDX; i++)
        {
            white += Math.Max(checkers[i], 0) * (i + 1);
            black += Math.Max(-checkers[i], 0) * (BAR_IDX - i);
        }
        (playerPointsToWin, opponentPointsToWin) = playerColor == BgColor.White ? (white, black) : (black, white);
    }

    /// <summary>Sets the seconds that the side to move has left in reserve for the whole game.</summary>
    public void SetReserve(int seconds)
    {
        globalTimeLeft = seconds;
        if (isOpponentsTurn)
            Bg.M.opponent.globalTimeLeft = seconds;
    }

    /// <summary>Takes seconds off the clocks of the side to move: first off the turn's, and then off the reserve.</summary>
    public void SpendTime(int seconds)
    {
        var late = Math.Max(0, seconds - Math.Max(0, turnTimeLeft));
        turnTimeLeft = Math.Max(0, turnTimeLeft - seconds);
        if (late > 0)
            SetReserve(Math.Max(0, globalTimeLeft - late));
    }

    /// <summary>Resets what is counted within one game, such as turns, steps and pips. The board and the dice stay.</summary>
    public void Reset()
    {
        isWatchGame = isUntimed = false;
        (moveFrom, moveTo, hit) = (BgColor.NoOwner, 0, 0);
        playerPointsToWin = opponentPointsToWin = IsShort ? ShortGamePips : StartPips;
        showNoMovesDialogueMe = showNoMovesDialogueOp = true;
        (availableMoves, availableBearoffMove) = (null, 0);
        (obtainedPacks, rematchNews) = (null, null);
        earlierSteps = [];
        playerTurnsCount = globalTurnsCount = 0;
        playCommandCount = playCommandProcessed = -1;
        contestGameModel?.ResetStanding();
        showContestPanel = true;
        hideUndoButtonInFtue = isPlayWithFriendGame = isReconnectToTournament = usedVoucher = false;
        currentDiceQuestId = lastDiceQuestId = 0;
        challengeDeltaBalance = diceQuestDeltaBalance = 0;
        lastDiceQuestStageModel = new QuestStageModel();
        lastDiceQuestMomentumModel = new MomentumStageModel();
        reconnectLastTurnDiceSkinId = 0;
    }

    private static bool IsShort => Bg.M.lobby.GetTableById(Bg.M.gameCollection.tableId)?.IsShortGame() == true;
}
