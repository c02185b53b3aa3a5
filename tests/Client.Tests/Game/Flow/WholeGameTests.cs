using Kestrune.Client.Core;
using Kestrune.Client.Game;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Play;

namespace Kestrune.Client.Tests.Game;

/// <summary>The whole client plays against the local server over a real socket, from the lobby and back to it.</summary>
[Collection(nameof(Undisturbed))]
public sealed class WholeGameTests : IAsyncLifetime
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private GameServer _server = null!;
    private WholeClient _client = null!;
    private Seat _seat = null!;

    public async ValueTask InitializeAsync()
    {
        _server = await GameServer.StartAsync(
            new ServerOptions
            {
                DataFolder = Path.Combine(_folder, "server"),
                Debug = true,
                Seed = 5,
                Pace = Pace.Instant,
            }
        );
        _client = new WholeClient(_folder, _server);
        _client.Await(() => Bg.V is { lobby.isDisplayed: true, splash: null });
        _seat = new Seat(_client);
    }

    public async ValueTask DisposeAsync()
    {
        _client.Dispose();
        await _server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void A_game_is_played_to_its_end_with_a_double()
    {
        var table = Bg.M.lobby.rooms[0].tables.First(t => t.maxDoubleValue > 1).id;
        var before = Bg.M.player.balance;
        _seat.Doubles = 1;
        _seat.SitDown(table);
        Play(() => Bg.C.game.IsSummaryDisplayed());

        Assert.Equal(before + Bg.M.game.gameBalance, Bg.M.player.balance);
        Assert.True(_seat.Steps > 10, $"only {_seat.Steps} checkers were moved");
        Assert.True(Bg.M.game.doubleValue > 1);
        Bg.C.popups.ClosePopUp();
        _client.Await(() => Bg.V.lobby is { isDisplayed: true });
        Assert.Empty(_client.Problems);
        Assert.DoesNotContain("refused", _client.Log());
    }

    private void Play(Func<bool> until, double most = 3000) =>
        _client.Await(
            () =>
            {
                _seat.Act();
                return until();
            },
            most
        );
}
