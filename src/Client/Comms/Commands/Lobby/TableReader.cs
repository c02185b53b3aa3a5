/*
 * Builds table models from composites in which a field is known only by its position. ReadTable
 * handles the long layout and hands over to ReadTournament when a tournament name is present,
 * while ReadSpecialTable handles a shorter layout with positions of its own. Both unlock a table
 * by comparing its level with the player's, so the player's level must be known by then.
 */
namespace Kestrune.Client.Comms;

/// <summary>Makes tables of what the server says of them, by position.</summary>
internal static class TableReader
{
    private const int TournamentName = 11;

    public static TableModel ReadTable(CompositeParam data, int room)
    {
        var table = new TableModel
        {
            lobbyType = TableViewType.Cash,
            id = data.GetInt(0),
            level = data.GetInt(1),
            gameType = Enumeration.GetAll<TableGameType>().FirstOrDefault(type => type.name == data.GetString(2)),
            bet = data.GetLong(3),
            minBalance = (long)data.GetDouble(4),
            maxDoubleValue = data.GetInt(5),
            lockMode = (ServerLockMode)data.GetInt(6),
            numWaitingLock = data.GetInt(7),
            lockThreshold = data.GetInt(8),
            turnTime = data.GetInt(9),
            globalTime = data.GetInt(10),
            badgeIdsArr = Numbers(data, 20),
            promoEndDate = data.GetLong(21),
            promoText = data.GetString(23),
            specialBoardId = data.IsEmpty(24) ? 0 : data.GetInt(24),
            coinsForPointsRate = data.GetInt(25),
            isSpecial = data.GetBool(26),
            variant = data.GetString(27),
            subVariant = data.GetString(28),
        };
        // The name at position 11 decides: without it, positions 12 to 19 and 22 are not read and
        // the room is ignored.
        if (!data.IsEmpty(TournamentName))
            ReadTournament(table, data, room);
        table.BoardCheckersSetup();
        // Reaching the level is enough: a table of level 5 opens for a player at level 5.
        table.unLocked = Bg.M.player.level >= table.level;
        return table;
    }

    /// <summary>
    /// There is no game type in this layout, so the bet is at position 2 instead of 3; the board
    /// setup comes from the message, at position 14.
    /// </summary>
    public static TableModel ReadSpecialTable(CompositeParam data) =>
        new()
        {
            gameType = TableGameType.Cash,
            id = data.GetInt(0),
            level = data.GetInt(1),
            bet = data.GetLong(2),
            minBalance = (long)data.GetDouble(3),
            maxDoubleValue = data.GetInt(4),
            lockMode = (ServerLockMode)data.GetInt(5),
            numWaitingLock = data.GetInt(6),
            lockThreshold = data.GetInt(7),
            turnTime = data.GetInt(8),
            globalTime = data.GetInt(9),
            promoEndDate = data.GetLong(11),
            promoText = data.GetString(12),
            specialBoardId = data.GetInt(13),
            boardSetup = Numbers(data, 14),
            coinsForPointsRate = data.GetInt(15),
            isSpecial = data.GetBool(16),
            variant = data.GetString(17),
            subVariant = data.GetString(18),
            unLocked = Bg.M.player.level >= data.GetInt(1),
        };

    private static void ReadTournament(TableModel table, CompositeParam data, int room)
    {
        table.roomIndex = room;
        table.boardName = data.GetString(TournamentName);
        table.touramentName = Core.TournamentName.Shown(table.boardName);
        // Derived from the shown name set just above, so the order of these two lines matters.
        table.touramentImageName = Core.TournamentName.Picture(table.touramentName);
        table.numOfPlayers = data.GetInt(12);
        table.numOfRounds = data.GetInt(13);
        table.winnerPrize = data.GetLong(14);
        table.secondPlacePrize = data.GetLong(15);
        table.totalTournamentPrize = data.GetLong(16);
        table.trophyId = data.GetInt(17);
        table.bestOf = Numbers(data, 18);
        table.roundNames = data.IsEmpty(19) ? [] : data.GetComp(19).ToStringList();
        // Only an exact R means a regular tournament; any other text makes it a series.
        table.tournamentType = data.GetString(22) == "R" ? TournamentType.Regular : TournamentType.Series;
    }

    /// <summary>
    /// An empty position gives an empty list, so the nested composite is read only when there is
    /// one.
    /// </summary>
    private static List<int> Numbers(CompositeParam data, int position) =>
        data.IsEmpty(position) ? [] : data.GetComp(position).ToIntList();
}
