namespace Kestrune.Client.Lobby;

/// <summary>A table of the lobby, where two players play for a stake, or a tournament begins.</summary>
public class TableModel
{
    private bool _unLocked;
    private ServerLockMode _lockMode;
    private int _tableBadgeContestId;

    public Action? onUnlockTable { get; set; }

    public Action? onLockModeChanged { get; set; }

    public Action? onTableContestBadgeUpdate { get; set; }

    public int id { get; set; }

    public TableGameType? gameType { get; set; }

    public TableViewType? lobbyType { get; set; }

    /// <summary>The level that a player needs for the table.</summary>
    public int level { get; set; }

    public long bet { get; set; }

    /// <summary>The most coins that a player can lose in a game at the table.</summary>
    public long minBalance { get; set; }

    /// <summary>The highest value of the cube: above 1 the stake may be doubled, above 3 redoubled.</summary>
    public int maxDoubleValue { get; set; }

    public ServerLockMode lockMode
    {
        get => _lockMode;
        set
        {
            _lockMode = value;
            onLockModeChanged.SafeInvoke();
        }
    }

    /// <summary>
    /// The number of players online. The table stays closed while they are fewer than <see cref="lockThreshold"/>.
    /// </summary>
    public int numWaitingLock { get; set; }

    public int lockThreshold { get; set; }

    /// <summary>Whether the player's level has opened the table.</summary>
    public bool unLocked
    {
        get => _unLocked;
        set
        {
            _unLocked = value;
            onUnlockTable.SafeInvoke();
        }
    }

    public int turnTime { get; set; }

    public int globalTime { get; set; }

    public int roomIndex { get; set; }

    public string? touramentName { get; set; }

    public string? touramentImageName { get; set; }

    /// <summary>The tournament's name as the server wrote it.</summary>
    public string? boardName { get; set; }

    public int numOfPlayers { get; set; }

    public int numOfRounds { get; set; }

    public long winnerPrize { get; set; }

    public long secondPlacePrize { get; set; }

    public long totalTournamentPrize { get; set; }

    public int trophyId { get; set; }

    /// <summary>The number of sets in each round of the tournament.</summary>
    public List<int> bestOf { get; set; } = [];

    public List<string> roundNames { get; set; } = [];

    public TournamentType tournamentType { get; set; }

    /// <summary>The end of the table's promotion in Unix seconds; 0 without one.</summary>
    public long promoEndDate { get; set; }

    public string? promoText { get; set; }

    public List<int> badgeIdsArr { get; set; } = [];

    /// <summary>The id of a board that the server has chosen for the table; 0 for none.</summary>
    public int specialBoardId { get; set; }

    public List<int> boardSetup { get; set; } = [];

    public bool isSpecial { get; set; }

    public int coinsForPointsRate { get; set; }

    public string? variant { get; set; }

    public string? subVariant { get; set; }

    public int tableBadgeContestId
    {
        get => _tableBadgeContestId;
        set
        {
            _tableBadgeContestId = value;
            onTableContestBadgeUpdate.SafeInvoke();
        }
    }

    public long promotionTimeLeft => promoEndDate - Now.Seconds;

    /// <summary>Whether something is special about the table now, such as more experience for its games.</summary>
    public bool hasBadge => badgeIdsArr is [not TableBadge.NO_BADGE, ..] && (promoEndDate < 1 || promotionIsActive);

    public bool promotionIsActive => promoEndDate >= 1 && promotionTimeLeft > 0;

    public void SetTableBadgeContestId(int contestId) => _tableBadgeContestId = contestId;

    public void BoardCheckersSetup() => boardSetup = StartPosition.Create();

    public override string ToString() => $"id:{id} gameType{gameType} bet:{bet}";
}
