/*
 * Goods that carry a level-up flag and a new balance besides their quantity and id. An instance
 * also acts as the reader for its kind: ParseFromJson takes the values from the JSON and hands
 * them to Create, which each subclass overrides to build its own type. The reading instance stays
 * unchanged, so one can read many goods. Only JSON can be read; a message group makes
 * ParseFromParam throw.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>The base of goods that fill a bar, and can raise a level.</summary>
public abstract class GoodOfProgress(long quantity, int id, bool isLevelUp, int newBalance) : QuillmarGood(quantity, id)
{
    /// <summary>
    /// Carries "no balance given" from the parser to the constructor, which turns it into 0, so a
    /// missing balance and a real 0 look the same afterwards.
    /// </summary>
    public const int NO_NEW_BALANCE_VALUE = -1;

    public bool IsLevelUp { get; set; } = isLevelUp;

    /// <summary>The player's balance after these goods were added; 0 when it isn't known.</summary>
    public int NewBalance { get; set; } = newBalance == NO_NEW_BALANCE_VALUE ? 0 : newBalance;

    public override QuillmarGood ParseFromParam(CompositeParam param) => throw new NotSupportedException();

    public override QuillmarGood ParseFromJson(JsonObject goodsItemJson)
    {
        // Null when the key is missing or holds something other than an object; the good then has
        // no level-up and a NewBalance of 0. A "bae" of 250 gives 250, while an object without
        // "bae" passes -1 on and also ends at 0.
        var extra = goodsItemJson["eDa"] as JsonObject;
        return Create(
            goodsItemJson.Long("quy", 0),
            goodsItemJson.Int("id"),
            extra?.Flag("lUp") ?? false,
            extra?.Int("bae", NO_NEW_BALANCE_VALUE) ?? NO_NEW_BALANCE_VALUE
        );
    }

    protected abstract GoodOfProgress Create(long quantity, int id, bool isLevelUp, int newBalance);
}

/// <summary>Energy, which the client can read but no feature uses.</summary>
public sealed class GoodEnergy(
    long quantity = 0,
    int id = 0,
    bool isLevelUp = false,
    int newBalance = GoodOfProgress.NO_NEW_BALANCE_VALUE
) : GoodOfProgress(quantity, id, isLevelUp, newBalance)
{
    public const string CODE = "EG";

    public override string TypeCode => CODE;

    public override string GoodName => "energy";

    protected override GoodOfProgress Create(long quantity, int id, bool isLevelUp, int newBalance) =>
        new GoodEnergy(quantity, id, isLevelUp, newBalance);
}

/// <summary>Experience points, which raise the player's level.</summary>
public sealed class GoodXP(
    long quantity = 0,
    int id = 0,
    bool isLevelUp = false,
    int newBalance = GoodOfProgress.NO_NEW_BALANCE_VALUE
) : GoodOfProgress(quantity, id, isLevelUp, newBalance)
{
    public const string CODE = "X";

    public override string TypeCode => CODE;

    public override string GoodName => "Experience Points";

    protected override GoodOfProgress Create(long quantity, int id, bool isLevelUp, int newBalance) =>
        new GoodXP(quantity, id, isLevelUp, newBalance);
}
