using System.Text.Json.Nodes;
using Kestrune.Client.Messaging;
using Kestrune.Client.UI;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Messaging;

public sealed class PromotionTests : IDisposable
{
    private readonly ClientStage _client = new();

    private static BundlePromotionPopup Popup => Bg.C.popups.GetActivePopup<BundlePromotionPopup>()!;

    public PromotionTests()
    {
        Bg.C.goods.LoadCommonBundle();
        SampleLobby.Fill(balance: 1000);
        Bg.V.ShowLobby();
        _client.Run(0.3);
    }

    public void Dispose()
    {
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Theory]
    [InlineData("ladder", "Available,Locked,Locked,Locked", "Collected,Available,Locked,Locked", "100,200,300,400")]
    [InlineData("carousel", "Available,Locked,Locked", "Available,Locked,Locked", "200,300,400")]
    public void What_is_taken_flies_to_its_place_and_opens_the_next(
        string view,
        string before,
        string after,
        string sums
    )
    {
        Open(view, step: 0);
        Assert.Equal(before, States());
        Send(view, step: 1);
        Assert.True(Popup.TryPurchase(new QuillmarGoodsList(new GoodCoins(100)), 0));
        _client.Run(6);
        Assert.Equal(1100, Bg.M.player.balance);
        Assert.Equal(after, States());
        Assert.Equal(
            sums,
            string.Join(',', Popup.offers.Select(offer => offer.Node.Descendant("textPrize")!.Get<TextField>()!.text))
        );
    }

    [Fact]
    public void A_gift_closes_its_popup()
    {
        Open("gift", step: 0);
        Bg.C.ims.imsHandler.RemoveIzoneFromMap("sample");
        Assert.True(Popup.TryRedeemAd(new QuillmarGoodsList(new GoodCoins(100))));
        _client.Run(6);
        Assert.Null(Bg.C.popups.activePopup);
        Assert.Equal(1100, Bg.M.player.balance);
    }

    private static string States() => string.Join(',', Popup.offers.Where(o => o.Node.Active).Select(o => o.state));

    private void Open(string view, int step)
    {
        Send(view, step);
        Bg.C.popups.DisplayPopup(
            () => Bg.C.ims.imsFactory.CreateImsPopup(Bg.C.ims.imsHandler.GetIZone("sample")!, 0),
            PopupDisplayMode.ShowAndRemove
        );
        _client.Run(1);
    }

    private static void Send(string view, int step) =>
        Bg.C.ims.imsHandler.AddIZone(
            "sample",
            IMSModelParser.ParseInteractionZone(
                "sample",
                new JsonObject
                {
                    ["src"] = $"{view}.bundle",
                    ["oPs"] = new JsonObject { ["stp"] = step },
                    ["acs"] = new JsonArray([
                        .. new[] { 100, 200, 300, 400 }.Select(coins => new JsonObject
                        {
                            ["aId"] = 18,
                            ["dCt"] = new JsonObject
                            {
                                ["gLt"] = new JsonArray(new JsonObject { ["gTe"] = "C", ["quy"] = coins }),
                            },
                        }),
                    ]),
                }
            )
        );
}
