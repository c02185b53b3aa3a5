namespace Kestrune.Client.Util;

/// <summary>Prices, balances, versions and log texts.</summary>
public static class FormatUtils
{
    public static string FormatPrice(int? price) =>
        price switch
        {
            null => "",
            0 => "0",
            >= 1_000_000 => price.Value.ToString("#,#,,.##M"),
            >= 100_000 => price.Value.ToString("#,#,K"),
            _ => price.Value.ToString("#,#"),
        };

    public static string FormatBuyIn(int? buyIn) =>
        buyIn switch
        {
            null => "",
            >= 1_000_000 => buyIn.Value.ToString("##,,.##M"),
            >= 10_000 => buyIn.Value.ToString("#,.##K"),
            _ => $"{buyIn}",
        };

    public static string FormatBalance(long balance) => FormatUtilsExtension.FormatBalance(balance);

    public static string FormatBalanceWithCoinSprite(long balance, int spriteIndex, bool toTheLeft) =>
        FormatUtilsExtension.FormatBalanceWithCoinSprite(balance, spriteIndex, addSpace: false, toTheLeft);

    public static string FormatJackpot(double jackpot) =>
        jackpot.ToString(jackpot >= 100_000_000 ? "#,##0" : "#,##0.00");

    /// <summary>1.2.3 as 1,002,003, so that versions can be compared.</summary>
    public static int VersionToVersionCode(string version)
    {
        var pieces = version.Split('.').Select(int.Parse).ToArray();
        return pieces.GetOrDefault(0) * 1_000_000 + pieces.GetOrDefault(1) * 1_000 + pieces.GetOrDefault(2);
    }

    public static string VersionCodeToVersion(int code) =>
        $"{code / 1_000_000}.{code % 1_000_000 / 1_000}.{code % 1_000}";

    public static string FormatList<T>(IEnumerable<T> list, string separator) => list.Join(separator);

    public static string FormatDictionary<TKey, TValue>(IReadOnlyDictionary<TKey, TValue> dictionary) =>
        dictionary.Select(entry => $"{entry.Key}={entry.Value}").Join(",");

    public static string GetLogTime() => Now.Local.ToString("H:mm:ss.ff");

    /// <summary>Parameters that can't hold braces and commas write them as brackets and "~".</summary>
    public static string ConvertJSONChars(string text) => text.Replace('(', '{').Replace(')', '}').Replace('~', ',');
}
