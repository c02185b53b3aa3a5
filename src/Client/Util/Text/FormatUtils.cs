namespace Kestrune.Client.Util;

/// <summary>Balances, and the time in front of a line of the log.</summary>
public static class FormatUtils
{
    public static string FormatBalance(long balance) => FormatUtilsExtension.FormatBalance(balance);

    public static string GetLogTime() => Now.Local.ToString("H:mm:ss.ff");
}
