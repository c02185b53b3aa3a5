using TileKind = Kestrune.LocalServer.Features.DiceBoardPlan.TileKind;

namespace Kestrune.LocalServer.Features;

/// <summary>The rules of the dice board: where rolls lead, and what happens there.</summary>
public sealed class DiceBoardRules(DiceBoardPlan plan, Random chance)
{
    private const int Sides = 6;

    public bool IsBossDead(DiceBoardProgress progress) => progress.Damage >= plan.TierAt(progress.Tier).Boss;

    /// <summary>Whether a prize waits, which the player has to collect before rolling again.</summary>
    public bool IsWaiting(DiceBoardProgress progress) => progress.IsWon || IsBossDead(progress);

    /// <summary>
    /// The goods on a tile, with as many coins as the tier pays. A tile that does something else holds a marker.
    /// </summary>
    public IEnumerable<Good> GoodsOn(DiceBoardProgress progress, int tile)
    {
        var times = plan.TierAt(progress.Tier).Times;
        return plan.Tiles[tile] switch
        {
            { Goods: { } goods } => goods.Select(good => good.Code == Good.Coins ? Multiply(good, times) : good),
            { Kind: TileKind.Pack } => [new(Good.Pack, 1)],
            var other => [new(Good.Marker, 1, (int)other.Kind)],
        };
    }

    public Rolled Roll(DiceBoardProgress progress, DateTimeOffset now) =>
        Roll(progress, progress.NextDie > 0 ? progress.NextDie : 1 + chance.Next(Sides), now.ToUnixTimeSeconds());

    private Rolled Roll(DiceBoardProgress progress, int die, long now)
    {
        progress.NextDie = 0;
        if (progress.DoubleEnd <= now)
            progress.DoubleEnd = 0;
        if (progress.PrisonEnd > now && die != plan.Prison.Number)
        {
            progress.PrisonPrice -= plan.Prison.Step;
            if (progress.PrisonPrice <= 0)
                Free(progress);
            return new(die, progress.Tile, progress.Tile, []);
        }
        Free(progress);
        var reached = Walk(progress, die);
        progress.Tile = plan.Tiles[reached].To ?? reached;
        var (goods, wedge) = Land(progress, now);
        return new(die, reached, progress.Tile, goods, wedge);
    }

    public static void Free(DiceBoardProgress progress) => progress.PrisonEnd = progress.PrisonPrice = 0;

    /// <summary>Collects the prize for a beaten boss, and moves the player on to the next tier.</summary>
    /// <returns>Null when the boss is still alive, or the plan's prize waits.</returns>
    public Good[]? CollectTier(DiceBoardProgress progress)
    {
        if (progress.IsWon || !IsBossDead(progress))
            return null;
        var prize = plan.TierAt(progress.Tier).Prize;
        progress.IsWon = progress.Tier == plan.Tiers.Length - 1;
        progress.Tier++;
        progress.Damage = 0;
        return prize;
    }

    /// <summary>Collects the plan's great prize; null when it isn't won.</summary>
    public Good[]? CollectPlan(DiceBoardProgress progress)
    {
        if (!progress.IsWon)
            return null;
        (progress.IsWon, progress.IsPaid) = (false, true);
        return plan.Prize;
    }

    /// <summary>Opens a chest for the points of a full bar; null when the bar isn't full.</summary>
    public DiceBoardPlan.Chest? OpenChest(DiceBoardProgress progress)
    {
        if (progress.Points < plan.Go.Threshold)
            return null;
        progress.Points -= plan.Go.Threshold;
        return plan.Go.Chests[chance.Draw(plan.Go.Chests.Select(chest => chest.Chance))];
    }

    private int Walk(DiceBoardProgress progress, int steps)
    {
        var (rounds, tile) = Math.DivRem(progress.Tile + steps, plan.Tiles.Length);
        if (rounds > 0)
            progress.Points += tile == 0 ? plan.Go.Landed : plan.Go.Passed;
        return tile;
    }

    private (Good[] Goods, int Wedge) Land(DiceBoardProgress progress, long now)
    {
        var times = progress.DoubleEnd > now ? 2 : 1;
        switch (plan.Tiles[progress.Tile].Kind)
        {
            case TileKind.Prize:
                return ([.. GoodsOn(progress, progress.Tile).Select(good => Multiply(good, times))], 0);
            case TileKind.Pack:
                return ([new(Good.Pack, times, 1 + chance.Draw(plan.Packs))], 0);
            case TileKind.Wheel:
                var wedge = chance.Next(plan.Wheel.Length);
                return ([.. plan.Wheel[wedge].Select(good => Multiply(good, times))], wedge);
            case TileKind.Attack:
                progress.Damage = Math.Min(progress.Damage + plan.Hit, plan.TierAt(progress.Tier).Boss);
                break;
            case TileKind.Double:
                progress.DoubleEnd = now + plan.DoubleSeconds;
                break;
            case TileKind.Prison:
                (progress.PrisonEnd, progress.PrisonPrice) = (now + plan.Prison.Seconds, plan.Prison.Price);
                break;
        }
        return ([], 0);
    }

    private static Good Multiply(Good good, int times) => good with { Quantity = good.Quantity * times };
}

/// <summary>A roll and where it has led.</summary>
/// <param name="Reached">The tile to which the die has led.</param>
/// <param name="End">The tile on which the player finally stands: the reached one, unless it sends the player elsewhere.</param>
/// <param name="Won">The goods that were won on the last tile.</param>
/// <param name="Wedge">The wedge at which the wheel has stopped, if the tile has a wheel.</param>
public sealed record Rolled(int Die, int Reached, int End, Good[] Won, int Wedge = 0);
