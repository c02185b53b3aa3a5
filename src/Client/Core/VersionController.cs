namespace Kestrune.Client.Core;

/// <summary>Opens the page with newer versions of the program.</summary>
public class VersionController
{
    public bool HasStore => Address != "";

    private static string Address => Bg.initParams.initParamsAsset.app.storeUrl;

    public void OpenAppStore() => Bg.C.web.OpenUrl(Address);
}
