namespace Kestrune.Client.Features.Crafting;

/// <summary>The picture of another player who builds a village.</summary>
public sealed class CraftingUserAvatar : AvatarView
{
    /// <param name="name">The label that shows the player's name; null for none.</param>
    public void SetUser(UserModel user, Label? name = null)
    {
        SetModel($"{user.externalUserId}", user.avatarId);
        name?.SetName(user.userName);
    }
}
