namespace Kestrune.Gallery;

/// <summary>Stands in for an Apple device on which the player can sign in.</summary>
public sealed class AppleDevice : IAppleAuthManager
{
    public bool IsKnown { get; set; } = true;

    public IPromise<AppleData> Login() => Promise.Resolved(new AppleData { SignedIn = true, UserId = "me" });

    public IPromise<AppleData> QuickLogin() => new Promise<AppleData>();

    public IPromise<bool> IsAuthorized(string userId) => Promise.Resolved(IsKnown);
}
