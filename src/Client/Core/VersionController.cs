namespace Kestrune.Client.Core;

/// <summary>Leads to the place where a newer version can be had.</summary>
public class VersionController
{
    public void OpenAppStore() => Bg.Report("OpenAppStore");
}
