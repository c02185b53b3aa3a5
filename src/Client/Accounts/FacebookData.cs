namespace Kestrune.Client.Accounts;

/// <summary>The account that a player has with the provider, outside the game.</summary>
public class FacebookData
{
    public string? user_id { get; set; }

    public string? first_name { get; set; }

    public string? last_name { get; set; }

    public string? middle_name { get; set; }

    public string? email { get; set; }

    public string? gender { get; set; }

    /// <summary>The address of the user's picture in the game: there is no other.</summary>
    public string? image_url { get; set; }

    public bool selected { get; set; }

    /// <summary>Names nobody, since this text may reach a log.</summary>
    public override string ToString() => string.IsNullOrEmpty(user_id) ? "nobody" : "a user";
}
