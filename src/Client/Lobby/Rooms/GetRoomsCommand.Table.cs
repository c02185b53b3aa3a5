/*
 * Turns one table entry of the rooms message into a TableModel, reading each value by its fixed
 * position. ReadTables calls ReadTable for each entry it keeps, and ReadTable hands the same model
 * to ReadTournament when the entry carries a name. Execute then sorts the results by game type
 * into cash rooms and tournaments, so nothing here adds a table to the lobby. The player's level
 * must already be known, since it decides whether the table is unlocked.
 */
namespace Kestrune.Client.Lobby;

/// <summary>Reads a table from the message with the rooms.</summary>
public partial class GetRoomsCommand
{
    /// <summary>
    /// These positions count from 0 within a table's entry, not within the room's entry, and must
    /// match the sender's order: a shifted number would read a neighbouring value instead.
    /// </summary>
    private const int ID_IDX = 0;
    private const int LEVEL_IDX = 1;
    private const int TABLE_TYPE_IDX = 2;
    private const int BET_IDX = 3;
    private const int MAX_LOSE_IDX = 4;
    private const int MAX_DOUBLE_VALUE_IDX = 5;
    private const int LOCK_MODE_IDX = 6;
    private const int NUMBER_OF_WAITING_USERS_IDX = 7;
    private const int LOCK_THRESHOLD_IDX = 8;
    private const int TURN_TIME_IDX = 9;
    private const int GLOBAL_TIME_IDX = 10;
    private const int NAME_IDX = 11;
    private const int NUM_OF_PLAYERS_IDX = 12;
    private const int NUM_OF_ROUNDS_IDX = 13;
    private const int WINNER_CASH_PRIZE_IDX = 14;
    private const int SECOND_PLACE_CASH_PRIZE_IDX = 15;
    private const int TOTAL_CASH_PRIZES_IDX = 16;
    private const int TROPHY_ID_IDX = 17;
    private const int BEST_OF_IDX = 18;
    private const int ROUND_NAMES_IDX = 19;
    private const int BADGE_IDS_IDX = 20;
    private const int PROMO_END_DATE_IDX = 21;
    private const int TOURNEY_TYPE_IDX = 22;
    private const int PROMO_TEXT_IDX = 23;
    private const int SPECIAL_BOARD_ID_IDX = 24;
    private const int COINS_FOR_POINTS_RATE_IDX = 25;
    private const int IS_SPECIAL_IDX = 26;
    private const int VARIANT_IDX = 27;
    private const int SUB_VARIANT_IDX = 28;

    private const string RegularTournament = "R";

    /// <param name="data">The table's values.</param>
    /// <param name="room">The index of the table's room in the message; used only for tournaments.</param>
    private static TableModel ReadTable(CompositeParam data, int room)
    {
        // Compared by exact name below; a name that no known type bears leaves gameType at its
        // default.
        var type = data.GetString(TABLE_TYPE_IDX);
        // The minimum balance arrives as a double and loses its fraction in the cast, so 1500.75
        // becomes 1500.
        var table = new TableModel
        {
            lobbyType = TableViewType.Cash,
            id = data.GetInt(ID_IDX),
            level = data.GetInt(LEVEL_IDX),
            gameType = Enumeration.GetAll<TableGameType>().FirstOrDefault(known => known.name == type),
            bet = data.GetLong(BET_IDX),
            minBalance = (long)data.GetDouble(MAX_LOSE_IDX),
            maxDoubleValue = data.GetInt(MAX_DOUBLE_VALUE_IDX),
            lockMode = (ServerLockMode)data.GetInt(LOCK_MODE_IDX),
            numWaitingLock = data.GetInt(NUMBER_OF_WAITING_USERS_IDX),
            lockThreshold = data.GetInt(LOCK_THRESHOLD_IDX),
            turnTime = data.GetInt(TURN_TIME_IDX),
            globalTime = data.GetInt(GLOBAL_TIME_IDX),
            badgeIdsArr = data.GetNumbers(BADGE_IDS_IDX),
            promoEndDate = data.GetLong(PROMO_END_DATE_IDX),
            promoText = data.GetString(PROMO_TEXT_IDX),
            specialBoardId = data.IsEmpty(SPECIAL_BOARD_ID_IDX) ? 0 : data.GetInt(SPECIAL_BOARD_ID_IDX),
            coinsForPointsRate = data.GetInt(COINS_FOR_POINTS_RATE_IDX),
            isSpecial = data.GetBool(IS_SPECIAL_IDX),
            variant = data.GetString(VARIANT_IDX),
            subVariant = data.GetString(SUB_VARIANT_IDX),
        };
        // The presence of a name, not the game type, decides whether the tournament values are
        // read.
        if (!data.IsEmpty(NAME_IDX))
            ReadTournament(table, data, room);
        table.BoardCheckersSetup();
        // Compares with the level at this moment: a table of level 5 is unlocked for a player of
        // level 5, but not of level 4.
        table.unLocked = Bg.M.player.level >= table.level;
        return table;
    }

    private static void ReadTournament(TableModel table, CompositeParam data, int room)
    {
        // Counts from 0 over the entries that aren't empty, whereas MakeRooms gives cash tables
        // the room's id, which starts at 1.
        table.roomIndex = room;
        table.boardName = data.GetString(NAME_IDX);
        table.touramentName = TournamentName.Shown(table.boardName);
        // Derived from the shown name, so that must be set first.
        table.touramentImageName = TournamentName.Picture(table.touramentName);
        table.numOfPlayers = data.GetInt(NUM_OF_PLAYERS_IDX);
        table.numOfRounds = data.GetInt(NUM_OF_ROUNDS_IDX);
        table.winnerPrize = data.GetLong(WINNER_CASH_PRIZE_IDX);
        table.secondPlacePrize = data.GetLong(SECOND_PLACE_CASH_PRIZE_IDX);
        table.totalTournamentPrize = data.GetLong(TOTAL_CASH_PRIZES_IDX);
        table.trophyId = data.GetInt(TROPHY_ID_IDX);
        table.bestOf = data.GetNumbers(BEST_OF_IDX);
        table.roundNames = data.IsEmpty(ROUND_NAMES_IDX) ? [] : data.GetComp(ROUND_NAMES_IDX).ToStringList();
        // Only an exact "R" gives a regular tournament; anything else counts as a series.
        table.tournamentType =
            data.GetString(TOURNEY_TYPE_IDX) == RegularTournament ? TournamentType.Regular : TournamentType.Series;
    }
}
