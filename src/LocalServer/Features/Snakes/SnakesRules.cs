using TileKind = Kestrune.LocalServer.Features.SnakesBoard.TileKind;

namespace Kestrune.LocalServer.Features;

/// <summary>The rules of snakes and ladders: where rolls lead, and what happens there.</summary>
public sealed class SnakesRules(SnakesPlan plan, Random chance)
{
    private const int Sides = 6;

    /// <summary>Whether the player has to collect the prize of a tier or of the plan before rolling again.</summary>
    public bool IsWaiting(SnakesProgress progress) => progress.IsWon || IsAtEnd(progress);

    public bool IsAtEnd(SnakesProgress progress) => progress.Tile >= plan.BoardAt(progress.Tier).Last;

    public bool IsAtStageEnd(SnakesProgress progress) => progress.StageTile >= plan.StageBoardAt(progress.Stage).Last;

    /// <summary>Whether the next roll is a dice mania, with many dice and for free.</summary>
    public bool IsManiaDue(SnakesProgress progress) => progress.Mania >= plan.Mania.Threshold;

    /// <summary>The gems that the next roll in the exclusive stage costs.</summary>
    public int PriceOf(SnakesProgress progress) =>
        plan.Exclusive.Prices[Math.Min(progress.StageRolls, plan.Exclusive.Prices.Length - 1)];

    /// <summary>
    /// Describes a tier's tiles as goods, in their order. Tiles that give no certain good, such as snakes and wheels, are
    /// markers.
    /// </summary>
    public IEnumerable<Good> TilesOf(int tier) => Describe(plan.BoardAt(tier));

    public IEnumerable<Good> StageTilesOf(int stage) => Describe(plan.StageBoardAt(stage));

    public List<SnakesDie> Roll(SnakesProgress progress, DateTimeOffset now)
    {
        var isMania = IsManiaDue(progress);
        if (isMania)
            progress.Mania = 0;
        var board = plan.BoardAt(progress.Tier);
        var dice = new List<SnakesDie>();
        for (var count = isMania ? plan.Mania.Dice : 1; count > 0; count--)
        {
            var die = NextDie(progress);
            // The dice that are left of a mania do nothing once the player is at the finish or in the exclusive stage.
            if (IsAtEnd(progress) || progress.IsInside)
            {
                dice.Add(new(die, [], []));
                continue;
            }
            var stops = board.Walk(progress.Tile, die);
            progress.Tile = stops[^1];
            dice.Add(Land(progress, new(die, stops, []), now));
        }
        return dice;
    }

    public SnakesDie RollInside(SnakesProgress progress)
    {
        var die = NextDie(progress);
        var board = plan.StageBoardAt(progress.Stage);
        var stops = board.Walk(progress.StageTile, die);
        progress.StageTile = stops[^1];
        progress.StageRolls++;
        return new(die, stops, board[progress.StageTile].Good is { } good ? [good] : []);
    }

    /// <summary>Collects the prize of a finished tier and begins the next tier.</summary>
    /// <returns>The prize; null when the tier isn't finished.</returns>
    public Good[]? CollectTier(SnakesProgress progress)
    {
        if (progress.IsWon || progress.IsInside || !IsAtEnd(progress))
            return null;
        var prize = plan.TierAt(progress.Tier).Prize;
        progress.IsWon = progress.Tier == plan.Tiers.Length - 1;
        GoTo(progress, progress.Tier + 1);
        return prize;
    }

    /// <summary>Collects the plan's great prize; null when there is none to collect.</summary>
    public Good[]? CollectPlan(SnakesProgress progress)
    {
        if (!progress.IsWon)
            return null;
        (progress.IsWon, progress.IsPaid) = (false, true);
        return plan.Prize;
    }

    /// <summary>Collects the prize of the exclusive stage, which then ends; null when its finish isn't reached.</summary>
    public Good[]? CollectStage(SnakesProgress progress)
    {
        if (!progress.IsInside || !IsAtStageEnd(progress))
            return null;
        var prize = plan.StageAt(progress.Stage).Prize;
        progress.IsInside = false;
        progress.Stage++;
        return prize;
    }

    public static void GoTo(SnakesProgress progress, int tier) =>
        (progress.Tier, progress.Tile, progress.Boxes, progress.Doors) = (tier, 0, 0, 0);

    public static void Enter(SnakesProgress progress) =>
        (progress.IsInside, progress.StageTile, progress.StageRolls) = (true, 0, 0);

    private int NextDie(SnakesProgress progress)
    {
        if (progress.NextDice.Count == 0)
            return 1 + chance.Next(Sides);
        var die = progress.NextDice[0];
        progress.NextDice.RemoveAt(0);
        return die;
    }

    private SnakesDie Land(SnakesProgress progress, SnakesDie die, DateTimeOffset now)
    {
        var tile = plan.BoardAt(progress.Tier)[progress.Tile];
        var isDouble = progress.DoubleEnd > now.ToUnixTimeSeconds();
        switch (tile.Kind)
        {
            case TileKind.Prize:
                return Win(tile.Good!);
            case TileKind.Pack:
                return Win(new Good(Good.Pack, 1, 1 + chance.Draw(plan.Packs)));
            case TileKind.Box when progress.Boxes < plan.Boxes.Most:
                progress.Boxes++;
                return Win(plan.Boxes.Goods[chance.Next(plan.Boxes.Goods.Length)]);
            case TileKind.Wheel:
                var wedge = chance.Next(plan.Wheel.Length);
                return Win(plan.Wheel[wedge]) with { Wedge = wedge };
            case TileKind.Double:
                progress.DoubleEnd = now.ToUnixTimeSeconds() + plan.DoubleSeconds;
                break;
            case TileKind.Mania:
                progress.Mania = Math.Min(progress.Mania + plan.Mania.Tile, plan.Mania.Threshold);
                break;
            case TileKind.Exclusive when progress.Doors < plan.Exclusive.Most:
                progress.Doors++;
                Enter(progress);
                return die with { Won = [new(Good.Marker, 1, (int)TileKind.Exclusive)] };
        }
        return die;

        SnakesDie Win(params Good[] goods) =>
            die with
            {
                Won = [.. goods.Select(good => good with { Quantity = good.Quantity * (isDouble ? 2 : 1) })],
            };
    }

    private static IEnumerable<Good> Describe(SnakesBoard board) =>
        Enumerable
            .Range(0, board.Length)
            .Select(index => board[index])
            .Select(tile =>
                tile switch
                {
                    { Good: { } good } => good,
                    { Kind: TileKind.Pack } => new(Good.Pack, 1),
                    _ => new(Good.Marker, tile.To ?? 1, (int)tile.Kind),
                }
            );
}

/// <summary>One die of a roll, and where it has led.</summary>
/// <param name="Stops">The tile to which the die leads, and those to which the player is sent from there.</param>
/// <param name="Won">The goods that the last tile has brought; a marker if the tile has opened the exclusive stage.</param>
/// <param name="Wedge">The wedge at which the wheel has stopped, if the last tile has a wheel.</param>
public sealed record SnakesDie(int Value, List<int> Stops, Good[] Won, int? Wedge = null);
