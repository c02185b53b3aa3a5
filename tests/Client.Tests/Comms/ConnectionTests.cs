namespace Kestrune.Client.Tests;

public sealed class ConnectionTests : IDisposable
{
    private static readonly ConnectionParams Impatient = new()
    {
        noResponseTimeout = 4,
        noResponseTimeoutRandomAddition = 0,
        reconnect = new() { maxReconnectAttempts = 4, reconnectMaxDelaySeconds = 2 },
    };

    private readonly ConnectedClient _client = new(Impatient);
    private readonly List<string> _news = [];

    public ConnectionTests()
    {
        _client.Comms.onConnected += () => _news.Add("connected");
        _client.Comms.onDisconnected += () => _news.Add("disconnected");
        _client.Comms.onShutdown += () => _news.Add($"over: {_client.Comms.terminationReason}");
    }

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_player_logs_in_and_finds_rooms_with_tables()
    {
        _client.LogIn();
        Assert.True(Bg.M.player.userLogedIn);
        Assert.True(Bg.M.player.balance > 0);
        Assert.All(Bg.M.lobby.rooms, room => Assert.Equal(3, room.tables.Count));
        Assert.Contains(Bg.M.lobby.rooms[0].tables, table => table.IsTableActive());
        Assert.Empty(_client.Log.Errors);
        Assert.DoesNotContain(_client.Log.All, line => line.Contains(Bg.M.player.token));
        Assert.DoesNotContain(_client.Log.All, line => line.Contains(Bg.M.device.deviceId));
    }

    [Fact]
    public void A_server_that_is_down_is_tried_so_many_times_with_growing_waits()
    {
        _client.StopServer();
        _client.Comms.BeginConnect();
        _client.Await(() => _news.Count > 0);
        _client.Live(5);
        Assert.Equal(["over: MaxReconnectAttempts"], _news);
        Assert.Equal(4, _client.Log.All.Count(line => line.StartsWith("COMMS Connecting to host")));
        Assert.False(_client.Comms.Send(BgMessages.CreateEcho("")));
    }

    [Fact]
    public void A_restarted_server_is_found_again_and_knows_the_player()
    {
        _client.LogIn();
        var (id, balance) = (Bg.M.player.user_id, Bg.M.player.balance);
        _client.StopServer();
        _client.Await(() =>
            _client.Comms.state == CommsController.State.Disconnected || _news.Contains("disconnected")
        );
        _client.StartServer();
        _client.Await(() => _client.Comms.state == CommsController.State.Connected && Bg.M.player.userLogedIn);
        Assert.Equal(["connected", "disconnected", "connected"], _news);
        Assert.Equal((id, balance), (Bg.M.player.user_id, Bg.M.player.balance));
    }

    [Fact]
    public void A_login_without_an_answer_is_tried_anew()
    {
        _client.Server.Mischief.Instead["L1"] = "silent";
        _client.Connect();
        var login = Bg.C.lobby.LoginRequest(true);
        _client.Await(() => _news.Count == 3);
        _client.Server.Mischief.Stop();
        _client.Await(() => login.State == PromiseState.Resolved);
        Assert.True(Bg.M.player.userLogedIn);
    }

    [Theory]
    [InlineData("silent")]
    [InlineData("bad-values")]
    public void A_server_that_lets_nobody_in_is_left(string trick)
    {
        _client.Server.Mischief.Instead["L1"] = trick;
        _client.Connect();
        var login = Bg.C.lobby.LoginRequest(true);
        _client.Await(() => login.State == PromiseState.Rejected);
        Assert.Equal("over: MaxReconnectAttempts", _news[^1]);
        Assert.Equal(3, _client.Log.All.Count(line => line.StartsWith("SEND LoginCommand")));
    }

    [Theory]
    [InlineData("other-device", "over: UserConnectedFromOtherDevice")]
    [InlineData("maintenance", "over: Maintenance")]
    [InlineData("banned", "over: UserBanned")]
    [InlineData("country", "over: CountryBanned")]
    public void A_server_that_gives_a_reason_is_left_for_good(string trick, string expected)
    {
        _client.LogIn();
        _client.Server.Mischief.Play(trick);
        _client.Await(() => _news.Count > 1);
        _client.Live(3);
        Assert.Equal(["connected", expected], _news);
    }

    [Theory]
    [InlineData("rubbish")]
    [InlineData("unknown-code")]
    [InlineData("bad-values")]
    [InlineData("huge")]
    public void A_message_that_cant_be_handled_harms_no_other(string trick)
    {
        _client.LogIn();
        _client.Server.Mischief.Play(trick);
        var answer = _client.Comms.SendAsync(BgMessages.Create<UserStatisticCommand>());
        _client.Await(() => answer.State == PromiseState.Resolved);
        Assert.Equal(["connected"], _news);
        Assert.True(Bg.M.player.userLogedIn);
    }

    [Theory]
    [InlineData("drop")]
    [InlineData("reconnect")]
    [InlineData("nonsense")]
    [InlineData("half")]
    public void A_connection_that_is_lost_or_spoilt_is_made_anew(string trick)
    {
        _client.LogIn();
        _client.Server.Mischief.Instead["XX"] = "silent";
        _client.Server.Mischief.Play(trick);
        _client.Await(() => _news.Count > 1);
        _client.Server.Mischief.Stop();
        _client.Await(() => _news.Count > 2 && Bg.M.player.userLogedIn);
        Assert.Equal(["connected", "disconnected", "connected"], _news);
    }

    [Fact]
    public void A_server_that_falls_silent_counts_as_slow_and_then_as_lost()
    {
        _client.LogIn();
        Assert.Equal(3, Bg.M.comms.connectionMeterLevel);
        _client.Server.Mischief.Instead["XX"] = "silent";
        _client.Await(() => Bg.M.comms.isSlowConnection);
        Assert.Equal(1, Bg.M.comms.connectionMeterLevel);
        _client.Await(() => _news.Contains("disconnected"));
        _client.Server.Mischief.Stop();
        _client.Await(() => !Bg.M.comms.isSlowConnection && _news.Count == 3);
    }

    [Fact]
    public void A_connection_lost_in_the_background_comes_back_with_the_program()
    {
        _client.LogIn();
        _client.Stage.Scene.Pause(true);
        _client.Server.Mischief.Play("drop");
        _client.Await(() => _news.Contains("disconnected"));
        _client.Live(5);
        Assert.Equal(CommsController.State.Disconnected, _client.Comms.state);
        _client.Stage.Scene.Pause(false);
        _client.Comms.Resume();
        _client.Await(() => _news.Count == 3);
    }

    [Fact]
    public void Every_request_gets_one_answer()
    {
        _client.LogIn();
        var message = BgMessages.Create<UserStatisticCommand>();
        _client.Server.Mischief.Instead["LA"] = "silent";
        var late = _client.Comms.SendAsync(message);
        _client.Await(() => late.State == PromiseState.Rejected, 11);
        Assert.StartsWith("Promise Has Expired after:10", late.Error!.Message);

        Assert.Equal(PromiseState.Resolved, _client.Comms.SendAsyncLazy(message, 60).State);
        _client.StopServer();
        _client.Await(() => _news.Contains("disconnected"));
        Assert.StartsWith("Message Send Failed:", _client.Comms.SendAsync(message).Error!.Message);
    }
}
