namespace Kestrune.Client.Debug;

/// <summary>Cheats for the ways to pay, and for the popup that shows what was bought.</summary>
[CheatClass("Purchase")]
public static class PaymentSuccessfulTesting
{
    /// <summary>Opens the web store in the browser, with the player logged in.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void OpenWebStore() => Bg.C.store.OpenExternalStore();

    /// <summary>
    /// Lets the player pay a price in the browser without choosing a package. The bought goods are then shown as after a
    /// purchase in the web store.
    /// </summary>
    /// <param name="price">The price in dollars, such as 4.99.</param>
    /// <param name="email">The player's address; may be empty.</param>
    /// <param name="isProduction">Whether to pay real money; otherwise the web store's sandbox is used.</param>
    [CheatMethod(ClosesPanel = true)]
    public static void PayDirectly(string price, string email, bool isProduction = false) =>
        Bg
            .C.appCharge.Purchase(price, email, isProduction)
            .Then(_ => Bg.C.store.GetExternalStoreGoods())
            .Then(goods =>
                Bg.C.popups.DisplayPopup(
                    PaymentSuccessfulPopup.Create(goods, PaymentSuccessfulPopup.PurchaseType.ExternalStore),
                    PopupDisplayMode.ShowAndRemove
                )
            )
            .Finally(Bg.V.preloader.Hide)
            .DoneQuietly();

    /// <summary>Bars the player from buying, until they log in again.</summary>
    [CheatMethod]
    public static void BanPurchases() =>
        Bg.M.player.loginAccountStatus = PlayerModel.LoginAccountStatus.PURCHASES_BANNED;

    [CheatMethod(ClosesPanel = true)]
    public static void BuyBoard(int boardId) =>
        Bg.C.popups.DisplayPopup(
            PaymentSuccessfulPopup.Create(
                new QuillmarGoodsList(new GoodBoard(1, boardId)),
                PaymentSuccessfulPopup.PurchaseType.NativeStore
            ),
            PopupDisplayMode.ShowAndRemove
        );
}

/// <summary>A cheat that shows the popup for a refused bonus code.</summary>
[CheatClass("Bonus Code")]
public static class BonusCodePopupCheats
{
    /// <param name="status">The number of the server's reason for refusing the code; an empty text counts as 1.</param>
    [CheatMethod(ClosesPanel = true)]
    public static void OpenErrorPopup(string status) =>
        Bg.C.popups.DisplayPopup(
            BonusCodePopup.Create(new() { status = status == "" ? BonusCodeModel.BONUS_STATUS_NA : status }),
            PopupDisplayMode.ShowAndRemove
        );
}

/// <summary>A cheat that shows the popup for a newer version of the game.</summary>
[CheatClass("Update Version")]
public static class UpdateVersionCheats
{
    [CheatMethod(ClosesPanel = true)]
    public static void AddPopup(bool force) => UpdateVersionPopup.AddPopup(force);
}
