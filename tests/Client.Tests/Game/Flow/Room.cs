using System.Runtime.CompilerServices;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Game;

/// <summary>
/// A server that can go away and come back, with whole clients at its tables. Each has a clock of its own, and all clocks advance
/// together, frame by frame.
/// </summary>
internal sealed class Room : IDisposable
{
    /// <summary>The seconds by which time moves on while all windows are minimised, since there are no frames then.</summary>
    private const double LongStep = 0.25;

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly List<Seat> _seats = [];
    private readonly ManualTime _serverTime;
    private readonly ServerOptions _options;

    /// <param name="pace">How long things around a game take, such as the search for a player and the thinking of opponents.</param>
    /// <param name="persons">The number of clients.</param>
    /// <param name="experience">The experience with which new players begin, for features that open at higher levels.</param>
    /// <param name="newcomers">Which tutorial the server gives to new players.</param>
    /// <param name="luck">The seed for everything that the features draw by chance.</param>
    /// <param name="purse">The least coins with which new players begin.</param>
    /// <param name="start">The time at which the clocks begin; null for noon on the first day of a year.</param>
    public Room(
        Pace pace,
        int persons = 1,
        double experience = 0,
        Teaching newcomers = Teaching.None,
        int luck = 5,
        long purse = 0,
        DateTimeOffset? start = null
    )
    {
        _serverTime = new(start);
        _options = new ServerOptions
        {
            DataFolder = Path.Combine(_folder, "server"),
            Debug = true,
            Seed = 5,
            Pace = pace,
            Experience = experience,
            Newcomers = newcomers,
            Luck = luck,
            Purse = purse,
            Time = _serverTime,
            Port = Ports.Take(),
            HttpPort = Ports.Take(),
        };
        Server = Wait(() => GameServer.StartAsync(_options));
        IsAlone = persons == 1;
        for (var i = 0; i < persons; i++)
        {
            var client = Open(i, new ManualTime(start));
            client.Await(() => Bg.V is { lobby.isDisplayed: true, splash: null }, 120);
            _seats.Add(new Seat(client));
            // The server's clock stood still while this client started.
            var late = client.Stage.Time.GetUtcNow() - _serverTime.GetUtcNow();
            if (late > TimeSpan.Zero)
                _serverTime.Advance(late);
        }
        // The first client's clock is ahead, since it started first. From now on it and the server's show the same.
        _serverTime.Advance(_seats[0].Client.Stage.Time.GetUtcNow() - _serverTime.GetUtcNow());
    }

    public GameServer Server { get; private set; }

    /// <summary>Runs one frame of a client. Tests that measure frames replace it.</summary>
    public Action<Headless> Frame { get; set; } = stage => stage.Run();

    /// <summary>Whether there is only one client, so that its player meets nobody but the server's own opponents.</summary>
    public bool IsAlone { get; }

    public Seat First => _seats[0];

    public Seat Second => _seats[1];

    /// <summary>
    /// Lets everybody play until the condition holds. It is checked at each client in turn. Results of games stay open.
    /// </summary>
    public void Play(
        Func<Seat, bool> until,
        double most = 3000,
        [CallerArgumentExpression(nameof(until))] string what = ""
    ) => Run(until, seat => seat.Act(), most, what);

    /// <summary>
    /// Plays like <see cref="Play"/>, but leaves each side only one checker after some turns of each game, since whole games take
    /// long.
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

    /// <summary>Lets time pass until the condition holds, while nobody plays.</summary>
    public void Await(
        Func<Seat, bool> until,
        double most = 120,
        [CallerArgumentExpression(nameof(until))] string what = ""
    ) => Run(until, _ => { }, most, what);

    public void Live(double seconds)
    {
        var time = _seats[0].Client.Stage.Time;
        var end = time.GetUtcNow().AddSeconds(seconds);
        Await(_ => time.GetUtcNow() >= end, most: seconds + 1);
    }

    public void StopServer() => Wait(async () => await Server.DisposeAsync());

    /// <summary>Closes the first player's program and starts it again. If the player is alone, the server ends with it.</summary>
    /// <param name="meanwhile">What happens while the program is closed.</param>
    public void ReopenProgram(Action? meanwhile = null)
    {
        var old = First.Client;
        old.Stage.Scene.MakeCurrent();
        // On a busy machine, the server may not yet have heard what the player did a second ago, which took no real time.
        Thread.Sleep(100);
        old.Dispose();
        meanwhile?.Invoke();
        if (IsAlone)
        {
            StopServer();
            StartServer();
        }
        _seats[0] = new Seat(Open(0, old.Stage.Time));
    }

    /// <summary>Minimises the first player's window for some seconds.</summary>
    public void Minimise(double seconds)
    {
        var scene = First.Client.Stage.Scene;
        scene.IsWatched = false;
        scene.Pause(true);
        Live(seconds);
        scene.IsWatched = true;
        scene.Pause(false);
    }

    /// <summary>Breaks all connections. The players are logged in again only after some time, in which games go on.</summary>
    public void LoseConnection(int seconds)
    {
        var logins = Bg.M.player.logins;
        Server.Mischief.Play("drop");
        for (var second = 0; second < seconds; second++)
        {
            foreach (var clock in _seats.Select(seat => seat.Client.Stage.Time).Append(_serverTime))
                clock.Advance(TimeSpan.FromSeconds(1));
            RealTime.Pass(Server);
        }
        Await(_ => Bg.M.player.logins != logins);
        Live(2);
    }

    /// <summary>Lets the machine sleep on which the server and the only client run. Only the time of day goes on then.</summary>
    public void Sleep(TimeSpan time)
    {
        First.Client.Stage.Time.Slept += time;
        _serverTime.Slept += time;
        // As the window does when it notices.
        First.Client.Stage.Scene.Pause(true);
        First.Client.Stage.Scene.Pause(false);
    }

    public TimeProvider Time => _options.Time;

    /// <summary>
    /// Changes or reads what the server has stored. All clients lose their connection meanwhile, and are logged in again
    /// afterwards.
    /// </summary>
    public T Keep<T>(Func<Transaction, T> work)
    {
        var logins = _seats.ToDictionary(seat => seat, LoginsOf);
        StopServer();
        // Otherwise one client might be back before another has noticed that the server is gone.
        if (_seats.Count > 1)
            AwaitAll(_ => !Bg.C.comms.isConnected);
        T result;
        using (var store = Store.Open(_options.DataFolder, _options.Time))
            result = store.Do(work);
        StartServer();
        // A login closes what the player has opened before it, so all clients must have logged in again.
        AwaitAll(seat => Bg.M.player.logins != logins[seat]);
        return result;
    }

    /// <summary>Stops and starts the server. All clients lose their connection, and are logged in again afterwards.</summary>
    public void RestartServer() => Keep(_ => true);

    /// <summary>Starts the server again, at the same address and with the same accounts and games.</summary>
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

    private WholeClient Open(int index, ManualTime? time = null)
    {
        var client = new WholeClient(Path.Combine(_folder, $"client {index}"), Server, time: time);
        // The server runs in the first player's program.
        if (index == 0)
            client.Stage.Scene.Watched += isWatched => Server.PauseClocks(!isWatched);
        return client;
    }

    private static int LoginsOf(Seat seat)
    {
        seat.Client.Stage.Scene.MakeCurrent();
        return Bg.M.player.logins;
    }

    /// <summary>Lets time pass until the condition has held at every client, though perhaps not at the same moment.</summary>
    private void AwaitAll(Func<Seat, bool> until, [CallerArgumentExpression(nameof(until))] string what = "")
    {
        var done = new HashSet<Seat>();
        Await(seat => until(seat) && done.Add(seat) && done.Count == _seats.Count, what: what);
    }

    private void Run(Func<Seat, bool> until, Action<Seat> act, double most, string what)
    {
        // On a busy machine the clients' time runs ahead of the server's, so real time must have passed, too.
        var patience = Environment.TickCount64 + WholeClient.MostRealTime;
        for (var passed = 0.0; passed < most || Environment.TickCount64 < patience; )
        {
            var step = _seats.TrueForAll(seat => seat.IsMinimised) ? LongStep : 1.0 / 60;
            passed += step;
            _serverTime.Advance(TimeSpan.FromSeconds(step));
            foreach (var seat in _seats)
            {
                seat.Client.Stage.Scene.MakeCurrent();
                if (seat.IsMinimised)
                    seat.Client.Stage.Time.Advance(TimeSpan.FromSeconds(step));
                else
                {
                    act(seat);
                    Frame(seat.Client.Stage);
                }
                if (until(seat))
                    return;
            }
            RealTime.Pass(Server, [.. _seats.Where(seat => !seat.IsMinimised).Select(seat => seat.Client.Stage.Scene)]);
        }
        _seats[0].Client.Stage.Scene.MakeCurrent();
        Assert.Fail(
            $"in vain: {what}\n{string.Join('\n', _seats.SelectMany(seat => seat.Client.Problems))}\n{_seats[0].Client.Log()}"
        );
    }

    // On another thread, since continuations on the test's own would wait for the scenes, which stand still meanwhile.
    private static void Wait(Func<Task> start) => Task.Run(start).GetAwaiter().GetResult();

    private static T Wait<T>(Func<Task<T>> start) => Task.Run(start).GetAwaiter().GetResult();
}
