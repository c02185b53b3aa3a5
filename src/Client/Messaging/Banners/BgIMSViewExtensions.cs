namespace Kestrune.Client.Messaging;

/// <summary>Loads the pictures and views of messages.</summary>
public static class BgIMSViewExtensions
{
    /// <summary>The largest width of the empty pictures that servers send in place of missing ones.</summary>
    private const float LargestNothing = 5;

    public static string ResolveIMSAssetPath(string assetPath) => Bg.M.view.assetPath.remote + assetPath;

    /// <summary>
    /// Loads the picture of a message: one of the game's own, or one from the server. Rejected when there is none.
    /// </summary>
    public static IPromise<Sprite> LoadIMSSprite(this IMSInteractionZone iZone, CancellationToken end = default) =>
        BgAssetsCollection.shipped.Pictures.Has(iZone.Source)
            ? Promise.Resolved(BgAssetsCollection.shipped.Sprite(iZone.Source))
            : Bg
                .C.assetBundles.remoteAssetManager.LoadSprite(iZone.Source, cancellationToken: end)
                .Then(sprite =>
                    sprite?.Size.Width > LargestNothing
                        ? sprite
                        : throw new FileNotFoundException($"{iZone.Source} can't be had")
                );

    /// <summary>Loads the view of a message: one of the game's own, or one from the server. Null when there is none.</summary>
    public static IPromise<Template?> LoadIMSView(this IMSInteractionZone iZone, CancellationToken end = default) =>
        LoadIMSView(iZone.Source, end);

    /// <inheritdoc cref="LoadIMSView(IMSInteractionZone, CancellationToken)"/>
    public static IPromise<Template?> LoadIMSView(string source, CancellationToken end = default) =>
        BgAssetsCollection.shipped.Template(source) is { } known
            ? Promise.Resolved<Template?>(known)
            : Bg
                .C.assetBundles.remoteAssetManager.LoadTemplateFromAssetBundle(source, cancellationToken: end)
                .Then(found => found.Template);
}
