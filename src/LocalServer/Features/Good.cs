using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>So much of something that players win, by the letters that stand for it on the wire.</summary>
/// <param name="Code">"C" are coins, "G" gems, "PR" hammers…</param>
/// <param name="Id">Tells things of one kind apart.</param>
public sealed record Good(string Code, long Quantity, int Id = 0)
{
    public const string Coins = "C";
    public const string Gems = "G";
    public const string Experience = "X";

    /// <summary>Only says what was found; nobody owns it.</summary>
    public const string Marker = "BF";

    /// <summary>Goods as messages carry them; none is an empty group.</summary>
    public static CompositeParam List(IEnumerable<Good> goods) =>
        new() { Params = [.. goods.Select(good => QuillmarMessages.Group(good.Code, good.Quantity, good.Id))] };
}
