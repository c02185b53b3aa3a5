using System.Collections.Concurrent;
using System.Globalization;
using System.Text.Json.Nodes;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The versions of the plans' prizes. Until a plan ends, its players keep the version with which they began it, even if prizes
/// were cut meanwhile.
/// </summary>
public enum Edition
{
    /// <summary>Before prizes went by the player's measure: <c>earlier.json</c> beside the plan has the differences.</summary>
    Unmeasured = -1,

    /// <summary>Before some prizes were cut: <c>promised.json</c> has the earlier ones.</summary>
    Promised,

    Present,
}

internal static class Editions
{
    public static readonly Edition[] Earlier = [Edition.Unmeasured, Edition.Promised];

    private static readonly Lazy<JsonObject> Promised = new(() => EmbeddedFile.ReadObject("promised.json"));

    private static readonly ConcurrentDictionary<(Edition, string), object> Known = [];

    /// <summary>Reads a feature's plan as it is in this edition.</summary>
    public static T Read<T>(this Edition edition, string feature)
        where T : class => (T)Known.GetOrAdd((edition, feature), _ => Load<T>(edition, feature));

    private static T Load<T>(Edition edition, string feature)
        where T : class
    {
        var plan = EmbeddedFile.ReadObject($"{feature}/plan.json");
        if (edition < Edition.Present && Promised.Value[feature] is JsonObject promised)
            Change(plan, promised);
        if (edition == Edition.Unmeasured)
            Change(plan, EmbeddedFile.ReadObject($"{feature}/earlier.json"));
        return EmbeddedFile.Parse<T>(plan);
    }

    /// <summary>Replaces members of a plan. Those inside lists are named by their places, as in <c>tiers.0.prize</c>.</summary>
    private static void Change(JsonObject plan, JsonObject members)
    {
        foreach (var (path, value) in members)
        {
            var steps = path.Split('.');
            JsonNode owner = plan;
            foreach (var step in steps[..^1])
                owner = owner is JsonArray list ? list[int.Parse(step, CultureInfo.InvariantCulture)]! : owner[step]!;
            owner[steps[^1]] = value?.DeepClone();
        }
    }
}
