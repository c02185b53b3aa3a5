namespace Kestrune.Client.Social;

/// <summary>Push notifications. A desktop has none, so there is no token to give.</summary>
public class BgNotificationsController
{
    public IPromise Init() => Promise.Resolved();

    public void SetStringTag(string name, string value) { }

    public void SetIntTag(string name, int value) { }
}
