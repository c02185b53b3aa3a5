using Kestrune.Client.Economy;
using Kestrune.Client.Messaging;
using Kestrune.Client.Tests.Features;
using Kestrune.Client.UI;

namespace Kestrune.Client.Tests.Messaging;

/// <summary>Games of luck that players buy, with the prizes that a real server draws.</summary>
public sealed class LuckJourneyTests : FeatureJourney
{
    public LuckJourneyTests()
        : base(experience: 8000) => Bg.M.lobby.IsD2CActive = false;

    private static BgPopupBase? Popup => Bg.C.popups.activePopup;

    [Theory]
    [InlineData("coins-3", nameof(WheelMgapPopup), "actionBtn")]
    [InlineData("coins-5", nameof(LotteryPopup), "buyBtn")]
    public void The_coins_of_a_purchase_can_be_multiplied_once(string package, string game, string play)
    {
        var balance = Bg.M.player.balance;
        var popup = Buy(package, game);
        Await(() => popup.Node.Descendant(play)!.Get<Button>()!.IsUsable);
        Live(4);
        Press(popup.Node, play);
        Pay();
        Await(() => popup.Node.Descendant("collectBtn")!.Get<Button>()!.IsUsable);
        var bought = Bg.M.cashier.Cashier_packages.Find(item => item.Id == package)!.GoodsList.GetGoodsCoinsValue();
        Press(popup.Node, "collectBtn");
        Await(() => popup.IsDestroyed);
        AssertPaid();
        Assert.True(Bg.M.player.balance >= balance + bought * 1.5);
        Assert.Null(Bg.C.ims.imsHandler.GetIZone("multiply"));
    }

    [Fact]
    public void Whoever_does_not_play_has_what_he_has_bought()
    {
        Buy("coins-3", nameof(WheelMgapPopup)).OnCloseClick();
        Await(() => Popup is PaymentSuccessfulPopup { isDisplayed: true });
        Live(1);
        Press(Popup!.Node, "okButton");
        AssertPaid();
    }

    /// <summary>Buys in the store, and waits for what follows.</summary>
    private BgPopupBase Buy(string package, string game)
    {
        Bg.C.store.BuyPackage(3, package, default, PurchaseMethod.UserChoice);
        Pay();
        Await(() => Popup?.GetType().Name == game && Popup.isDisplayed);
        return Popup!;
    }

    private void Pay()
    {
        Await(() => Bg.V.floatLayer.Descendant("payButton")?.Get<Button>() is { IsUsable: true });
        Press(Bg.V.floatLayer, "payButton");
    }
}
