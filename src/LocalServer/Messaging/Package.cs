using System.Text.Json.Nodes;

namespace Kestrune.LocalServer;

/// <summary>Goods for money.</summary>
/// <param name="Id">Its name in purchases.</param>
/// <param name="Price">In dollars.</param>
/// <param name="Goods">Quantities by the codes of the goods.</param>
/// <param name="More">How many percent more it gives than the cheapest package.</param>
/// <param name="Tag">"B" for the best value, "C" for the one that most people choose.</param>
/// <param name="Most">How often a player can have it; 0 for any number.</param>
public sealed record Package(
    string Id,
    decimal Price,
    Dictionary<string, long> Goods,
    int More = 0,
    string Tag = "",
    int Most = 0
)
{
    /// <summary>The package's name at whoever takes the money.</summary>
    public string ExternalId => $"kestrune.{Id}";

    /// <summary>Counts how often a player has bought it.</summary>
    public string Counter(long player) => $"purchase of {Id} by {player}";

    internal JsonArray GoodsJson() =>
        [.. Goods.Select(good => new JsonObject { ["gTe"] = good.Key, ["quy"] = good.Value })];

    internal JsonObject ActionValue() =>
        new()
        {
            ["vae"] = Id,
            ["ePId"] = ExternalId,
            ["eDa"] = "",
        };
}
