/*
 * Checks that the carousel builds its tables in time, keeps its place when the rooms are replaced,
 * and points its bubble at the right table. Each test fills the sample lobby first, shows it and
 * lets the client run, since the views follow the model only with time. New rooms from the server
 * are imitated by calling onRoomsChanged.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>The lobby's carousel of rooms.</summary>
public sealed class RoomTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Tables_stand_two_doors_ahead_of_the_player_and_stay()
    {
        SampleLobby.Fill();
        var rooms = SampleLobby.Show().roomGroupView;
        _client.Run(0.1);
        // One digit for each room gives its number of table views: rooms 0 to 2 are filled, the
        // others still empty.
        Assert.Equal("33300000", Tables());

        rooms.horGroupList.ChangePage(4, false);
        _client.Run(0.1);
        // From page 4 the reach is room 6, and the rooms filled earlier keep their tables.
        Assert.Equal("33333330", Tables());

        string Tables() => string.Concat(rooms.rooms.Select(room => room.roomTables.Count));
    }

    /// <summary>Rooms also come unasked for, such as after a lost connection.</summary>
    [Fact]
    public void Whoever_is_on_the_way_to_a_room_arrives_there_though_the_rooms_come_anew()
    {
        SampleLobby.Fill();
        var rooms = SampleLobby.Show().roomGroupView;
        _client.Run(0.1);
        rooms.horGroupList.ChangePage(1, true);
        // So short a run leaves the animated change of page under way when the rooms are replaced.
        _client.Run(0.1);
        Bg.M.lobby.onRoomsChanged!();
        _client.Run(1);
        Assert.Equal((1, 1), (rooms.currentRoomId, Bg.M.player.currentRoom));
    }

    [Theory]
    // The middle table suits this player.
    [InlineData(2, 16_500, 0)]
    [InlineData(30, 100_000_000, 0, 1)]
    public void Whoever_is_led_from_room_to_room_is_shown_a_table_in_each(int level, long balance, params int[] led)
    {
        SampleLobby.Fill(level, balance: balance);
        var lobby = SampleLobby.Show();
        _client.Run(0.5);
        // The trailing numbers of a case are the rooms to visit: the first case goes to room 0
        // only, the second to 0 and then 1.
        foreach (var room in led)
        {
            lobby.roomGroupView.GoToRoom(Bg.M.lobby.rooms[room]).Done();
            lobby.AskToPlay();
            _client.Run(0.5);
            Assert.NotNull(lobby.roomGroupView.GetCurrentRoom()!.Node.Descendant("toolotipTxt1"));
        }
    }

    [Fact]
    public void Whoever_is_led_to_some_tables_is_shown_one_of_them()
    {
        SampleLobby.Fill(level: 2, balance: 16_500);
        var lobby = SampleLobby.Show();
        _client.Run(0.5);
        var room = lobby.roomGroupView.GetCurrentRoom()!;
        var (first, suiting) = (room.model!.tables[0], room.model.GetRecommendedTable());
        // If both were the same table, the test couldn't tell whether the given ids had any
        // effect.
        Assert.NotEqual(first, suiting);
        lobby.AskToPlay([first.id]);
        _client.Run(0.5);
        var tip = room.Node.Descendant("toolotipTxt1")!.Parent!.WorldPosition;
        // The bubble is the parent of its text, and its position must match the middle of the
        // stake to within one unit.
        Assert.Equal(room.roomTables[0].Node.Descendant("stake")!.WorldBounds.MidX, tip.X, 1f);
    }

    [Fact]
    public void The_bubble_follows_the_table_that_suits_the_player_and_leaves_at_the_next_press()
    {
        SampleLobby.Fill(level: 30, balance: 3_000);
        var lobby = SampleLobby.Show();
        _client.Run(0.5);
        lobby.AskToPlay();
        _client.Run(0.5);
        var before = Suiting();
        // The jump from 3,000 to 1,000,000 makes another table the recommended one, and the bubble
        // has to move without being asked again.
        Bg.M.player.balance = 1_000_000;
        _client.Run(0.2);
        Assert.NotEqual(before, Suiting());
        Scene.Current.System<Pointer>().Press(new(640, 5));
        _client.Run(0.2);
        Assert.False(lobby.isExplained);

        // The table at which the bubble points has to be the one that suits the player.
        TableModel? Suiting()
        {
            var room = lobby.roomGroupView.GetCurrentRoom()!;
            var suiting = room.model!.GetRecommendedTable();
            // First throws if no view shows the recommended table, so that fails the test as well.
            var stake = room.roomTables.Values.First(table => table.tableModel == suiting).Node.Descendant("stake")!;
            var tip = room.Node.Descendant("toolotipTxt1")!.Parent!.WorldPosition;
            Assert.Equal(stake.WorldBounds.MidX, tip.X, 1f);
            return suiting;
        }
    }

    [Fact]
    public void Rooms_and_dots_follow_the_server()
    {
        SampleLobby.Fill();
        var all = Bg.M.lobby.rooms;
        // The last room is chosen before the lobby is shown, so that it no longer exists when only
        // three rooms arrive.
        Bg.M.player.currentRoom = all.Count - 1;
        var rooms = SampleLobby.Show().roomGroupView;
        _client.Run(0.1);
        Assert.Equal(all.Count - 1, rooms.indicatorsView.currentPage);

        Receive(3);
        // With the current room gone, both the dots and the player's room fall back to 0.
        Assert.Equal((3, 3, 0, 0), Seen());
        Receive(all.Count);
        rooms.horGroupList.ChangePage(4, false);
        // The page changes without animation, so the dots and the player's room must follow
        // without another run.
        Assert.Equal((all.Count, all.Count, 4, 4), Seen());
        Assert.Same(all[4], rooms.GetCurrentRoom()!.model);

        void Receive(int count)
        {
            // The model gets a new list each time, while the full one stays in all and can be sent
            // again.
            Bg.M.lobby.rooms = [.. all.Take(count)];
            Bg.M.lobby.onRoomsChanged!();
            _client.Run(0.1);
        }

        (int, int, int, int) Seen() =>
            (
                rooms.rooms.Count,
                rooms.indicatorsView.indicatorCount,
                rooms.indicatorsView.currentPage,
                Bg.M.player.currentRoom
            );
    }
}
