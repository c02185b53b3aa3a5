namespace Kestrune.Client.Core;

/// <summary>A service that can notify the player while the game doesn't run.</summary>
public interface IPushNotifier
{
    /// <summary>Called when the player has clicked a notice, with its link, if it has one.</summary>
    Action<string?>? onOpened { get; set; }

    /// <returns>The token with which this device is reached.</returns>
    IPromise<string> Init();

    /// <summary>Sets a value of the player, by which the service can choose whom to notify.</summary>
    void SetStringTag(string name, string value);

    void SetIntTag(string name, int value);

    /// <summary>Sets the id of the player who is notified from now on.</summary>
    void SetExternalUserId(string id);

    void SetPlatform(DeviceModel.PlatformId platform);

    /// <summary>Asks the player for the permission to show notices.</summary>
    /// <param name="fallbackToSettings">Whether to open the system's settings if the player can't be asked.</param>
    void RequestNotificationPermission(bool fallbackToSettings);

    /// <summary>Ends the notices for this device.</summary>
    void UnRegisterPushNotification();
}

/// <summary>Registers this device for notices from servers. Desktops have no service for that, so none is used.</summary>
public partial class BgNotificationsController
{
    private const int RegistrationTimeout = 20;

    private IPushNotifier? _remote;

    /// <summary>
    /// Registers this device for notices from a service, if there is one. Resolves also when that has failed.
    /// </summary>
    public IPromise Init(IPushNotifier? remote = null)
    {
        if (remote == null)
            return Promise.Resolved();
        remote.onOpened = url => Bg.C.external.InitParamsWithPushUrl(url is "" ? null : url);
        return remote
            .Init()
            .SetTimeout(RegistrationTimeout)
            .Then(token =>
            {
                _remote = remote;
                Bg.M.device.pushToken = token;
                Store.SaveString(Property.PushToken, token);
                SendPushIdToServer();
                Bg.M.player.onUserIdChange -= OnUserIdChange;
                Bg.M.player.onUserIdChange += OnUserIdChange;
                TellWhoPlays();
                RequestNotificationPermission(forceRequest: false);
            })
            .Catch(error =>
                Bg.ReportError($"Failed to init Remote Notifier of type:{remote.GetType().Name} error:{error.Message}")
            );
    }

    public void SetStringTag(string name, string value) => _remote?.SetStringTag(name, value);

    /// <summary>
    /// Ends the notices from the service, which learns no more of the player, until the device is registered again.
    /// </summary>
    public void UnRegisterPushNotification()
    {
        _remote?.UnRegisterPushNotification();
        _remote = null;
        Bg.M.device.pushToken = "";
        Store.SaveString(Property.PushToken, "");
    }

    public void SetIntTag(string name, int value) => _remote?.SetIntTag(name, value);

    /// <summary>
    /// Tells the game server the token with which this device can be notified. Nothing is sent before the login, or without a
    /// token.
    /// </summary>
    public void SendPushIdToServer()
    {
        var device = Bg.M.device;
        if (Bg.M.player.userLogedIn && !string.IsNullOrEmpty(device.pushToken))
            Bg.C.comms.Send(
                BgMessages.Create<SendPushIdCommand>(device.deviceId, device.pushToken, device.deviceId_v2)
            );
    }

    /// <summary>Lets the service ask the player for permission: by itself only once, and whenever the player wants it.</summary>
    private void RequestNotificationPermission(bool forceRequest)
    {
        var count = Store.LoadInt(Property.PushRequestCount);
        if (_remote == null || (count > 0 && !forceRequest))
            return;
        Store.SaveInt(Property.PushRequestCount, count + 1);
        _remote.RequestNotificationPermission(fallbackToSettings: forceRequest);
    }

    /// <summary>Tells the service of a new player one frame later, when the rest of the login is known.</summary>
    private void OnUserIdChange((long newId, long previousId) change) => FrameHooks.OnEnterFrame(TellWhoPlays);

    private void TellWhoPlays()
    {
        var player = Bg.M.player;
        if (_remote == null || player.user_id == 0)
            return;
        _remote.SetPlatform(Bg.M.device.platformId);
        _remote.SetExternalUserId($"{player.user_id}");
        SetIntTag("User_id", (int)player.user_id);
        SetStringTag("Name", player.nickname ?? "");
        SetStringTag("Bonus", player.bonusCode ?? "");
        SetIntTag("Level", player.level);
        SetIntTag("Uvs_level", player.uvsLevel);
        SetIntTag("Gps_level", (int)player.gpsLevel);
        SetIntTag("Activity_level", player.activityLevel);
        SetIntTag("DaysFromReactivated", player.daysFromReactivated);
        SetIntTag("Purchases_quantity", (int)player.numDeposit);
        SetStringTag("Lang", Bg.M.text.lang?.iso ?? "");
        SetIntTag("lastDigit", (int)(player.user_id % 10));
        SetIntTag("Balance", unchecked((int)player.balance));
        SetIntTag("NoCards", Bg.C.album.TotalCardsCollectedInAlbum());
        SetStringTag("CurAlbum", Bg.C.album.GetCurrentAlbumName());
    }
}
