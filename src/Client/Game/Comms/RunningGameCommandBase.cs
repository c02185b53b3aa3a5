using static Kestrune.Wire.StartGameField;

namespace Kestrune.Client.Game;

/// <summary>Base of the messages that bring a running game: the player's own, or one to watch.</summary>
public abstract class RunningGameCommandBase : StartGameCommandBase
{
    protected int REMATCH_IDX;
    protected int SIDE_IDX;
    protected int BOARD_IDX;
    protected int CURRENT_TURN_SIDE;
    protected int POINTS_TO_WIN;
    protected int DICES;
    protected int DOUBLE_VALUE_IDX;
    protected int DOUBLING_CUBE_SIDE_IDX;
    protected int TURN_TIME_IDX;
    protected int GLOBAL_TIME_IDX;
    protected int DOUBLE_TIME_IDX;
    protected int BET_IDX;
    protected int MAX_DOUBLE_IDX;
    protected int DICES_AVAILIABLE;
    protected int TABLE_ID_IDX;
    protected int ROLL_DICE_IDX;
    protected int ACTUAL_MAX_LOSE;
    protected int BEFORE_FIRST_TURN_IDX;

    protected override int At(StartGameField field) => field.InRunning;

    /// <returns>False when nothing can be played, so that the turn only has to be ended.</returns>
    protected bool ProcessGameStart(MMessage message)
    {
        var collection = Bg.M.gameCollection;
        var tableId = message.GetInt(TABLE_ID_IDX);
        var room = tableId != 0 ? Bg.M.lobby.GetRoomByTableId(tableId) : Bg.M.lobby.rooms.FirstOrDefault();
        if (room != null)
        {
            var table = tableId != 0 ? Bg.M.lobby.GetTableById(room, tableId) : room.tables.FirstOrDefault();
            (collection.roomId, collection.tableType) = (room.id, table?.gameType);
        }
        collection.tableId = tableId;
        collection.firstGameId = message.GetLong(REMATCH_IDX);
        game.turnTimerDelay = message.GetInt(TURN_TIME_IDX);
        game.doubeOfferTime = message.GetInt(DOUBLE_TIME_IDX);
        game.gameBet = message.GetLong(BET_IDX);
        game.doubleValue = message.GetInt(DOUBLE_VALUE_IDX);
        game.doubleCubeOwner = BgColors.FromServerValue(message.GetInt(DOUBLING_CUBE_SIDE_IDX));
        game.maxDoubleValue = message.GetInt(MAX_DOUBLE_IDX);
        game.gameId = message.GetLong(GAME_ID_IDX);
        game.playerColor = BgColors.FromServerValue(message.GetInt(SIDE_IDX));
        game.turnColor = BgColors.FromServerValue(message.GetInt(CURRENT_TURN_SIDE));
        game.initalCheckers = message.GetComp(BOARD_IDX).ToIntList();
        game.SetCheckers(game.initalCheckers);
        game.globalTimeTotal = game.globalTimeLeft = message.GetInt(GLOBAL_TIME_IDX);
        game.actualMaxLoose = message.GetDouble(ACTUAL_MAX_LOSE);
        return !message.GetBool(ROLL_DICE_IDX);
    }

    /// <summary>Reads the players' clocks, and in a tournament how many games of the round they have won.</summary>
    protected void ProcessTurn(CompositeParam own, CompositeParam their)
    {
        if (Bg.M.tournament.activeRound is { } round)
        {
            round.playerWinsCount = own.GetInt(At(WIN_COUNT_IDX));
            round.opponentWinsCount = their.GetInt(At(WIN_COUNT_IDX));
        }
        var mover = game.isPlayersTurn ? own : their;
        game.globalTimeLeft = mover.GetInt(At(GLOBAL_TIME_LEFT_IDX));
        game.turnTimeLeft = mover.GetInt(At(TURN_TIME_LEFT_IDX));
        Bg.M.opponent.globalTimeLeft = their.GetInt(At(GLOBAL_TIME_LEFT_IDX));
    }

    /// <summary>
    /// Shows the game. The clock of the player whose turn it is has gone on since the request, while the answer waited and the game
    /// was loaded.
    /// </summary>
    protected void TakeUp(bool canRoll, bool isBeforeFirstTurn)
    {
        if (!isBeforeFirstTurn)
            game.SpendTime((int)(commander.GetNow() - commander.GetCommandSendTime(Code)));
        Bg.C.game.StartGame(true, canRoll, isBeforeFirstTurn);
    }

    protected void ReadDices(MMessage message)
    {
        (game.dices, game.validDices, game.undoDices) = ([], [], []);
        if (!message.GetBool(BEFORE_FIRST_TURN_IDX) && message[DICES] is CompositeParam dices)
            game.dices = dices.ToIntList();
    }

    /// <summary>Finds out which dice of this turn can still be played.</summary>
    protected void SetAvailiableDices(MMessage message)
    {
        if (game.dices is not [var first, var second, ..])
            return;
        List<int> all = first == second ? [first, first, first, first] : [first, second];
        game.validDices = message[DICES_AVAILIABLE] is CompositeParam left ? left.ToIntList() : [];
        foreach (var die in game.validDices)
            all.Remove(die);
        game.undoDices = all;
    }
}
