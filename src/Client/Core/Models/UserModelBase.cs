namespace Kestrune.Client.Core;

/// <summary>The base of the models of all persons who may have a profile picture.</summary>
public abstract class UserModelBase : IUserModel
{
    private Sprite? _profilePicture;

    public virtual Sprite? profilePicture
    {
        get => _profilePicture;
        set
        {
            _profilePicture = value;
            onProfilePictureUpdate.SafeInvoke(value);
        }
    }

    public virtual Action<Sprite?>? onProfilePictureUpdate { get; set; }

    public abstract string? GetFbId();

    public abstract string? GetAvatarId();

    public virtual bool HasValidFbId() => GetFbId() is not (null or "" or "0");

    public virtual bool HasValidAvatarId() => !string.IsNullOrEmpty(GetAvatarId());
}
