/*
 * Sends a wish to the test server, makes the server spoil it, and checks what is left of the wish
 * after the next login. Most tests follow one path: name the trick for a message, do what the
 * player would do, call LoseLine, then look at the model or the popup. The count of logins in
 * _logins tells a new login from the old one, so it has to be brought up to date after each loss.
 * Time passes for the client in Live and Await, so a step that needs an animation or an answer is
 * followed by one of them.
 */
namespace Kestrune.Client.Tests;

/// <summary>What a player has asked for when the connection is lost, and no answer comes.</summary>
public sealed class LostWishesTests : IDisposable
{
    private readonly ConnectedClient _client = new("{}");
    private int _logins;

    public LostWishesTests()
    {
        _client.LogIn();
        _logins = Bg.M.player.logins;
    }

    private static BgPopupBase Popup => Bg.C.popups.activePopup!;

    public void Dispose() => _client.Dispose();

    /// <summary>
    /// After "drop" the name isn't saved, so the popup must still hold it and let the player save
    /// again. After "unheard" it must be there with no second press.
    /// </summary>
    [Theory]
    [InlineData("drop")]
    [InlineData("unheard")]
    public void A_new_name_is_saved_or_can_be_saved_again(string trick)
    {
        // Set before the press, since the trick has to be in place when the message is sent.
        _client.Server.Mischief.Instead["L4"] = trick;
        var shop = AvatarShopPopup.Create();
        Show(shop);
        Popup.Node.FindAll<Toggle>()[3].IsOn = true;
        Press("clearTextBtn");
        Popup.Node.Find<TextInput>()!.OnText("Mia");
        Press("saveBtn");
        LoseLine();

        if (trick == "drop")
        {
            Assert.Same(shop, Bg.C.popups.activePopup);
            Assert.True(Popup.Node.Descendant("saveBtn")!.Get<Button>()!.IsUsable);
            Assert.Equal("Mia", Popup.Node.Find<TextInput>()!.Text);
            Press("saveBtn");
            _client.Await(() => Bg.M.player.nickname == "Mia");
        }
        Assert.Equal("Mia", Bg.M.player.nickname);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_deletion_goes_on_or_is_asked_for_again(bool isLong)
    {
        var player = Bg.M.player.user_id;
        var popup = AskForDeletion();
        // A long loss brings up the DisconnectPopup, and the deletion is then back at its first
        // page. After a short one the popup stays, and the deletion goes through without another
        // press.
        if (isLong)
        {
            _client.StopServer();
            _client.Await(() => _client.Popup == "DisconnectPopup");
            _client.StartServer();
            // The popup is back before the login.
            _client.Server.Mischief.Delay = TimeSpan.FromSeconds(1.5);
            _client.Await(() => Bg.M.player.userLogedIn);
            _client.Live(2);
            Assert.Same(popup, Bg.C.popups.activePopup);
            Assert.True(Popup.Node.Descendant("page1")!.Active);
            return;
        }
        _client.Server.Mischief.Play("drop");
        LoseLine();
        Assert.Same(popup, Bg.C.popups.activePopup);
        // A login under another id shows that the old account is gone.
        _client.Await(() => Bg.M.player.user_id != player && Bg.M.player.userLogedIn);
    }

    /// <summary>The countdown would end while the popup leaves.</summary>
    [Fact]
    public void Who_keeps_the_account_at_the_last_moment_has_it()
    {
        var player = Bg.M.player.user_id;
        AskForDeletion();
        // The text changes to 00:01 with about a second left. Waiting 0.75 seconds puts the press
        // into the last quarter, and the 4 seconds after it go well past the end of the countdown.
        _client.Await(() => Popup.Node.Descendant("timerText")!.Get<TextField>()!.text == "00:01");
        _client.Live(0.75);
        Press("cancelDeletionBtn");
        _client.Live(4);
        Assert.Equal(player, Bg.M.player.user_id);
    }

    [Fact]
    public void A_gift_is_sent_again()
    {
        _client.Server.Mischief.Instead["LD"] = "drop";
        var isHeard = false;
        // Registered before the gift is sent. As the first message is dropped, only an answer to a
        // repeated one can set the flag.
        Bg.C.commander.OnNextExecution("LD", _ => isHeard = true);
        Bg.C.gifts.SendGifts(["77"]).Done();
        LoseLine();
        Assert.True(isHeard);
    }

    [Fact]
    public void A_friends_code_is_sent_again()
    {
        _client.Server.Mischief.Instead["LI"] = "drop";
        var isHeard = false;
        // Listens for the answer before the code is sent, as in the test of the gift.
        Bg.C.commander.OnNextExecution("LI", _ => isHeard = true);
        Bg.C.social.ShowInviteFriendsPopup(fifo: false);
        _client.Live(1);
        Popup.Node.Find<InviteFriendsView>()!.Node.Find<TextInput>()!.OnText("ABCDEFGH");
        Press("addBtn");
        LoseLine();
        Assert.True(isHeard);
    }

    [Theory]
    [InlineData("drop")]
    [InlineData("unheard")]
    public void A_rating_is_paid_once(string trick)
    {
        // The balance must grow by exactly one prize: none would mean a lost rating, two a rating
        // paid again after the new login.
        var coins = Bg.M.player.balance;
        _client.Server.Mischief.Instead["B3"] = trick;
        Show(Bg.assets.templates.rateUs.Instantiate<RateUsPopup>());
        // The last button with a "full" node is the highest rating, which is why the prize for 5
        // is expected below.
        Popup.Node.FindAll<Button>().Last(button => button.Node.Descendant("full") != null).Click();
        LoseLine();
        _client.Live(3);
        Assert.Equal(coins + RateusController.GetRateUsCoinPrize(5), Bg.M.player.balance);
    }

    /// <summary>
    /// Presses the same button twice: first to get to the page with the code, then, with the shown
    /// code typed in, to confirm. The popup is returned so that a test can tell whether the same
    /// one is still open.
    /// </summary>
    private DeleteAccountPopup AskForDeletion()
    {
        var popup = DeleteAccountPopup.Create();
        Show(popup);
        Press("deleteBtn");
        Popup.Node.Find<TextInput>()!.OnText(Popup.Node.Descendant("code")!.Get<TextField>()!.text);
        Press("deleteBtn");
        return popup;
    }

    /// <summary>
    /// The second that passes gives the popup time to come in before a test presses something on
    /// it.
    /// </summary>
    private void Show(BgPopupBase popup)
    {
        Bg.C.popups.ShowPopup(popup, true, false);
        _client.Live(1);
    }

    private void Press(string name)
    {
        Popup.Node.Descendant(name)!.Get<Button>()!.Click();
        _client.Live(0.2);
    }

    /// <summary>
    /// Waits out a loss of the connection up to the next finished login.
    /// </summary>
    private void LoseLine()
    {
        // The client may have logged in again before this looks, and "disconnected" is then no
        // longer the latest news, so a higher count of logins will do as well.
        _client.Await(() => _client.News[^1] == "disconnected" || Bg.M.player.logins > _logins);
        // The tricks end before the wait for the login, so that wishes sent again get through.
        _client.Server.Mischief.Stop();
        _client.Await(() => Bg.M.player.logins > _logins && Bg.M.player.userLogedIn);
        // Without this a second call would take the login just seen for a new one.
        _logins = Bg.M.player.logins;
        _client.Live(1);
    }
}
