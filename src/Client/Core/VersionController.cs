namespace Kestrune.Client.Core;

/// <summary>Leads to where newer versions of the program are.</summary>
public class VersionController
{
    public void OpenAppStore() => Bg.C.web.OpenUrl(Bg.initParams.initParamsAsset.app.storeUrl);
}
