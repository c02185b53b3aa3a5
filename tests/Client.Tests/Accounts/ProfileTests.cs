/*
 * Drives the profile card and the avatar shop on a headless client stage, as a player would with
 * clicks, typing and keys. A test sets the shared player model through Player, opens a popup with
 * Show and then reaches parts of it by node name. These lookups go through Popup, so they search
 * whichever popup is active at that moment, and what a name finds can change after a click. Time
 * passes when a test runs the stage, so waits for opening and closing are written out. At the end,
 * Dispose also fails a test for problems the stage has collected.
 */
using Kestrune.Client.Game.Art;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests;

/// <summary>The player's card, and the shop in which the player changes name and picture.</summary>
public sealed class ProfileTests : IDisposable
{
    private readonly ClientStage _client = new();

    /// <summary>
    /// Field initializers run before the constructor's body, so the stage is already there when the
    /// lobby is filled.
    /// </summary>
    public ProfileTests() => SampleLobby.Fill();

    private static PlayerModel Player => Bg.M.player;

    private static BgPopupBase Popup => Bg.C.popups.activePopup!;

    public void Dispose()
    {
        // The stage is disposed first, so it is released even when the assertion after it fails.
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void The_card_shows_who_the_player_is_and_what_he_has_done()
    {
        // The name has 29 characters. The card is expected to keep the first 20, up to the S of
        // Seven, and to add an ellipsis.
        Player.nickname = "Captain Mia of the Seven Seas";
        (Player.winRatio, Player.highestDouble, Player.biggestWin, Player.tournamentWin) = (54.5f, 16, 1_250_000, 0);
        Player.highestBet = 25_000_000;
        Show(UserProfilePopup.Create());

        Assert.Equal(
            ("Captain Mia of the S…", "48K", "54.5%", "1,250,000"),
            (Text("nameTxt"), Text("balanceTxt"), Record("winRatio").Text, Record("biggestWin").Text)
        );
        // Large bets are shortened (25,000,000 becomes 25M), while the biggest win above is
        // written out in full.
        Assert.Equal("25M", Record("highestBet").Text);
        Assert.Equal(new CubePainter(16), Find("cube").Get<Panel>()!.Painter);
        // The cube's picture shows the highest double already, and the player hasn't won a tournament yet.
        Assert.False(Record("highestDouble").IsLive || Record("tournamentsWon").IsLive);

        static Label Record(string name) => Find(name).Descendant("value")!.Get<Label>()!;
    }

    /// <summary>
    /// Being new takes away the right to edit, here for a player who isn't signed in; a player who
    /// isn't new has it with or without an outside account.
    /// </summary>
    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, true)]
    public void The_face_leads_to_the_shop_for_those_who_may_change_it(bool isNew, bool isSignedIn, bool mayEdit)
    {
        Player.isNewUser = isNew;
        Player.fbUserData = isSignedIn ? new FacebookData { user_id = "7" } : null;
        Show(UserProfilePopup.Create());
        Assert.Equal(mayEdit, Find("editBtn").Active);

        _client.Click(Find("userProfileImage"));
        _client.Run(1);
        Assert.Equal(mayEdit, Popup is AvatarShopPopup);
    }

    /// <summary>
    /// Four taps, a pause of 3.1 seconds and four more must not count as eight: the pause starts
    /// the count anew. The last two make six in a row, of which the fifth opens the view and the
    /// sixth must not open a second one.
    /// </summary>
    [Fact]
    public void Five_quick_taps_on_the_flag_offer_to_send_the_log_once()
    {
        var popup = Show(UserProfilePopup.Create());
        Tap(4);
        _client.Run(3.1);
        Tap(4);
        Assert.Null(popup.Node.Find<SendLogView>());
        Tap(2);
        _client.Run(0.5);
        _client.Save("profileLog");
        Assert.Single(popup.Node.FindAll<SendLogView>());

        void Tap(int times)
        {
            for (var i = 0; i < times; i++)
                Find("flag").Get<ButtonBehaviour>()!.onClick.Raise();
        }
    }

    /// <summary>
    /// Ines with picture 0 is the unchanged state, so there is nothing to save. A new name or a new
    /// picture is enough, but an empty name blocks saving even with a new picture.
    /// </summary>
    [Theory]
    [InlineData("Ines", 0, false)]
    [InlineData("Ines", 5, true)]
    [InlineData("Mia", 0, true)]
    [InlineData("", 5, false)]
    [InlineData("Captain {Mia}, at sea", 0, true)]
    public void Only_a_change_with_a_name_can_be_saved(string name, int picture, bool canSave)
    {
        var shop = OpenShop();
        Type(name);
        _client.Click(shop.Node.FindAll<Toggle>()[picture].Node);

        Assert.Equal(canSave, Find("saveBtn").Get<Button>()!.Interactable);
        // Braces are dropped and ten characters kept: "Captain {Mia}, at sea" becomes "Captain
        // Mi", in which the brace doesn't use up a place.
        Assert.Equal(name.Length > 10 ? "Captain Mi" : name, Input.Text);
        // The large picture follows the selection at once, before anything is saved.
        Assert.Equal(shop.GetSelectedAvatarId(), Find("userProfileImage").Find<AvatarView>()!.model!.GetAvatarId());
    }

    [Fact]
    public void Who_leaves_with_changes_is_asked_and_can_come_back()
    {
        var shop = OpenShop();
        Type("Mia");
        _client.Click(shop.closeButton!.Node);
        Assert.Equal((AvatarShopPopup.State.UpdateMessage, true), (shop.state, Find("yesBtn").IsActiveInTree));

        // Escape answers the question by going back to the shop, and the typed name must survive
        // that.
        Scene.Current.System<Keyboard>().Down(Key.Escape);
        _client.Run();
        Assert.Equal((AvatarShopPopup.State.AvatarShop, "Mia"), (shop.state, Input.Text));
        Assert.True(Find("saveBtn").Get<Button>()!.Interactable);

        _client.Click(shop.closeButton!.Node);
        _client.Run(0.5);
        _client.Click(Find("noBtn"));
        _client.Run(0.5);
        Assert.True(shop.IsDestroyed);
        // Leaving with "no" throws the typed name away, so the model still holds the old one.
        Assert.Equal("Ines", Player.nickname);
    }

    [Fact]
    public void What_cannot_be_sent_can_be_saved_again()
    {
        var shop = OpenShop();
        _client.Click(shop.Node.FindAll<Toggle>()[3].Node);
        _client.Click(Find("saveBtn"));

        Assert.Equal("a3.png", Player.avatarId);
        // Both buttons must stay usable after the failed attempt, or the player could neither try
        // again nor leave.
        Assert.True(Find("saveBtn").Get<Button>()!.Interactable && shop.closeButton!.button.Node.Hittable);
    }

    [Fact]
    public void A_refused_name_is_asked_for_anew()
    {
        var shop = OpenShop();
        Type("Mia");
        shop.ShowMessageView(AvatarShopPopup.Status.ILLEGAL_CHARACTERS);
        _client.Run();
        Assert.Equal("Please try another name.", Text("popupText"));
        // Here Escape closes the message and not the shop, and the refused name is cleared from
        // the field.
        Scene.Current.System<Keyboard>().Down(Key.Escape);
        _client.Run();
        Assert.Equal("", Input.Text);
        Assert.False(shop.IsDestroyed);
    }

    [Fact]
    public void Who_has_left_the_shop_hears_all_the_same_that_his_name_was_refused()
    {
        // No shop is open, so the refusal has to appear in a popup of its own, with the same text
        // as in the shop.
        new UpdateDetailsCommand().Execute(new StringDecoder().Decode("L4{2}"));
        _client.Run(0.5);
        Assert.Equal(
            "Please try another name.",
            Assert.IsType<MessagePopup>(Bg.C.popups.activePopup).msgTextField.text
        );
    }

    private static TextInput Input => Find("inputTextField").Get<TextInput>()!;

    private static Node Find(string name) => Popup.Node.Descendant(name)!;

    private static string Text(string name) => Find(name).Get<Label>()!.Text;

    /// <summary>
    /// Clears the field first, so that the given name is all it receives, whatever stood there
    /// before.
    /// </summary>
    private void Type(string name)
    {
        _client.Click(Find("clearTextBtn"));
        Input.OnText(name);
    }

    private AvatarShopPopup OpenShop() => Show(AvatarShopPopup.Create());

    /// <summary>
    /// Runs a second of stage time after opening, so that tests don't click on a popup that is
    /// still appearing.
    /// </summary>
    private T Show<T>(T popup)
        where T : BgPopupBase
    {
        Bg.C.popups.ShowPopup(popup, true, false);
        _client.Run(1);
        return popup;
    }
}
