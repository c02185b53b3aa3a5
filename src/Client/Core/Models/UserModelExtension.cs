namespace Kestrune.Client.Core;

/// <summary>Fetches the pictures of persons. A picture that can't be had is none, and never an error that ends anything.</summary>
public static class UserModelExtension
{
    public static IPromise<Sprite> DownloadImage(this IUserModel user)
    {
        user.profilePicture = null;
        // Friends have a number as well, but no picture that belongs to it.
        return user.HasValidAvatarId() ? user.DownloadAvatarImage()
            : user.HasValidFbId() ? user.DownloadFacebookImage()
            : Promises.Reject<Sprite>(
                $"{user.GetType().Name} doesnt have a valid fb id:{user.GetFbId()} or a valid avatar id:{user.GetAvatarId()}"
            );
    }

    /// <summary>A desktop has no social network to ask: whoever has his picture there gets the one that the settings name.</summary>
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
        return LoaderTools
            .LoadSprite(
                $"{view.assetPath.remote}avatars/{Uri.EscapeDataString(avatar)}{view.avaterVer}",
                null,
                ImageCache.None
            )
            .Then(picture =>
            {
                // The next opponent may have sat down meanwhile, or the player has chosen another one.
                if (user.GetAvatarId() == avatar)
                    user.profilePicture = picture;
                return picture;
            });
    }
}
