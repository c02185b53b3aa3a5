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

    /// <summary>Schedules a notice, if the player wants any. None is shown while the game's window is in front.</summary>
    [CheatMethod]
    public static void TellOfBonusIn(int seconds) => Bg.C.notifications.SendTestLocalNotification(seconds);
}
