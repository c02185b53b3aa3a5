/*
 * Runs the whole client against a real local server and makes that server vanish, fall silent or
 * answer wrongly. Each test opens a ConnectedClient, usually through Open, sets off a trick
 * through Server.Mischief and waits with Await for a popup, a login or an entry in News. The order
 * and number of those entries tell whether the client stayed connected, came back or gave up.
 * Dispose closes the client, its server and their folder after each test.
 */
namespace Kestrune.Client.Tests;

/// <summary>Logging in, losing the connection and getting it back, against a server that can misbehave.</summary>
public sealed class ConnectionTests : IDisposable
{
    /// <summary>
    /// Short limits keep the tests brief, and without the random addition the wait for an answer is
    /// the same in each run. The text has to begin with its brace, since one test inserts a further
    /// setting right behind it.
    /// </summary>
    private const string Impatient = """
        {
          "noResponseTimeout": 4,
          "noResponseTimeoutRandomAddition": 0,
          "reconnect": { "maxReconnectAttempts": 4, "reconnectMaxDelaySeconds": 2 }
        }
        """;

    /// <summary>
    /// Stays null until a test opens a client, which has to be its first step, because News and
    /// Dispose use it without a check.
    /// </summary>
    private ConnectedClient _client = null!;

    private List<string> News => _client.News;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_player_logs_in_and_finds_rooms_with_tables()
    {
        Open().LogIn();
        Assert.True(Bg.M.player.balance > 0);
        Assert.All(Bg.M.lobby.GetCashRooms(), room => Assert.Equal(3, room.tables.Count));
        Assert.Contains(Bg.M.lobby.rooms[0].tables, table => table.IsTableActive());
        var log = _client.Log();
        Assert.Contains("SEND LoginCommand", log);
        Assert.True(LocalDataController.Instance!.GetSettingAsBool("BannersImpressionTracking", false));
        // The log must show that the login was sent, but neither the token nor the device ids.
        Assert.DoesNotContain(Bg.M.player.token, log);
        Assert.DoesNotContain(Bg.M.device.deviceId, log);
        Assert.DoesNotContain(Bg.M.device.deviceId_v2, log);
    }

    [Fact]
    public void A_lost_server_is_called_a_few_times_before_the_player_is_told()
    {
        Open().LogIn();
        // Music has to be playing before the loss, or its absence after the last attempt would
        // prove nothing.
        Bg.C.sound.bgMusicOn = true;
        _client.StopServer();
        _client.Await(() => _client.Popup == "DisconnectPopup");
        _client.Await(() => _client.Popup == "NoConnectionPopup");
        Assert.Null(_client.Scene.System<Sounds>().MusicName);
        // Five more seconds would reveal a further attempt, both in the news and in the count of
        // log lines below.
        _client.Live(5);
        Assert.Equal(["connected", "disconnected", "over: MaxReconnectAttempts"], News);
        // One attempt at the start, and four after the loss.
        Assert.Equal(5, _client.Log().Split("COMMS Connecting to host").Length - 1);

        // When there is a server again, the player is logged in without a click, and hears the music again.
        _client.StartServer();
        _client.Await(() => Bg.M.player.userLogedIn && _client.Popup == null);
        Assert.Equal("BG_MUSIC", _client.Scene.System<Sounds>().MusicName);
    }

    [Fact]
    public void A_restarted_server_is_found_again_and_knows_the_player()
    {
        Open().LogIn();
        // Kept from the first login: the id and balance must be the same after the restart, while
        // the token must be a new one.
        var (id, balance, token) = (Bg.M.player.user_id, Bg.M.player.balance, Bg.M.player.token);
        _client.StopServer();
        // The loss has to be noticed before the server returns. Otherwise the wait for a login
        // would be met at once by the old one.
        _client.Await(() => _client.Popup == "DisconnectPopup");
        Assert.False(Bg.M.player.userLogedIn);
        _client.StartServer();
        _client.Await(() => Bg.M.player.userLogedIn && _client.Popup == null);
        Assert.Equal(["connected", "disconnected", "connected"], News);
        Assert.Equal((id, balance), (Bg.M.player.user_id, Bg.M.player.balance));
        Assert.NotEqual(token, Bg.M.player.token);
    }

    [Fact]
    public void A_lost_connection_begins_no_new_session_and_only_the_login_after_the_store_keeps_the_balance()
    {
        Open().LogIn();
        _client.Comms.ShutDown(CommsController.TerminationReason.UserConnectedFromStore);
        _client.Await(() => _client.Popup == "ConnectedFromStorePopup");
        Bg.C.Revive();
        _client.Await(() => Bg.M.player.userLogedIn);
        _client.Server.Mischief.Play("drop");
        // The three connections are the first one, the one after Revive and the one after the
        // drop. Waiting for the login as well makes sure that the last one was completed.
        _client.Await(() => News.Count(news => news == "connected") == 3 && Bg.M.player.userLogedIn);
        // Splitting at the label and leaving out what precedes it makes each piece begin with the
        // value of one login.
        Assert.Equal(["False", "True"], _client.Log().Split("useFullLogin:")[1..].Select(login => login.Split(' ')[0]));
        Assert.Equal((1, true), (Bg.M.player.numSessions, Bg.M.player.isNewUser));
    }

    [Fact]
    public void A_player_may_come_through_the_web()
    {
        // Position 1 lies just behind the opening brace, so the protocol becomes the first setting
        // and its trailing comma joins it to the rest.
        _client = new(Impatient.Insert(1, "\"socketProtocol\": \"Websocket\","));
        _client.LogIn();
        Assert.Contains("impl:WSClient2023", $"{_client.Comms}");
        _client.Server.Mischief.Play("huge");
        _client.Server.Mischief.Play("drop");
        _client.Await(() => News.Count > 2 && Bg.M.player.userLogedIn);
    }

    [Fact]
    public void A_server_that_hangs_up_on_everybody_is_called_less_and_less_often()
    {
        // The connection itself succeeds and is dropped only at the login, so each round adds a
        // "connected" to the news before the client gives up.
        Open("drop");
        _client.Await(() => _client.Popup == "NoConnectionPopup");
        Assert.Equal(4, News.Count(news => news == "connected"));
    }

    [Fact]
    public void A_slow_server_is_waited_for()
    {
        Open();
        // A tenth of a second is far below the 4 seconds allowed for an answer, so the first
        // connection has to last.
        _client.Server.Mischief.Delay = TimeSpan.FromSeconds(0.1);
        _client.LogIn();
        Assert.Equal(["connected"], News);
    }

    [Fact]
    public void A_login_without_an_answer_is_tried_anew()
    {
        Open("silent");
        // The third entry is the second "connected", after the unanswered login has cost the first
        // connection. Only then does the server begin to answer.
        _client.Await(() => News.Count == 3);
        _client.Server.Mischief.Stop();
        _client.LogIn();
    }

    /// <summary>
    /// Silence and unreadable values are worth another try and lead to three connections. A clear
    /// refusal or an error ends the matter after one.
    /// </summary>
    [Theory]
    [InlineData("silent", "NoConnectionPopup", 3)]
    [InlineData("bad-values", "NoConnectionPopup", 3)]
    [InlineData("banned", "LoginStatusPopup", 1)]
    [InlineData("country", "ErrorPopup", 1)]
    [InlineData("broken", "ErrorPopup", 1)]
    public void Who_isnt_let_in_is_told_why(string trick, string popup, int connections)
    {
        Open(trick);
        _client.Await(() => _client.Popup == popup);
        Assert.False(Bg.M.player.userLogedIn);
        Assert.Equal(connections, News.Count(news => news == "connected"));
    }

    [Theory]
    [InlineData("other-device", "OtherDeviceConnectedPopup")]
    [InlineData("maintenance", "MaintenancePopup")]
    public void A_server_that_gives_a_reason_is_left_for_good(string trick, string popup)
    {
        Open().LogIn();
        _client.Server.Mischief.Play(trick);
        _client.Await(() => _client.Popup == popup);
        // Delays between attempts end at 2 seconds, so 3 seconds are enough for an unwanted
        // reconnect to show up as a third entry.
        _client.Live(3);
        Assert.Equal(2, News.Count);
    }

    [Fact]
    public void Players_come_back_after_a_maintenance()
    {
        Open().LogIn();
        _client.Server.Mischief.Play("maintenance");
        _client.Await(() => _client.Popup == "MaintenancePopup");
        _client.Live(1);
        // The client doesn't return from a maintenance by itself; the popup's button starts the
        // new login.
        Assert.True(Game.Seat.Press(Bg.C.popups.activePopup!.Node, "button"));
        _client.Await(() => Bg.M.player.userLogedIn);
    }

    [Theory]
    [InlineData("rubbish")]
    [InlineData("nonsense")]
    [InlineData("unknown-code")]
    [InlineData("bad-values")]
    [InlineData("huge")]
    public void A_message_that_cant_be_handled_harms_no_other(string trick)
    {
        Open().LogIn();
        _client.Server.Mischief.Play(trick);
        // A normal request behind the spoilt message shows that the same connection still works in
        // both directions.
        var answer = _client.Comms.SendAsync(BgMessages.Create<UserStatisticCommand>());
        _client.Await(() => answer.State == PromiseState.Resolved);
        Assert.Equal(["connected"], News);
        Assert.True(Bg.M.player.userLogedIn);
    }

    [Theory]
    [InlineData("drop")]
    [InlineData("reconnect")]
    [InlineData("half")]
    public void A_connection_that_is_lost_or_spoilt_is_made_anew(string trick)
    {
        Open().LogIn();
        // Unanswered echoes (XX) count as a loss after a while, so a trick that leaves the
        // connection open ends in a disconnect too.
        _client.Server.Mischief.Instead["XX"] = "silent";
        _client.Server.Mischief.Play(trick);
        _client.Await(() => News.Count > 1);
        // The server has to behave again before the return is awaited, or the new connection would
        // go silent as well.
        _client.Server.Mischief.Stop();
        _client.Await(() => News.Count > 2 && Bg.M.player.userLogedIn);
        Assert.Equal(["connected", "disconnected", "connected"], News);
    }

    [Fact]
    public void A_server_that_falls_silent_counts_as_slow_and_then_as_lost()
    {
        Open().LogIn();
        _client.Server.Mischief.Instead["XX"] = "silent";
        // The loss comes in two stages: first the connection is marked as slow and the meter falls
        // to 1, then it is given up. After the return the meter stands at 3.
        _client.Await(() => Bg.M.comms.isSlowConnection);
        Assert.Equal(1, Bg.M.comms.connectionMeterLevel);
        _client.Await(() => News.Contains("disconnected"));
        _client.Server.Mischief.Stop();
        _client.Await(() => Bg.M.comms.connectionMeterLevel == 3 && Bg.M.player.userLogedIn);
    }

    /// <summary>A player who comes back after some minutes begins a new session.</summary>
    [Theory]
    [InlineData(5, 1)]
    [InlineData(181, 2)]
    public void A_connection_lost_in_the_background_comes_back_with_the_program(int seconds, int sessions)
    {
        Open().LogIn();
        // The pause comes before the drop, so the loss falls into the background. The state
        // checked below shows that no attempt is made until the scene goes on.
        _client.Scene.Pause(true);
        _client.Server.Mischief.Play("drop");
        _client.Await(() => News.Contains("disconnected"));
        // 5 seconds away keep the session at 1, while 181 seconds raise it to 2.
        _client.Live(seconds);
        Assert.Equal(CommsController.State.Disconnected, _client.Comms.state);
        _client.Scene.Pause(false);
        _client.Await(() => Bg.M.player.userLogedIn);
        Assert.Equal(sessions, Bg.M.player.numSessions);
    }

    [Fact]
    public void A_developer_can_do_without_the_connection_for_a_while()
    {
        Open().LogIn();
        Bg.initParams.debug.isOn = true;
        _client.Comms.SimulateDisconnect();
        _client.Await(() => _client.Popup == "DisconnectPopup");
        // An ordinary loss would have led to an attempt within these 5 seconds; a simulated one
        // waits for BeginReconnect.
        _client.Live(5);
        Assert.Equal(CommsController.State.Disconnected, _client.Comms.state);
        _client.Comms.BeginReconnect();
        _client.Await(() => Bg.M.player.userLogedIn);
    }

    [Fact]
    public void Every_request_gets_one_answer()
    {
        Open().LogIn();
        var message = BgMessages.Create<UserStatisticCommand>();
        _client.Server.Mischief.Instead["LA"] = "silent";
        var late = _client.Comms.SendAsync(message);
        // The promise expires after 10 seconds, so 11 leave a little room for the rejection to
        // arrive.
        _client.Await(() => late.State == PromiseState.Rejected, 11);
        Assert.StartsWith("Promise Has Expired after:10", late.Error!.Message);

        // LA is still silenced here, so a lazy request that is resolved at once can't be waiting
        // for a new answer.
        Assert.Equal(PromiseState.Resolved, _client.Comms.SendAsyncLazy(message, 60).State);
        _client.StopServer();
        _client.Await(() => News.Contains("disconnected"));
        // Without a connection the request fails as it is made, and the error can be read without
        // running a frame.
        Assert.StartsWith("Message Send Failed:", _client.Comms.SendAsync(message).Error!.Message);
    }

    /// <summary>
    /// Stores the client in the field and also returns it, so that a test can go straight on with
    /// LogIn.
    /// </summary>
    private ConnectedClient Open(string? insteadOfLogin = null) => _client = new(Impatient, insteadOfLogin);
}
