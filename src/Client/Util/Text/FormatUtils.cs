namespace Kestrune.Client.Util;

/// <summary>Writes amounts, versions, lists and times as short texts, mostly for logs.</summary>
public static class FormatUtils
{
    private const int Major = 1_000_000;
    private const int Minor = 1_000;

    /// <summary>
    /// Writes a price, in thousands from 100,000 on ("150K") and in millions from 1,000,000 on ("1.5M"). Null becomes an empty
    /// text.
    /// </summary>
    public static string FormatPrice(int? price) =>
        price switch
        {
            null => "",
            0 => "0",
            >= 1_000_000 => price.Value.ToString("#,#,,.##M"),
            >= 100_000 => price.Value.ToString("#,#,K"),
            _ => price.Value.ToString("#,#"),
        };

    /// <summary>
    /// Writes a buy-in, in thousands from 10,000 on ("12.5K") and in millions from 1,000,000 on ("1.5M"). Null becomes an empty
    /// text.
    /// </summary>
    public static string FormatBuyIn(int? buyIn) =>
        buyIn switch
        {
            null => "",
            0 => "0",
            >= 1_000_000 => buyIn.Value.ToString("##,,.##M"),
            >= 10_000 => buyIn.Value.ToString("#,.##K"),
            _ => buyIn.Value.ToString("##"),
        };

    public static string FormatBalance(long balance) => FormatUtilsExtension.FormatBalance(balance);

    /// <summary>Writes a balance with the picture of a coin before or after it, for rich text.</summary>
    public static string FormatBalanceWithCoinSprite(long balance, int spriteIndex, bool toTheLeft) =>
        FormatUtilsExtension.FormatBalanceWithCoinSprite(balance, spriteIndex, addSpace: false, toTheLeft);

    /// <summary>Writes a jackpot. From a hundred million on, it has no cents.</summary>
    public static string FormatJackpot(double jackpot) =>
        jackpot.ToString(jackpot >= 100_000_000 ? "#,##0" : "#,##0.00");

    /// <summary>Converts a version to a number: 1.2.3 is 1002003. A fourth part is ignored.</summary>
    public static int VersionToVersionCode(string version) =>
        version.Split('.').Select(StringExtensions.ToInt).Zip([Major, Minor, 1], (part, weight) => part * weight).Sum();

    public static string VersionCodeToVersion(int code) => $"{code / Major}.{code % Major / Minor}.{code % Minor}";

    public static string FormatList<T>(IEnumerable<T> items, string separator) => string.Join(separator, items);

    public static string FormatDictionary<TKey, TValue>(IEnumerable<KeyValuePair<TKey, TValue>> entries) =>
        FormatList(entries.Select(entry => $"{entry.Key}={entry.Value}"), ",");

    public static string FormatFacebookName(string? first_name, string? last_name) =>
        $"{first_name} {last_name}".Trim();

    /// <summary>Converts JSON that testers type without braces and commas: <c>(a~b)</c> becomes <c>{a,b}</c>.</summary>
    public static string ConvertJSONChars(string text) => text.Replace('(', '{').Replace(')', '}').Replace('~', ',');

    public static string GetLogTime() => Now.Local.ToString("H:mm:ss.ff");
}
