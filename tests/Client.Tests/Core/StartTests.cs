using Kestrune.Client.Core;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests;

/// <summary>The way from an empty data folder to a player who is logged in, and what ends it.</summary>
public sealed class StartTests : IAsyncLifetime
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private GameServer _server = null!;

    public async ValueTask InitializeAsync() =>
        _server = await GameServer.StartAsync(
            new ServerOptions { DataFolder = Path.Combine(_folder, "server"), Debug = true }
        );

    public async ValueTask DisposeAsync()
    {
        await _server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void A_new_player_comes_in_and_is_known_the_next_time()
    {
        long id;
        using (var first = new WholeClient(_folder, _server))
        {
            first.Await(() => Bg.V.lobby is { isDisplayed: true });
            id = Bg.M.player.user_id;
            first.Await(() => Bg.V.splash == null);
            Assert.Empty(first.Problems);
        }
        using var second = new WholeClient(_folder, _server);
        second.Await(() => Bg.V.lobby is { isDisplayed: true });
        Assert.Equal(id, Bg.M.player.user_id);
    }
}
