namespace Kestrune.Client.Accounts;

/// <summary>The result of an attempt to sign in with an Apple id.</summary>
public class AppleData
{
    public bool SignedIn { get; set; }

    public string UserId { get; set; } = "";

    public string FirstName { get; set; } = "";

    public string LastName { get; set; } = "";

    public string Email { get; set; } = "";

    /// <summary>
    /// Proves to a server who the player is, together with <see cref="AuthorizationCode"/>; neither is ever logged.
    /// </summary>
    public byte[] IdentityToken { get; set; } = [];

    public byte[] AuthorizationCode { get; set; } = [];
}
