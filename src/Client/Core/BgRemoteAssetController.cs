namespace Kestrune.Client.Core;

/// <summary>Opens the way to remote pictures, documents and bundles.</summary>
public class BgRemoteAssetController
{
    public void Init() { }
}
