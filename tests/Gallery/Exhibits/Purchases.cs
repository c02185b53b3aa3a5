/*
 * Shows the store and the popups around a purchase, with packages read from JSON by the client's
 * own parser. Store exhibits pass a variant of the Packages text to ShowCashier, which prepares
 * the lobby, calls Stock and opens the store. Popup exhibits pass a function instead of a finished
 * popup: Show calls it once lobby and goods bundle are ready, while Ask calls it 40 frames after
 * the offer of coins has opened.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Gallery;

/// <summary>The store, and the popups of a purchase.</summary>
public static class Purchases
{
    /// <summary>
    /// CashierDeal and Millions derive their stores from this text with Replace. Its spacing and
    /// order therefore matter: if a searched piece no longer matches, the replacement does nothing
    /// and raises no error.
    /// </summary>
    private const string Packages = """
        {
          "tId": "Z1",
          "pks": [
            { "pId": "6", "cot": 49.99, "pMe": 100, "tag": "B", "gLt": [{ "gTe": "C", "quy": 500000 }, { "gTe": "G", "quy": 200 }, { "gTe": "BM", "quy": 1 }] },
            { "pId": "5", "cot": 19.99, "pMe": 80, "gLt": [{ "gTe": "C", "quy": 180000 }, { "gTe": "G", "quy": 60 }, { "gTe": "BM", "quy": 1 }] },
            { "pId": "4", "cot": 9.99, "pMe": 60, "gLt": [{ "gTe": "C", "quy": 80000 }, { "gTe": "G", "quy": 25 }, { "gTe": "BM", "quy": 1 }] },
            { "pId": "3", "cot": 4.99, "pMe": 40, "tag": "C", "gLt": [{ "gTe": "C", "quy": 35000 }, { "gTe": "G", "quy": 10 }, { "gTe": "BM", "quy": 1 }] },
            { "pId": "2", "cot": 1.99, "pMe": 20, "gLt": [{ "gTe": "C", "quy": 12000 }] },
            { "pId": "1", "cot": 0.99, "gLt": [{ "gTe": "C", "quy": 5000 }] }
          ]
        }
        """;

    [Exhibit]
    public static void Cashier(Node screen) => ShowCashier(Packages);

    /// <summary>The store with a special offer beside its packages.</summary>
    [Exhibit]
    public static void CashierDeal(Node screen)
    {
        // The offer is registered as a zone of its own before the store opens, and it stays apart
        // from the packages. It expires 93,784 seconds from now, a little over a day.
        Bg.C.ims.imsHandler.AddIZone(
            "deal",
            IMSModelParser.ParseInteractionZone(
                "deal",
                JsonNode
                    .Parse(
                        $$$"""
                        {
                          "lon": "L4", "src": "gift", "vLt": { "exs": {{{Now.Seconds + 93_784}}} },
                          "acs": [{ "aId": 2, "dCt": { "cot": 2.99, "cCot": 4.99, "cDit": 40, "gLt": [{ "gTe": "C", "quy": 35000 }, { "gTe": "V", "quy": 2, "vae": 500 }] } }]
                        }
                        """
                    )!
                    .AsObject()
            )
        );
        // The replacement closes the new tId value itself and adds ste as a second property beside
        // it, so the JSON stays valid.
        ShowCashier(Packages.Replace("\"Z1\"", "\"Z2\", \"ste\": { \"layout\": \"R\" }"));
    }

    /// <summary>The store of a player with high stakes, whose packages have long sums and many goods.</summary>
    [Exhibit]
    public static void CashierMillions(Node screen) => ShowCashier(Millions);

    [Exhibit]
    public static void PaymentChoice(Node screen) =>
        Ask(() => ExternalPaymentChoicePopup.Create(Goods.Read("{{C,3500}}"), "4.99"));

    [Exhibit]
    public static void TestPayment(Node screen) => Ask(() => TestPaymentPopup.Create("$4.99"));

    [Exhibit]
    public static void Checkout(Node screen) => Ask(() => CheckoutPopup.Create(() => true));

    [Exhibit]
    public static void PaymentSuccessful(Node screen) => Show(Bought("{{C,15625000},{G,200}}"));

    [Exhibit]
    public static void PaymentSuccessfulGames(Node screen) => Show(Bought("{{C,5000},{V,3,0,500},{K,1,5,3,2}}"));

    /// <summary>
    /// The list of goods is made inside the function, so it too waits until Show has loaded the
    /// common bundle.
    /// </summary>
    [Exhibit]
    public static void PaymentSuccessfulFiveKinds(Node screen) =>
        Show(() =>
            PaymentSuccessfulPopup.Create(
                Client.Debug.QuillmarTestGoodsUtils.GetGoodsList_Test1(),
                PaymentSuccessfulPopup.PurchaseType.NativeStore
            )
        );

    [Exhibit]
    public static void PaymentSuccessfulCoins(Node screen) =>
        Show(Bought("{{C,5000}}", PaymentSuccessfulPopup.PurchaseType.D2C));

    [Exhibit]
    public static void CoinsForPointsInfo(Node screen) =>
        Show(() => Bg.assets.templates.coinsForPointsInfo.Instantiate<CoinsForPointsInfoPopup>());

    [Exhibit]
    public static void PaymentUnSuccessful(Node screen) => Show(PaymentUnSuccessfulPopup.Create);

    /// <summary>
    /// Matches only where an amount ending in 000 is directly followed by a G good. That holds for
    /// packages 6 to 3: 500000 becomes 5000000 and 35000 becomes 350000, each with a K good put in
    /// before G. Packages 2 and 1 have no G and stay as they are.
    /// </summary>
    private static string Millions =>
        Packages.Replace(
            "000 }, { \"gTe\": \"G\"",
            "0000 }, { \"gTe\": \"K\", \"quy\": 6, \"id\": 4, \"cMRy\": 4, \"iJr\": \"0\" }, { \"gTe\": \"G\""
        );

    private static void ShowCashier(string packages)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        // The store's model must be filled before ShowCashier opens the store on it.
        Stock(packages);
        Bg.C.ims.ShowCashier();
    }

    /// <summary>Fills the store with packages.</summary>
    public static void Stock(string packages = Packages)
    {
        // Replaces the whole store rather than adding to it. Text that isn't a JSON object throws
        // here.
        Bg.M.cashier = new BgModelParser().ParseCashier(JsonNode.Parse(packages)!.AsObject())!;
        // The JSON has no external ids, so they are derived from the package ids: package 6 gets
        // coins-6.
        foreach (var package in Bg.M.cashier.Cashier_packages)
            package.External_id = $"coins-{package.Id}";
    }

    /// <summary>
    /// Returns a function, so the goods text is read only when Show calls it.
    /// </summary>
    private static Func<BgPopupBase> Bought(
        string goods,
        PaymentSuccessfulPopup.PurchaseType type = PaymentSuccessfulPopup.PurchaseType.NativeStore
    ) => () => PaymentSuccessfulPopup.Create(Goods.Read(goods), type);

    /// <summary>Asks a question about a purchase, over the offer of coins from which players come to it.</summary>
    private static void Ask<T>(Func<QuestionPopup<T>> question)
    {
        Lobbies.InsufficientFundsOffer(Bg.V.viewport);
        // The popup is both created and asked inside the hook, so it comes up over the offer
        // opened above.
        FrameHooks.OnEnterFrame(40, () => question().Ask().Done());
    }

    private static void Show(Func<BgPopupBase> popup)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        // The popup is created only here, after the common bundle is loaded, because its goods may
        // need that bundle's pictures.
        Bg.C.popups.DisplayPopup(popup(), PopupDisplayMode.ShowAndRemove);
    }
}
