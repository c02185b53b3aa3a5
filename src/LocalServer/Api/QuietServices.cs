using System.Text.Json.Nodes;

namespace Kestrune.LocalServer;

/// <summary>Accepts reports, and has neither messages nor purchases to hand out.</summary>
internal static class QuietServices
{
    public static void Register(ApiTable api)
    {
        api.Add("getFeatures", (_, _) => ApiTable.Success());
        api.Add("saveLog", (_, _) => ApiTable.Success());
        api.Add("updateExternalTracking", (_, _) => ApiTable.Success());
        api.Add("ims", (_, _) => NoMessages());
    }

    private static JsonObject NoMessages()
    {
        var reply = ApiTable.Success();
        reply["ims"] = new JsonObject { ["iZMp"] = new JsonArray(), ["evs"] = new JsonObject() };
        return reply;
    }
}
