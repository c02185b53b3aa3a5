/*
 * Shows the popups about the account and the rating of the game, filled with sample data. All of
 * them go through Show, which hands them to the popup controller at once. Where a later state is
 * wanted, a frame hook acts on the popup 40 frames on, by clicking its buttons or entering text.
 * Data about the player is set on the shared Bg.M before the popup is made.
 */
namespace Kestrune.Gallery;

/// <summary>Signing in and out, deleting the account, and rating the game.</summary>
public static class SignIns
{
    [Exhibit]
    public static void SignIn(Node screen) => Show(SignInPopup.Create());

    [Exhibit]
    public static void FbConnect(Node screen) => Show(FacebookConnectPopup.Create());

    /// <summary>The invitation to sign in from level 6 on, when friends bring no more coins.</summary>
    [Exhibit]
    public static void FbConnectLater(Node screen)
    {
        Bg.M.player.level = 6;
        Show(FacebookConnectPopup.Create());
    }

    [Exhibit]
    public static void FbLogOut(Node screen) => Show(FacebookLogoutPopup.Create());

    [Exhibit]
    public static void FbReconnect(Node screen) =>
        Show(FacebookReconnectPopup.Create(new FacebookData { user_id = "1", first_name = "Ann" }));

    [Exhibit]
    public static void SignInFirstTime(Node screen) =>
        Show(MessagePopup.Create(Bg.M.text.GetText("sign in first time", "1,000")));

    [Exhibit]
    public static void SignInWelcomeBack(Node screen) =>
        Show(MessagePopup.Create(Bg.M.text.GetText("sign in welcome back", "Guest1234")));

    [Exhibit]
    public static void NotificationQuestion(Node screen) =>
        Show(MessagePopup.Ask(Bg.M.text.GetText("notification question"), () => { }));

    [Exhibit]
    public static void DeleteAccountPopup(Node screen) => Delete();

    [Exhibit(After = 1.5)]
    public static void DeleteAccountCode(Node screen)
    {
        var popup = Delete();
        FrameHooks.OnEnterFrame(
            40,
            () =>
            {
                popup.Node.Descendant("deleteBtn")!.Get<Button>()!.Click();
                popup.Node.Find<TextInput>()!.OnText("1234");
            }
        );
    }

    [Exhibit(After = 2)]
    public static void DeleteAccountCountdown(Node screen)
    {
        var popup = Delete();
        FrameHooks.OnEnterFrame(
            40,
            () =>
            {
                var delete = popup.Node.Descendant("deleteBtn")!.Get<Button>()!;
                delete.Click();
                // Forced on, so that the second click counts although no code has been entered
                // here.
                delete.Interactable = true;
                delete.Click();
            }
        );
    }

    [Exhibit(After = 2)]
    public static void RateUs(Node screen) => Rate(0);

    [Exhibit(After = 1.5)]
    public static void RateUsFeedback(Node screen) => Rate(2);

    [Exhibit(After = 3)]
    public static void RateUsCollect(Node screen)
    {
        // Has to be in place before the star is clicked, or the claim would find no Cashier to
        // take it.
        Bg.C.comms.mocks.Add(new Cashier());
        Rate(5);
        // Rate clicks the star at frame 40, so the 2,000 coins arrive 20 frames after the click.
        FrameHooks.OnEnterFrame(
            60,
            () => Bg.C.bonus.OnClaimBonusMessageReceived(new() { goods = new QuillmarGoodsList(new GoodCoins(2000)) })
        );
    }

    private static DeleteAccountPopup Delete()
    {
        var player = Bg.M.player;
        (player.nickname, player.level, player.gemBalance) = ("Mia", 12, 340);
        player.SetBalanceImmediately(48_250);
        // The longer name is needed because the exhibit method DeleteAccountPopup in this class
        // hides the type of that name wherever an expression stands.
        var popup = Client.Accounts.DeleteAccountPopup.Create();
        Show(popup);
        return popup;
    }

    private static void Rate(int stars)
    {
        Bg.M.player.userLogedIn = true;
        var popup = Bg.assets.templates.rateUs.Instantiate<RateUsPopup>();
        Show(popup);
        // The buttons count from 0, so 2 stars click the button at index 1; with 0 stars the popup
        // stays as it opened.
        if (stars > 0)
            FrameHooks.OnEnterFrame(40, () => popup.Node.Descendant("stars")!.FindAll<Button>()[stars - 1].Click());
    }

    private static void Show(BgPopupBase popup) => Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);

    /// <summary>Takes the claim of a bonus without an answer, since the exhibit sends its own.</summary>
    private sealed class Cashier : MockComms
    {
        private readonly object?[]? _answer = null;

        [Answer("B3")]
        private object?[]? Take() => _answer;
    }
}
