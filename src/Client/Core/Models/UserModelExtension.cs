namespace Kestrune.Client.Core;

/// <summary>Loads profile pictures.</summary>
public static class UserModelExtension
{
    public static IPromise<Sprite> DownloadImage(this IUserModel user)
    {
        user.profilePicture = null;
        return user.HasValidAvatarId() ? user.DownloadAvatarImage()
            : user.HasValidFbId() ? user.DownloadFacebookImage()
            : Promises.Reject<Sprite>(
                $"{user.GetType().Name} doesnt have a valid fb id:{user.GetFbId()} or a valid avatar id:{user.GetAvatarId()}"
            );
    }

    /// <summary>
    /// Gives the user the picture that stands for all users of the social network, since a desktop can't load their own.
    /// </summary>
    public static IPromise<Sprite> DownloadFacebookImage(this IUserModel user)
    {
        user.profilePicture = null;
        var usual = Bg.initParams.facebook.default_facebook_image;
        if (usual == "" || !user.HasValidFbId())
            return Promises.Reject<Sprite>($"{user.GetType().Name} doesnt have a valid fb id:{user.GetFbId()}");
        var picture = Bg.assets.content.Sprite(usual);
        user.profilePicture = picture;
        return Promise.Resolved(picture);
    }

    public static IPromise<Sprite> DownloadAvatarImage(this IUserModel user)
    {
        user.profilePicture = null;
        if (!user.HasValidAvatarId())
            return Promises.Reject<Sprite>($"{user.GetType().Name} doesnt have a valid avatar id {user.GetAvatarId()}");
        var (view, avatar) = (Bg.M.view, user.GetAvatarId()!);
        return Scene
            .Current.Single(() => new UserPictureLoader())
            .Load($"{view.assetPath.remote}avatars/{Uri.EscapeDataString(avatar)}{view.avaterVer}", default)
            .Then(picture =>
            {
                // Meanwhile the next opponent may have sat down, or the player may have chosen another picture.
                if (user.GetAvatarId() == avatar)
                    user.profilePicture = picture;
                return picture;
            });
    }
}
