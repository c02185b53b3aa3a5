namespace Kestrune.Client.Features.Crafting;

/// <summary>The picture of another player who builds a village.</summary>
public sealed class CraftingUserAvatar : AvatarView
{
    /// <param name="user">The player.</param>
    /// <param name="name">The label for the player's name, if there is room for one.</param>
    public void SetUser(UserModel user, Label? name = null)
    {
        SetModel($"{user.externalUserId}", user.avatarId);
        name?.SetName(user.userName);
    }
}
