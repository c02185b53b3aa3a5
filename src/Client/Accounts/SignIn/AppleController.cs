namespace Kestrune.Client.Accounts;

/// <summary>A device that knows its owner's Apple id.</summary>
public interface IAppleAuthManager
{
    /// <summary>Lets the owner sign in, and asks for his name and address.</summary>
    IPromise<AppleData> Login();

    /// <summary>Takes up what the device knows, without a question.</summary>
    IPromise<AppleData> QuickLogin();

    /// <returns>Whether the device still stands for this one.</returns>
    IPromise<bool> IsAuthorized(string userId);
}

/// <summary>Signs players in with their Apple id, where the device can. A desktop can't, so there nothing offers it.</summary>
public class AppleController
{
    private const string AppleUserIdKey = "AppleUserId";
    private const string AppleUserGivenName = "AppleFirstName";
    private const string AppleUserFamilyName = "AppleFamily";
    private const string AppleUserIdEmail = "AppleUserEmail";

    /// <summary>Null where there is none.</summary>
    public IAppleAuthManager? manager { get; set; }

    /// <summary>How the last attempt has ended.</summary>
    public AppleData? AppleData { get; private set; }

    private static StateController Store => StateController.Instance!;

    /// <param name="signInRequest">The player wants to, and is asked; else only what is known already is taken up.</param>
    /// <returns>Who he is, or nobody yet. It never fails.</returns>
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
