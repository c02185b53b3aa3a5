/*
 * Shows offers, banners and popups by writing messages as JSON and passing them through
 * IMSModelParser. The offer strings are elements of the acs array; Zone joins them into a message,
 * which Show, Promote, ShowOffers and OpenTables hand to a popup or view. Show and OpenTables fill
 * and show the sample lobby first, while Promote and ShowOffers don't. ShowCalendar and Banners
 * instead register zones with imsHandler, and the calendar or lobby is opened after that.
 */
using System.Collections;
using System.Text.Json.Nodes;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>Offers, banners and popups of the message service.</summary>
public static class Messages
{
    /// <summary>
    /// Each offer string is one complete JSON object without a trailing comma, because Zone joins
    /// them with commas. A mistake in one appears only when an exhibit parses it.
    /// </summary>
    private const string Coins =
        """{"aId":2,"aVe":{"vae":"a","ePId":"a"},"dCt":{"cot":1.99,"pMe":150,"gLt":[{"gTe":"C","quy":25000}]}}""";
    private const string CoinsAndGems =
        """{"aId":2,"aVe":{"vae":"b","ePId":"b"},"dCt":{"cot":4.99,"gLt":[{"gTe":"C","quy":50000},{"gTe":"G","quy":15}]}}""";
    private const string CoinsAndGames =
        """{"aId":2,"aVe":{"vae":"g","ePId":"g"},"dCt":{"cot":3.99,"gLt":[{"gTe":"C","quy":30000},{"gTe":"V","quy":2,"vae":500}]}}""";
    /// <summary>
    /// Carries neither the cot nor the ePId of the offers for money, and has an aId of 18 instead
    /// of 2.
    /// </summary>
    private const string Gift = """{"aId":18,"aVe":{"vae":"c"},"dCt":{"gLt":[{"gTe":"C","quy":500}]}}""";

    /// <summary>
    /// The oId numbers matter to Choose, which finds the buttons by them: 1 is 15000 coins and 4 is
    /// 12000 coins.
    /// </summary>
    private const string Choice = """
        {"aId":2,"aVe":{"vae":"e","ePId":"e"},"dCt":{"cot":2.99,"nOs":3,"oGLt":[
          {"oId":1,"gLt":[{"gTe":"C","quy":15000}]},{"oId":2,"gLt":[{"gTe":"G","quy":25}]},{"oId":3,"gLt":[{"gTe":"PR","quy":10}]},
          {"oId":4,"gLt":[{"gTe":"C","quy":12000}]},{"oId":5,"gLt":[{"gTe":"MR","quy":15}]},{"oId":6,"gLt":[{"gTe":"G","quy":20}]}]}}
        """;
    private const string Gems = """{"aId":18,"aVe":{"vae":"d"},"dCt":{"gLt":[{"gTe":"G","quy":5}]}}""";

    /// <summary>
    /// Joined at run time, so it can't be a const like the offers above. Each of the twelve prizes
    /// is a list of its own in gSLt, and its position is the index a purchase names.
    /// </summary>
    private static readonly string Wheel =
        """{"aId":2,"aVe":{"vae":"w","ePId":"w"},"dCt":{"cot":0.99,"gSLt":["""
        + string.Join(
            ',',
            new[] { 5000, 15000, 7500, 20000, 6000, 10000, 30000, 8000, 12500, 7000, 50000, 9000 }.Select(coins =>
                $$"""[{"gTe":"C","quy":{{coins}}}]"""
            )
        )
        + "]}}";

    /// <summary>An offer of a pull at the reels, with a prize for each row of their table.</summary>
    private static readonly string Pull =
        """{"aId":2,"aVe":{"vae":"s","ePId":"s"},"dCt":{"cot":0.99,"gLt":["""
        + string.Join(',', Enumerable.Range(1, 10).Select(row => $$"""{"gTe":"C","quy":{{1000 * row * row}}}"""))
        + "]}}";

    [Exhibit]
    public static void Offer(Node screen) => ShowOffers(screen, Coins);

    [Exhibit]
    public static void Offers(Node screen) => ShowOffers(screen, Coins, CoinsAndGems, Gift);

    [Exhibit]
    public static void OfferOfGames(Node screen) => ShowOffers(screen, CoinsAndGames);

    [Exhibit]
    public static void Promotion(Node screen) => Show("PO", Coins);

    [Exhibit]
    public static void Bonus(Node screen) => Show("BO", CoinsAndGems);

    [Exhibit]
    public static void PromotionOfThree(Node screen) => Show("B72", Coins, CoinsAndGems, Gift);

    [Exhibit]
    public static void PromotionOfFour(Node screen) => Show("PO", Coins, CoinsAndGems, CoinsAndGames, Gift);

    /// <summary>
    /// The third offer has no cot but a cGLt, so its price is 15 gems instead of money.
    /// </summary>
    [Exhibit]
    public static void PromotionOfFive(Node screen) =>
        Show(
            "PO",
            Coins,
            CoinsAndGems,
            """{"aId":90,"aVe":{"vae":"x"},"dCt":{"gLt":[{"gTe":"PR","quy":8}],"cGLt":[{"gTe":"G","quy":15}]}}""",
            CoinsAndGames,
            Gems
        );

    /// <summary>One offer for money and one for gems.</summary>
    [Exhibit]
    public static void Exchange(Node screen) =>
        Show(
            "B80",
            CoinsAndGems,
            """{"aId":90,"aVe":{"vae":"x"},"dCt":{"gLt":[{"gTe":"PR","quy":8}],"cGLt":[{"gTe":"G","quy":15}]}}"""
        );

    /// <summary>A calendar on its tenth day, with two earlier gifts that haven't been opened.</summary>
    [Exhibit]
    public static void CalendarOfAMonth(Node screen) => ShowCalendar(days: 24, today: 10);

    [Exhibit]
    public static void CalendarOfAWeek(Node screen) => ShowCalendar(days: 7, today: 3);

    [Exhibit]
    public static void WheelForMoney(Node screen) => Show("RW", Wheel);

    [Exhibit(After = 7)]
    public static void WheelForMoneyWon(Node screen)
    {
        Show("RW", Wheel);
        // Goods and index must agree with Wheel: counted from 0, entry 10 is the 50000. The call
        // waits 30 frames because it needs the popup to be active.
        FrameHooks.OnEnterFrame(
            30,
            () => ((IPurchasePopup)Bg.C.popups.activePopup!).TryPurchase(Goods.Read("{{C,50000}}"), 10)
        );
    }

    /// <summary>The offer of another turn, with larger prizes.</summary>
    [Exhibit]
    public static void WheelForMoneyPremium(Node screen)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        var wheel = Bg.M.wheel;
        // Twelve segments rise in steps of 25000, from 25000 to 300000. The largest is repeated by
        // hand as the maximum on the next line, so change both together.
        wheel.wheelForMoneySegmentsMatrix = [.. Enumerable.Range(1, 12).Select(step => step * 25_000f)];
        (wheel.wheelForMoneyMaxWinAmount, wheel.wheelForMoneyMultiplier) = (300_000, 5);
        wheel.wheelForMoneyPrice = 1.99f;
        Bg.C.popups.DisplayPopup(
            () => WheelForMoneyPopup.CreateAsync(MegaBonusWheel.WheelType.PREMIUM_WHEEL_TYPE),
            PopupDisplayMode.ShowAndRemove
        );
    }

    /// <summary>
    /// The prizes in Pull grow with the square of the row: 1000, 4000, 9000 and so on up to 100000
    /// for row 10.
    /// </summary>
    [Exhibit(After = 4)]
    public static void ReelsForMoney(Node screen) => Show("RS", Pull);

    [Exhibit]
    public static void OpenTablePopup(Node screen) => OpenTables("stopwatch", 911);

    [Exhibit]
    public static void OpenThreeTables(Node screen) => OpenTables("stopwatch", 911, 912, 913);

    /// <summary>Tables at which points bring coins.</summary>
    [Exhibit]
    public static void OpenPointsTables(Node screen) => OpenTables("coin", 971, 972, 973);

    [Exhibit]
    public static void OpenPointsTable(Node screen) => OpenTables("coin", 971);

    /// <summary>Tables at which each side has three checkers.</summary>
    [Exhibit]
    public static void OpenShortTables(Node screen) => OpenTables("three-checkers", 981, 982, 983);

    /// <summary>
    /// Passes no offers, so Show puts in a single action with aId 1.
    /// </summary>
    [Exhibit]
    public static void ActionPopup(Node screen) => Show("");

    /// <summary>A message that sells nothing, between the title of a template and the time that is left.</summary>
    [Exhibit]
    public static void ActionWithTemplate(Node screen)
    {
        var zone = Zone("PO", ["""{"aId":1}"""], "gift");
        // Empties the parsed message before the popup is made, so the template and the time stay
        // but there is no offer to show.
        zone.Content.Clear();
        Show(zone);
    }

    /// <summary>A ladder of four offers, of which the second is open.</summary>
    [Exhibit]
    public static void Ladder(Node screen) => Promote("ladder", 1, Gift, Coins, CoinsAndGems, Gift);

    [Exhibit]
    public static void OfferCarousel(Node screen) => Promote("carousel", 0, Coins, CoinsAndGems, Gift, Coins);

    [Exhibit]
    public static void GiftOfCoins(Node screen) => Promote("gift", "BNS", 0, Gift);

    [Exhibit]
    public static void GiftCalendar(Node screen) => Promote("calendar", 3, Gift, Gems, Gift, Gift, Gift, Gems, Coins);

    /// <summary>A promotion whose view has no code of its own.</summary>
    [Exhibit]
    public static void PromotionWithoutCode(Node screen)
    {
        Bg.C.goods.LoadCommonBundle();
        // Builds the promotion from a view made here, where Promote gives CreateAsync only a
        // message that names its bundle. The goods bundle is loaded first in both cases.
        Bg.C.popups.DisplayPopup(
            BundlePromotionPopup.Create(
                BundlePromotionView.Create(
                    Views.Create("steps", screen),
                    Zone("FBB", [CoinsAndGems, Gems]),
                    new BgBonanzaAdapter()
                )
            ),
            PopupDisplayMode.ShowAndRemove
        );
    }

    /// <summary>A bundle of three goods, of which the player has chosen two.</summary>
    [Exhibit(After = 1.6)]
    public static void BundleOfYourChoice(Node screen)
    {
        Promote("choice", "DIY", 0, Choice);
        // The coroutine runs on the popup itself, so Promote has to have made it active by now.
        Bg.C.popups.activePopup!.Run(Choose());
    }

    /// <summary>
    /// Clicks option 1 after 0.6 seconds and option 4 after 1.2, which leaves 0.4 seconds until the
    /// exhibit's 1.6. The active popup is looked up anew after each wait.
    /// </summary>
    private static IEnumerator Choose()
    {
        foreach (var option in new[] { 1, 4 })
        {
            yield return Wait.Seconds(0.6);
            Bg.C.popups.activePopup!.Node.Descendant($"nc_diy_{option}")!.Find<Button>()!.Click();
        }
    }

    /// <summary>
    /// An empty list of offers becomes one action with aId 1, so acs is never empty here.
    /// </summary>
    private static void Show(string template, params string[] offers) =>
        Show(Zone(template, offers.Length == 0 ? ["""{"aId":1}"""] : offers, "gift"));

    /// <summary>
    /// The common route for messages, including ones changed after parsing. The lobby and the goods
    /// bundle are prepared before the factory makes the popup.
    /// </summary>
    private static void Show(IMSInteractionZone zone)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        Bg.C.popups.DisplayPopup(() => Bg.C.ims.imsFactory.CreateImsPopup(zone, 0), PopupDisplayMode.ShowAndRemove);
    }

    private static void ShowCalendar(int days, int today)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        var lobby = Bg.M.lobby;
        // Puts the start so far back that now is the middle of the day wanted. For today: 10 that
        // is 9.5 day lengths ago, which keeps the exhibit half a day away from either change of
        // day.
        lobby.GiftsCalendarStartDate = (int)(
            Client.Util.Now.Seconds - (today - 0.5) * lobby.GiftsCalendarDayLengthInSeconds
        );
        string[] pictures = ["day-snowflake", "day-mitten", "day-tree", "day-bell", "day-sledge"];
        for (var day = 1; day <= days; day++)
        {
            // Days more than two before today have no goods, which leaves the two latest earlier
            // gifts unopened. With today: 10, days 1 to 7 are empty, day 8 holds coins and day 9
            // gems, as every third day does. With today: 3 no day is empty.
            var goods =
                day < today - 2 ? ""
                : day % 3 == 0 ? """{"gTe":"G","quy":3}"""
                : """{"gTe":"C","quy":250}""";
            // Each day needs its own key and location: day 1 is zone 1 at L51 and day 24 is at
            // L74. All have to be registered before the popup opens below.
            Bg.C.ims.imsHandler.AddIZone(
                $"{day}",
                IMSModelParser.ParseInteractionZone(
                    $"{day}",
                    JsonNode
                        .Parse(
                            $$$"""
                            {"lon":"L{{{50 + day}}}","src":"{{{pictures[
                                day % 5
                            ]}}}","acs":[{"aId":18,"dCt":{"gLt":[{{{goods}}}]}}]}
                            """
                        )!
                        .AsObject()
                )
            );
        }
        GiftCalendarPopup.OpenPopup(showImmediate: true).Done();
    }

    /// <summary>
    /// Opens a message with one action per table, after giving the lobby those tables, a voucher
    /// and some tasks. The list needs at least one id, because the voucher takes its value from the
    /// first.
    /// </summary>
    private static void OpenTables(string picture, params int[] tables)
    {
        SampleLobby.Fill(level: 22);
        SampleLobby.Show();
        // Tables.Load() runs once here and serves all the lookups. Each id has to exist in it,
        // since the result is passed on without a check.
        foreach (var table in tables.Select(Tables.Load().Find))
            SampleLobby.AddSpecialTable(table!);
        // The voucher is worth exactly the stake of the first table, so it fits that one, and
        // others only if their stake is the same.
        Bg.M.voucherGroup.UpdateVouchers([
            new()
            {
                id = 1,
                value = (int)Tables.Load().Find(tables[0])!.Bet,
                quantity = 2,
                expirationDate = Now.Seconds + 1_000_000,
            },
        ]);
        // Tables whose games count for tasks then have a badge with stars.
        var tasks = Answers.From(host => new AchievementsDesk(host, AchievementsPlan.Load() with { Types = ["B"] }));
        tasks.LogIn();
        tasks.Ask("AB");
        Answers.From(host => new QuestDesk(host)).LogIn();
        Pickers.Prepare().Ask("P3");
        // Table 911 becomes {"aId":17,"dCt":{"gTId":911}}, and the order of the ids is the order
        // of the actions.
        var actions = tables.Select(table => $$$"""{"aId":17,"dCt":{"gTId":{{{table}}}}}""").ToArray();
        Bg.C.popups.DisplayPopup(
            () => Client.Messaging.OpenTablePopup.CreateAsync(Zone("OT", actions, picture)),
            PopupDisplayMode.ShowAndRemove
        );
    }

    /// <summary>
    /// Shortcut for the template FBB. The type of the second argument picks the overload: a number
    /// is the step, a string the template.
    /// </summary>
    private static void Promote(string view, int step, params string[] offers) => Promote(view, "FBB", step, offers);

    /// <summary>
    /// The view travels as the src of the message, so ladder becomes ladder.bundle. The step goes
    /// into stp and counts from 0: Ladder passes 1 to open its second offer.
    /// </summary>
    private static void Promote(string view, string template, int step, params string[] offers)
    {
        Bg.C.goods.LoadCommonBundle();
        Bg.C.popups.DisplayPopup(
            () => BundlePromotionPopup.CreateAsync(Zone(template, offers, $"{view}.bundle", step)),
            PopupDisplayMode.ShowAndRemove
        );
    }

    /// <summary>The lobby with two banners, of which it shows one at a time.</summary>
    [Exhibit(After = 0.5)]
    public static void Banners(Node screen)
    {
        // Both banners are written for location L1, so they share one place. They are added before
        // the lobby is shown.
        foreach (var (id, picture) in new[] { ("first", "gift"), ("second", "money-bag") })
            Bg.C.ims.imsHandler.AddBannerByLocation(Banner(id, picture));
        SampleLobby.Fill();
        SampleLobby.Show();
    }

    private static IMSInteractionZone Banner(string id, string picture) =>
        IMSModelParser.ParseInteractionZone(
            id,
            JsonNode
                .Parse(
                    $$"""
                    {
                      "lon": "L1", "mTe": "B", "src": "{{picture}}", "iBe": 0,
                      "vLt": { "exs": {{Client.Util.Now.Seconds + 93_784}}, "iVe": 1 },
                      "acs": [{ "aId": 1, "dCt": { "pMe": 150, "gds": 25000, "cot": 1.99 } }]
                    }
                    """
                )!
                .AsObject()
        )!;

    /// <summary>
    /// Puts the promotion view straight on the screen and fills it with Init, without the popup
    /// queue and the factory that Show uses.
    /// </summary>
    private static void ShowOffers(Node screen, params string[] offers)
    {
        Bg.C.goods.LoadCommonBundle();
        Views.Show("promotions/PO", screen).Find<PromoTemplate>()!.Init(Zone("PO", offers));
    }

    /// <summary>A message as a server writes it, valid for another 26 hours.</summary>
    private static IMSInteractionZone Zone(string template, string[] offers, string source = "", int step = 0) =>
        IMSModelParser.ParseInteractionZone(
            "sample",
            JsonNode
                .Parse(
                    $$"""
                    {
                      "tId": "{{template}}", "cBn": "{{(template == "PO" ? "L" : "")}}", "src": "{{source}}",
                      "oPs": { "stp": {{step}}, "tkn": "x,-,1,0" },
                      "vLt": { "exs": {{Client.Util.Now.Seconds + 93_784}}, "pon": "T", "iVe": 1 },
                      "uLt": { "cot": 1, "max": 3 },
                      "acs": [{{string.Join(',', offers)}}]
                    }
                    """
                )!
                .AsObject()
        )!;
}
