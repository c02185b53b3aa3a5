using System.Runtime.CompilerServices;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests;

/// <summary>The whole client and a server of its own, which can go away, come back and misbehave.</summary>
public sealed class ConnectedClient : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly WholeClient _client;
    private readonly ManualTime _time = new();
    private readonly int _port = Ports.Take();
    private readonly int _httpPort = Ports.Take();

    /// <param name="connection">The `connection` section of the client's settings, as JSON.</param>
    /// <param name="instead">What the server does with logins instead of answering them; null for normal answers.</param>
    public ConnectedClient(string connection, string? instead = null)
    {
        Server = Wait(() => GameServer.StartAsync(Options));
        if (instead != null)
            Server.Mischief.Instead["L1"] = instead;
        _client = new WholeClient(
            _folder,
            Server,
            settings => $"{{\"connection\":{connection},{settings.Trim()[1..]}",
            _time
        );
        Comms.onConnected += () => News.Add("connected");
        Comms.onDisconnected += () => News.Add("disconnected");
        Comms.onShutdown += () => News.Add($"over: {Comms.terminationReason}");
    }

    public GameServer Server { get; private set; }

    public Scene Scene => _client.Stage.Scene;

    public CommsController Comms => Bg.C.comms;

    /// <summary>What has happened to the connection so far: "connected", "disconnected", or "over" with the reason.</summary>
    public List<string> News { get; } = [];

    public string? Popup => Bg.C.popups.activePopup?.GetType().Name;

    private ServerOptions Options =>
        new()
        {
            DataFolder = Path.Combine(_folder, "server"),
            Debug = true,
            Time = _time,
            Port = _port,
            HttpPort = _httpPort,
        };

    public ConnectedClient LogIn()
    {
        Await(() => Bg.V.lobby is { isDisplayed: true } && Bg.V.splash == null);
        return this;
    }

    public void Await(
        Func<bool> condition,
        double most = 60,
        [CallerArgumentExpression(nameof(condition))] string what = ""
    )
    {
        if (!_client.TryAwait(condition, most))
            Assert.Fail($"in vain: {what}\n{string.Join(", ", News)}\n{Comms}\n{Log()}");
    }

    public void Live(double seconds) => _client.TryAwait(() => false, seconds);

    /// <summary>Minimises the window for some seconds, in which it runs no frames.</summary>
    /// <param name="goesOn">Whether the game isn't paused meanwhile, as on a server with other people.</param>
    public void Minimise(double seconds, bool goesOn = false)
    {
        Set(true);
        _time.Advance(TimeSpan.FromSeconds(seconds));
        Set(false);

        void Set(bool isMinimised)
        {
            if (goesOn)
                Scene.IsMinimised = isMinimised;
            else
                Scene.Pause(isMinimised);
        }
    }

    public string Log() => _client.Log();

    public void StopServer() => Wait(async () => await Server.DisposeAsync());

    /// <summary>Starts the server again, at the same address and with the same accounts.</summary>
    public void StartServer() => _client.Server = Server = Wait(() => GameServer.StartAsync(Options));

    public void Dispose()
    {
        _client.Dispose();
        StopServer();
        Directory.Delete(_folder, recursive: true);
    }

    // On the test's thread, the work would wait for the scene's next frame, which can't come while the test waits.
    private static void Wait(Func<Task> start) => Task.Run(start).GetAwaiter().GetResult();

    private static T Wait<T>(Func<Task<T>> start) => Task.Run(start).GetAwaiter().GetResult();
}
