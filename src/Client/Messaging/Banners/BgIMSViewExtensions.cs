namespace Kestrune.Client.Messaging;

/// <summary>The pictures of messages.</summary>
public static class BgIMSViewExtensions
{
    public static string ResolveIMSAssetPath(string assetPath) => Bg.M.view.assetPath.remote + assetPath;

    /// <summary>A picture that the game has itself needn't be fetched.</summary>
    public static IPromise<Sprite> LoadIMSSprite(this IMSInteractionZone iZone) =>
        BgAssetsCollection.shipped.Pictures.Has(iZone.Source)
            ? Promise.Resolved(BgAssetsCollection.shipped.Sprite(iZone.Source))
            : Bg
                .C.assetBundles.remoteAssetManager.LoadSprite(iZone.Source)
                .Then(sprite => sprite ?? throw new FileNotFoundException($"{iZone.Source} can't be had"));

    /// <summary>A view that came for the message itself, or none.</summary>
    public static IPromise<Template?> LoadIMSView(this IMSInteractionZone iZone) =>
        Bg.C.assetBundles.remoteAssetManager.LoadTemplateFromAssetBundle(iZone.Source).Then(found => found.Template);
}
