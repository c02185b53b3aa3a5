namespace Kestrune.Client.Core;

/// <summary>Leads to where newer versions of the program are.</summary>
public class VersionController
{
    public bool HasStore => Address != "";

    private static string Address => Bg.initParams.initParamsAsset.app.storeUrl;

    public void OpenAppStore() => Bg.C.web.OpenUrl(Address);
}
