/*
 * Turns the answer into cash tables and adds them to the lobby. Execute checks the outer shape,
 * hands each group that isn't empty to ReadTable, and raises one signal at the end. ReadTable
 * takes the fields by position, so the index constants must agree with the order in which the
 * server sends them.
 */
namespace Kestrune.Client.Lobby;

/// <summary>The answer to a request for tables by their ids. They are added to the special tables of the lobby.</summary>
public class GetTablesDataCommand : CommandBase
{
    public const int TABLES_IDX = 0;

    private const int ID_IDX = 0;
    private const int LEVEL_IDX = 1;
    private const int BET_IDX = 2;
    private const int MAX_LOSE_IDX = 3;
    private const int MAX_DOUBLE_VALUE_IDX = 4;
    private const int LOCK_MODE_IDX = 5;
    private const int NUMBER_OF_WAITING_USERS_IDX = 6;
    private const int LOCK_THRESHOLD_IDX = 7;
    private const int TURN_TIME_IDX = 8;
    private const int GLOBAL_TIME_IDX = 9;
    private const int PROMO_END_DATE = 11;
    private const int PROMO_TEXT = 12;
    private const int SPECIAL_BOARD = 13;
    private const int BOARD_SETUP = 14;
    private const int C4P_RATE = 15;
    private const int IS_SPECIAL = 16;
    private const int GAME_VARIANT = 17;
    private const int GAME_SUB_VARIANT = 18;

    public override string Code => "LZ";

    public override void Execute(MMessage message)
    {
        // An answer without a group in first place is reported and changes nothing. A group
        // without tables passes: it adds none, but the signal is still raised.
        if (message.Count == 0 || message[TABLES_IDX] is not CompositeParam tables)
        {
            Bg.ReportError("GetTablesDataCommand --> tables comp is not comp");
            return;
        }
        foreach (var table in tables.Params.OfType<CompositeParam>().Where(table => !table.IsEmptyComp()))
            Bg.M.lobby.AddSpecialTable(ReadTable(table));
        // Raised after the loop, so that listeners hear once about the whole batch and find all
        // its tables in the lobby.
        Bg.M.lobby.onSpecialRoomsDataUpdate.SafeInvoke();
    }

    /// <summary>
    /// The level decides unLocked at the time of reading: a player at level 10 opens a table of
    /// level 10, one at level 9 does not. The minimum balance arrives as a double and loses its
    /// fraction, so 2500.75 becomes 2500. A missing board setup becomes an empty list through
    /// GetNumbers.
    /// </summary>
    private static TableModel ReadTable(CompositeParam data) =>
        new()
        {
            gameType = TableGameType.Cash,
            id = data.GetInt(ID_IDX),
            level = data.GetInt(LEVEL_IDX),
            bet = data.GetLong(BET_IDX),
            minBalance = (long)data.GetDouble(MAX_LOSE_IDX),
            maxDoubleValue = data.GetInt(MAX_DOUBLE_VALUE_IDX),
            lockMode = (ServerLockMode)data.GetInt(LOCK_MODE_IDX),
            numWaitingLock = data.GetInt(NUMBER_OF_WAITING_USERS_IDX),
            lockThreshold = data.GetInt(LOCK_THRESHOLD_IDX),
            turnTime = data.GetInt(TURN_TIME_IDX),
            globalTime = data.GetInt(GLOBAL_TIME_IDX),
            promoEndDate = data.GetLong(PROMO_END_DATE),
            promoText = data.GetString(PROMO_TEXT),
            specialBoardId = data.GetInt(SPECIAL_BOARD),
            boardSetup = data.GetNumbers(BOARD_SETUP),
            coinsForPointsRate = data.GetInt(C4P_RATE),
            isSpecial = data.GetBool(IS_SPECIAL),
            variant = data.GetString(GAME_VARIANT),
            subVariant = data.GetString(GAME_SUB_VARIANT),
            unLocked = Bg.M.player.level >= data.GetInt(LEVEL_IDX),
        };
}
