using System.Net;

namespace Kestrune.Client.Util;

/// <summary>Reads the parameters of the links that open the program, and of those that come with notifications.</summary>
public class ExternalParamsManager : Component
{
    public const string BONUS_CODE_PARAM = "bc";
    public const string MESSENGER_ID_PARAM = "mesID";

    protected HashSet<string> m_processedAppUrls { get; } = [];

    protected Dictionary<string, string>? m_queryParams { get; set; }

    /// <summary>Reads the latest link that was opened with the program, unless this link was read before.</summary>
    protected void ReadLaunchUrl()
    {
        try
        {
            var url = LaunchAddress.Current;
            if (url == "" || m_processedAppUrls.Contains(url))
                return;
            ReadUrl(url);
        }
        catch (Exception error)
        {
            LoggerController.Instance?.LogError($"Cannot init params from External URL\n{error}");
        }
    }

    /// <param name="isEncoded">Whether the link's parameters are encoded, as in all links but those of notifications.</param>
    protected void ReadUrl(string url, bool isEncoded = true)
    {
        m_queryParams = ParseQueryParams(url, isEncoded ? WebUtility.UrlDecode : text => text);
        m_processedAppUrls.Add(url);
    }

    /// <summary>Reads the link of a notification that the player has clicked.</summary>
    public virtual void InitParamsWithPushUrl(string? launchUrl)
    {
        if (launchUrl == null)
            return;
        ReadUrl(launchUrl, isEncoded: false);
        BackgroundController.Instance?.ForceSessionTimeout();
    }

    public string? GetParam(string name, bool deleteAfterGet = false)
    {
        var value = m_queryParams?.GetValueOrDefault(name);
        if (deleteAfterGet)
            m_queryParams?.Remove(name);
        return value;
    }

    public void ClearParams() => m_queryParams?.Clear();

    /// <summary>
    /// Reads the parameters of a link. Parts that aren't exactly a name and a value are left out. Each value is decoded on its
    /// own, so that none can add a parameter.
    /// </summary>
    /// <exception cref="UriFormatException">The link is malformed.</exception>
    private static Dictionary<string, string> ParseQueryParams(string url, Func<string, string> decode)
    {
        _ = new Uri(url);
        var parameters = new Dictionary<string, string>();
        var query = url.Split('#')[0].Split('?', 2).ElementAtOrDefault(1) ?? "";
        foreach (var piece in query.Split('&'))
            if (piece.Split('=') is [var name, var value])
                parameters[decode(name)] = decode(value);
        return parameters;
    }
}
