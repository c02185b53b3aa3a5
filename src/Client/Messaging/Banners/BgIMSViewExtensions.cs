namespace Kestrune.Client.Messaging;

/// <summary>The pictures of messages.</summary>
public static class BgIMSViewExtensions
{
    public static string ResolveIMSAssetPath(string assetPath) => Bg.M.view.assetPath.remote + assetPath;

    /// <summary>A picture that the game has itself needn't be fetched.</summary>
    public static IPromise<Sprite> LoadIMSSprite(this IMSInteractionZone iZone) =>
        BgAssetsCollection.shipped.Pictures.Has(iZone.Source)
            ? Promise.Resolved(BgAssetsCollection.shipped.Sprite(iZone.Source))
            : LoaderTools.LoadSprite(ResolveIMSAssetPath(iZone.Source), null, ImageCache.Disk);
}
