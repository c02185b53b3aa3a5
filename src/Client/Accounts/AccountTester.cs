namespace Kestrune.Client.Accounts;

/// <summary>The cheat panel's rows for signing in, ratings and notices.</summary>
[CheatClass("Account")]
public static class AccountTester
{
    [CheatMethod(ClosesPanel = true)]
    public static void OfferSignIn() =>
        Bg.C.popups.DisplayPopup(FacebookConnectPopup.Create(), PopupDisplayMode.ShowAndRemove);

    [CheatMethod(ClosesPanel = true)]
    public static void AskForStars() => Bg.C.rateus.ShowRateDialog();

    /// <summary>Shows a notice of the desktop; to see it, minimise the window or look at another one.</summary>
    [CheatMethod]
    public static void TellOfBonusIn(int seconds) => Bg.C.notifications.SendTestLocalNotification(seconds);
}
