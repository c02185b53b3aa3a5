namespace Kestrune.Client.Features.Framework;

/// <summary>Somebody of whom nothing is known but his picture.</summary>
public sealed class AnonymusUserModel(string fbId, string avatarId) : UserModelBase
{
    public override string GetFbId() => fbId;

    public override string GetAvatarId() => avatarId;

    /// <summary>Calls back once, with none when there is no picture to be had.</summary>
    public void GetProfilePicture(Action<Sprite?> onComplete)
    {
        if (profilePicture != null)
        {
            onComplete(profilePicture);
            return;
        }
        this.DownloadImage()
            .Done(
                _ => onComplete(profilePicture),
                error =>
                {
                    QuillmarLogger.Error(
                        $"AnonymusUserModel with facebook id:{fbId} and avatar id :{avatarId} Couldnt download image:{error}"
                    );
                    onComplete(null);
                }
            );
    }
}
