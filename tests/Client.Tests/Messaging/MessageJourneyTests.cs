using Kestrune.Client.Messaging;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Messaging;

/// <summary>The client with the messages of a real server.</summary>
public sealed class MessageJourneyTests : IAsyncLifetime
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private GameServer _server = null!;

    public async ValueTask InitializeAsync() =>
        _server = await GameServer.StartAsync(new() { DataFolder = Path.Combine(_folder, "server") });

    public async ValueTask DisposeAsync()
    {
        await _server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void The_login_brings_the_store_and_what_is_for_later()
    {
        using var client = new WholeClient(_folder, _server);
        client.AwaitLobby();
        client.Await(() => Bg.C.ims.imsHandler.HasEvent($"{BgIMSConsts.TRIGGER_LOGIN}"));
        Assert.Equal("Z1", Bg.M.cashier.Layout);
        Assert.All(Bg.M.cashier.Cashier_packages, package => Assert.True(package.GoodsList.GetGoodsCoinsValue() > 0));
        var refill = Bg.C.ims.imsHandler.GetIZone("refill")!;
        Assert.Equal("0.99", IMSModelParser.ParseCashierItem(refill, 0).Price);
        // Nobody is greeted with an offer.
        client.Stage.Run(2);
        Assert.Null(Bg.C.popups.activePopup);
        Assert.Empty(client.Problems);
    }
}
