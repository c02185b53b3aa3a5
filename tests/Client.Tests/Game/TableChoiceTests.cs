namespace Kestrune.Client.Tests.Game;

/// <summary>Which board is used at a table, and whether the player moves with one tap or two.</summary>
public sealed class TableChoiceTests : IDisposable
{
    private readonly ClientStage _client = new(hasTexts: false);

    public void Dispose() => _client.Dispose();

    [Theory]
    // The room, the table's own board, the board that the player has chosen, the days since registration, and the board that is
    // used.
    [InlineData(3, 0, 0, 5, 3)]
    [InlineData(8, 0, 0, 5, 1)]
    [InlineData(2, 5, 12, 5, 4)]
    [InlineData(2, 5, 13, 5, 5)]
    [InlineData(2, 10, 12, 5, 10)]
    [InlineData(4, -1, 0, 0, 6)]
    [InlineData(4, -1, 0, 5, 4)]
    public void The_board_is_the_rooms_the_tables_or_the_players(int room, int special, int chosen, int days, int board)
    {
        var (player, collection) = (Bg.M.player, Bg.M.gameCollection);
        (player.daysFromRegistration, player.newUserBoardId, player.selectedBoardId) = (days, 6, chosen);
        Bg.M.trophies.boards.Add(new BoardModel { id = 12, assetIndex = 4 });
        (collection.roomId, collection.tableId, collection.tableType) = (room, 7, TableGameType.Cash);
        // A special board below 0 stands for a table that the lobby doesn't know.
        if (special >= 0)
            Bg.M.lobby.rooms.Add(new RoomModel { tables = [new TableModel { id = 7, specialBoardId = special }] });
        collection.ResolveCurrentBoardId();
        Assert.Equal(board, collection.currentBoardId);
    }

    [Theory]
    [InlineData(1, 1234, true)]
    [InlineData(1, 1237, false)]
    [InlineData(2, 1237, true)]
    public void The_first_way_to_tap_is_kept(int level, long id, bool isSingle)
    {
        var taps = Bg.M.tapMethod;
        taps.doubleTapLastDigits = [7];
        Bg.M.localData.DeleteKey(taps.saveKey);
        Bg.M.player.SetUserId(id);
        Bg.M.player.level = level;
        Assert.Equal(isSingle, taps.isSingleTap);
        Bg.M.player.level = 9;
        Assert.Equal(isSingle, taps.isSingleTap);
        taps.isSingleTap = !isSingle;
        Assert.Equal(!isSingle, taps.isSingleTap);
    }
}
