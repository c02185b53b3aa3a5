namespace Kestrune.Client.Social;

/// <summary>Sign-in with a social account. A desktop has none, so every player is a guest.</summary>
public class BgFacebookController
{
    public bool loginInProgress => false;

    public IPromise Init() => Promise.Resolved();

    /// <returns>Whether the player is connected.</returns>
    public IPromise<bool> Login(bool forceLogin) => Promise.Resolved(false);

    public void Share(FaceookShareEventId eventId) { }
}
