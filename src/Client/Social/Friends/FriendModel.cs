/*
 * Holds a friend's id, names and avatar id; one made from FacebookData has no avatar id.
 */
namespace Kestrune.Client.Social;

/// <summary>A friend to whom the player can send gifts.</summary>
public class FriendModel(string? fbId, string? name, string? lname, string? avatarId = null) : UserModelBase
{
    public FriendModel(FacebookData user)
        : this(user.user_id, user.first_name, user.last_name) { }

    public string? fbId { get; set; } = fbId;

    public string? name { get; set; } = name;

    public string? lname { get; set; } = lname;

    public override string? GetFbId() => fbId;

    /// <summary>
    /// Fixed at construction, unlike the id and names, which can be set later.
    /// </summary>
    public override string? GetAvatarId() => avatarId;
}
