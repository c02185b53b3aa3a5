/*
 * Follows a piggy bank from the server's LU message to the popup and the player's balance. Receive
 * sends such a message through the commander, which fills the static PiggyModel; Open then shows
 * the popup for that state. Times in the message are counted from the moment it is sent, and Open
 * itself uses up a second, so a bank must last longer than that to be seen open. Breaking the bank
 * pays out over several seconds, which is why tests run the clock on before they compare balances.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Economy;

/// <summary>The older kind of piggy bank: its states, its offers, and how it ends.</summary>
public sealed class PiggyTests : IDisposable
{
    private const int Day = 86_400;

    private readonly ClientStage _client = new();

    public PiggyTests() => SampleLobby.Fill();

    private static PiggyModel Model => Bg.M.piggy;

    public void Dispose()
    {
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    /// <summary>
    /// The bank runs from 100 to 1000 coins. A multiplier goes before the time and the time before
    /// the fill: 600 coins alone give CAP_REMINDER, with less than two days left TIME_REMINDER, and
    /// with a multiplier of 1.5 MULTIPLIER. Exactly two days are not yet short.
    /// </summary>
    [Theory]
    [InlineData(100, 9 * Day, 1, 0, PiggyState.NEW)]
    [InlineData(200, 9 * Day, 1, 0, PiggyState.RUNNING)]
    [InlineData(600, 9 * Day, 1, 0, PiggyState.CAP_REMINDER)]
    [InlineData(500, 9 * Day, 1, 0, PiggyState.RUNNING)]
    [InlineData(600, 2 * Day - 1, 1, 0, PiggyState.TIME_REMINDER)]
    [InlineData(200, 2 * Day, 1, 0, PiggyState.RUNNING)]
    [InlineData(600, Day, 1.5, 0, PiggyState.MULTIPLIER)]
    [InlineData(600, Day, 1, 1_000_000, PiggyState.RUNNING)] // the balance is below the usual stake, so no reminder of the time
    [InlineData(1000, 9 * Day, 1, 1_000_000, PiggyState.CAP_REMINDER)]
    public void It_shows_what_matters_most(int coins, int left, double multiplier, int usualStake, PiggyState expected)
    {
        Bg.M.player.gpsLevel = usualStake;
        Receive(coins, left, 2); // a boost that is over then
        Receive(coins, left, multiplier);
        Assert.Equal(expected, Model.piggyState);
        // A single argument fits only the overload with params, so this sends a message with
        // nothing but the id 0, which resets the model.
        Receive(0);
        Assert.Equal((0, PiggyState.NEW), (Model.piggyId, Model.piggyState));
    }

    [Fact]
    public void A_bank_that_has_ended_cannot_be_opened_and_one_that_ends_cannot_be_bought()
    {
        // The end lies one second in the past, so no popup may open.
        Receive(300, left: -1);
        Open();
        Assert.Null(Bg.C.popups.activePopup);

        Receive(300, left: 5);
        Open();
        var button = Bg.C.popups.activePopup!.Node.Descendant("breakButton")!.Get<Button>()!;
        Assert.True(button.Interactable);
        // Open has used one of the five seconds, so this passes the end while the popup is on
        // screen.
        _client.Run(5);
        Assert.False(button.Interactable);
    }

    [Fact]
    public void It_closes_when_the_next_bank_has_begun()
    {
        Receive(300, Day);
        Open();
        // The same id with more coins is just an update, so the popup stays. Only the new id 8
        // below closes it.
        Receive(400, Day);
        Assert.NotNull(Bg.C.popups.activePopup);
        Receive(100, Day, id: 8);
        _client.Run(1);
        Assert.Null(Bg.C.popups.activePopup);
    }

    [Fact]
    public void A_purchase_that_is_given_up_gives_the_buttons_back_and_one_that_is_paid_pays_out()
    {
        Receive(300, Day);
        Open();
        var popup = (PiggyPopup)Bg.C.popups.activePopup!;
        var (buy, close) = (popup.Node.Descendant("breakButton")!.Get<Button>()!, popup.closeButton!.button);
        popup.DeactivatePiggyBreakButton();
        Assert.False(buy.Interactable || close.Interactable);
        popup.ReactivatePiggyBreakButton();
        Assert.True(buy.Interactable && close.Interactable);

        // The second argument is the player's whole balance after the payout, not an amount to
        // add.
        popup.BreakPiggy(new(new GoodCoins(300)), 48_550);
        _client.Run(6);
        Assert.Equal((48_550, 0), (Bg.M.player.balance, Model.balance));
        Assert.True(close.Interactable);
    }

    [Fact]
    public void Who_wants_a_picture_of_every_bank_gets_one_when_he_closes_it()
    {
        var root = Directory.CreateTempSubdirectory("kestrune");
        var folders = new Folders("kestrune", root.FullName);
        // Replaces the folders of the scene, so the pictures land in a temporary directory and can
        // be counted.
        Scene.Current.SetSingle(folders);
        for (var bank = 1; bank <= 2; bank++)
        {
            Receive(300, Day);
            Open();
            var popup = (PiggyPopup)Bg.C.popups.activePopup!;
            popup.BreakPiggy(new(new GoodCoins(300)), Bg.M.player.balance + 300);
            _client.Run(6);
            var choice = popup.Node.Find<ShareToggleView>()!.Node.Find<Toggle>()!;
            // The choice starts switched off. For the second bank it is already on, so it has
            // outlived the first popup.
            Assert.Equal(bank > 1, choice.IsOn);
            choice.IsOn = true;
            popup.OnCloseClick();
            _client.Run(2);
            // One more picture per round: closing saves one each time and replaces none.
            Assert.Equal(bank, Directory.GetFiles(folders.Pictures, "*.png").Length);
        }
        root.Delete(recursive: true);
    }

    [Fact]
    public void A_total_told_while_it_bursts_does_not_double_its_coins()
    {
        Receive(300, Day);
        Open();
        var before = Bg.M.player.balance;
        Assert.True(((PiggyPopup)Bg.C.popups.activePopup!).TryPurchase(new(new GoodCoins(300)), 0));
        Bg.M.player.SetTotalBalance(before + 300);
        // The told total includes the 300 coins, but they are held back until the bank has burst,
        // so the balance shown doesn't move yet.
        Assert.Equal(before, Bg.M.player.balance);
        // The next bank can come while this one still bursts.
        Receive(150, Day);
        _client.Run(6);
        // The late end of the first bank must not clear the 150 coins of the next one.
        Assert.Equal((before + 300, 150), (Bg.M.player.balance, Model.balance));
    }

    /// <summary>The popup shows what the server has paid, even if the bank would pay another amount by now.</summary>
    [Fact]
    public void It_tells_what_it_has_paid_and_not_what_it_would_pay_now()
    {
        Receive(300, Day);
        Open();
        var popup = (PiggyPopup)Bg.C.popups.activePopup!;
        // The bank holds 300 while the purchase brings 600, so the two sources of the amount can
        // be told apart.
        Assert.True(popup.TryPurchase(new(new GoodCoins(600)), 0));
        Assert.Equal("600", popup.Node.Descendant("newAmountTxt")!.Get<TextField>()!.text);

        // Another popup, such as one about a lost connection, covers it for a moment.
        Bg.C.popups.DisplayPopup(MessagePopup.Create("news"), PopupDisplayMode.ShowAndKeep);
        _client.Run(1);
        Bg.C.popups.activePopup!.Close();
        _client.Run(2);
        // The piggy popup was covered and not removed, so the very same one must come back.
        Assert.Equal(popup, Bg.C.popups.activePopup);
    }

    [Fact]
    public void It_shows_at_once_what_an_advert_has_added()
    {
        Receive(300, Day);
        Open();
        Bg.C.piggy.OnAdCoinsReceived(900);
        var amount = Bg.C.popups.activePopup!.Node.Descendant("piggyAmountTxt")!.Get<TextField>()!;
        // 300 + 900 would be 1200, but the bank is full at 1000, and both label and model stop
        // there.
        Assert.Equal(("1,000", 1000), (amount.text, Model.balance));
    }

    /// <summary>
    /// Sends the values as they stand. A call with two to four fitting numbers goes to the other
    /// overload instead, since int parameters suit better than boxed objects.
    /// </summary>
    private static void Receive(params object[] values) =>
        Bg.C.commander.ExecuteCommand(QuillmarMessages.Create("LU", values));

    private void Open()
    {
        Bg.C.popups.DisplayPopup(PiggyPopup.CreateAsync, PopupDisplayMode.ShowAndRemove).Done();
        _client.Run(1);
    }

    private void Receive(int coins, int left, double multiplier = 1, int id = 7)
    {
        // Read once, so that all times in the message share the same base. The values are told
        // apart by position alone, so their order must not change.
        var now = Now.Seconds;
        Receive([
            id,
            coins,
            now + left,
            100, // the coins at the start
            1000, // the coins when it is full
            1.99,
            "piggy-1",
            multiplier,
            now - 10,
            now + 60,
            QuillmarMessages.Group(QuillmarMessages.Group(50, 80)),
            "",
            QuillmarMessages.Group(),
        ]);
        _client.Run();
    }
}
