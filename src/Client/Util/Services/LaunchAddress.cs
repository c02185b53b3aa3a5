namespace Kestrune.Client.Util;

/// <summary>The latest link that was opened with the program, also while it was running; empty when there was none.</summary>
public sealed record LaunchAddress(string Url)
{
    public static string Current => Scene.Current.Single<LaunchAddress>()?.Url ?? "";
}
