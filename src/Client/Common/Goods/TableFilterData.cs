/*
 * Holds the limits and sets of a table filter and reads them from JSON or from a message group.
 * Both Parse methods return a filter with default values, not null, when there is nothing to read.
 * A message supplies only the variants, subvariants and game mode, so there the buy-in limits stay
 * 0 and IsSpecialOnly stays false. Filters are compared by content.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>The conditions that a table has to meet, for instance for a voucher to be valid there.</summary>
public sealed class TableFilterData(
    int minBuyIn = 0,
    int maxBuyIn = 0,
    bool isSpecialOnly = false,
    string? gameModeType = null,
    HashSet<string>? variants = null,
    HashSet<string>? subVariants = null
)
{
    /// <summary>
    /// Positions in the voucher's whole group. Each holds a nested group; for the game mode only
    /// its first entry is read.
    /// </summary>
    public const int PARAM_VARIANTS = 4;
    public const int PARAM_SUB_VARIANTS = 5;
    public const int PARAM_GAME_MODE_TYPE = 6;

    public int MinBuyIn { get; set; } = minBuyIn;

    public int MaxBuyIn { get; set; } = maxBuyIn;

    public bool IsSpecialOnly { get; set; } = isSpecialOnly;

    public HashSet<string> Variants { get; set; } = variants ?? [];

    public HashSet<string> SubVariants { get; set; } = subVariants ?? [];

    public string? GameModeType { get; set; } = gameModeType;

    public static TableFilterData Parse(JsonObject? tableFilterJson) =>
        tableFilterJson == null
            ? new()
            : new(
                tableFilterJson.Int("min"),
                tableFilterJson.Int("max"),
                tableFilterJson.Text("iSl") == "1",
                tableFilterJson["gMe"]?.ToString(),
                Texts(tableFilterJson["gVt"]),
                Texts(tableFilterJson["gSVt"])
            );

    /// <param name="param">The group with all values of a voucher.</param>
    public static TableFilterData Parse(CompositeParam param) =>
        param.IsEmptyComp()
            ? new()
            : new(
                gameModeType: param.ContainsComp(PARAM_GAME_MODE_TYPE)
                    ? param.GetString(PARAM_GAME_MODE_TYPE, 0)
                    : null,
                variants: Texts(param, PARAM_VARIANTS),
                subVariants: Texts(param, PARAM_SUB_VARIANTS)
            );

    /// <summary>
    /// The order within the sets doesn't matter: variants {a, b} equal {b, a}.
    /// </summary>
    public bool Equals(TableFilterData? other) =>
        other != null
        && Variants.SetEquals(other.Variants)
        && SubVariants.SetEquals(other.SubVariants)
        && (MinBuyIn, MaxBuyIn, IsSpecialOnly, GameModeType)
            == (other.MinBuyIn, other.MaxBuyIn, other.IsSpecialOnly, other.GameModeType);

    public override bool Equals(object? obj) => Equals(obj as TableFilterData);

    /// <summary>
    /// Leaving out the sets keeps the rule that equal filters have equal hashes; filters that
    /// differ only in variants collide and are told apart by Equals. Changing a hashed property
    /// while the filter is a dictionary key makes it impossible to find.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(MinBuyIn, MaxBuyIn, IsSpecialOnly, GameModeType);

    /// <summary>
    /// Anything but an array gives an empty set. Null entries become empty texts and duplicates
    /// merge, so ["a", "a", null] gives two entries.
    /// </summary>
    private static HashSet<string> Texts(JsonNode? list) =>
        list is JsonArray array ? [.. array.Select(text => text?.ToString() ?? "")] : [];

    private static HashSet<string> Texts(CompositeParam param, int index) =>
        param.ContainsComp(index) ? [.. param.GetComp(index).ToStringList()] : [];
}
