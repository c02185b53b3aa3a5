namespace Kestrune.Client.Util;

/// <summary>The link that opened the program, if there was one.</summary>
public sealed record LaunchAddress(string Url)
{
    public static string Current => Scene.Current.Single<LaunchAddress>()?.Url ?? "";
}
