namespace Kestrune.Client.Core;

/// <summary>The program's version, as text for people and as a number for servers.</summary>
public sealed class AppVersion
{
    public AppVersion()
    {
        code = FormatUtils.VersionToVersionCode(version);
    }

    public string version { get; } = typeof(AppVersion).Assembly.GetName().Version!.ToString(3);

    public int code { get; }
}
