/*
 * Checks promotions from the arrival of a message to the goods in the player's balance, in popups,
 * in the store and in feature plans. Most popup tests call Open, which sends a message under the
 * id "sample" and shows its popup, and then Send, which puts a newer message in its place. A
 * purchase is played by calling the popup's own methods, and Run lets the flights and animations
 * end. Cards, States and Places then read the active popup. The store and plan tests start from a
 * scene of the Exhibit or from the cashier instead.
 */
using System.Text.Json.Nodes;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Messaging;

/// <summary>Offers and other promotions in popups and in the store.</summary>
public sealed class PromotionTests : IDisposable
{
    private readonly ClientStage _client = new();

    /// <summary>
    /// Looked up anew at each use, so a test that goes on after its popup has closed must keep a
    /// reference of its own.
    /// </summary>
    private static BundlePromotionPopup Popup => Bg.C.popups.GetActivePopup<BundlePromotionPopup>()!;

    /// <summary>
    /// The lobby is shown and has run a little before each test. The balance of 1000 is what the
    /// expected 1100 is reckoned from.
    /// </summary>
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
        // Fails a test whose own assertions have passed if the client has noted a problem on the
        // way.
        Assert.Empty(_client.Problems);
    }

    /// <summary>
    /// The ladder keeps its four cards and marks the first as collected. The carousel has three
    /// cards for the four offers; once the first offer is bought it is gone, and the cards show
    /// 200, 300 and 400.
    /// </summary>
    [Theory]
    [InlineData("ladder", "available,locked,locked,locked", "collected,unlock,locked,locked", "100,200,300,400")]
    [InlineData("carousel", "available,locked,locked", "unlock,locked,locked", "200,300,400")]
    [InlineData("ladder", "available,locked,locked,locked", "collected,unlock,locked,locked", "100,200,300,400", true)]
    [InlineData("carousel", "available,locked,locked", "unlock,locked,locked", "200,300,400", true)]
    public void What_is_taken_flies_to_its_place_and_opens_the_next(
        string view,
        string before,
        string after,
        string sums,
        bool isCovered = false
    )
    {
        Open(view, "FBB", step: 0);
        Assert.Equal(before, States());
        // Cards may move and fade while the next one opens. Their positions and alphas are noted
        // here so that each place can be found unchanged at the end.
        var places = Places();
        // The next step has to be known before the purchase, since the popup turns to the latest
        // message when the goods have been taken.
        Send(view, "FBB", step: 1);
        Assert.True(Popup.TryPurchase(new QuillmarGoodsList(new GoodCoins(100)), 0));
        if (isCovered)
        {
            // Another popup covers the promotion 0.2 seconds into the flight and stays for 4
            // seconds. Balance, cards and places must come out as they do without it.
            _client.Run(0.2);
            var cover = MessagePopup.Create("lobby quit msg", 1);
            Bg.C.popups.DisplayPopup(cover, PopupDisplayMode.ShowAndKeep);
            _client.Run(4);
            cover.Close();
        }
        _client.Run(6);
        Assert.Equal(1100, Bg.M.player.balance);
        Assert.Equal(after, States());
        Assert.Equal(places, Places());
        Assert.Equal(sums, string.Join(',', Cards.Select(card => card.containerGoods!.Find<TextField>()!.text)));
    }

    [Fact]
    public void An_offer_says_that_it_ends_and_then_that_it_is_over()
    {
        Exhibit.Find("Offer")!.Fill(new Node("offer", Bg.V.backLayer).Stretch());
        _client.Run(0.1);
        var time = Bg.V.backLayer.FindAll<TextField>().Single(text => text.Node.Name == "timerTxt").Node.Parent!;
        var price = Bg.V.backLayer.Descendant("actionBtn")!.Get<Button>()!;
        Assert.Equal(["Ends in", "1D 02:03:04"], Words());
        Assert.True(price.Interactable);
        // The clock has to go on while the offer is hidden.
        Cover(seconds: 60);
        _client.Run(5);
        // About 65 seconds after 1D 02:03:04 the text should be near 1D 02:01:59. The first
        // character that differs from 1D 02:02:03 is then 1 against 2, which gives -1. Had the
        // hidden minute not counted, 1D 02:02:59 would give a positive number. The bound of -9 is
        // the largest gap between two digits.
        Assert.InRange(string.CompareOrdinal(Words().Last(), "1D 02:02:03"), -9, -1);
        // One day, 2 hours, 3 minutes and 4 seconds are 93,784 seconds, so 94,000 go past the end.
        _client.Stage.Run(94_000, frame: 1000);
        Assert.Equal(["It’s over"], Words());
        // Hiding and showing the offer once more must not bring the timer back.
        Cover(seconds: 1);
        Assert.Equal(["It’s over"], Words());
        Assert.False(price.Interactable);

        void Cover(double seconds)
        {
            Bg.V.backLayer.Active = false;
            _client.Run(seconds);
            Bg.V.backLayer.Active = true;
        }

        IEnumerable<string> Words() => time.FindAll<Label>().Select(label => label.Text);
    }

    [Fact]
    public void The_store_shows_a_deal_until_it_ends_and_then_only_another_one()
    {
        Exhibit.Find("CashierDeal")!.Fill(new Node("store", Bg.V.backLayer).Stretch());
        _client.Run(1);
        var card = Bg.C.popups.activePopup!.Node.Find<IMSOfferInitiator>()!;
        Assert.Equal("35,000", Coins());
        _client.Stage.Run(94_000, frame: 1000);
        var messages = Bg.C.ims.imsHandler;
        // The deal has run out by now, and after this call the card must be hidden rather than
        // show the old sum.
        messages.ClearEvent("");
        Assert.False(card.Node.Active);

        // A deal whose view can't be loaded must not keep the next deal from being shown.
        Bring("own", "\"iBe\": 1, \"src\": \"nowhere\"");
        messages.RemoveIzoneFromMap("own");
        // This deal's view shows the remaining time itself, so the card must hide its own timer.
        Bring("gift", $"\"iBe\": 1, \"src\": \"gift.bundle\", \"vLt\": {{ \"exs\": {Now.Seconds + 60} }}");
        // Hiding and showing the layer must not bring the card's own timer back.
        Bg.V.floatLayer.Active = false;
        _client.Run(0.1);
        Bg.V.floatLayer.Active = true;
        _client.Run(0.1);
        // The close button belongs to the view from the bundle, so finding it under the card shows
        // that this view was put in.
        Assert.NotNull(card.Node.Descendant("nc_button_close"));
        Assert.False(card.Node.Descendant("timer")!.Active);
        messages.RemoveIzoneFromMap("gift");
        // This deal names no bundle, so its sum is read from the card's own text, which must be
        // visible again.
        Bring("next", "\"src\": \"gift\"");
        Assert.Equal("400", Coins());

        // Gives null when the sum is missing or hidden, so a text left over in a hidden card can't
        // pass for a shown one.
        string? Coins() =>
            card.Node.Descendant("textPrize") is { IsActiveInTree: true } sum ? sum.Get<Label>()!.Text : null;

        void Bring(string id, string look)
        {
            // With three dollar signs only triple braces insert a value, so the JSON may keep its
            // own braces, even two in a row.
            var json = $$$"""
                { "lon": "L4", {{{look}}}, "acs": [{ "aId": 2, "dCt": { "gLt": [{ "gTe": "C", "quy": 400 }] } }] }
                """;
            messages.AddIZone(id, IMSModelParser.ParseInteractionZone(id, JsonNode.Parse(json)!.AsObject()));
            messages.ClearEvent("");
        }
    }

    /// <summary>
    /// A layout that exists is taken as it is. For the others the position decides: Right leads to
    /// Z2, Center and Left lead to Z1.
    /// </summary>
    [Theory]
    [InlineData("Z2", Cashier.PositionLayout.Right, "Z2")]
    [InlineData("Z5", Cashier.PositionLayout.Right, "Z2")]
    [InlineData("Z3", Cashier.PositionLayout.Center, "Z1")]
    [InlineData("Z7", Cashier.PositionLayout.Left, "Z1")]
    public void The_store_opens_in_the_layout_nearest_to_the_one_that_is_asked_for(
        string layout,
        Cashier.PositionLayout position,
        string shown
    )
    {
        Purchases.Stock();
        (Bg.M.cashier.Layout, Bg.M.cashier.positionLayout) = (layout, position);
        Bg.C.ims.ShowCashier();
        _client.Run(1);
        Assert.Equal(shown, Bg.C.popups.activePopup!.Node.FindAll<CashierLayout>().Single().id);
    }

    [Theory]
    [InlineData(IMSController.ACTION_BUY_ITEM, true)]
    [InlineData(IMSController.ACTION_DIRECT_BUY, true)]
    [InlineData(BgIMSConsts.ACTION_SHOW_SETTING, false)]
    public void What_is_on_sale_is_bought_and_other_offers_lead_elsewhere(int action, bool isBought)
    {
        Purchases.Stock();
        Bg.C.ims.ShowCashier();
        _client.Run(1);
        var offer = Bg.C.popups.activePopup!.Node.Find<IMSOfferView>()!;
        // The store's own offer view is filled again with a single action, so the click depends on
        // that action alone.
        var zone = new IMSInteractionZone { ActionsList = [new(action, new("code"))] };
        offer.Init(zone, new CashierItem { ActionId = action, GoodsList = new(new GoodCoins(5)) });
        offer.Node.Descendant("actionBtn")!.Get<Button>()!.Click();
        // Whether a sale has begun tells a purchase from an offer that leads to another place.
        Assert.Equal(isBought, Bg.C.store.isSelling);
    }

    [Fact]
    public void A_gift_closes_its_popup()
    {
        Open("gift", "BNS", step: 0);
        Assert.True(Popup.TryRedeemAd(new QuillmarGoodsList(new GoodCoins(100))));
        _client.Run(6);
        Assert.Null(Bg.C.popups.activePopup);
        Assert.Equal(1100, Bg.M.player.balance);
    }

    /// <summary>
    /// The step may go forward or back. While nothing is being bought, the popup follows its
    /// message even from step 2 to step 0.
    /// </summary>
    [Theory]
    [InlineData(0, 2, "collected,collected,available,locked")]
    [InlineData(2, 0, "available,locked,locked,locked")]
    public void A_promotion_that_is_on_the_screen_goes_on_with_its_next_message(int before, int step, string states)
    {
        Open("ladder", "FBB", before);
        var popup = Popup;
        Send("ladder", "FBB", step);
        // The decision names the message whose popup is already open. It must count as carried out
        // although the same popup object stays.
        var decision = new IMSDecision(BgIMSConsts.DECISION_SHOW_POPUPS, 0, [], ["sample"]);
        Assert.True(Bg.C.ims.imsHandler.ExecuteDecision(decision));
        _client.Run(1);
        Assert.Same(popup, Bg.C.popups.activePopup);
        Assert.Equal(states, States());
    }

    [Theory]
    [InlineData("ladder")]
    [InlineData("carousel")]
    public void What_has_ended_while_he_was_paying_cannot_be_bought_after_he_has_given_up(string view)
    {
        // Opening takes one of the 3 seconds, and the next 4 go past the end while the popup still
        // shows an open card. Giving up the purchase must close that card.
        Open(view, "FBB", step: 1, secondsLeft: 3);
        Assert.Single(Cards, card => card.isOpen);
        _client.Run(4);
        Popup.OnPurchaseCancelled();
        Assert.DoesNotContain(Cards, card => card.isOpen);
    }

    /// <summary>The server hands the goods over at the second request, since its first answer was lost.</summary>
    [Theory]
    [InlineData("ladder", "collected,collected,available,locked")]
    [InlineData("carousel", "available,locked,locked")]
    public void What_was_paid_without_an_answer_is_not_for_sale_again(string view, string states)
    {
        Open(view, "FBB", step: 1);
        var popup = Popup;
        Send(view, "FBB", step: 2);
        // Giving up makes the popup look at the latest message. Step 2 is there by now, so the
        // offer of step 1 must not be opened again.
        popup.OnPurchaseCancelled();
        Assert.Equal((2, states), (popup.view.iZone.Step, States()));
        Bg.C.ims.imsHandler.RemoveIzoneFromMap("sample");
        // Now there is no message at all, so the same call has to close the popup.
        popup.OnPurchaseCancelled();
        _client.Run(1);
        Assert.True(popup.IsDestroyed);
    }

    /// <summary>
    /// The first day's label must read MONDAY whether the player is at step 0 or step 3.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void The_week_s_gifts_keep_their_names_wherever_the_player_is(int today)
    {
        Open("calendar", "FBB", today);
        Assert.Equal("MONDAY", Popup.Node.Descendant("day")!.Get<TextField>()!.text);
    }

    /// <summary>
    /// A missing step and a step of -1 both mean that the offers have no order.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData(-1)]
    public void Offers_without_an_order_are_all_for_sale(int? step)
    {
        Open("ladder", "FBB", step);
        Assert.All(Cards, card => Assert.True(card.isOpen));
    }

    [Fact]
    public void Whoever_has_climbed_a_ladder_does_not_begin_below_again()
    {
        Open("ladder", "FBB", step: 3);
        // The player buys the last of four offers while the latest message says step 0. The popup
        // must close after this purchase instead of starting over, although a mere message may
        // lead an open ladder back.
        Send("ladder", "FBB", step: 0);
        Assert.True(Popup.TryPurchase(new QuillmarGoodsList(new GoodCoins(100)), 0));
        _client.Run(6);
        Assert.Null(Bg.C.popups.activePopup);
    }

    /// <summary>A purchase without goods has opened a calendar.</summary>
    [Theory]
    [InlineData("GiftPlan", false)]
    [InlineData("StepOffer", true)]
    public void A_late_calendar_is_announced_unless_one_is_open(string open, bool isAnnounced)
    {
        // Both scenes open a FeaturePlanPopup, so its type alone can't tell whether a calendar is
        // open. Only the gift plan counts as one; over the step offer the news must appear.
        Exhibit.Find(open)!.Fill(new Node("plan", Bg.V.backLayer).Stretch());
        _client.Run(1);
        var popup = Bg.C.popups.activePopup;
        Assert.IsType<FeaturePlanPopup>(popup);
        var bought = new PurchaseResult(1000, new(), new(), false, 0, AreKnown: true);
        // The callback is called directly, with a recovered purchase that holds no goods, so no
        // store or server takes part.
        Bg.C.store.purchases.OnPurchaseCompletedCallback!(new("calendar", bought, IsRecovery: true));
        _client.Run(1);
        Assert.Equal(isAnnounced, Bg.C.popups.activePopup != popup);
    }

    [Fact]
    public void An_open_plan_stays_itself_beside_another_one_of_its_kind()
    {
        Exhibit.Find("StepOffer")!.Fill(new Node("steps", Bg.V.backLayer).Stretch());
        _client.Run(1);
        var shown = ((FeaturePlanPopup)Bg.C.popups.activePopup!).Node.FindAll<FeatureStepView>();
        Assert.Equal(["collected", "unlock", "locked", "locked"], States());
        // The other plan shares type and place with the open one and comes first in the list.
        // Taking the first match would show the states of plan 8 instead of those of plan 7.
        Bg.C.imsFeatures.ParseFeaturesData([Plan(8, "OLLL"), Plan(7, "AAOL")]);
        Assert.Equal(["collected", "collected", "unlock", "locked"], States());

        IEnumerable<string?> States() => shown.Select(step => step.animator!.Layer().State?.Name);

        // Each letter makes one step, with its position as index. "AAOL" is shown as collected,
        // collected, unlock, locked.
        static JsonObject Plan(int id, string steps) =>
            new()
            {
                ["fTy"] = "FBB",
                ["pId"] = id,
                ["iZe"] = "stepOffer",
                ["sDe"] = 0,
                ["eDe"] = Now.Seconds + 1000,
                ["pSs"] = "I",
                ["tis"] = new JsonObject
                {
                    ["sSe"] = new JsonArray([
                        .. steps.Select((step, i) => new JsonObject { ["aIx"] = i, ["sts"] = $"{step}" }),
                    ]),
                },
            };
    }

    private static IReadOnlyList<OfferViewReferences> Cards => Popup.view.viewRefs.offers;

    private static string Places() =>
        string.Join(' ', Cards.Select(card => $"{card.container.Position} {card.container.Alpha}"));

    /// <summary>
    /// Reads the state that each card's animator is in, which is what the player sees, and not the
    /// card's isOpen flag.
    /// </summary>
    private static string States() =>
        string.Join(',', Cards.Select(card => card.container.Find<Animator>()!.Layer().State?.Name));

    /// <summary>
    /// The popup is made by the factory from the registered message, as a callback, and the second
    /// that follows lets it appear. Tests that count time must add that second.
    /// </summary>
    private void Open(string view, string template, int? step, int secondsLeft = 0)
    {
        Send(view, template, step, secondsLeft);
        Bg.C.popups.DisplayPopup(
            () => Bg.C.ims.imsFactory.CreateImsPopup(Bg.C.ims.imsHandler.GetIZone("sample")!, 0),
            PopupDisplayMode.ShowAndRemove
        );
        _client.Run(1);
    }

    /// <summary>
    /// Each message has the same four offers, of 100 to 400 coins, so only view, template, step and
    /// end differ. A null step leaves the order out, and 0 seconds left means that no end is sent.
    /// </summary>
    private static void Send(string view, string template, int? step, int secondsLeft = 0) =>
        Bg.C.ims.imsHandler.AddIZone(
            "sample",
            IMSModelParser.ParseInteractionZone(
                "sample",
                new JsonObject
                {
                    ["tId"] = template,
                    ["src"] = $"{view}.bundle",
                    ["oPs"] = step is null ? null : new JsonObject { ["stp"] = step },
                    ["vLt"] =
                        secondsLeft == 0 ? null : new JsonObject { ["exs"] = Now.Seconds + secondsLeft, ["iVe"] = 1 },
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
