namespace Kestrune.Client.Debug;

/// <summary>A service for notices that only logs what it is told, for developers.</summary>
public sealed class DummyPushNotificator : IPushNotifier
{
    public Action<string?>? onOpened { get; set; }

    public IPromise<string> Init() => Promise.Resolved("sample");

    public void SetStringTag(string name, string value) => Bg.Report($"SetStringTag name:{name} value:{value}");

    public void SetIntTag(string name, int value) => Bg.Report($"SetIntTag name:{name} value:{value}");

    public void SetExternalUserId(string id) => Bg.Report($"id:{id}");

    public void SetPlatform(DeviceModel.PlatformId platform) => Bg.Report($"platform:{platform}");

    public void RequestNotificationPermission(bool fallbackToSettings) => Bg.Report("open settings menu");

    public void UnRegisterPushNotification() => Bg.Report("UnRegisterPushNotification");
}
