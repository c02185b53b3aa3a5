namespace Kestrune.LocalServer;

/// <summary>Accepts the reports of clients, and answers requests for which this server has nothing.</summary>
internal static class QuietServices
{
    public static void Register(ApiTable api)
    {
        api.Add("saveLog", (_, _) => ApiTable.Success());
        api.Add("saveAdsData", (_, _) => ApiTable.Success());
        api.Add("updateExternalTracking", (_, _) => ApiTable.Success());
        api.Add("getAssetPathList", (_, _) => ApiTable.Success());
    }
}
