namespace Kestrune.Client.Accounts;

/// <summary>Who somebody is by his Apple id, as far as he has told.</summary>
public class AppleData
{
    public bool SignedIn { get; set; }

    public string UserId { get; set; } = "";

    public string FirstName { get; set; } = "";

    public string LastName { get; set; } = "";

    public string Email { get; set; } = "";

    /// <summary>Proves it to a server, with the next one; no log has them.</summary>
    public byte[] IdentityToken { get; set; } = [];

    public byte[] AuthorizationCode { get; set; } = [];
}
