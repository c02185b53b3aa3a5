namespace Kestrune.LocalServer.Features;

/// <summary>The tiles, tiers and prizes of the tile matching.</summary>
/// <param name="Days">The length of a plan.</param>
/// <param name="Welcome">The goods that everybody gets at the beginning of a plan.</param>
/// <param name="Places">The places of the bar; the last one is locked until a booster opens it.</param>
/// <param name="Pile">The tiles that players draw in random order. When all are drawn, they are shuffled again.</param>
/// <param name="First">The tiles that come before the pile in each plan.</param>
/// <param name="Gifts">What a gift can contain; each is equally likely.</param>
/// <param name="Revive">The gems for which the tiles of a full bar turn into stars.</param>
/// <param name="Again">The tier that is played again and again after the last one.</param>
public sealed record TilesPlan(
    int Days,
    Good[] Welcome,
    int Places,
    TilesPlan.Share[] Pile,
    Tile[] First,
    Good[][] Gifts,
    TilesPlan.Steps Momentum,
    TilesPlan.Bar Boosters,
    int Revive,
    TilesPlan.Tier[] Tiers,
    TilesPlan.Tier Again,
    Good[] Prize,
    TilesPlan.Play Games
)
{
    public static TilesPlan Load() => EmbeddedFile.Read<TilesPlan>("tiles/plan.json");

    public Tier TierAt(int index) => index < Tiers.Length ? Tiers[index] : Again;

    /// <summary>A number of equal tiles in the pile.</summary>
    /// <param name="Count">How many of these tiles are in the pile.</param>
    public sealed record Share(string Kind, int Count, int Id = 0, int Quantity = 1)
    {
        public Tile Tile => new(Kind, Id, Quantity);
    }

    /// <summary>The momentum: matches that follow each other quickly bring more stars.</summary>
    /// <param name="Times">The factor on stars at each step of the momentum.</param>
    /// <param name="Seconds">The seconds in which the next match must follow.</param>
    /// <param name="Reading">The additional seconds when the player has to read an explanation first.</param>
    public sealed record Steps(int[] Times, int Seconds, int Reading);

    /// <summary>The booster bar: tiles add points to it, and a full bar brings a booster.</summary>
    /// <param name="Points">The points that fill the bar.</param>
    /// <param name="Goods">The boosters that full bars bring, one after the other.</param>
    public sealed record Bar(int Points, Good[] Goods);

    /// <summary>A tier, with the stars that complete it and its prize.</summary>
    public sealed record Tier(int Stars, Good[] Prize);

    /// <summary>How games bring draws: dice that show the chosen number give items, and full bars of items give draws.</summary>
    /// <param name="Items">How many items fill the bar.</param>
    /// <param name="Draws">The draws that a full bar brings.</param>
    /// <param name="Most">How many throws count in one game.</param>
    public sealed record Play(int Items, int Draws, int Most, TableRewards Rewards);
}
