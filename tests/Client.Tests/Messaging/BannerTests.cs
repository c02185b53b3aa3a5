using System.IO.Compression;
using System.Text;
using System.Text.Json.Nodes;
using Kestrune.Client.Messaging;
using Kestrune.Client.UI;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Messaging;

public sealed class BannerTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose()
    {
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void Banners_stand_in_their_order_turn_and_leave_when_their_time_is_over()
    {
        var handler = Bg.C.ims.imsHandler;
        SampleLobby.Fill();
        Bg.V.ShowLobby();
        _client.Run(0.5);
        var pages = Bg.V.lobby!.Node.Find<IMSRotatingBannerView>()!.Node.Find<HorizontalGroupList>(true)!;
        Assert.False(pages.Node.Active);
        Receive(("late", 2, 0), ("short", 1, 30), ("over", 0, -1));
        _client.Run(0.1);
        Assert.Equal(2, pages.Node.FindAll<IMSBannerView>().Count);
        Assert.Equal(0, pages.currentPage);
        _client.Run(9);
        Assert.Equal(1, pages.currentPage);
        _client.Run(9);
        Assert.Equal(0, pages.currentPage);
        _client.Click(pages.Node.FindAll<Button>()[0].Node);
        _client.Run(1);
        Assert.IsType<SettingsPopupNew>(Bg.C.popups.activePopup);
        _client.Run(15);
        Assert.Single(pages.Node.FindAll<IMSBannerView>());

        // A button that could do nothing is no banner.
        Receive(("dead", 0, 0));
        handler.HandleDecision(new IMSDecision(BgIMSConsts.DECISION_SHOW_BANNERS, 0, [], ["late", "dead"]));
        _client.Run(0.1);
        Assert.DoesNotContain(handler.GetBanners("L1"), banner => banner.Id == "dead");
    }

    [Fact]
    public void Reports_are_packed()
    {
        var text = new JsonObject { ["mDa"] = "größer" }.ToString();
        using var packed = new MemoryStream(Convert.FromBase64String(GZipCompressor.CompressString(text)));
        using var reader = new StreamReader(new GZipStream(packed, CompressionMode.Decompress), Encoding.UTF8);
        Assert.Equal(text, reader.ReadToEnd());
    }

    private static void Receive(params (string Id, int Order, int Seconds)[] banners)
    {
        var zones = new JsonObject();
        foreach (var (id, order, seconds) in banners)
            zones[id] = new JsonObject
            {
                ["mTe"] = "B",
                ["lon"] = "L1",
                ["src"] = "gift",
                ["orr"] = order,
                ["vLt"] = seconds == 0 ? null : new JsonObject { ["exs"] = Now.Seconds + seconds, ["iVe"] = 1 },
                ["acs"] = new JsonArray(
                    new JsonObject { ["aId"] = id == "dead" ? 5 : BgIMSConsts.ACTION_SHOW_SETTING }
                ),
            };
        Bg.C.ims.ParseImsResponse(
            new()
            {
                ["ims"] = new JsonObject
                {
                    ["iZMp"] = zones,
                    ["evs"] = new JsonObject { ["1"] = new JsonObject { ["des"] = new JsonArray() } },
                },
            }
        );
    }
}
