using System.Text.Json.Nodes;

namespace Kestrune.LocalServer;

/// <summary>Accepts the reports of clients, and tells them the names of pictures.</summary>
internal static class QuietServices
{
    public static void Register(ApiTable api, Pictures pictures)
    {
        api.Add("saveLog", (_, _) => ApiTable.Success());
        api.Add("saveAdsData", (_, _) => ApiTable.Success());
        api.Add("updateExternalTracking", (_, _) => ApiTable.Success());
        api.Add("getAssetPathList", (_, _) => ApiTable.Success(("aLt", List(pictures))));
    }

    /// <summary>Lists the pictures that have a name of their own instead of an address.</summary>
    private static JsonArray List(Pictures pictures) =>
        [
            .. pictures
                .Names.Where(name => !name.Contains('/'))
                .Select(name => new JsonObject { ["nae"] = name, ["pah"] = name }),
        ];
}
