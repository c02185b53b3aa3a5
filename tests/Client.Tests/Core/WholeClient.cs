using System.Runtime.CompilerServices;
using Kestrune.Content;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests;

/// <summary>
/// The whole client as the desktop program starts it, but without a window. It gets its configuration and texts from a real
/// server, and logs in there. The test decides how time passes.
/// </summary>
public sealed class WholeClient : IDisposable
{
    /// <summary>An address at which nobody answers.</summary>
    public static readonly Uri Nowhere = new("http://127.0.0.1:9/");

    /// <summary>The real milliseconds after which waiting for a condition fails, long enough for a busy machine.</summary>
    internal const int MostRealTime = 60_000;

    private readonly Func<string, string> _changeSettings;

    /// <param name="folder">The folder in which the client keeps its data.</param>
    /// <param name="server">The server to connect to; null for none.</param>
    /// <param name="changeSettings">Changes the shipped settings, which are passed as JSON.</param>
    /// <param name="time">The clock that the client shares with the server.</param>
    public WholeClient(
        string folder,
        GameServer? server,
        Func<string, string>? changeSettings = null,
        ManualTime? time = null
    )
    {
        Stage = new Headless(time: time);
        Server = server;
        _changeSettings = changeSettings ?? (settings => settings);
        Stage.Scene.Failed += problem => Problems.Add(problem.ToString());
        Stage.Scene.SetSingle(new Folders("test", folder));
        Stage.Scene.SetSingle(new Preferences(Path.Combine(folder, "preferences.json")));
        Start(server?.Address ?? Nowhere);
    }

    public Headless Stage { get; }

    /// <summary>The server that the client connects to; null for none. After a restart, tests set the new one.</summary>
    public GameServer? Server { get; set; }

    public List<string> Problems { get; } = [];

    public void AwaitLobby() => Await(() => Bg.V.lobby is { isDisplayed: true } && Bg.V.currentViewState != null);

    /// <summary>Lets frames pass until the condition holds. After each frame, the server gets some real time to answer.</summary>
    public void Await(
        Func<bool> condition,
        double most = 30,
        [CallerArgumentExpression(nameof(condition))] string what = ""
    )
    {
        // On a busy machine the client's time runs ahead of the server's, so real time must have passed, too.
        var patience = Environment.TickCount64 + MostRealTime;
        while (!TryAwait(condition, most))
            if (Environment.TickCount64 > patience)
                Assert.Fail($"in vain: {what}\n{string.Join('\n', Problems)}\n{Log()}");
    }

    public bool TryAwait(Func<bool> condition, double most)
    {
        for (var passed = 0.0; passed < most; passed += 1.0 / 60)
        {
            Stage.Run();
            if (condition())
                return true;
            RealTime.Pass(Server, Stage.Scene);
        }
        return false;
    }

    /// <summary>The client's log so far, as a report would carry it.</summary>
    public string Log() => Bg.error.Compose(BgErrorController.LogSource.UserRequest, "", null);

    public void Dispose() => Stage.Dispose();

    private void Start(Uri server)
    {
        var settings = File.ReadAllText(Path.Combine(ContentFolder.Path, "settings.json"));
        Bg.Init(
            new BgInitParams
            {
                controllersRoot = new Node("controllers", Stage.Root),
                viewParams = ViewParams.Create(Stage.Root),
                initParamsAsset = InitParams.Read(_changeSettings(settings), server),
            }
        );
    }
}
