namespace Kestrune.Client.Accounts;

/// <summary>The account with which the player signs in, at a provider outside the game.</summary>
public class FacebookData
{
    public string? user_id { get; set; }

    public string? first_name { get; set; }

    public string? last_name { get; set; }

    public string? middle_name { get; set; }

    public string? email { get; set; }

    public string? gender { get; set; }

    /// <summary>The id of the player's picture in the game. Pictures of the provider aren't used.</summary>
    public string? image_url { get; set; }

    public bool selected { get; set; }

    /// <summary>Leaves out who the player is, since this text may reach a log.</summary>
    public override string ToString() => string.IsNullOrEmpty(user_id) ? "nobody" : "a user";
}
