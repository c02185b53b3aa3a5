namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come in one plan of the tile matching.</summary>
public sealed record TilesProgress : GameGoodsProgress
{
    /// <summary>The player's tier, counted from 0 and on without end.</summary>
    public int Tier { get; set; }

    /// <summary>The player's stars on the present tier. Those beyond its end count for the next tier.</summary>
    public int Stars { get; set; }

    /// <summary>Whether the player has collected the prizes of all tiers, and the plan's prize waits.</summary>
    public bool IsWon { get; set; }

    /// <summary>Whether the plan's prize was paid.</summary>
    public bool IsPaid { get; set; }

    /// <summary>The tiles in the bar from left to right. Three equal ones turn into stars.</summary>
    public List<Tile> Bar { get; set; } = [];

    /// <summary>Whether the last place of the bar is open. It closes at the end of a tier if the tiles have room without it.</summary>
    public bool IsWide { get; set; }

    /// <summary>The tiles that are still to be drawn; the last one comes next.</summary>
    public List<Tile> Pile { get; set; } = [];

    /// <summary>The step of the momentum, which multiplies the stars of matches; 0 for none.</summary>
    public int Momentum { get; set; }

    /// <summary>The end of the momentum in Unix seconds; 0 without momentum.</summary>
    public long MomentumEnd { get; set; }

    /// <summary>
    /// The kinds of tiles that clients have explained in this plan. A fruit stands for matches, which are explained at the first one.
    /// </summary>
    public List<string> Explained { get; set; } = [];

    /// <summary>The points in the booster bar.</summary>
    public int Points { get; set; }

    /// <summary>How many boosters the booster bar has brought.</summary>
    public int Boosters { get; set; }

    /// <summary>Dice that show this number in games bring items. The player can choose another one.</summary>
    [OutlastsPlan]
    public int Die { get; set; } = 6;
}
