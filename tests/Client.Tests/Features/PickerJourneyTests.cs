/*
 * Plays through the picker with a whole client and a local server: opening boxes, winning a plan,
 * losing the connection, earning hammers in a game and buying them. Each test first waits for the
 * active plan, since the lounge has nothing to show without it. Changes on the server go through
 * Room.Keep or Give and reach the client only later, so each is followed by a wait on the client's
 * own state.
 */
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: the picker's boxes are opened, and hammers are bought.</summary>
public sealed class PickerJourneyTests : FeatureJourney
{
    private static BgPickerController Picker => Bg.C.picker;

    [Fact]
    public void A_box_is_opened_and_brings_what_the_server_says()
    {
        Await(() => Picker.isPlanActive);
        var lounge = OpenLounge("picker");
        AwaitEntrance();
        var coins = Bg.M.player.balance;

        Press(lounge.FindAll<PickerBoxView>()[4].Node, "button");
        // The click locks the lounge at once, and it stays locked until the opening is over.
        Assert.False(Picker.isInteractable);
        Await(() => Picker.isInteractable);
        Assert.Equal(0, Picker.progress!.boxesState[4]);
        Live(3);
        // The prize may be something other than coins, so the balance only must not have fallen.
        Assert.True(Bg.M.player.balance >= coins);

        Picker.ExitFeature();
        Await(() => !Picker.isLoungeOpen);
    }

    [Fact]
    public void A_prize_counts_also_when_the_lounge_closes_before_it_flies()
    {
        Await(() => Picker.isPlanActive);
        OpenLounge("picker");
        AwaitEntrance();
        var coins = Bg.M.player.balance;
        // The prize is paid on the client alone and the lounge closes in the same moment, before
        // anything can fly.
        Picker.Pay(new QuillmarGoodsList(new GoodCoins(70)));
        Picker.ExitFeature();
        Await(() => Bg.M.player.balance == coins + 70, most: 10);
    }

    /// <summary>The client's balance must end at what the server has paid.</summary>
    [Fact]
    public void A_plan_can_be_won_and_each_prize_counts_once()
    {
        Await(() => Picker.isPlanActive);
        Give(new Good("PR", 500));
        // The player already had some hammers, so the total goes above the 500 given.
        Await(() => Picker.currentPicksAmount > 500);
        // Winning a plan takes long, since every prize is shown.
        Scene.Current.Clock.Scale = 4;
        // The lounge may close before the plan is won, and is then opened again. The limit of 20
        // visits turns a plan that never ends into a failure instead of an endless loop.
        for (var visits = 0; !IsWon; visits++)
        {
            Assert.True(visits < 20);
            Picker.OpenPopup();
            Await(() => Picker.popup is { isDisplayed: true });
            Await(() => IsWon || Picker.popup == null || Smash(), 600);
        }
        Picker.ExitFeature();
        AssertPaid();
        Assert.True(Bg.M.player.balance > 3_000);
        // A voucher counted twice would appear here as a second 2000.
        Assert.Equal([2_000], Bg.M.voucherGroup.vouchers.Select(voucher => voucher.value));
    }

    [Fact]
    public void A_lost_connection_gives_the_lounge_back()
    {
        Await(() => Picker.isPlanActive);
        OpenLounge("picker");
        AwaitEntrance();
        // The server is gone before the click, so the request for box 2 can't be answered; the
        // lounge must unlock after the server is back.
        Room.StopServer();
        Picker.OnBoxClick(2);
        Room.StartServer();
        Await(() => Picker.isInteractable);
    }

    [Fact]
    public void Doubles_of_a_real_game_fill_the_bar()
    {
        Await(() => Picker.isPlanActive);
        PlayUntil(() => Picker.awardData?.awardedItemsAmount > 0);
        var panel = Bg.V.game!.Node.Find<PickerGamePanelView>(includeInactive: true)!;
        Assert.True(panel.isActive);
        Assert.Equal(GameController.IN_GAME_EVENT_ROLL_DOUBLE, Picker.awardData!.gameEvent);
    }

    /// <summary>The lounge shows how games bring hammers, and sells some in an offer.</summary>
    [Fact]
    public void Who_has_no_hammers_left_can_buy_some_at_once()
    {
        Await(() => Picker.isPlanActive);
        var player = Bg.M.player.user_id;
        // Both changes are made in one piece of work on the server: the hammers are taken away,
        // and three games count as played.
        Room.Keep(work =>
        {
            new Belongings(work, player).Set("PR", 0);
            // Players who have hardly played get no offers.
            return LocalServer.Accounts.Change(work, player, account => account.Games.Played = 3);
        });
        Await(() => !Picker.canOpenBoxes);
        Bg.C.ims.RequestEventData(BgIMSController.EventDataRequestId.IMS_LOGIN_EVENT_ID).DoneQuietly();
        Await(() => Picker.ValidatePurchasePickersButton);
        var lounge = OpenLounge("picker");
        Await(() => lounge.Find<OutOfPopup>() is { isAddedToHierarchy: true });
        Assert.Equal(["+1", "+2", "+4"], lounge.FindAll<OutOfStepView>().Select(step => step.Step.Brings));
        // The last offer is bought, by way of the choice of payment, the test payment and the
        // notice of purchase. The player had no hammers, so the 15 at the end all come from it.
        Press(lounge.FindAll<IMSOfferView>()[^1].Node, "actionBtn");
        Await(() => lounge.Find<ExternalPaymentChoicePopup>() is { isAddedToHierarchy: true });
        Press(lounge.Find<ExternalPaymentChoicePopup>()!.Node, "internalButton");
        Press(lounge.Find<ExternalPaymentChoicePopup>()!.Node, "continueButton");
        Await(() => lounge.Find<TestPaymentPopup>() is { isAddedToHierarchy: true });
        Press(lounge.Find<TestPaymentPopup>()!.Node, "payButton");
        Await(() => Notice("purchase").Active);
        Press(Notice("purchase"), "button");
        Await(() => Picker.currentPicksAmount == 15);
        Assert.Null(lounge.Find<OutOfPopup>());

        Node Notice(string name) => lounge.Descendant(name)!.Child("container")!;
    }

    private void AwaitEntrance()
    {
        // Some time passes first, so that a state read at the very moment of opening isn't taken
        // for the end of the entrance.
        Live(0.2);
        Await(() => Picker.isInteractable);
    }

    private static bool IsWon => Picker.progress?.planState == PickerProgressModel.TIER_STATE_LOOP;

    /// <summary>Closes a notice, or else opens a box. Returns false, so that Await goes on.</summary>
    private static bool Smash()
    {
        // Await calls this at each check, so a closed or locked lounge just means another try
        // later. An open notice goes first; otherwise Exists stops at the first box whose button
        // could be pressed, so one call opens at most one.
        if (Picker.popup is not { isDisplayed: true } popup || !Picker.isInteractable)
            return false;
        if (popup.Node.FindAll<LoungeNotice<PickerControllerBase>>().Find(notice => notice.isOn) is { } notice)
            Seat.Press(notice.Node, "button");
        else
            popup.Node.FindAll<PickerBoxView>().Exists(box => Seat.Press(box.Node, "button"));
        return false;
    }
}
