using Kestrune.Content;
using Kestrune.LocalServer;

namespace Kestrune.Gallery;

/// <summary>Shows the <see cref="PlainHost"/> in a window, with a server of its own.</summary>
internal static class HostWindow
{
    private const string Name = "Kestrune Backgammon, features alone";

    /// <summary>The player's level, high enough for the features that the host runs.</summary>
    private const int Level = 20;

    /// <param name="folder">The folder for the data of the player and the server; null for the system's place.</param>
    public static void Run(string? folder)
    {
        var folders = new Folders(Name, folder);
        var options = new ServerOptions
        {
            DataFolder = Path.Combine(folders.Data, "server"),
            Experience = Levels.Start(Level),
            Debug = true,
            Log = Console.Error.WriteLine,
        };
        var server = Task.Run(() => GameServer.StartAsync(options)).Result;
        try
        {
            using var scene = new Scene();
            using var window = new Window(scene, Name);
            scene.System<Sounds>().Output = SpeakerOutput.Open();
            scene.SetSingle(folders);
            scene.SetSingle(new Preferences(Path.Combine(folders.Data, "preferences.json")));
            Open(scene, server);
            window.Run();
        }
        finally
        {
            Task.Run(async () => await server.DisposeAsync()).Wait();
        }
    }

    private static void Open(Scene scene, GameServer server)
    {
        var settings = File.ReadAllText(Path.Combine(ContentFolder.Path, "settings.json"));
        var host = PlainHost.Open(
            scene,
            server.Address,
            InitParams.Read(settings, server.Address),
            device => HostLogin.Enter(server, device)
        );
        Views.Create("host", Bg.V.backLayer).Get<HostScreen>()!.Init(host);
    }
}

/// <summary>Shows the player's name, coins and gems, and leads into each feature.</summary>
public sealed class HostScreen : Component
{
    private const float RollTime = 0.6f;

    [FromView]
    private readonly Label _player = null!;

    [FromView]
    private readonly Node _coins = null!,
        _gems = null!;

    public void Init(PlainHost host)
    {
        _player.Text = host.Name;
        var (coins, gems) = (Rolling(_coins, host.Coins), Rolling(_gems, host.Gems));
        host.onBalanceChange.Add(() =>
        {
            coins(host.Coins);
            gems(host.Gems);
        });
        foreach (var feature in new[] { "bingo", "diceboard", "picker", "race" })
            Node.Descendant(feature)!.Get<Button>()!.OnClick.Add(() => Bg.C.GetFeature(feature).OpenPopup());
    }

    /// <returns>A function that lets the number roll on to another balance.</returns>
    private static Action<long> Rolling(Node money, long balance)
    {
        var roller = money.Add(new BalanceRoller { useFormattingWithCoin = false });
        roller.UpdateText(balance);
        return next =>
        {
            if (next != balance)
                roller.RollBalance(balance, next, RollTime);
            balance = next;
        };
    }
}
