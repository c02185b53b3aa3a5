/*
 * Runs whole clients against a real local server, from the start to the lobby and through failures
 * on the way. InitializeAsync starts a server on a new folder for each test, and WholeClient
 * connects to it and is driven by Await, which runs the client until a condition holds. Server and
 * client mostly share _time, so that minutes can pass at once. Tests make trouble by stopping the
 * server, by its Mischief, by changed settings or by editing its store. Whoever starts another
 * server must put it into _server, since DisposeAsync closes the one that is there.
 */
using System.Collections.Concurrent;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests;

/// <summary>The whole client's way from its start to the lobby, and what can go wrong there or later.</summary>
public sealed class StartTests : IAsyncLifetime
{
    /// <summary>
    /// The server keeps its data in a folder "server" within this one, and the clients get the
    /// folder itself, so a second client or server in the same test finds what the first has left.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    /// <summary>
    /// The server writes its log here while the test's thread reads it, so the queue must bear both
    /// at once.
    /// </summary>
    private readonly ConcurrentQueue<string> _reports = [];
    private readonly ManualTime _time = new();
    private GameServer _server = null!;

    /// <summary>
    /// Runs before each test, and once more inside a test that has closed the server. It takes new
    /// ports each time, so a client created earlier wouldn't find the new server.
    /// </summary>
    public async ValueTask InitializeAsync() =>
        _server = await GameServer.StartAsync(
            new ServerOptions
            {
                DataFolder = Path.Combine(_folder, "server"),
                Debug = true,
                Time = _time,
                Log = _reports.Enqueue,
                Port = Ports.Take(),
                HttpPort = Ports.Take(),
            }
        );

    /// <summary>
    /// The server goes first, since it works in the folder that is deleted afterwards.
    /// </summary>
    public async ValueTask DisposeAsync()
    {
        await _server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void A_new_player_comes_in_and_is_known_the_next_time()
    {
        long id;
        using (var first = new WholeClient(_folder, _server, time: _time))
        {
            first.AwaitLobby();
            first.Await(() => Bg.V.splash == null);
            id = Bg.M.player.user_id;
            Assert.Equal(BgLang.English, Bg.M.text.lang);
            Assert.Empty(first.Problems);
        }
        // The first client is gone by now, as both would use the static Bg. The same folder lets
        // the second one in as the same player.
        using var second = new WholeClient(_folder, _server, time: _time);
        second.AwaitLobby();
        Assert.Equal(id, Bg.M.player.user_id);
        Assert.Empty(_reports);
    }

    [Fact]
    public void A_tester_who_begins_anew_finds_the_lobby_of_a_new_player()
    {
        using var client = new WholeClient(_folder, _server, time: _time);
        client.AwaitLobby();
        var id = Bg.M.player.user_id;
        // A room other than 0 is set so that the 0 awaited below shows a real reset.
        Bg.M.player.currentRoom = 1;
        GeneralTester.CreateNewUser();
        client.Await(() => Bg.M.player.user_id != id && Bg.M.player.currentRoom == 0);
        client.AwaitLobby();
        Assert.Empty(client.Problems);
    }

    /// <summary>A player whose account is damaged begins anew, and is told the reason once.</summary>
    [Fact]
    public void Who_finds_his_account_damaged_hears_of_it()
    {
        long id;
        using (var client = new WholeClient(_folder, _server, time: _time))
        {
            client.AwaitLobby();
            id = Bg.M.player.user_id;
        }
        // The store can be edited only after the server has let go of it. Task.Run keeps the
        // asynchronous work off the test's own context, so that waiting for it here can't hold it
        // up.
        Task.Run(() => _server.DisposeAsync().AsTask()).Wait();
        // A list with one word takes the place of the account, which the server then can't read as
        // one.
        using (var store = Store.Open(Path.Combine(_folder, "server"), _time))
            store.Do(work => work.Write("account", id, new[] { "damaged" }));
        Task.Run(() => InitializeAsync().AsTask()).Wait();
        using (var client = new WholeClient(_folder, _server, time: _time))
        {
            client.Await(() => Bg.C.popups.activePopup is LoginStatusPopup { isDisplayed: true });
            // The player keeps the id, although the account behind it begins anew.
            Assert.Equal(id, Bg.M.player.user_id);
            Assert.Contains(_reports, line => line.Contains($"account {id} is set aside"));
        }
        using (var client = new WholeClient(_folder, _server, time: _time))
        {
            client.AwaitLobby();
            // Three more seconds give the popup time to appear, if it were to come a second time.
            client.Stage.Run(3);
            Assert.IsNotType<LoginStatusPopup>(Bg.C.popups.activePopup);
        }
    }

    [Fact]
    public void Ids_and_tokens_that_let_a_player_in_are_in_no_log()
    {
        using var client = new WholeClient(_folder, _server, time: _time);
        client.AwaitLobby();
        // The number of logins is remembered, since the player is already logged in and only a
        // higher number shows that the new login is through.
        var logins = Bg.M.player.logins;
        MessageDeserializerTest.LogLogin();
        client.Await(() => Bg.M.player.logins > logins);
        client.Stage.Run(0.1);
        // The reply must be in the log, or else the missing secrets below would prove nothing.
        Assert.Contains($"Reply {{ userId = {Bg.M.player.user_id},", client.Log());
        var device = Bg.M.device;
        // Even a line that names the secrets outright must reach the log without them.
        Bg.Report($"{device.deviceId} and {Bg.M.player.token}");
        var log = client.Log();
        Assert.DoesNotContain("loginToken", log);
        string[] secrets = [device.deviceId, device.deviceId_v2, Bg.M.player.token, Bg.C.device.GetAndroidDeviceId()];
        // The length makes sure that there is a real value to look for, and a failure shows the
        // whole log.
        Assert.All(secrets, secret => Assert.True(secret.Length > 8 && !log.Contains(secret), log));
    }

    [Fact]
    public void What_fails_in_every_frame_is_reported_once()
    {
        using var client = new WholeClient(_folder, _server, time: _time);
        client.AwaitLobby();
        FrameHooks.onFrame += () => throw new IOException("again and again");
        client.Await(() => !_reports.IsEmpty);
        // The callback goes on failing in each frame, but no second report may reach the server
        // meanwhile.
        Assert.False(client.TryAwait(() => _reports.Count > 1, 1));
    }

    [Fact]
    public void Without_a_server_the_player_is_told_and_nothing_else_is_tried()
    {
        using var client = new WholeClient(_folder, server: null);
        client.Await(() => Bg.C.popups.activePopup is NoConnectionPopup);
        Assert.Empty(Bg.M.comms.serverInfo);
        Assert.Equal(CommsController.State.Disconnected, Bg.C.comms.state);
        // The start must have stopped before this step, which needs a connection.
        Assert.DoesNotContain("BgInit IMS Init", client.Log());

        // Hardly any texts are loaded, but the player can report the problem, and reads what has become of the report.
        BgErrorController.ShowSendLogView(Bg.V.splash!.Node);
        client.Await(() => Bg.V.splash.Node.Find<SendLogView>() is { isAddedToHierarchy: true });
        var view = Bg.V.splash.Node.Find<SendLogView>()!.Node;
        var hint = view.Descendant("hint")!.Get<TextField>()!;
        Assert.Equal("A few words help us fix it.", hint.text);
        view.Descendant("sendBtn")!.Get<Button>()!.Click();
        // With no server the report can't be delivered, and the hint changes to say so.
        client.Await(() => hint.text == "Please try again later");
    }

    /// <summary>A player in France is also asked for their consent before the connection.</summary>
    [Theory]
    [InlineData("GR")]
    [InlineData("FR")]
    public void A_server_that_comes_late_is_found(string country)
    {
        // The ports are noted before the server closes, because the client's settings lead there
        // and the later server must listen on the same ones.
        var (port, http) = (_server.Port, _server.HttpPort);
        Task.Run(async () => await _server.DisposeAsync()).Wait();
        using var client = new WholeClient(_folder, _server, ReportElsewhere);
        // The country is set before the first frame runs, so that the start already goes by it.
        Bg.M.player.country = country;
        client.Await(() => Bg.C.popups.activePopup is NoConnectionPopup);
        client.Stage.Run(1);
        var options = new ServerOptions
        {
            DataFolder = Path.Combine(_folder, "server"),
            Port = port,
            HttpPort = http,
        };
        _server = Task.Run(() => GameServer.StartAsync(options)).Result;
        client.Stage.Run(0.5);
        // The button asks for another attempt, now that a server listens on the old ports.
        Bg.C.popups.activePopup!.Node.Descendant("button")!.Get<Button>()!.Click();
        if (country == "FR")
        {
            client.Await(() => Bg.C.popups.activePopup is MessagePopup);
            // In France the question for consent comes between the click and the connection, and
            // the start waits until it is closed.
            Bg.C.popups.activePopup!.OnCloseClick();
        }
        client.AwaitLobby();
        client.Await(() => Bg.C.popups.activePopup is not NoConnectionPopup);
    }

    [Theory]
    [InlineData("L1")]
    [InlineData("L3")]
    public void A_server_that_cant_work_says_so_and_is_asked_again_when_the_player_has_helped_it(string request)
    {
        // The server answers this one request with a failure: L1 or L3, the latter being the
        // request for the rooms.
        _server.Mischief.Instead[request] = "broken";
        using var client = new WholeClient(_folder, _server);
        client.Await(() => Bg.C.popups.activePopup is ErrorPopup);
        client.Stage.Run(5);
        // After five seconds the popup must still be there, neither closed nor replaced by itself.
        Assert.IsType<ErrorPopup>(Bg.C.popups.activePopup);
        // The server has to work again before the click, which sends the client on its way once
        // more.
        _server.Mischief.Stop();
        Bg.C.popups.activePopup!.Node.Descendant("supportBtn")!.Get<Button>()!.Click();
        client.AwaitLobby();
    }

    [Fact]
    public void Rooms_that_dont_come_are_asked_for_again()
    {
        _server.Mischief.Instead["L3"] = "silent";
        using var client = new WholeClient(_folder, _server, time: _time);
        // The login succeeds, so only the rooms are missing when the lobby fails to come.
        client.Await(() => Bg.M.player.userLogedIn);
        client.Stage.Run(5);
        Assert.Null(Bg.V.lobby);
        _server.Mischief.Stop();
        // Nobody clicks anything here: the client must repeat the request by itself.
        client.AwaitLobby();
    }

    [Fact]
    public void A_document_that_is_no_configuration_ends_the_start_with_a_word_and_a_report()
    {
        // This address leads to a document with texts instead of the configuration.
        using var client = new WholeClient(
            _folder,
            _server,
            settings =>
                settings.Replace(
                    "\"xmlConfig\": \"{server}\"",
                    "\"xmlConfig\": \"{server}app_assets/lang/1/textmap_en.xml?\""
                ),
            _time
        );
        // The report must arrive although the start has failed, so reporting can't depend on the
        // configuration that is missing.
        client.Await(() => _reports.Any(report => report.Contains("Unexpected Bg InitError")));
        client.Await(() => Bg.C.popups.activePopup is ErrorPopup);
        // The server's texts weren't loaded yet, so the popup must have its own.
        var popup = Bg.C.popups.activePopup!.Node;
        // A text with a space has at least two words, so an empty field would be noticed.
        Assert.All(popup.FindAll<TextField>(), field => Assert.Contains(' ', field.text));
        Assert.Null(Bg.V.lobby);
    }

    [Fact]
    public void Without_its_texts_the_client_speaks_the_english_that_it_brought()
    {
        using var client = new WholeClient(
            _folder,
            _server,
            settings =>
                settings.Replace("\"remoteAssets\": \"{server}\"", "\"remoteAssets\": \"{server}nothing-here/\""),
            _time
        );
        client.AwaitLobby();
        // This text comes from the English that the client brought, as the address for remote
        // assets leads nowhere.
        Assert.Equal("ROLL", Bg.M.text.GetText("game roll button"));
        client.Await(() => _reports.Any(report => report.Contains("failed to load and/or process lang:English")));
    }

    [Theory]
    [InlineData("FR", true)]
    [InlineData("GR", false)]
    public void Only_players_in_France_are_asked_before_anything_leaves_their_machine(string country, bool isAsked)
    {
        using var client = new WholeClient(_folder, _server, ReportElsewhere, _time);
        // As if the player's machine were set up for this country, wherever the server is.
        Bg.M.player.country = country;
        if (isAsked)
        {
            client.Await(() => Bg.C.popups.activePopup is MessagePopup);
            client.Stage.Run(1);
            // A second with the question open must not bring a connection, which has to wait for
            // the answer.
            Assert.Equal(CommsController.State.Disconnected, Bg.C.comms.state);
            Bg.C.popups.activePopup!.OnCloseClick();
        }
        client.AwaitLobby();
        // In France the question is answered by closing it, which gives no leave to report: (true,
        // false). Elsewhere nothing is asked and reports are allowed: (false, true).
        Assert.Equal((isAsked, !isAsked), (Bg.C.sourcePoint.isAnswered, Bg.C.sourcePoint.mayReport));
        // Logging in must not replace the country by one that the server found.
        Assert.Equal(country, Bg.M.player.country);
    }

    /// <summary>Changes the settings as if the server were on another machine.</summary>
    private static string ReportElsewhere(string settings) =>
        settings.Replace("\"{server}errors\"", "\"http://192.0.2.1/errors\"");

    [Fact]
    public void A_lost_connection_is_told_after_a_moment_and_forgotten_when_it_is_back()
    {
        using var client = new WholeClient(_folder, _server, time: _time);
        client.AwaitLobby();
        var losses = 0;
        Bg.C.onDisconnected += () => losses++;
        // The next server must take the same ports, or the client couldn't return by itself.
        var (port, http) = (_server.Port, _server.HttpPort);
        Task.Run(async () => await _server.DisposeAsync()).Wait();
        client.Await(() => Bg.C.popups.activePopup is DisconnectPopup);
        Assert.False(Bg.M.player.userLogedIn);
        // The player was in no game, so the popup mustn't speak of one.
        Assert.DoesNotContain("game", Bg.C.popups.activePopup!.Node.Descendant("text")!.Get<Label>()!.Text);

        // Meanwhile, the player chooses another picture on another machine.
        var picture = Bg.M.player.profilePicture;
        // The picture is changed in the store while no server runs, and the store is closed again
        // before the next one opens it.
        using (var store = Store.Open(Path.Combine(_folder, "server"), _time))
            store.Do(work =>
                LocalServer.Accounts.Change(work, Bg.M.player.user_id, player => player.Avatar = "a9.png")
            );
        var options = new ServerOptions
        {
            DataFolder = Path.Combine(_folder, "server"),
            Port = port,
            HttpPort = http,
            Time = _time,
        };
        _server = Task.Run(() => GameServer.StartAsync(options)).Result;
        // No click is needed: the client connects again by itself and takes the popup away.
        client.Await(() => Bg.M.player.userLogedIn && Bg.C.popups.activePopup == null);
        // The new picture shows that the player's data were fetched anew after the loss.
        client.Await(() => Bg.M.player.profilePicture is { } shown && shown != picture);
        // Repeated attempts to connect must not count as further losses.
        Assert.Equal(1, losses);
    }

    /// <summary>On a server with other people, the game goes on while its window is minimised.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_long_absence_the_lobby_is_as_new(bool goesOn)
    {
        using var client = new WholeClient(_folder, _server, time: _time);
        client.AwaitLobby();
        // This popup is open during the absence, and must be gone when the lobby comes back.
        Bg.C.popups.DisplayPopup(MaintenancePopup.Create(), PopupDisplayMode.ShowAndRemove);
        client.Stage.Run(1);
        var refreshed = 0;
        Bg.C.ims.OnEventTriggered(BgIMSConsts.TRIGGER_LOGIN, _ => refreshed++);

        Minimise(true);
        client.Stage.Time.Advance(TimeSpan.FromMinutes(20));
        Minimise(false);
        // The login trigger must have come exactly once; a second one would keep this from being
        // met.
        client.Await(() => refreshed == 1 && Bg.M.player.userLogedIn && !Bg.V.preloader.gameobject.Active);
        Assert.Null(Bg.C.popups.activePopup);
        Assert.True(Bg.V.lobby!.isDisplayed);
        Assert.Empty(client.Problems);

        // Either only the window is minimised and the game goes on, or the scene is paused as a
        // whole.
        void Minimise(bool isMinimised)
        {
            if (goesOn)
                client.Stage.Scene.IsMinimised = isMinimised;
            else
                client.Stage.Scene.Pause(isMinimised);
        }
    }

    [Fact]
    public void What_was_answered_while_the_program_was_minimised_has_not_failed()
    {
        using var client = new WholeClient(_folder, _server, time: _time);
        client.AwaitLobby();
        // The request is sent before the pause, so its answer arrives while the client runs no
        // frames.
        var answer = Bg.C.comms.SendAsync(BgMessages.Create<UserStatisticCommand>());
        client.Stage.Scene.Pause(true);
        // The request and its answer need real time to travel, and more of it on a busy machine.
        for (var i = 0; i < 50; i++)
            RealTime.Pass(_server, client.Stage.Scene);
        // The minute passes only after the answer has had time to arrive. On return, the client
        // must take the waiting answer before it holds the time against the request.
        _time.Advance(TimeSpan.FromMinutes(1));
        client.Stage.Scene.Pause(false);
        client.Stage.Run();
        Assert.Equal(PromiseState.Resolved, answer.State);
    }

    [Fact]
    public void The_last_popup_says_why_the_connection_has_ended_and_stays_until_the_player_comes_back()
    {
        using var client = new WholeClient(_folder, _server, time: _time);
        client.AwaitLobby();
        // Some popups open another one when they close, which must not take the last popup's place.
        var wheel = MessagePopup.Create("a wheel");
        // Closing the wheel adds another popup at the very moment when the last one is to appear.
        wheel.OnClosed(() => Bg.C.popups.AddPopUp(MessagePopup.Create("another turn"), fifo: true));
        Bg.C.popups.ShowPopup(wheel, removeCurrent: true, fifo: true);
        _server.Mischief.Play("other-device");
        client.Await(() => Bg.C.popups.activePopup is OtherDeviceConnectedPopup);
        // Even a popup that asks to remove the current one must not displace the last one.
        Bg.C.popups.ShowPopup(NoConnectionPopup.Create(), removeCurrent: true, fifo: false);
        client.Stage.Run(1);
        var last = Assert.IsType<OtherDeviceConnectedPopup>(Bg.C.popups.activePopup);

        // Only the player's click ends the state, and leads back to the lobby with a new login.
        last.Node.Descendant("button")!.Get<Button>()!.Click();
        client.Await(() => Bg.M.player.userLogedIn && Bg.C.popups.activePopup == null && Bg.V.lobby!.isDisplayed);
    }

    [Fact]
    public void Whoever_was_idle_for_too_long_can_come_back()
    {
        using var client = new WholeClient(_folder, _server, time: _time);
        client.AwaitLobby();
        Bg.C.comms.ShutDown(CommsController.TerminationReason.Inactivity);
        // The popup must be ready to take a click, as it can be active before that.
        client.Await(() => Bg.C.popups.activePopup is InactivityPopup { Node.Hittable: true });
        Bg.C.popups.activePopup!.Node.Descendant("button")!.Get<Button>()!.Click();
        client.Await(() => Bg.M.player.userLogedIn && Bg.C.popups.activePopup == null && Bg.V.lobby!.isDisplayed);
    }
}
