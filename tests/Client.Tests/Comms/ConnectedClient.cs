using Kestrune.Content;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests;

/// <summary>
/// A client without a window, and a server with a data folder of its own, over a real socket. The client's clock runs
/// faster than the world's, but lets the socket's threads keep up.
/// </summary>
public sealed class ConnectedClient : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    /// <param name="connection">How patient the client is.</param>
    public ConnectedClient(ConnectionParams? connection = null)
    {
        Server = Wait(() => GameServer.StartAsync(Options));
        Port = Server.Port;
        Stage.Scene.MakeCurrent();
        QuillmarLogger.WritesToConsole = false;
        Bg.Create(
            new BgInitParams
            {
                controllersRoot = new Node("controllers", Stage.Root),
                viewParams = ViewParams.Create(Stage.Root),
                initParamsAsset = new InitParams { connection = connection ?? new ConnectionParams() },
            }
        );
        Bg.C.CreateGameControllers();
        Log = new Node("log", Stage.Root).Add<LogLines>();
        Bg.M.text.lang = BgLang.English;
        Bg.M.text.ParseLang(File.ReadAllText(Path.Combine(ContentFolder.Path, "texts", "textmap_en.xml")));
        Bg.M.device.SetDeviceId("b_device-of-the-test");
        Bg.M.comms.serverInfo = [new("1", "127.0.0.1", Port, Port)];
        Comms.Init();
    }

    public Headless Stage { get; } = new();

    public GameServer Server { get; private set; }

    public int Port { get; }

    public LogLines Log { get; }

    public CommsController Comms => Bg.C.comms;

    public BgCommander Commander => Comms.commander;

    private ServerOptions Options => new() { DataFolder = _folder, Debug = true };

    public ConnectedClient LogIn()
    {
        Connect();
        var login = Bg.C.lobby.LoginRequest(true);
        Await(() => login.State == PromiseState.Resolved && Bg.M.lobby.rooms.Count > 0);
        return this;
    }

    public void Connect()
    {
        Comms.BeginConnect();
        Await(() => Comms.state == CommsController.State.Connected);
    }

    /// <summary>Lets frames pass until the condition holds, at the most so many of the client's seconds.</summary>
    public void Await(Func<bool> condition, double most = 60)
    {
        Assert.True(TryAwait(condition, most), $"in vain, state {Comms}\n{string.Join('\n', Log.All.TakeLast(30))}");
    }

    public bool TryAwait(Func<bool> condition, double most)
    {
        for (var passed = 0.0; passed < most; passed += 1.0 / 60)
        {
            Stage.Run();
            if (condition())
                return true;
            Thread.Sleep(1);
        }
        return false;
    }

    public void Live(double seconds) => TryAwait(() => false, seconds);

    public void StopServer() => Wait(async () => await Server.DisposeAsync());

    /// <summary>The server comes back at the same address, with the same accounts.</summary>
    public void StartServer() => Server = Wait(() => GameServer.StartAsync(Options with { Port = Port }));

    public void Dispose()
    {
        Stage.Dispose();
        StopServer();
        Directory.Delete(_folder, recursive: true);
    }

    // On another thread, since the test's own belongs to the scene, which stands still meanwhile.
    private static void Wait(Func<Task> start) => Task.Run(start).GetAwaiter().GetResult();

    private static T Wait<T>(Func<Task<T>> start) => Task.Run(start).GetAwaiter().GetResult();
}
