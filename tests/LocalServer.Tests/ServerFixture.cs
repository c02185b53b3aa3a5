/*
 * Keeps one game server running over a temporary folder that outlives the single server. Restart
 * disposes the server and starts another on the same folder, so that the new one finds the stored
 * data; callers have to read Server again afterwards, since it then holds another instance.
 */
using System.Collections.Concurrent;

namespace Kestrune.LocalServer.Tests;

/// <summary>A server with a data folder of its own, which can be started again.</summary>
public sealed class ServerFixture : IAsyncLifetime
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    public ConcurrentQueue<string> Log { get; } = [];

    public GameServer Server { get; private set; } = null!;

    public ServerOptions Options =>
        new()
        {
            DataFolder = _folder,
            Debug = true,
            Log = Log.Enqueue,
            LogFile = Path.Combine(_folder, "log.txt"),
        };

    public async ValueTask InitializeAsync() => Server = await GameServer.StartAsync(Options);

    public async Task Restart()
    {
        await Server.DisposeAsync();
        Server = await GameServer.StartAsync(Options);
    }

    public async ValueTask DisposeAsync()
    {
        await Server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }
}
