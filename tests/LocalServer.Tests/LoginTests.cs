/*
 * Covers the way into the server: new and known devices, limits on new players, names, broken
 * requests and connections that replace each other. Some tests talk to the shared server over the
 * network through Player. The others build the login with OpenDoor on a store in memory and run L1
 * directly on a Session, which lets them choose the clock, the house a client comes from and the
 * features that take part. In those, the messages a client would get are gathered by the session's
 * callback.
 */
using System.Net;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Tests;

/// <summary>Tests how players log in, on new and on known devices, and what is refused.</summary>
public sealed class LoginTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    /// <summary>
    /// It is read anew at each use, because after Restart the fixture may hold another server with
    /// another port.
    /// </summary>
    private GameServer Server => fixture.Server;

    [Fact]
    public async Task A_new_device_gets_a_player_who_outlives_the_server()
    {
        using var first = new Player(Server.Port);
        var login = await first.Ask("L1", "new device", 2);
        Assert.StartsWith("Guest", login.GetString(1));
        Assert.Equal(2000, login.GetLong(3));
        Assert.Equal([1, 0, 40], login.GetComp(5).ToIntList());
        Assert.True(login.GetBool(10));
        Assert.Equal(1, login.GetInt(30));
        Assert.Equal(39, login.Count);
        Assert.Equal(0, (await first.Ask("L4", "Ines", "a5.png")).GetInt(0));

        await fixture.Restart();
        using var second = new Player(Server.Port);
        var again = await second.Ask("L1", "new device", 2);
        Assert.Equal(login.GetLong(0), again.GetLong(0));
        // Position 10 is true at the first login of a device and false now, while the id, the name
        // and the picture have survived the restart.
        Assert.Equal(("Ines", "a5.png", false), (again.GetString(1), again.GetString(21), again.GetBool(10)));
        Assert.NotEqual(login.GetString(2), again.GetString(2));
    }

    /// <summary>One of two features fails at the login. The player still gets what the other one gives.</summary>
    [Fact]
    public void A_feature_that_fails_keeps_nobody_out()
    {
        var (heard, failures) = (new List<string>(), new List<string>());
        var (accounts, login, commands) = OpenDoor(
            TimeProvider.System,
            failures,
            new Greeter("F1", fails: true),
            new Greeter("F2", fails: false)
        );
        // F1 sends its message before it fails, yet the client hears just L1 and F2, so what a
        // failing feature has sent is held back.
        commands.Execute(new Session(message => heard.Add(message.Code)), QuillmarMessages.Create("L1", "old device"));
        Assert.Equal(["L1", "F2"], heard);
        // F1 fails twice, once in PayOwed and once in OnLogin. The coin it gave is undone with its
        // failure, so the purse has grown by F2's coin alone.
        Assert.Equal(2, failures.Count);
        Assert.Equal(login.Purse + 1, accounts.Get(accounts.SignIn("old device", 0).Id).Coins);
    }

    [Fact]
    public void A_house_brings_so_many_new_players_in_an_hour_and_this_machine_any_number()
    {
        var time = new FakeTimeProvider();
        var (_, _, commands) = OpenDoor(time, []);
        var house = House.Of(IPAddress.Parse("2001:db8:0:7::1"));

        // Devices 0 to 29 get in, and 30 to 39 are refused. Device 0 already has a player, so it
        // may enter even when the house has used up its 30.
        Assert.Equal(30, Enumerable.Range(0, 40).Count(i => Enter($"device {i}", house)));
        Assert.True(Enter("device 0", house));
        // Both IPv6 addresses share their first 64 bits and count as one house, whereas the IPv4
        // address has an allowance of its own.
        Assert.False(Enter("a neighbour in the next room", House.Of(IPAddress.Parse("2001:db8:0:7::2"))));
        Assert.True(Enter("somebody elsewhere", House.Of(IPAddress.Parse("203.0.113.7"))));
        // The loopback address, here in its IPv6 form, gives an empty house, and for that there is
        // no limit: all 40 windows get in.
        Assert.Equal("", House.Of(IPAddress.Parse("::ffff:127.0.0.1")));
        Assert.True(Enumerable.Range(0, 40).All(i => Enter($"window {i}", "")));
        time.Advance(TimeSpan.FromHours(1));
        Assert.True(Enter("device 39", house));

        // The last message decides. No other feature takes part, so nothing follows L1 that could
        // replace it.
        bool Enter(string device, string from)
        {
            var answer = "";
            var session = new Session(message => answer = message.Code) { House = from };
            commands.Execute(session, QuillmarMessages.Create("L1", device));
            return answer == "L1";
        }
    }

    /// <summary>The server handles the login of a closed connection only after that of the newer connection.</summary>
    [Fact]
    public void The_login_of_a_client_that_has_hung_up_ends_no_newer_connection()
    {
        var heard = new List<string>();
        var (_, _, commands) = OpenDoor(TimeProvider.System, []);
        var login = QuillmarMessages.Create("L1", "impatient device");
        commands.Execute(new Session(message => heard.Add(message.Code)), login);
        // The token is already canceled, so this login must be dropped. If it were carried out,
        // the first session would hear L7, as it does when a second connection takes over.
        commands.Execute(new Session(_ => { }) { HungUp = new(canceled: true) }, login);
        Assert.Equal(["L1"], heard);
    }

    [Theory]
    [InlineData(999_999, "L1", "LF")]
    [InlineData(1_000_000, "L1")]
    public void Who_starts_an_older_version_hears_of_this_one(int version, params string[] answers)
    {
        var (_, _, commands) = OpenDoor(TimeProvider.System, []);
        var (heard, token) = LogIn("");
        Assert.Equal(answers, heard);
        // After the machine has slept, the program logs in on a new connection, and reports no loss.
        Assert.Equal(["L1"], LogIn(token).Heard);

        (List<string> Heard, string Token) LogIn(string token)
        {
            // Each login has its own list, so a message to the session that it replaces isn't
            // counted. The token is read after the login has run.
            var heard = new List<string>();
            var session = new Session(message => heard.Add(message.Code));
            commands.Execute(session, QuillmarMessages.Create("L1", "old program", 2, version, "", "", token));
            return (heard, session.Token);
        }
    }

    /// <summary>
    /// Execute has finished the login when it returns, so tests can check the results at once.
    /// Failures of the login and of the command table go to the same list.
    /// </summary>
    private static (Accounts, Login, CommandTable) OpenDoor(
        TimeProvider time,
        List<string> failures,
        params Capability[] others
    )
    {
        var store = Store.InMemory();
        var accounts = new Accounts(store, time);
        var login = new Login(store, accounts, Tables.Load(), new Sessions(), time, others, failures.Add);
        var commands = new CommandTable(failures.Add);
        commands.Add(login);
        return (accounts, login, commands);
    }

    [Fact]
    public async Task A_second_connection_takes_the_place_of_the_first()
    {
        using var first = await Player.LogIn(Server, "shared device");
        using var second = await Player.LogIn(Server, "shared device");
        Assert.Equal(0, (await first.Receive("L7")).GetInt(0));
        // Null means that the server has closed the connection after its farewell, while the
        // second one still gets its echo.
        Assert.Null(await first.Receive());
        Assert.Equal("XX", (await second.Ask("XX")).Code);
    }

    [Theory]
    [InlineData("L3", "E5")]
    [InlineData("ZZ", "E4")]
    [InlineData("L1", "E3")]
    public async Task Requests_out_of_order_are_refused(string code, string error)
    {
        using var player = new Player(Server.Port);
        player.Send(code);
        Assert.Equal(error, (await player.Receive())!.Code);
        // A refused request doesn't end the connection: the echo still works without a login.
        Assert.Equal("XX", (await player.Ask("XX")).Code);
    }

    [Theory]
    [InlineData("0003583F3F", "E2")]
    [InlineData("0000", "E2")]
    [InlineData("474554202F", null)]
    public async Task Rubbish_is_an_error_and_nonsense_ends_the_connection(string hex, string? answer)
    {
        using var player = new Player(Server.Port);
        player.SendBytes(Convert.FromHexString(hex));
        // Without an answer, null shows that the connection was closed.
        Assert.Equal(answer, (await player.Receive())?.Code);
    }

    /// <summary>
    /// 0 accepts a name. A bad word counts where it stands by itself, as in "_Idiot_7", but not
    /// inside a longer one, as in "Yoshito". Invisible and direction-changing characters are
    /// refused, while an emoji with a plain space is fine.
    /// </summary>
    [Theory]
    [InlineData("", 1)]
    [InlineData("a\tb", 1)]
    [InlineData("ElevenChars", 1)]
    [InlineData("Zoë", 0)]
    [InlineData("_Idiot_7", 2)]
    [InlineData("Yoshito", 0)]
    [InlineData("\u200B", 1)]
    [InlineData("\u3164\u3164", 1)]
    [InlineData("Ann\u202E", 1)]
    [InlineData("A\u00A0B", 1)]
    [InlineData("😀 Ann", 0)]
    [InlineData("Pl2024", 1)]
    [InlineData("Pl4y3r", 0)]
    public async Task Names_are_checked(string name, int status)
    {
        using var player = await Player.LogIn(Server, "renamed device");
        Assert.Equal(status, (await player.Ask("L4", name, "a3.png")).GetInt(0));
    }

    [Fact]
    public async Task With_a_refused_name_the_picture_stays_as_it_was()
    {
        using var player = await Player.LogIn(Server, "pictured device");
        Assert.Equal(0, (await player.Ask("L4", "Ines", "a5.png")).GetInt(0));
        // Name and picture come in one request, so a name of 11 characters has to hold back the
        // picture, too. The second login reads what was really stored.
        Assert.Equal(1, (await player.Ask("L4", "ElevenChars", "a7.png")).GetInt(0));
        using var again = new Player(Server.Port);
        var login = await again.Ask("L1", "pictured device", 2);
        Assert.Equal(("Ines", "a5.png"), (login.GetString(1), login.GetString(21)));
    }

    [Fact]
    public async Task Who_never_reads_is_cut_off()
    {
        using var player = new Player(Server.Port);
        var loud = new string('x', 15_000);
        // The echoes of up to 75 million characters pile up unread until the server hangs up and
        // Send fails. Send may block, so it runs apart; a server that merely stalled would end in
        // a timeout, which is no IOException.
        await Assert.ThrowsAnyAsync<IOException>(() =>
            Task.Run(() =>
                {
                    for (var i = 0; i < 5000; i++)
                        player.Send("XX", loud);
                })
                .WaitAsync(Player.Timeout, TestContext.Current.CancellationToken)
        );
    }

    [Fact]
    public async Task Many_play_at_once()
    {
        var players = await Task.WhenAll(Enumerable.Range(0, 50).Select(i => Player.LogIn(Server, $"crowd {i}")));
        // All 50 requests are under way together, and a mixed-up or lost echo would show here.
        var echoes = await Task.WhenAll(players.Select(player => player.Ask("XX", "hello")));
        Assert.All(echoes, echo => Assert.Equal("hello", echo.GetString(0)));
        foreach (var player in players)
            player.Dispose();
    }

    /// <summary>A feature that gives each player a coin and a message at the login, or fails.</summary>
    private sealed class Greeter(string code, bool fails) : Capability
    {
        public override void Register(CommandTable commands) { }

        public override void PayOwed(Transaction work, long player)
        {
            // The coin is given before the failure, as is the message in OnLogin, so the test can
            // tell whether both are taken back.
            Accounts.Change(work, player, account => account.Coins++);
            Fail();
        }

        public override void OnLogin(Session session)
        {
            session.Send(code);
            Fail();
        }

        private void Fail()
        {
            if (fails)
                throw new IndexOutOfRangeException();
        }
    }
}
