namespace Kestrune.Client.Accounts;

/// <summary>A user who signed in with an Apple id.</summary>
public class AppleData
{
    public string? UserId { get; set; }
}
