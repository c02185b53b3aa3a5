namespace Kestrune.LocalServer.Features;

/// <summary>The rules of the tile matching: which tile comes, where it lands, and what follows.</summary>
public sealed class TilesRules(TilesPlan plan, Random chance)
{
    private const int Match = 3;

    private readonly Tile[] _fruits = [.. plan.Pile.Select(share => share.Tile).Where(tile => tile.Kind == Tile.Fruit)];

    public int PlacesOf(TilesProgress progress) => progress.IsWide ? plan.Places : plan.Places - 1;

    public bool IsFull(TilesProgress progress) => progress.Bar.Count >= PlacesOf(progress);

    public bool IsTierWon(TilesProgress progress) => progress.Stars >= plan.TierAt(progress.Tier).Stars;

    /// <summary>Whether the player has to collect a prize or deal with a full bar before drawing again.</summary>
    public bool IsWaiting(TilesProgress progress) => progress.IsWon || IsTierWon(progress) || IsFull(progress);

    /// <summary>The booster that the next full booster bar will bring.</summary>
    public Good NextBooster(TilesProgress progress) =>
        plan.Boosters.Goods[progress.Boosters % plan.Boosters.Goods.Length];

    /// <summary>The tile that comes next. The player sees it before deciding to draw.</summary>
    public Tile Next(TilesProgress progress)
    {
        if (progress.Pile.Count == 0)
            Shuffle(progress);
        return progress.Pile[^1];
    }

    public TilesMove Draw(TilesProgress progress, DateTimeOffset now)
    {
        var tile = Next(progress);
        progress.Pile.RemoveAt(progress.Pile.Count - 1);
        var move = Put(progress, tile, now.ToUnixTimeSeconds());
        // On an empty bar, a twin isn't explained.
        if (tile.Kind is Tile.Booster or Tile.Jackpot || (tile.Kind == Tile.Twin && move.Place > 0))
            LetRead(progress, tile.Kind);
        return move;
    }

    /// <summary>Adds a twin, which the player has used as a booster, to the bar.</summary>
    public TilesMove AddTwin(TilesProgress progress, DateTimeOffset now) =>
        Put(progress, new(Tile.Twin), now.ToUnixTimeSeconds());

    /// <summary>Ends the momentum if its time has run out, but not while the player has a prize to collect.</summary>
    public void Settle(TilesProgress progress, DateTimeOffset now)
    {
        if (!progress.IsWon && !IsTierWon(progress) && progress.MomentumEnd <= now.ToUnixTimeSeconds())
            EndMomentum(progress);
    }

    /// <summary>Turns all tiles of a full bar into stars.</summary>
    public void Revive(TilesProgress progress)
    {
        progress.Stars += progress.Bar.Sum(tile => tile.Quantity) * TimesOf(progress);
        progress.Bar.Clear();
    }

    /// <summary>Clears a full bar without any stars, and ends the momentum.</summary>
    public static void GiveUp(TilesProgress progress)
    {
        progress.Bar.Clear();
        EndMomentum(progress);
    }

    /// <summary>Collects the prize of a complete tier and begins the next tier, into which the player takes the tiles in the bar.</summary>
    /// <returns>The prize; null when there is nothing to collect.</returns>
    public Good[]? CollectTier(TilesProgress progress, DateTimeOffset now)
    {
        if (progress.IsWon || !IsTierWon(progress))
            return null;
        var tier = plan.TierAt(progress.Tier);
        progress.Stars -= tier.Stars;
        progress.IsWon = progress.Tier == plan.Tiers.Length - 1;
        progress.Tier++;
        // Without the last place, the bar would be full at once.
        progress.IsWide &= progress.Bar.Count >= plan.Places - 1;
        RenewMomentum(progress, now);
        return tier.Prize;
    }

    /// <summary>Collects the plan's great prize; null when there is none to collect.</summary>
    public Good[]? CollectPlan(TilesProgress progress, DateTimeOffset now)
    {
        if (!progress.IsWon)
            return null;
        (progress.IsWon, progress.IsPaid) = (false, true);
        RenewMomentum(progress, now);
        return plan.Prize;
    }

    public int TimesOf(TilesProgress progress) => plan.Momentum.Times[progress.Momentum];

    /// <summary>Gives the momentum its full time again, since the player could match nothing while a prize waited.</summary>
    private void RenewMomentum(TilesProgress progress, DateTimeOffset now)
    {
        if (progress.Momentum > 0)
            progress.MomentumEnd = now.ToUnixTimeSeconds() + plan.Momentum.Seconds;
    }

    private static void EndMomentum(TilesProgress progress) => (progress.Momentum, progress.MomentumEnd) = (0, 0);

    private TilesMove Put(TilesProgress progress, Tile tile, long now)
    {
        var bar = progress.Bar;
        var end = tile.Kind == Tile.Twin ? Twin(bar) : tile;
        var place = bar.FindLastIndex(end.IsLike) is >= 0 and var like ? like + 1 : bar.Count;
        Tile[][] steps = end == tile ? [With(tile)] : [With(tile), With(end)];
        var move = new TilesMove(tile, place, steps);
        if (end.Kind == Tile.Fruit)
        {
            bar.Insert(place, end);
            // Equal tiles always lie side by side, and never more than two of them.
            if (bar.Count(end.IsLike) == Match)
            {
                Pay(progress, bar.FindAll(end.IsLike).Sum(match => match.Quantity), now);
                bar.RemoveAll(end.IsLike);
                LetRead(progress, Tile.Fruit);
            }
        }
        else if (end.Kind == Tile.Jackpot)
            Pay(progress, end.Quantity, now);
        else if (end.Kind == Tile.Booster)
            return move with { Booster = Fill(progress, end.Quantity) };
        else if (end.Kind == Tile.Gift)
            return move with { Goods = plan.Gifts[chance.Next(plan.Gifts.Length)] };
        return move;

        Tile[] With(Tile added) => [.. bar[..place], added, .. bar[place..]];
    }

    /// <summary>The fruit that a twin becomes: the most frequent one in the bar, or any if the bar is empty.</summary>
    private Tile Twin(List<Tile> bar) =>
        bar.Count > 0 ? bar.MaxBy(tile => bar.Count(tile.IsLike))! : chance.GetItems(_fruits, 1)[0];

    /// <summary>Adds stars, which count more and more when matches follow each other quickly.</summary>
    private void Pay(TilesProgress progress, int stars, long now)
    {
        progress.Stars += stars * TimesOf(progress);
        progress.Momentum = Math.Min(progress.Momentum + 1, plan.Momentum.Times.Length - 1);
        progress.MomentumEnd = now + plan.Momentum.Seconds;
    }

    /// <summary>Prolongs the momentum when clients explain something for the first time, since the player has to read that first.</summary>
    /// <param name="kind">The kind of tile that is explained.</param>
    private void LetRead(TilesProgress progress, string kind)
    {
        if (progress.Explained.Contains(kind))
            return;
        progress.Explained.Add(kind);
        if (progress.Momentum > 0)
            progress.MomentumEnd += plan.Momentum.Reading;
    }

    /// <summary>Adds points to the booster bar.</summary>
    /// <returns>The booster that the bar brings, if it is full.</returns>
    private Good? Fill(TilesProgress progress, int points)
    {
        progress.Points += points;
        if (progress.Points < plan.Boosters.Points)
            return null;
        progress.Points -= plan.Boosters.Points;
        var booster = NextBooster(progress);
        progress.Boosters++;
        return booster;
    }

    private void Shuffle(TilesProgress progress)
    {
        Tile[] tiles = [.. plan.Pile.SelectMany(share => Enumerable.Repeat(share.Tile, share.Count))];
        chance.Shuffle(tiles);
        progress.Pile = [.. tiles];
    }
}

/// <summary>What follows when a tile comes into the bar.</summary>
/// <param name="Place">The place of the bar where the tile has landed.</param>
/// <param name="Steps">The bar with the tile in its place; for a twin also the bar with the fruit that it has become.</param>
public sealed record TilesMove(Tile Tile, int Place, Tile[][] Steps)
{
    /// <summary>The booster that the booster bar has brought; null when it isn't full.</summary>
    public Good? Booster { get; init; }

    /// <summary>The goods that were found in a gift.</summary>
    public Good[] Goods { get; init; } = [];
}
