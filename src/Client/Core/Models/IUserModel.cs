namespace Kestrune.Client.Core;

/// <summary>A person who may have a profile picture.</summary>
public interface IUserModel
{
    string? GetFbId();

    string? GetAvatarId();

    Sprite? profilePicture { get; set; }

    Action<Sprite?>? onProfilePictureUpdate { get; set; }

    bool HasValidAvatarId();

    bool HasValidFbId();
}
