namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come in one plan of the formula.</summary>
public sealed record FormulaProgress : GameGoodsProgress
{
    /// <summary>The number of the present code, counted from 0. After each code comes another one.</summary>
    public int Tier { get; set; }

    /// <summary>The colour at each place of the code; empty until the plan's first code is drawn.</summary>
    public List<int> Code { get; set; } = [];

    /// <summary>The colours of all orbs for the present code, whether they are laid or not.</summary>
    public List<int> Bank { get; set; } = [];

    /// <summary>The places of the present row, and which orb of the bank lies at each.</summary>
    public List<Place> Row { get; set; } = [];

    /// <summary>The latest judged rows for the present code, the oldest first.</summary>
    public List<List<Orb>> History { get; set; } = [];

    /// <summary>The gifts under the present row that the player hasn't found yet.</summary>
    public List<Surprise> Gifts { get; set; } = [];

    public int Misses { get; set; }

    /// <summary>How often the player has bought something at each place of the store.</summary>
    public List<int> Bought { get; set; } = [];

    /// <summary>A place of the present row.</summary>
    /// <param name="Orb">The orb's place in the bank; null when nothing lies here.</param>
    /// <param name="IsRight">Whether the orb was judged right, and so stays.</param>
    public sealed record Place(int? Orb = null, bool IsRight = false);

    /// <summary>An orb of a judged row.</summary>
    public sealed record Orb(int Color, bool IsRight);

    /// <summary>A gift under a place of the row. The player wins it by finding the right orb for that place.</summary>
    /// <param name="Place">The place of the row under which the gift lies.</param>
    public sealed record Surprise(int Place, Good[] Goods);
}
