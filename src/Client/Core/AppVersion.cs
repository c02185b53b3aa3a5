using System.Globalization;

namespace Kestrune.Client.Core;

/// <summary>The program's version, as people write it and as servers compare it.</summary>
public sealed class AppVersion
{
    public AppVersion()
    {
        code = VersionToVersionCode(version);
    }

    public string version { get; } = typeof(AppVersion).Assembly.GetName().Version!.ToString(3);

    public int code { get; }

    /// <summary>1.2.3 is 1002003; a fourth part doesn't count.</summary>
    public static int VersionToVersionCode(string version)
    {
        var parts = version.Split('.').Select(part => int.Parse(part, CultureInfo.InvariantCulture)).ToArray();
        return parts.Zip([1_000_000, 1_000, 1], (part, weight) => part * weight).Sum();
    }
}
