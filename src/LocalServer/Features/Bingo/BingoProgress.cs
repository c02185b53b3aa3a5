namespace Kestrune.LocalServer.Features;

/// <summary>A player's cards and prizes in one plan of the bingo.</summary>
public sealed record BingoProgress : PlanProgress
{
    /// <summary>Whether the player has seen the introduction to the bingo in this plan.</summary>
    public bool IsGuided { get; set; }

    public bool IsPaid { get; set; }

    public int Collected { get; set; }

    /// <summary>How many bingo cards have been laid out for the player in this plan.</summary>
    public int Laid { get; set; }

    public List<BingoCard> Cards { get; init; } = [];

    public List<MiniCard> Minis { get; init; } = [];

    public int Points { get; set; }

    /// <summary>How often the bar has paid a booster or a crate.</summary>
    public int BarTurns { get; set; }
}

/// <summary>A bingo card of five rows and columns. Tiles are counted row by row.</summary>
public sealed record BingoCard
{
    public const int Side = 5;

    /// <summary>The tiles of all rows, columns and diagonals.</summary>
    private static readonly int[][] Lines = LinesOf(Side);

    /// <summary>
    /// How many cards were laid out before this one. The plan goes by this number when it decides what lies on the card.
    /// </summary>
    public int Kind { get; init; }

    public int[] Numbers { get; init; } = [];

    public HashSet<int> Marked { get; init; } = [];

    public HashSet<int> Stars { get; init; } = [];

    /// <summary>The tiles under ice. The first ball on such a tile only breaks the ice.</summary>
    public HashSet<int> Ice { get; init; } = [];

    /// <summary>The pairs of tiles that are marked together: each tile leads to its partner.</summary>
    public Dictionary<int, int> Magnets { get; init; } = [];

    public Dictionary<int, Bomb> Bombs { get; init; } = [];

    public Dictionary<int, Good[]> Crates { get; init; } = [];

    /// <summary>The number of full lines, and one more for each star in them.</summary>
    public int Bingos
    {
        get
        {
            var full = Array.FindAll(Lines, line => Array.TrueForAll(line, Marked.Contains));
            return full.Length + Stars.Count(star => Array.Exists(full, line => line.Contains(star)));
        }
    }

    /// <summary>The rows, columns and diagonals of a square card.</summary>
    public static int[][] LinesOf(int side)
    {
        var steps = Enumerable.Range(0, side).ToArray();
        return
        [
            .. steps.Select(row => Array.ConvertAll(steps, column => row * side + column)),
            .. steps.Select(column => Array.ConvertAll(steps, row => row * side + column)),
            Array.ConvertAll(steps, step => step * (side + 1)),
            Array.ConvertAll(steps, step => (step + 1) * (side - 1)),
        ];
    }
}

/// <summary>A bomb on a tile of a bingo card. When that tile is marked, the bomb marks others.</summary>
/// <param name="Kind">The number by which clients know what the bomb looks like.</param>
/// <param name="Pattern">The tiles that the bomb reaches.</param>
/// <param name="End">The moment until which the bomb can go off.</param>
public sealed record Bomb(int Kind, int[] Pattern, DateTimeOffset End);

/// <summary>A small bingo card, which pays a booster for its first full line.</summary>
public sealed record MiniCard
{
    public const int Side = 3;

    private static readonly int[][] Lines = BingoCard.LinesOf(Side);

    /// <summary>The id of the booster that the card pays.</summary>
    public int Booster { get; init; }

    public int[] Numbers { get; init; } = [];

    public HashSet<int> Marked { get; init; } = [];

    public bool IsComplete => Array.Exists(Lines, line => Array.TrueForAll(line, Marked.Contains));
}
