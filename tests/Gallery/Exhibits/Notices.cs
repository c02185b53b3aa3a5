namespace Kestrune.Gallery;

/// <summary>Messages about the connection, the account and the program.</summary>
public static class Notices
{
    [Exhibit]
    public static void Disconnect(Node screen) => Show(DisconnectPopup.Create());

    [Exhibit]
    public static void NoConnection(Node screen) => ShowNoServer(isOnline: false);

    [Exhibit]
    public static void NoAnswer(Node screen) => ShowNoServer(isOnline: true);

    [Exhibit]
    public static void Maintenance(Node screen) => Show(MaintenancePopup.Create());

    [Exhibit]
    public static void OtherDeviceConnected(Node screen) => Show(OtherDeviceConnectedPopup.Create());

    [Exhibit]
    public static void ConnectedFromStore(Node screen) => Show(ConnectedFromStorePopup.Create());

    [Exhibit]
    public static void Inactivity(Node screen) => Show(InactivityPopup.Create());

    [Exhibit]
    public static void LoginStatus(Node screen) =>
        Show(LoginStatusPopup.Create(PlayerModel.LoginAccountStatus.PURCHASES_BANNED));

    [Exhibit]
    public static void LoginStatusBanned(Node screen) =>
        Show(LoginStatusPopup.Create(PlayerModel.LoginAccountStatus.BANNED));

    [Exhibit]
    public static void LoginStatusReplaced(Node screen) =>
        Show(LoginStatusPopup.Create(PlayerModel.LoginAccountStatus.REPLACED));

    [Exhibit]
    public static void Error(Node screen) => Show(ErrorPopup.Create());

    [Exhibit]
    public static void ErrorCountry(Node screen) =>
        Show(ErrorPopup.Create(new("Sorry", false, "The game is not available in your country", false, false)));

    [Exhibit]
    public static void UpdateVersion(Node screen) => Show(UpdateVersionPopup.Create(force: false));

    [Exhibit]
    public static void Message(Node screen) =>
        Show(MessagePopup.Create(Bg.M.text.GetText("lobby quit msg"), 2, () => { }));

    [Exhibit]
    public static void MessageAlone(Node screen) =>
        Show(MessagePopup.Create(Bg.M.text.GetText("an error occured. Please try again later.")));

    [Exhibit]
    public static void Preloader(Node screen) => Show(PreloaderPopup.Create());

    private static void ShowNoServer(bool isOnline)
    {
        var popup = NoConnectionPopup.Create();
        Show(popup);
        // The popup first looks for the cause by itself, and would overwrite what it is told earlier.
        Scene.Current.After(0.1, () => popup.Explain(isOnline));
    }

    private static void Show(BgPopupBase popup) => Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
}
