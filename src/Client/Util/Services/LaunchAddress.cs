namespace Kestrune.Client.Util;

/// <summary>The link with which the program was opened, if it was.</summary>
public sealed record LaunchAddress(string Url)
{
    public static string Current => Scene.Current.Single<LaunchAddress>()?.Url ?? "";
}
