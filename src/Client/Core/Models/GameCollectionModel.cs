namespace Kestrune.Client.Core;

/// <summary>Table, kind and origin of the current game.</summary>
public class GameCollectionModel
{
    public int roomId { get; set; }

    public int tableId { get; set; }

    public TableGameType? tableType { get; set; }

    /// <summary>First game of a row of rematches, 0 outside one.</summary>
    public long firstGameId { get; set; }

    public int currentBoardId { get; set; } = 1;

    /// <summary>From where the player opened the table.</summary>
    public OpenTableRequestOrigin gameOrigin { get; set; }

    public bool IsRegularTournament => tableType == TableGameType.Tournament && Bg.M.tournament.IsRegular;
}
