namespace Kestrune.LocalServer.Features;

/// <summary>What plans of the tile matching are made of.</summary>
/// <param name="Days">Length of a plan.</param>
/// <param name="Welcome">What everybody begins a plan with.</param>
/// <param name="Places">Of the bar; the last one is locked until a booster opens it.</param>
/// <param name="Pile">The tiles that are shuffled; when all are drawn, all come again.</param>
/// <param name="First">The tiles that come before all of these in each plan.</param>
/// <param name="Gifts">What may be in a gift, one as likely as the other.</param>
/// <param name="Revive">Gems for which a full bar turns into stars.</param>
/// <param name="Again">What tiers are like after the last one.</param>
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
    public static TilesPlan Load(Edition edition = Edition.Present) => edition.Read<TilesPlan>("tiles");

    public Tier TierAt(int index) => index < Tiers.Length ? Tiers[index] : Again;

    /// <param name="Count">How many of them lie in the pile.</param>
    public sealed record Share(string Kind, int Count, int Id = 0, int Quantity = 1)
    {
        public Tile Tile => new(Kind, Id, Quantity);
    }

    /// <param name="Times">As many times as usual stars count at each step, the first without a momentum.</param>
    /// <param name="Seconds">In which the next match must follow.</param>
    public sealed record Steps(int[] Times, int Seconds);

    /// <param name="Points">That fill it.</param>
    /// <param name="Goods">What it brings, one after the other.</param>
    public sealed record Bar(int Points, Good[] Goods);

    /// <param name="Stars">That it takes.</param>
    public sealed record Tier(int Stars, Good[] Prize);

    /// <summary>What games bring: a die that shows the chosen number gives items, and full bars of them give draws.</summary>
    /// <param name="Items">That fill the bar.</param>
    /// <param name="Draws">That a full bar brings.</param>
    /// <param name="Most">Throws that count in one game.</param>
    public sealed record Play(int Items, int Draws, int Most, TableRewards Rewards);
}
