namespace Kestrune.Client.Accounts;

/// <summary>Signing in, ratings and notices in the cheat panel.</summary>
[CheatClass("Account")]
public static class AccountTester
{
    [CheatMethod(ClosesPanel = true)]
    public static void OfferSignIn() =>
        Bg.C.popups.DisplayPopup(FacebookConnectPopup.Create(), PopupDisplayMode.ShowAndRemove);

    [CheatMethod(ClosesPanel = true)]
    public static void AskForStars() => Bg.C.rateus.ShowRateDialog();

    /// <summary>Minimise the window, or look at another one, to see it.</summary>
    [CheatMethod]
    public static void TellOfBonusIn(int seconds) => Bg.C.notifications.SendTestLocalNotification(seconds);
}
