using Kestrune.Client.Core;
using Kestrune.Client.Game;
using Kestrune.Client.Lobby;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>The whole client against the local server: into the lobby, through its rooms, to a table and back.</summary>
public sealed class LobbyJourneyTests : IAsyncLifetime
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private GameServer _server = null!;
    private WholeClient _client = null!;

    private static LobbyView Lobby => Bg.V.lobby!;

    private static LobbyTableView FirstTable => (LobbyTableView)Lobby.roomGroupView.rooms[0].roomTables[0];

    public async ValueTask InitializeAsync()
    {
        _server = await GameServer.StartAsync(
            new ServerOptions { DataFolder = Path.Combine(_folder, "server"), Debug = true }
        );
        _client = new WholeClient(_folder, _server);
        _client.Await(() => Bg.V is { lobby.isDisplayed: true, splash: null });
    }

    public async ValueTask DisposeAsync()
    {
        _client.Dispose();
        await _server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void The_player_walks_through_the_rooms_and_changes_his_mind_about_a_game()
    {
        var rooms = Lobby.roomGroupView;
        Assert.Equal(8, rooms.rooms.Count);
        Assert.Equal(0, rooms.currentRoomId);
        var pointer = _client.Stage.Scene.System<Pointer>();
        pointer.Move(new(640, 300));
        pointer.Wheel(new(640, 300), new(0, 1));
        _client.Await(() => rooms.currentRoomId == 1);
        rooms.ChangePageToCurrent(false);
        Assert.Equal(1, Bg.M.player.currentRoom);
        rooms.horGroupList.ChangePage(-1, false);

        Tap(FirstTable);
        _client.Await(() => Bg.C.popups.activePopup is FindGamePopup { closeButton: not null });
        Assert.True(Bg.M.lobby.gameInProcces);
        _client.Stage.Scene.System<Keyboard>().Down(Key.Escape);
        _client.Await(() => Bg.C.popups.activePopup == null);
        Assert.False(Bg.M.lobby.gameInProcces);
        Assert.Empty(_client.Problems);
    }

    private void Tap(BaseTableView table)
    {
        table.Node.Descendant("playButton")!.Get<Button>()!.Click();
        _client.Stage.Run();
    }
}
