/*
 * Runs one game at a time per data folder, from opening the folders to shutting the server down.
 * Run takes the lock and either plays or hands its link to the program that holds it. Play starts
 * a local server if the options name none, builds the scene and window beside it, and blocks in
 * the window's loop. Links from later launches and from the window meet in Open, which passes them
 * to the running client.
 */
using System.Net;
using Kestrune.Client.Core;
using Kestrune.Client.UI;
using Kestrune.Client.Util;
using Kestrune.Content;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;
using Kestrune.Stage;
using SkiaSharp;

namespace Kestrune.Desktop;

/// <summary>The program: a window with the client, and a server of its own unless the options name another one.</summary>
internal sealed class Game(Options options)
{
    /// <summary>
    /// Also the base of the name given to Folders, so changing it affects more than the window's
    /// title.
    /// </summary>
    public const string Name = "Kestrune Backgammon";
    private const int IconSize = 64;
    private const string FullScreen = "fullScreen";

    public void Run()
    {
        NativeMemory.Spare();
        var folders = OpenFolders();
        // Held until Run returns, so the local server has been shut down before another program
        // can take the folder.
        using var taken = DataLock.Take(folders.Data);
        if (taken != null)
            Play(folders);
        // The game is already running, and shows its window when it gets a link, even an empty one.
        else if (!LinkBox.Leave(folders.Data, options.Link))
            throw new IOException(
                $"{Name} is already running with the data folder {folders.Data}, but it doesn't answer."
            );
        else if (options.Server != null)
            Console.Error.WriteLine(
                $"{Name} is already open, and stays on its server. To play on another one, close it first."
            );
    }

    private void Play(Folders folders)
    {
        // The system's proxy can't reach a server on this machine.
        if (options.Server is null or { IsLoopback: true })
            HttpClient.DefaultProxy = new WebProxy();
        // The server starts and the first picture is read while the window opens.
        var server = options.Server == null ? StartServer(folders) : null;
        var firstPicture = Task.Run(() => BgAssetsCollection.shipped.Template("splashPicture")!);
        try
        {
            using var scene = new Scene();
            // On a server with other people a game doesn't wait for the player, and has to call them back.
            using var window = new Window(scene, Name) { RunsMinimised = options.Server != null };
            // Stays in the scene until Start has returned, which covers the wait for the server.
            var picture = firstPicture.GetAwaiter().GetResult().Create(scene.Root);
            window.ShowAtOnce();
            BgView.ReadAhead();
            window.SetIcon(BgAssetsCollection.shipped.Pictures.Get("dice", new SKSizeI(IconSize, IconSize))!);
            scene.System<Sounds>().Output = SpeakerOutput.Open();
            scene.SetSingle(folders);
            scene.SetSingle(window);
            var preferences = new Preferences(Path.Combine(folders.Data, "preferences.json"));
            scene.SetSingle(preferences);
            window.FullScreen = preferences.GetInt(FullScreen) == 1;
            scene.SetSingle(new LaunchAddress(options.Link));
            // Waits for the local server; if that failed to start, its own exception is thrown
            // here, not an AggregateException.
            Start(scene, options.Server ?? server!.GetAwaiter().GetResult().Address);
            AppTools.onFullScreenChange += () => preferences.Set(FullScreen, window.FullScreen ? 1 : 0);
            picture.Destroy();
            // Start has already waited for the server, so Result doesn't block. With a server
            // named in the options, the task is null and nothing is paused.
            scene.Watched += isWatched => server?.Result.PauseClocks(!isWatched);
            // The player may have turned to another program while this one started.
            server?.Result.PauseClocks(!scene.IsWatched);
            // Links are accepted only after Start, since Open uses Bg, which Start initialises.
            using var links = new LinkBox(folders.Data, link => Open(link, scene, window));
            window.LinkOpened += link => Open(link, scene, window);
            window.Run();
        }
        finally
        {
            // Runs after the links, window and scene are disposed of, as their scope ends with the
            // try block.
            End(server);
        }
    }

    private Folders OpenFolders()
    {
        try
        {
            // Level 3 gives "Kestrune Backgammon, level 3", so a game at a chosen level gets a
            // folder name of its own.
            return new Folders(options.Level is { } level ? $"{Name}, level {level}" : Name, options.DataFolder);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"The data folder can't be used: {error.Message}", error);
        }
    }

    /// <summary>
    /// The options win over settings.json: they can switch the connection to the web, and they
    /// always decide whether debugging is on.
    /// </summary>
    private void Start(Scene scene, Uri server)
    {
        var settings = InitParams.Read(File.ReadAllText(Path.Combine(ContentFolder.Path, "settings.json")), server);
        if (options.IsOverWeb)
            settings = settings with { connection = settings.connection.OverWeb() };
        Bg.Init(
            new BgInitParams
            {
                controllersRoot = new Node("controllers", scene.Root),
                viewParams = ViewParams.Create(scene.Root),
                initParamsAsset = settings with { debug = settings.debug with { isOn = options.IsDebug } },
            }
        );
    }

    private static void Open(string link, Scene scene, Window window)
    {
        window.Raise();
        if (link == "")
            return;
        scene.Main.Post(() =>
        {
            // Set before the update, so that the client finds the new address.
            scene.SetSingle(new LaunchAddress(link));
            Bg.C.external.UpdateExternalParams();
        });
    }

    /// <summary>
    /// OptionsOf runs inside the task too, so its errors also surface where Play waits for the
    /// server.
    /// </summary>
    private Task<GameServer> StartServer(Folders folders) => Task.Run(() => GameServer.StartAsync(OptionsOf(folders)));

    private ServerOptions OptionsOf(Folders folders)
    {
        var logFile = Path.Combine(folders.Data, "log.txt");
        // Level 1 differs from no level: both begin with Levels.Start(1), but only a given level
        // fills the purse through Levels.Purse and turns teaching off.
        return new()
        {
            DataFolder = Path.Combine(folders.Data, "server"),
            Debug = options.IsDebug,
            Day = options.Day,
            IsForOnePlayer = true,
            Experience = Levels.Start(options.Level ?? 1),
            Purse = options.Level is { } level ? Levels.Purse(level) : 0,
            Newcomers = options.Level == null ? Teaching.Choice : Teaching.None,
            Log = new LogFile(logFile).Write,
            LogFile = logFile,
            Time = WakingTime.Machine,
        };
    }

    private static void End(Task<GameServer>? server)
    {
        // Result of a failed task would throw here and hide the first error.
        if (server is { IsCompletedSuccessfully: true })
            server.Result.DisposeAsync().AsTask().Wait();
    }
}
