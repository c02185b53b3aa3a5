using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>A tile that players draw in the tile matching.</summary>
/// <param name="Id">Tells fruits apart.</param>
/// <param name="Quantity">The stars that the tile is worth, or the points that it adds to the booster bar.</param>
public sealed record Tile(string Kind, int Id = 0, int Quantity = 1)
{
    public const string Empty = "E";
    public const string Fruit = "C";
    public const string Jackpot = "I";
    public const string Twin = "W";
    public const string Booster = "B";
    public const string Gift = "G";

    public bool IsLike(Tile other) => (Kind, Id) == (other.Kind, other.Id);

    public CompositeParam Describe() => QuillmarMessages.Group(Kind, Id, Quantity);

    /// <summary>Reads a tile as developers write it: "C3" is the third fruit, "I2" a jackpot of two stars.</summary>
    public static Tile Parse(string text)
    {
        var letter = text.Trim(' ', '"');
        var number = int.TryParse(letter[Math.Min(1, letter.Length)..], out var read) ? read : 1;
        return letter switch
        {
            ['C', ..] => new(Fruit, number),
            ['I' or 'B', ..] => new(letter[..1], Quantity: number),
            ['W' or 'G', ..] => new(letter[..1]),
            _ => new(Empty, Quantity: 0),
        };
    }
}
