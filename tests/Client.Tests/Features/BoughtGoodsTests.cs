/*
 * Buys rolls or tile flips in a lounge against the local server and checks that they are added
 * once, when the player takes them. The test opens the lounge, raises the feature's offer, buys,
 * and asks for the progress while the success popup is still open. That answer may already contain
 * the new total, which must not show before the popup's button is pressed.
 */
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Features;

/// <summary>
/// Rolls and tile flips that were bought in a lounge count once, though the server tells the total before the player takes them.
/// </summary>
public sealed class BoughtGoodsTests() : FeatureJourney(experience: Levels.Start(18), luck: 7)
{
    [Theory]
    [InlineData("diceboard", GoodMonopolyRoll.CODE, false)]
    [InlineData("snakes", GoodSnLRegularRoll.CODE, false)]
    [InlineData("snakes", GoodSnLRegularRoll.CODE, true)]
    [InlineData("tiles", GoodTileMatchingFlips.CODE, false)]
    [InlineData("tiles", GoodTileMatchingFlips.CODE, true)]
    public void Bought_goods_count_once(string feature, string code, bool isTurnUnderWay)
    {
        var controller = Bg.C.GetFeature(feature);
        Await(() => controller.isPlanActive);
        Give(new Good(Good.Gems, 200));
        // The gems must have arrived before the offer is opened.
        Await(() => Bg.M.player.gemBalance == 200 && controller.isPlanActive);
        var lounge = OpenLounge(feature);
        Live(6);
        Offer(feature);
        Live(3);
        if (isTurnUnderWay)
        {
            // The answer to the last turn is still on its way when the player buys.
            Room.Server.Mischief.Delay = TimeSpan.FromSeconds(1);
            Room.First.Tap(
                (lounge.Find<TileMatchingTileStacksItemView>()?.Node ?? lounge.Descendant("rollButton")!).WorldCenter
            );
            Live(0.2);
        }
        var before = Bg.M.goods.Total(code);
        Bg.V.floatLayer.FindAll<Button>().Find(button => button.Node.Name == "actionBtn" && button.IsUsable)!.Click();
        Await(() => controller.GetSubView<FeaturePurchaseSuccessfullView>() is { isActive: true });
        AskHowItStands(feature);
        Live(3);
        // A turn under way may have used up one item, so one less is allowed. Anything higher
        // would mean that the purchase shows too early.
        Assert.InRange(Bg.M.goods.Total(code), before - 1, before);
        Assert.True(Seat.Press(controller.GetSubView<FeaturePurchaseSuccessfullView>()!.Node, "button"));
        Live(5);
        var shown = Bg.M.goods.Total(code);
        Assert.True(shown > before);
        // The server's own count decides: goods added twice would lift the shown total above it.
        Assert.Equal(Own(goods => goods.Count(code)), shown);
    }

    /// <summary>
    /// Each feature has its own way to its offer, so the test needn't use up the goods first.
    /// </summary>
    private static void Offer(string feature)
    {
        const int noRolls = 33;
        if (feature == "diceboard")
            Bg.C.ims.TriggerEvent(noRolls);
        else if (feature == "snakes")
            Bg.C.snl.OpenPurchaseDiceView(BgIMSConsts.TRIGGER_SNL_INSUFFICIENT_ROLL, false);
        else
            Bg.C.tileMatching.OpenBuyCurrencyPopup();
    }

    private static void AskHowItStands(string feature)
    {
        if (feature == "diceboard")
            Bg.C.monopoly.comms.SendGetPlanProgressCommand();
        else if (feature == "snakes")
            Bg.C.snl.comms.SendGetPlanProgressCommand();
        else
            Bg.C.tileMatching.comms.SendGetTileMatchingPlanProgressCommand();
    }
}
