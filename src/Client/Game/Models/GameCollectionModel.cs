namespace Kestrune.Client.Game;

/// <summary>The table of the current game, its board, and from where the player opened it.</summary>
public class GameCollectionModel
{
    private const int LastRoomWithBoard = 6;
    private const int LastBoardToReplace = 9;

    public int roomId { get; set; }

    public int tableId { get; set; }

    public TableGameType? tableType { get; set; }

    /// <summary>The id of the first game in a series of rematches; 0 until a rematch is asked for.</summary>
    public long firstGameId { get; set; }

    public int currentBoardId { get; set; } = 1;

    /// <summary>The place in the client from which the player opened the table.</summary>
    public OpenTableRequestOrigin gameOrigin { get; set; }

    /// <summary>
    /// The feature whose lounge last led the player to a table. The current game was opened from there only if
    /// <see cref="gameOrigin"/> says so.
    /// </summary>
    public FeatureControllerBase? lounge { get; set; }

    public bool IsRegularTournament => tableType == TableGameType.Tournament && Bg.M.tournament.IsRegular;

    /// <summary>
    /// Finds out on which board the game is played: the room's, the table's, the one that the player has chosen, or that of new
    /// players.
    /// </summary>
    public void ResolveCurrentBoardId()
    {
        var table = Bg.M.lobby.GetTableById(tableId);
        var player = Bg.M.player;
        if (table is null or { id: 0 } && player.daysFromRegistration == 0)
        {
            currentBoardId = player.newUserBoardId;
            QuillmarLogger.Debug($"new user board id:{currentBoardId}");
            return;
        }
        var special = table?.specialBoardId ?? 0;
        var chosen = Bg.M.trophies.boards.Find(b => b.id == player.selectedBoardId && b.id >= 1);
        currentBoardId =
            special < 1 ? (roomId <= LastRoomWithBoard ? roomId : 1)
            : tableType.IsCash() && special <= LastBoardToReplace && chosen != null ? chosen.assetIndex
            : special;
    }
}
