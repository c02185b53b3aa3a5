using System.Text.Json.Nodes;
using Kestrune.Client.Messaging;
using Kestrune.Client.UI;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Messaging;

/// <summary>Promotions whose views come without code.</summary>
public sealed class NamedPromotionTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose()
    {
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void Steps_are_taken_one_after_the_other_and_count_once()
    {
        Bg.C.goods.LoadCommonBundle();
        SampleLobby.Fill(balance: 1000);
        Bg.V.ShowLobby();
        var popup = BundlePromotionView.Create(Views.Create("steps", _client.Stage.Root), Send(step: 0));
        Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        _client.Run(1);
        Assert.Equal([true, false], Usable());
        Assert.False(popup.Node.Descendant("T&CText")!.Active);
        Send(step: 1);
        Assert.True(popup.TryPurchase(new QuillmarGoodsList(new GoodCoins(100)), 0));
        _client.Run(5);
        Assert.Equal(1100, Bg.M.player.balance);
        Assert.Equal([false, true], Usable());
        // Whoever leaves in the middle has it, too.
        Bg.C.ims.imsHandler.RemoveIzoneFromMap("sample");
        popup.TryPurchase(new QuillmarGoodsList(new GoodCoins(30)), 0);
        popup.Node.Descendant("nc_button_close")!.Get<Button>()!.Click();
        _client.Run(5);
        Assert.Equal(1130, Bg.M.player.balance);

        IEnumerable<bool> Usable() =>
            popup
                .Node.FindAll<Button>()
                .Where(b => b.Node.Name == "nc_button_action_offer")
                .Select(b => b.Interactable);
    }

    private static IMSInteractionZone Send(int step)
    {
        var zone = IMSModelParser.ParseInteractionZone(
            "sample",
            new()
            {
                ["tId"] = "fbb",
                ["oPs"] = new JsonObject { ["stp"] = step },
                ["acs"] = new JsonArray([
                    .. new[] { 100, 200 }.Select(coins => new JsonObject
                    {
                        ["aId"] = 18,
                        ["dCt"] = new JsonObject
                        {
                            ["gLt"] = new JsonArray(new JsonObject { ["gTe"] = "C", ["quy"] = coins }),
                        },
                    }),
                ]),
            }
        )!;
        Bg.C.ims.imsHandler.AddIZone("sample", zone);
        return zone;
    }
}
