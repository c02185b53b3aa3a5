namespace Kestrune.Client.Tests;

public sealed class ConnectionTests
{
    [Fact]
    public void A_player_logs_in_and_finds_rooms_with_tables()
    {
        using var client = new ConnectedClient().LogIn();
        Assert.True(Bg.M.player.userLogedIn);
        Assert.True(Bg.M.player.balance > 0);
        Assert.All(Bg.M.lobby.rooms, room => Assert.Equal(3, room.tables.Count));
        Assert.Contains(Bg.M.lobby.rooms[0].tables, table => table.IsTableActive());
        Assert.Empty(client.Log.Errors);
    }
}
