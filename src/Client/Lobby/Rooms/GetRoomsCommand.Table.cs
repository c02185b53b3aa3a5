namespace Kestrune.Client.Lobby;

/// <summary>Reads a table from the message with the rooms.</summary>
public partial class GetRoomsCommand
{
    private const int IdIdx = 0;
    private const int LevelIdx = 1;
    private const int TableTypeIdx = 2;
    private const int BetIdx = 3;
    private const int MaxLoseIdx = 4;
    private const int MaxDoubleValueIdx = 5;
    private const int LockModeIdx = 6;
    private const int NumberOfWaitingUsersIdx = 7;
    private const int LockThresholdIdx = 8;
    private const int TurnTimeIdx = 9;
    private const int GlobalTimeIdx = 10;
    private const int NameIdx = 11;
    private const int NumOfPlayersIdx = 12;
    private const int NumOfRoundsIdx = 13;
    private const int WinnerCashPrizeIdx = 14;
    private const int SecondPlaceCashPrizeIdx = 15;
    private const int TotalCashPrizesIdx = 16;
    private const int TrophyIdIdx = 17;
    private const int BestOfIdx = 18;
    private const int RoundNamesIdx = 19;
    private const int BadgeIdsIdx = 20;
    private const int PromoEndDateIdx = 21;
    private const int TourneyTypeIdx = 22;
    private const int PromoTextIdx = 23;
    private const int SpecialBoardIdIdx = 24;
    private const int CoinsForPointsRateIdx = 25;
    private const int IsSpecialIdx = 26;
    private const int VariantIdx = 27;
    private const int SubVariantIdx = 28;

    private const string RegularTournament = "R";

    /// <param name="data">The table's values.</param>
    /// <param name="room">The index of the table's room in the message; used only for tournaments.</param>
    private static TableModel ReadTable(CompositeParam data, int room)
    {
        var type = data.GetString(TableTypeIdx);
        var table = new TableModel
        {
            lobbyType = TableViewType.Cash,
            id = data.GetInt(IdIdx),
            level = data.GetInt(LevelIdx),
            gameType = Enumeration.GetAll<TableGameType>().FirstOrDefault(known => known.name == type),
            bet = data.GetLong(BetIdx),
            minBalance = (long)data.GetDouble(MaxLoseIdx),
            maxDoubleValue = data.GetInt(MaxDoubleValueIdx),
            lockMode = (ServerLockMode)data.GetInt(LockModeIdx),
            numWaitingLock = data.GetInt(NumberOfWaitingUsersIdx),
            lockThreshold = data.GetInt(LockThresholdIdx),
            turnTime = data.GetInt(TurnTimeIdx),
            globalTime = data.GetInt(GlobalTimeIdx),
            badgeIdsArr = data.GetNumbers(BadgeIdsIdx),
            promoEndDate = data.GetLong(PromoEndDateIdx),
            promoText = data.GetString(PromoTextIdx),
            specialBoardId = data.IsEmpty(SpecialBoardIdIdx) ? 0 : data.GetInt(SpecialBoardIdIdx),
            coinsForPointsRate = data.GetInt(CoinsForPointsRateIdx),
            isSpecial = data.GetBool(IsSpecialIdx),
            variant = data.GetString(VariantIdx),
            subVariant = data.GetString(SubVariantIdx),
        };
        if (!data.IsEmpty(NameIdx))
            ReadTournament(table, data, room);
        table.BoardCheckersSetup();
        table.unLocked = Bg.M.player.level >= table.level;
        return table;
    }

    private static void ReadTournament(TableModel table, CompositeParam data, int room)
    {
        table.roomIndex = room;
        table.boardName = data.GetString(NameIdx);
        table.touramentName = TournamentName.Shown(table.boardName);
        table.touramentImageName = TournamentName.Picture(table.touramentName);
        table.numOfPlayers = data.GetInt(NumOfPlayersIdx);
        table.numOfRounds = data.GetInt(NumOfRoundsIdx);
        table.winnerPrize = data.GetLong(WinnerCashPrizeIdx);
        table.secondPlacePrize = data.GetLong(SecondPlaceCashPrizeIdx);
        table.totalTournamentPrize = data.GetLong(TotalCashPrizesIdx);
        table.trophyId = data.GetInt(TrophyIdIdx);
        table.bestOf = data.GetNumbers(BestOfIdx);
        table.roundNames = data.IsEmpty(RoundNamesIdx) ? [] : data.GetComp(RoundNamesIdx).ToStringList();
        table.tournamentType =
            data.GetString(TourneyTypeIdx) == RegularTournament ? TournamentType.Regular : TournamentType.Series;
    }
}
