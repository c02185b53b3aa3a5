namespace Kestrune.Client.Messaging;

/// <summary>Loads the skins that messages bring for views of the game.</summary>
public partial class BgIMSController
{
    /// <summary>Loads the skin of a message; null when there is none, or when it can't be loaded.</summary>
    public static IPromise<FeatureSkin?> LoadIZoneSkin(IMSInteractionZone? iZone)
    {
        if (iZone == null)
            Bg.ReportError("iZone is null");
        var path = iZone?.Source ?? "";
        // A message without a skin may have the name of its banner's picture here.
        if (path == "" || BgAssetsCollection.shipped.Pictures.Has(path))
            return Promise.Resolved<FeatureSkin?>(null);
        var remote = Bg.C.assetBundles.remoteAssetManager;
        Bg.V.preloaderBase.Show([remote.AddressOf(path)]);
        return remote
            .LoadAwaitedSkin(path)
            .Then(skin => skin ?? throw new FileNotFoundException("it holds nothing to wear"))
            .Catch(error =>
            {
                Bg.ReportError($"Bundle is null. path: {path} error:{error.Message}");
                return Promise.Resolved<FeatureSkin?>(null);
            });
    }
}
