namespace Kestrune.Client.Accounts;

/// <summary>The part of a device that signs its owner in with an Apple id.</summary>
public interface IAppleAuthManager
{
    /// <summary>Lets the owner of the device sign in, and asks for their name and mail address.</summary>
    IPromise<AppleData> Login();

    /// <summary>Signs the owner in without a question, if the device knows enough for that.</summary>
    IPromise<AppleData> QuickLogin();

    /// <returns>Whether the device still vouches for this user.</returns>
    IPromise<bool> IsAuthorized(string userId);
}

/// <summary>Signs players in with their Apple id. Desktops can't do this, so the game doesn't offer it there.</summary>
public class AppleController
{
    private const string AppleUserIdKey = "AppleUserId";
    private const string AppleUserGivenName = "AppleFirstName";
    private const string AppleUserFamilyName = "AppleFamily";
    private const string AppleUserIdEmail = "AppleUserEmail";

    /// <summary>The device's own way to sign in with an Apple id; null where there is none.</summary>
    public IAppleAuthManager? manager { get; set; }

    /// <summary>
    /// The result of the last attempt to sign in; null before the first one, while one is running, and where the device can't
    /// sign in.
    /// </summary>
    public AppleData? AppleData { get; private set; }

    private static StateController Store => StateController.Instance!;

    /// <param name="signInRequest">
    /// Whether the player may be asked to sign in; otherwise only what the device already knows is used.
    /// </param>
    /// <returns>
    /// The player's data, or null where the device can't sign in. If signing in fails, the promise still resolves, with data
    /// that says so.
    /// </returns>
    public async IPromise<AppleData?> SignInWithApple(bool signInRequest)
    {
        AppleData = null;
        if (manager == null)
            return null;
        try
        {
            AppleData = signInRequest ? await manager.Login() : await TakeUp(manager);
        }
        catch (Exception error)
        {
            Bg.ReportError($"AppleController: Sign in with Apple failed. {error.Message}");
            AppleData = new();
        }
        if (AppleData.SignedIn)
            Store.SetAppleUserValue(AppleUserIdKey, AppleData.UserId);
        if (AppleData.SignedIn && signInRequest)
        {
            Store.SetAppleUserValue(AppleUserGivenName, AppleData.FirstName);
            Store.SetAppleUserValue(AppleUserFamilyName, AppleData.LastName);
            Store.SetAppleUserValue(AppleUserIdEmail, AppleData.Email);
        }
        if (AppleData.SignedIn)
            Bg.M.player.appleConnectUser = AppleData;
        return AppleData;
    }

    private static async IPromise<AppleData> TakeUp(IAppleAuthManager manager)
    {
        var known = Store.GetAppleUserValue(AppleUserIdKey);
        if (known == "")
            return await manager.QuickLogin().SetTimeout(Bg.M.lobby.appleQuickLoginTimeout);
        if (await manager.IsAuthorized(known))
            return new() { SignedIn = true, UserId = known };
        foreach (var key in new[] { AppleUserIdKey, AppleUserGivenName, AppleUserFamilyName, AppleUserIdEmail })
            Store.DeleteAppleUserKey(key);
        return new();
    }
}
