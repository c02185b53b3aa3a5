/*
 * Takes the place of a push service when a cheat passes an instance to the notifications' Init, so
 * that the tags and ids meant for the service can be read in the console; nothing is stored or
 * sent.
 */
namespace Kestrune.Client.Debug;

/// <summary>A service for notices that only prints to the console what it is told, for developers.</summary>
public sealed class DummyPushNotificator : IPushNotifier
{
    public Action<string?>? onOpened { get; set; }

    /// <summary>
    /// The promise is already resolved, so callers go on without waiting and never meet a failure.
    /// </summary>
    public IPromise<string> Init() => Promise.Resolved("sample");

    public void SetStringTag(string name, string value) =>
        BgLoggerController.Print($"SetStringTag name:{name} value:{value}");

    public void SetIntTag(string name, int value) => BgLoggerController.Print($"SetIntTag name:{name} value:{value}");

    public void SetExternalUserId(string id) => BgLoggerController.Print($"id:{id}");

    public void SetPlatform(DeviceModel.PlatformId platform) => BgLoggerController.Print($"platform:{platform}");

    /// <summary>
    /// Opens no menu, and prints the same line whether the flag is true or false.
    /// </summary>
    public void RequestNotificationPermission(bool fallbackToSettings) =>
        BgLoggerController.Print("open settings menu");

    public void UnRegisterPushNotification() => BgLoggerController.Print("UnRegisterPushNotification");
}
