namespace Kestrune.Client.Features.Crafting;

/// <summary>The face of somebody else who builds a village.</summary>
public sealed class CraftingUserAvatar : AvatarView
{
    /// <param name="user">Who it is.</param>
    /// <param name="name">Where his name stands, if there is room for it.</param>
    public void SetUser(UserModel user, Label? name = null)
    {
        SetModel($"{user.externalUserId}", user.avatarId);
        name?.SetName(user.userName);
    }
}
