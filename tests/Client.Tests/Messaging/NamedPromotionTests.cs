/*
 * Plays bundle promotions on a client stage and checks what the names of a view's nodes bring
 * about. Two tests act as a player: they put a popup on the screen, click or buy, let time pass
 * with Run, and then read buttons and balance. The other two build bare node trees and hand them
 * to PromoViewReferences, without any popup. Lobby, player and messages are reached through the
 * static Bg, so a test fills them before it shows anything.
 */
using System.Text.Json.Nodes;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Messaging;

/// <summary>Promotions whose views have no code of their own, and mark their parts by names.</summary>
public sealed class NamedPromotionTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so no two tests share a stage.
    /// </summary>
    private readonly ClientStage _client = new();

    public void Dispose()
    {
        // The problems are read after the stage is disposed, so one that is noted during disposal
        // fails the test as well.
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void Steps_are_taken_one_after_the_other_and_count_once()
    {
        // The goods and the player's balance have to be there before the popup is made; the 1000
        // is the base of the sums checked below.
        Bg.C.goods.LoadCommonBundle();
        SampleLobby.Fill(balance: 1000);
        Bg.V.ShowLobby();
        var popup = BundlePromotionPopup.Create(
            BundlePromotionView.Create(Views.Create("steps", _client.Stage.Root), Send(step: 0), new BgBonanzaAdapter())
        );
        Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        _client.Run(1);
        Assert.Equal([true, false], Usable());
        Assert.False(popup.Node.Descendant("T&CText")!.Active);
        // The message for step 1 takes the place of the one for step 0 before the purchase, so the
        // popup has something to go on to once the goods have landed: 1000 + 100 coins, and the
        // second button instead of the first.
        Send(step: 1);
        Assert.True(popup.TryPurchase(new QuillmarGoodsList(new GoodCoins(100)), 0));
        _client.Run(5);
        Assert.Equal(1100, Bg.M.player.balance);
        Assert.Equal([false, true], Usable());
        // A player who closes the popup while goods fly gets them, too.
        Bg.C.ims.imsHandler.RemoveIzoneFromMap("sample");
        // There is no message left to go on to, and the popup is closed in the same moment as the
        // goods set off. The 30 coins must still arrive: 1100 + 30 = 1130.
        popup.TryPurchase(new QuillmarGoodsList(new GoodCoins(30)), 0);
        popup.Node.Descendant("nc_button_close")!.Get<Button>()!.Click();
        _client.Run(5);
        Assert.Equal(1130, Bg.M.player.balance);

        // The buttons are looked up again at each call, so every assertion sees the present state.
        IEnumerable<bool> Usable() =>
            popup
                .Node.FindAll<Button>()
                .Where(b => b.Node.Name == "nc_button_action_offer")
                .Select(b => b.Interactable);
    }

    [Fact]
    public void A_bundle_is_bought_once_its_slots_are_full()
    {
        Bg.C.goods.LoadCommonBundle();
        SampleLobby.Fill();
        Bg.V.ShowLobby();
        // Six goods are on offer, and each has its id as its quantity, so no two are alike.
        var options = Enumerable
            .Range(1, 6)
            .Select(id => (JsonNode)new JsonObject { ["oId"] = id, ["gLt"] = Goods("G", id) });
        var zone = IMSModelParser.ParseInteractionZone(
            "choice",
            new()
            {
                ["tId"] = "DIY",
                ["src"] = "choice.bundle",
                ["acs"] = new JsonArray(
                    new JsonObject
                    {
                        ["aId"] = 2,
                        ["dCt"] = new JsonObject
                        {
                            ["cot"] = 2.99,
                            ["nOs"] = 3,
                            ["oGLt"] = new JsonArray([.. options]),
                        },
                    }
                ),
            }
        )!;
        // The popup is made by a callback, so it can only be fetched from the active popup after
        // the stage has run.
        Bg.C.popups.DisplayPopup(() => BundlePromotionPopup.CreateAsync(zone), PopupDisplayMode.ShowAndRemove);
        _client.Run(1);
        var popup = Assert.IsType<BundlePromotionPopup>(Bg.C.popups.activePopup).Node;
        // A click on a third good isn't counted while the second one still flies to its slot.
        Choose(0, 1);
        // This click doesn't go through Choose, which would let 0.6 seconds pass and so end the
        // flight that has to be under way here. The count stays at 2: one good in its slot and one
        // in the air.
        popup.Descendant("nc_diy_2")!.Find<Button>()!.Click();
        Assert.Equal((2, false), (Filled(), CanBuy()));
        _client.Run(0.6);
        Choose(2);
        Assert.Equal((3, true), (Filled(), CanBuy()));
        // With all three slots full, a good that wasn't chosen can't be clicked.
        Assert.False(popup.Descendant("nc_diy_3")!.Find<Button>()!.Interactable);

        // A click on a full slot gives its good back. The count falls from 3 to 2, buying is
        // blocked, and the empty slot can't be clicked until another good fills it.
        popup.Descendant("nc_diy_chosen_0")!.Get<Button>()!.Click();
        _client.Run(0.6);
        Assert.Equal((2, false), (Filled(), CanBuy()));
        Assert.False(popup.Descendant("nc_diy_chosen_0")!.Get<Button>()!.Interactable);
        Choose(3);
        Assert.Equal((3, true), (Filled(), CanBuy()));

        // Time passes after each click except the one on tile 1, whose good is thus still flying
        // when Choose returns.
        void Choose(params int[] tiles)
        {
            foreach (var tile in tiles)
            {
                popup.Descendant($"nc_diy_{tile}")!.Find<Button>()!.Click();
                if (tile != 1)
                    _client.Run(0.6);
            }
        }

        // A slot counts as full when it can be clicked. The good of tile 1 is added while it
        // flies, since its slot doesn't show it yet.
        int Filled() =>
            Enumerable.Range(0, 3).Count(slot => popup.Descendant($"nc_diy_chosen_{slot}")!.Get<Button>()!.Interactable)
            + (popup.Descendant("nc_diy_1")!.Descendant("nc_diy_flight_move")!.Active ? 1 : 0);

        bool CanBuy() => popup.Descendant("nc_diy_button_buy")!.Get<Button>()!.Interactable;
    }

    /// <summary>A view may list its parts in any order, and an option may itself be the button that chooses it.</summary>
    [Fact]
    public void Numbers_say_in_which_order_parts_stand()
    {
        // The names are added out of order on purpose. A slot whose name ends in no number, such
        // as the one with x, comes after the numbered ones.
        var root = new Node("view", _client.Stage.Root);
        foreach (var name in new[] { "nc_diy_chosen_x", "nc_diy_chosen_2", "nc_diy_chosen_0", "nc_diy_1", "nc_diy_0" })
            _ = new Node(name, root);
        foreach (var option in root.Children.Where(node => node.Name is "nc_diy_1" or "nc_diy_0"))
        {
            // The button sits on the option's own node, so container and tapButton must lead to
            // the same node.
            option.Add(new Button());
            foreach (var place in new[] { "nc_container_goods_3", "nc_container_goods_1" })
                _ = new Node(place, option);
        }
        var view = new PromoViewReferences(root);
        Assert.Equal(
            ["nc_diy_chosen_0", "nc_diy_chosen_2", "nc_diy_chosen_x"],
            view.diyChosenSlots.Select(s => s.Name)
        );
        Assert.Equal([0, 1], view.diyOptions.Select(option => option.index));
        Assert.All(
            view.diyOptions,
            option =>
            {
                Assert.Same(option.container, option.tapButton!.Node);
                Assert.Equal("nc_container_goods_1", option.goodsContainers[0].Name);
            }
        );
    }

    [Fact]
    public void The_log_says_what_a_view_s_parts_lack()
    {
        // The ends of the names carry data: nc_table_1 gives index 1, the button's container gives
        // the action "share", and the goods container gives the type "OneSize". Only nc_bet_text
        // lacks the component that its name calls for, and this must be logged while the rest is
        // still read.
        var root = new Node("view", _client.Stage.Root);
        var table = new Node("nc_table_1", root);
        new Node("nc_button_open", table).Add(new Button());
        _ = new Node("nc_bet_text", table);
        new Node("nc_container_button_action_share", root).Add(new Button());
        var row = new Node("nc_legend_item_container_0", new Node("nc_container_legend_list", root));
        _ = new Node("nc_container_goods_OneSize", row);
        var view = new PromoViewReferences(root);
        Assert.Equal((1, true), (view.tables[0].index, view.tables[0].buttonOpen != null));
        Assert.Equal(("share", true), (view.namedActions[0].action, view.namedActions[0].btn != null));
        Assert.Equal("OneSize", view.legend!.items[0].goodsContainerType);
        Assert.Contains("ERROR: Expected type of TextField in nc_bet_text", view.GetLog());
    }

    /// <summary>
    /// Makes a new array at each call, because a JsonNode can have only one parent.
    /// </summary>
    private static JsonArray Goods(string code, int quantity) =>
        new(new JsonObject { ["gTe"] = code, ["quy"] = quantity });

    /// <summary>
    /// Registers a promotion with two offers, of 100 and 200 coins, under the fixed id "sample". A
    /// later call therefore moves the same promotion to another step. The zone is also returned,
    /// for building a view from it directly.
    /// </summary>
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
                        ["dCt"] = new JsonObject { ["gLt"] = Goods("C", coins) },
                    }),
                ]),
            }
        )!;
        Bg.C.ims.imsHandler.AddIZone("sample", zone);
        return zone;
    }
}
