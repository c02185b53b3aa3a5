using Kestrune.Client.Core;
using Kestrune.Client.Economy;
using Kestrune.Client.UI;
using Kestrune.Client.Util;

namespace Kestrune.Gallery;

/// <summary>What players see on the way from a price to their goods.</summary>
public static class Purchases
{
    [Exhibit]
    public static void PaymentChoice(Node screen) =>
        Ask(() => ExternalPaymentChoicePopup.Create(Goods.Read("{{C,3500}}"), "4.99"));

    [Exhibit]
    public static void TestPayment(Node screen) => Ask(() => TestPaymentPopup.Create("$4.99"));

    [Exhibit]
    public static void Checkout(Node screen) => Ask(() => CheckoutPopup.Create(() => { }));

    [Exhibit]
    public static void PaymentSuccessful(Node screen) => Show(Bought("{{C,35000},{G,10}}"));

    [Exhibit]
    public static void PaymentSuccessfulCoins(Node screen) => Show(Bought("{{C,5000}}"));

    [Exhibit]
    public static void PaymentUnSuccessful(Node screen) => Show(PaymentUnSuccessfulPopup.Create);

    private static Func<BgPopupBase> Bought(string goods) =>
        () => PaymentSuccessfulPopup.Create(Goods.Read(goods), PaymentSuccessfulPopup.PurchaseType.NativeStore);

    /// <summary>Questions lie on the popup that led to them.</summary>
    private static void Ask<T>(Func<QuestionPopup<T>> question)
    {
        Lobbies.InsufficientFundsOffer(Bg.V.viewport);
        FrameHooks.OnEnterFrame(40, () => question().Ask().Done());
    }

    private static void Show(Func<BgPopupBase> popup)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        Bg.C.popups.DisplayPopup(popup(), PopupDisplayMode.ShowAndRemove);
    }
}
