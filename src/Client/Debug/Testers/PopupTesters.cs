namespace Kestrune.Client.Debug;

/// <summary>Popups that come only when something is bought, claimed or outdated.</summary>
[CheatClass("Purchase")]
public static class PaymentSuccessfulTesting
{
    /// <summary>In the browser, where the player is known.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void OpenWebStore() => Bg.C.store.OpenExternalStore();

    /// <summary>Pays a price of the store in the browser, with no package chosen in the game. The goods come as from the web store.</summary>
    /// <param name="price">In dollars, such as 4.99.</param>
    /// <param name="email">May be empty.</param>
    [CheatMethod(ClosesPanel = true)]
    public static void PayDirectly(string price, string email) =>
        Bg
            .C.appCharge.Purchase(price, email)
            .Then(_ => Bg.C.store.GetExternalStoreGoods())
            .Then(goods =>
                Bg.C.popups.DisplayPopup(
                    PaymentSuccessfulPopup.Create(goods, PaymentSuccessfulPopup.PurchaseType.ExternalStore),
                    PopupDisplayMode.ShowAndRemove
                )
            )
            .DoneQuietly();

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

/// <inheritdoc cref="PaymentSuccessfulTesting"/>
[CheatClass("Bonus Code")]
public static class BonusCodePopupCheats
{
    /// <param name="status">A number, 1 when it is left out.</param>
    [CheatMethod(ClosesPanel = true)]
    public static void OpenErrorPopup(string status) =>
        Bg.C.popups.DisplayPopup(
            BonusCodePopup.Create(new() { status = status == "" ? BonusCodeModel.BONUS_STATUS_NA : status }),
            PopupDisplayMode.ShowAndRemove
        );
}

/// <inheritdoc cref="PaymentSuccessfulTesting"/>
[CheatClass("Update Version")]
public static class UpdateVersionCheats
{
    [CheatMethod(ClosesPanel = true)]
    public static void AddPopup(bool force) => UpdateVersionPopup.AddPopup(force);
}
