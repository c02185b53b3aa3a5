namespace Kestrune.Client.Messaging;

/// <summary>What messages bring along for views of the game to wear.</summary>
public partial class BgIMSController
{
    /// <summary>Seconds that a player waits for it.</summary>
    private const float SkinPatience = 6;

    /// <summary>None when the message brings nothing, or it can't be had: a view opens without it as well.</summary>
    public static IPromise<FeatureSkin?> LoadIZoneSkin(IMSInteractionZone? iZone)
    {
        if (iZone == null)
            Bg.ReportError("iZone is null");
        var path = iZone?.Source ?? "";
        // Others name a picture here, which is for their banner.
        if (path == "" || BgAssetsCollection.shipped.Pictures.Has(path))
            return Promise.Resolved<FeatureSkin?>(null);
        Bg.V.preloaderBase.Show([path]);
        return Bg
            .C.assetBundles.remoteAssetManager.LoadShippedOrRemoteSkin(path)
            .SetTimeout(SkinPatience)
            .Then(skin => skin ?? throw new FileNotFoundException("it holds nothing to wear"))
            .Catch(error =>
            {
                Bg.ReportError($"Bundle is null. path: {path} error:{error.Message}");
                return Promise.Resolved<FeatureSkin?>(null);
            });
    }
}
