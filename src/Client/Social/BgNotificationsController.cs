namespace Kestrune.Client.Social;

/// <summary>Push notifications. A desktop has none, so there is no token to give.</summary>
public class BgNotificationsController
{
    public IPromise Init() => Promise.Resolved();

    /// <summary>Would call the player back in so many seconds; at a desktop the lobby shows him that his bonus is ready.</summary>
    public void SendBonusReadyNotification(int seconds) { }

    public void SetStringTag(string name, string value) { }

    public void SetIntTag(string name, int value) { }
}
