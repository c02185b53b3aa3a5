using System.Text.Json.Nodes;
using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Turns a value of a message into the JSON for HTTP, where everything has a name.</summary>
public delegate JsonNode? Naming(Param value);

/// <summary>The ways in which values of messages are turned into JSON.</summary>
public static class Named
{
    public static readonly Naming Text = value => value.Value;

    public static readonly Naming Number = value => long.TryParse(value.Value, out var number) ? number : 0;

    public static readonly Naming Flag = value => value.Value == "1";

    public static readonly Naming Texts = List(Text);

    public static readonly Naming Numbers = List(Number);

    public static readonly Naming Good = value => Features.Good.Read((CompositeParam)value).Json();

    public static readonly Naming Goods = List(Good);

    /// <summary>The skin and pictures of a plan: two lists that stand directly in the reply.</summary>
    public static readonly (string, Naming) Looks = ("", Members(("bAs", Texts), ("iAs", Texts)));

    /// <summary>How much tables give for a feature, by their stakes.</summary>
    public static readonly Naming Rewards = List(value =>
    {
        var table = (CompositeParam)value;
        return new JsonObject
        {
            ["dFr"] = new JsonObject
            {
                ["min"] = Math.Min(table.GetLong(0), int.MaxValue),
                ["max"] = Math.Min(table.GetLong(1), int.MaxValue),
                ["ftr"] = table.GetInt(3),
            },
            ["eGs"] = List(Members(("eId", Number), Nothing, ("itms", Number)))(table[4]),
        };
    });

    /// <summary>Leaves a value out of the reply.</summary>
    public static (string, Naming) Nothing => ("", _ => null);

    public static Naming List(Naming one) => value => new JsonArray([.. Values(value).Select(item => one(item))]);

    /// <summary>
    /// Turns a group of values into an object. The values get the given names, in this order. If a name is empty, the members
    /// of that value are added to the object instead.
    /// </summary>
    public static Naming Members(params (string Name, Naming Form)[] members) => value => Name(Values(value), members);

    internal static JsonObject Name(IEnumerable<Param> values, (string Name, Naming Form)[] members)
    {
        var named = new JsonObject();
        foreach (var (value, (name, form)) in values.Zip(members))
            if (name != "")
                named[name] = form(value);
            else
                foreach (var (inner, content) in form(value) as JsonObject ?? [])
                    named[inner] = content?.DeepClone();
        return named;
    }

    private static IEnumerable<Param> Values(Param value) =>
        value is CompositeParam group && !group.IsEmptyComp() ? group.Params : [];
}
