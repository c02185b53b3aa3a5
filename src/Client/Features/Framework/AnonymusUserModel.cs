namespace Kestrune.Client.Features.Framework;

/// <summary>A player of whom only the ids for the picture are known, such as a competitor.</summary>
public sealed class AnonymusUserModel(string fbId, string avatarId) : UserModelBase
{
    public override string GetFbId() => fbId;

    public override string GetAvatarId() => avatarId;

    /// <summary>Loads the player's picture and calls back once: with null when there is none or it can't be loaded.</summary>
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
