using System.Globalization;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// A board of snakes and ladders: its tiles from the start to the finish. In the plan, words say what a tile does; anything
/// else is a good, such as "C50" for 50 coins.
/// </summary>
public sealed class SnakesBoard
{
    private const int Row = 9;
    private const int Climb = 5;

    private static readonly Dictionary<string, TileKind> Words = new()
    {
        ["-"] = TileKind.Empty,
        ["snake"] = TileKind.Snake,
        ["ladder"] = TileKind.Ladder,
        ["teleport"] = TileKind.Teleport,
        ["jumper"] = TileKind.Jumper,
        ["pack"] = TileKind.Pack,
        ["box"] = TileKind.Box,
        ["wheel"] = TileKind.Wheel,
        ["double"] = TileKind.Double,
        ["mania"] = TileKind.Mania,
        ["exclusive"] = TileKind.Exclusive,
    };

    private readonly Tile[] _tiles;

    private SnakesBoard(IEnumerable<string> tiles)
    {
        _tiles = [new(TileKind.Start), .. tiles.Select(Read), new(TileKind.End)];
        foreach (var (index, tile) in _tiles.Index())
            if (tile.To is { } to && (to < 0 || to >= Last || to == index || _tiles[to].To != null))
                throw new FormatException($"Tile {index} leads to {to}, where nobody can stay.");
    }

    public int Length => _tiles.Length;

    public int Last => _tiles.Length - 1;

    public Tile this[int index] => _tiles[index];

    /// <summary>Reads a board from its sections: rows of tiles with climbs between them, as clients lay them out.</summary>
    public static SnakesBoard OfSections(string[] sections)
    {
        var tiles = sections.Select(Split).ToArray();
        if (tiles.Length % 2 == 0 || tiles.Index().Any(section => section.Item.Length != SizeOf(section.Index)))
            throw new FormatException($"A board has rows of {Row} tiles, and climbs of {Climb} between them.");
        return new(tiles.SelectMany(section => section));
    }

    public static SnakesBoard OfTiles(string tiles) => new(Split(tiles));

    /// <summary>
    /// The tiles at which a roll stops: the one that the die reaches, and those to which the player is sent from there.
    /// </summary>
    public List<int> Walk(int from, int die)
    {
        var stops = new List<int>();
        int? next = from + die;
        while (next is { } tile && !stops.Contains(tile = Math.Min(tile, Last)))
        {
            stops.Add(tile);
            next = _tiles[tile] is { Kind: TileKind.Jumper } ? tile + die : _tiles[tile].To;
        }
        return stops;
    }

    private static int SizeOf(int section) => section % 2 == 0 ? Row : Climb;

    private static string[] Split(string tiles) => tiles.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private static Tile Read(string text)
    {
        if (text.Split('>') is var parts && Words.TryGetValue(parts[0], out var kind))
            return new(kind, To: parts.Length > 1 ? int.Parse(parts[1], CultureInfo.InvariantCulture) : null);
        return new(TileKind.Prize, Good.Parse(text));
    }

    /// <summary>
    /// What a tile does, numbered like the marker by which clients know it. For prizes and packs, clients are told the good
    /// itself.
    /// </summary>
    public enum TileKind
    {
        Prize = 0,
        Pack = 1,
        Double = 54,
        Wheel = 56,
        Empty = 59,
        Snake = 113,
        Ladder = 114,
        Mania = 115,
        Exclusive = 116,
        Jumper = 117,
        Box = 118,
        Start = 119,
        End = 120,
        Teleport = 121,
    }

    /// <summary>A tile of the board.</summary>
    /// <param name="To">The tile to which a snake, ladder or teleport sends the player; null for other tiles.</param>
    public sealed record Tile(TileKind Kind, Good? Good = null, int? To = null);
}
