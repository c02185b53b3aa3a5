namespace Kestrune.LocalServer.Features;

/// <summary>How a player stands in one plan of the formula.</summary>
public sealed record FormulaProgress : Bar
{
    public bool IsWelcomed { get; set; }

    /// <summary>Counted from 0, and on without end.</summary>
    public int Tier { get; set; }

    /// <summary>The colours that are sought, a place each; empty before the first look.</summary>
    public List<int> Code { get; set; } = [];

    /// <summary>The colours of the orbs from which the row is laid.</summary>
    public List<int> Bank { get; set; } = [];

    /// <summary>The row: which orb of the bank lies where.</summary>
    public List<Place> Row { get; set; } = [];

    /// <summary>Judged rows, the oldest first.</summary>
    public List<List<Orb>> History { get; set; } = [];

    /// <summary>Not found yet.</summary>
    public List<Surprise> Gifts { get; set; } = [];

    public int Misses { get; set; }

    /// <summary>How often something was bought at each place of the store.</summary>
    public List<int> Bought { get; set; } = [];

    /// <summary>The game he is in, or was in last.</summary>
    public long Game { get; set; }

    /// <summary>Of that game, as far as they count.</summary>
    public int Throws { get; set; }

    /// <summary>Guesses that it has brought so far. They are his when it ends.</summary>
    public int GameGuesses { get; set; }

    /// <param name="Orb">Its place in the bank; none when nothing lies there.</param>
    /// <param name="IsRight">It was judged, and stays.</param>
    public sealed record Place(int? Orb = null, bool IsRight = false);

    /// <summary>An orb of a judged row.</summary>
    public sealed record Orb(int Color, bool IsRight);

    /// <param name="Place">Of the row, below which it lies.</param>
    public sealed record Surprise(int Place, Good[] Goods);
}
