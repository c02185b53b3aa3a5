namespace Kestrune.Client.Core;

/// <summary>Makes room on the device: what was downloaded long ago is asked for again, should anybody still want it.</summary>
public class BgRemoteAssetController
{
    private const int DAYS_TO_KEEP_CACHE = 90;

    public void Init()
    {
        IOTools.CleanOldFiles(IOTools.texturesFolder, DAYS_TO_KEEP_CACHE);
        IOTools.CleanOldFiles(BundleLoader.bundlesFolder, DAYS_TO_KEEP_CACHE);
    }
}
