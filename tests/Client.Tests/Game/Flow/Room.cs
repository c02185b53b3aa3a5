using System.Runtime.CompilerServices;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Game;

/// <summary>
/// A server that can go away and come back, and whole clients at its tables. Each has a clock of its own, and all of them
/// go on together, frame by frame.
/// </summary>
internal sealed class Room : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly List<Seat> _seats = [];
    private readonly ManualTime _serverTime = new();
    private readonly Scene[] _scenes;
    private readonly ServerOptions _options;

    /// <param name="pace">How quick the server's own opponents are.</param>
    /// <param name="persons">How many clients come in.</param>
    /// <param name="experience">What they begin with, for the features that open with the levels.</param>
    /// <param name="newcomers">How the server teaches them.</param>
    /// <param name="luck">Decides what the features draw; the same each time.</param>
    public Room(Pace pace, int persons = 1, double experience = 0, Teaching newcomers = Teaching.None, int luck = 5)
    {
        _options = new ServerOptions
        {
            DataFolder = Path.Combine(_folder, "server"),
            Debug = true,
            Seed = 5,
            Pace = pace,
            Experience = experience,
            Newcomers = newcomers,
            Luck = luck,
            Time = _serverTime,
            Port = Ports.Take(),
            HttpPort = Ports.Take(),
        };
        Server = Wait(() => GameServer.StartAsync(_options));
        for (var i = 0; i < persons; i++)
        {
            var client = new WholeClient(Path.Combine(_folder, $"client {i}"), Server);
            client.Await(() => Bg.V is { lobby.isDisplayed: true, splash: null }, 120);
            _seats.Add(new Seat(client));
            // The server's clock stood still meanwhile.
            var late = client.Stage.Time.GetUtcNow() - _serverTime.GetUtcNow();
            if (late > TimeSpan.Zero)
                _serverTime.Advance(late);
        }
        _scenes = [.. _seats.Select(seat => seat.Client.Stage.Scene)];
        // The first client has lived a while; from now on its clock and the server's show the same.
        _serverTime.Advance(_seats[0].Client.Stage.Time.GetUtcNow() - _serverTime.GetUtcNow());
    }

    public GameServer Server { get; private set; }

    /// <summary>How a client lives through a frame; whoever measures it does more.</summary>
    public Action<Headless> Frame { get; set; } = stage => stage.Run();

    public Seat First => _seats[0];

    public Seat Second => _seats[1];

    /// <summary>
    /// Lets everybody play until the condition holds, which is asked at each client. Nobody closes the result of his game.
    /// </summary>
    public void Play(
        Func<Seat, bool> until,
        double most = 3000,
        [CallerArgumentExpression(nameof(until))] string what = ""
    ) => Run(until, seat => seat.Act(), most, what);

    /// <summary>
    /// The same, but with one checker on each side after some turns of each game: whole games take long.
    /// </summary>
    public void PlayShortGame(Func<bool> until, [CallerArgumentExpression(nameof(until))] string what = "")
    {
        const int turns = 7;
        var shortened = 0L;
        while (!until())
        {
            Play(
                _ =>
                    until()
                    || Bg.M.game.gameId != shortened
                        && Bg.M.game.globalTurnsCount >= turns
                        && Bg.V.game?.buttons.Node.Descendant("rollButton")?.Get<Button>() is { IsUsable: true },
                what: what
            );
            if (until())
                return;
            shortened = Bg.M.game.gameId;
            BoardTester.SetBoard(QABoard.LastCheckers);
        }
    }

    /// <summary>Lets time pass without anybody doing anything.</summary>
    public void Await(
        Func<Seat, bool> until,
        double most = 120,
        [CallerArgumentExpression(nameof(until))] string what = ""
    ) => Run(until, _ => { }, most, what);

    public void Live(double seconds)
    {
        var time = _seats[0].Client.Stage.Time;
        var end = time.GetUtcNow().AddSeconds(seconds);
        Await(_ => time.GetUtcNow() >= end);
    }

    public void StopServer() => Wait(async () => await Server.DisposeAsync());

    public TimeProvider Time => _options.Time;

    /// <summary>Changes or reads what the server keeps; clients lose their connection meanwhile, and are back afterwards.</summary>
    public T Keep<T>(Func<Transaction, T> work)
    {
        var logins = _seats.ToDictionary(seat => seat, LoginsOf);
        StopServer();
        // One might be back before the other has missed the server.
        if (_seats.Count > 1)
            AwaitAll(_ => !Bg.C.comms.isConnected);
        T result;
        using (var store = Store.Open(_options.DataFolder, _options.Time))
            result = store.Do(work);
        StartServer();
        // A login takes away what the player has opened before it.
        AwaitAll(seat => Bg.M.player.logins != logins[seat]);
        return result;
    }

    /// <summary>The server is gone for a moment; everybody has lost it, and is back afterwards.</summary>
    public void RestartServer() => Keep(_ => true);

    /// <summary>The server comes back at the same address, with the same accounts and games.</summary>
    public void StartServer() => Server = Wait(() => GameServer.StartAsync(_options));

    public void Dispose()
    {
        foreach (var seat in _seats)
        {
            seat.Client.Stage.Scene.MakeCurrent();
            seat.Client.Dispose();
        }
        StopServer();
        Directory.Delete(_folder, recursive: true);
    }

    private static int LoginsOf(Seat seat)
    {
        seat.Client.Stage.Scene.MakeCurrent();
        return Bg.M.player.logins;
    }

    /// <summary>Lets time pass until the condition has held at each client.</summary>
    private void AwaitAll(Func<Seat, bool> until, [CallerArgumentExpression(nameof(until))] string what = "")
    {
        var done = new HashSet<Seat>();
        Await(seat => until(seat) && done.Add(seat) && done.Count == _seats.Count, what: what);
    }

    private void Run(Func<Seat, bool> until, Action<Seat> act, double most, string what)
    {
        // On a busy machine the clients' time runs ahead of the server's.
        var patience = Environment.TickCount64 + WholeClient.MostRealTime;
        for (var passed = 0.0; passed < most || Environment.TickCount64 < patience; passed += 1.0 / 60)
        {
            _serverTime.Advance(TimeSpan.FromSeconds(1.0 / 60));
            foreach (var seat in _seats)
            {
                seat.Client.Stage.Scene.MakeCurrent();
                act(seat);
                Frame(seat.Client.Stage);
                if (until(seat))
                    return;
            }
            RealTime.Pass(Server, _scenes);
        }
        _seats[0].Client.Stage.Scene.MakeCurrent();
        Assert.Fail(
            $"in vain: {what}\n{string.Join('\n', _seats.SelectMany(seat => seat.Client.Problems))}\n{_seats[0].Client.Log()}"
        );
    }

    // On another thread, since the test's own belongs to the scenes, which stand still meanwhile.
    private static void Wait(Func<Task> start) => Task.Run(start).GetAwaiter().GetResult();

    private static T Wait<T>(Func<Task<T>> start) => Task.Run(start).GetAwaiter().GetResult();
}
