/*
 * Answers the snakes and ladders requests of clients and keeps the player's goods in step with the
 * moves. Register ties each command to a handler, which gets the player's belongings and progress
 * and returns an array whose first item is Ok or Refused. The rules move the player and work out
 * what is won; the handlers here take the cost beforehand, give the winnings afterwards and build
 * the reply. Tiers and stages count from 0 in the progress and from 1 in replies. The cheats call
 * RollDice and RollInside too, so a change to either reaches them as well.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// Snakes and ladders: checkers that reach certain points in games bring rolls, and rolls lead up a board to its prize. A tile
/// can open an exclusive stage, where all rolls but the first cost gems.
/// </summary>
public sealed partial class SnakesDesk(FeatureHost host, SnakesPlan plan, Random chance)
    : RollsDesk<SnakesProgress>(host, "SnL", Type, Roll, plan.Days, shift: 4, plan.Source)
{
    /// <summary>
    /// The good that a roll on the main board costs, kept among the player's belongings like coins.
    /// </summary>
    public const string Roll = "SD";

    private const int Type = 10;
    private const int Refused = 3;
    /// <summary>
    /// The numbers by which a client names a prize in Collect; any other number means the prize of
    /// the exclusive stage.
    /// </summary>
    private const int TierPrize = 0;
    private const int PlanPrize = 1;

    private readonly SnakesRules _rules = new(plan, chance);

    public SnakesDesk(FeatureHost host)
        : this(host, SnakesPlan.Load(), host.Chance) { }

    /// <summary>
    /// Z2 has no handler because Tell sends it unasked. The cheats send their replies as Z5 and Z9,
    /// so those codes have to change in both places.
    /// </summary>
    public override void Register(CommandTable commands)
    {
        AnswerPlan(commands, "Z1", DescribePlan);
        AnswerTables(commands, "Z3", DescribeTables);
        Answer(commands, "Z4", DescribeProgress);
        Answer(commands, "Z5", RollDice);
        Answer(commands, "Z6", DescribeStage);
        Answer(commands, "Z7", LeaveStage);
        Answer(commands, "Z8", Collect);
        Answer(commands, "Z9", RollInside);
        Answer(commands, "ZA", EndGuide);
    }

    /// <summary>The prizes of the stage, the tier and the plan that the player has won and not collected.</summary>
    protected override IEnumerable<Good> Settle(SnakesProgress last) =>
        [.. _rules.CollectStage(last) ?? [], .. _rules.CollectTier(last) ?? [], .. _rules.CollectPlan(last) ?? []];

    protected override void FollowClock(SnakesProgress progress) =>
        progress.DoubleEnd = EndWithin(progress.DoubleEnd, plan.DoubleSeconds);

    private object[] DescribePlan(Belongings goods, SnakesProgress progress) =>
        [
            Ok,
            progress.Plan.Id,
            SecondsUntil(progress.Plan.End),
            Welcome(goods, progress),
            progress.IsInside,
            progress.IsGuided,
            plan.Welcome,
            plan.Rolls,
            Skin("snakes"),
        ];

    private object[] DescribeProgress(Belongings goods, SnakesProgress progress)
    {
        // Runs before the reply is put together, since it can change the goods that are counted
        // there.
        var rolls = Welcome(goods, progress);
        // While the plan's prize waits, the client is still shown the last tier.
        var tier = progress.IsWon ? progress.Tier - 1 : progress.Tier;
        return
        [
            Ok,
            progress.IsWon ? States.Complete
            : progress.IsPaid ? States.Again
            : States.InProgress,
            !progress.IsWon && _rules.IsAtEnd(progress) ? States.Complete : States.InProgress,
            rolls,
            progress.IsWon ? plan.BoardAt(tier).Last : progress.Tile,
            tier + 1,
            goods.List(progress.IsPaid ? [] : plan.Prize),
            goods.List(plan.TierAt(tier).Prize),
            Math.Max(0, progress.DoubleEnd - Now.ToUnixTimeSeconds()),
            plan.Tiers.Length,
            plan.Mania.Threshold,
            progress.Mania,
            plan.Wheel.Select(wedge => (Param)goods.List(wedge)),
            (int)goods.Count(Good.Gems),
            Describe(_rules.TilesOf(tier)),
            progress.IsInside,
        ];
    }

    private object[] RollDice(Belongings goods, SnakesProgress progress)
    {
        Welcome(goods, progress);
        // The roll is taken last, so a player who is waiting or inside a stage is refused without
        // losing one. A due mania skips Take and costs nothing.
        if (_rules.IsWaiting(progress) || progress.IsInside || !(_rules.IsManiaDue(progress) || goods.Take(Roll, 1)))
            return [Refused];
        // Kept to tell whether this roll moves the end. If it goes to 1600 at time 1000 but the
        // plan ends at 1300, the reply says 300; an unchanged end gives 0.
        var doubleEnd = progress.DoubleEnd;
        var dice = _rules.Roll(progress, Now);
        // Double prizes end with the plan, and their clock says so.
        progress.DoubleEnd = Math.Min(progress.DoubleEnd, progress.Plan.End.ToUnixTimeSeconds());
        // Markers aren't belongings, so they are left out here, but the reply still lists them
        // with the die that won them.
        goods.Give(dice.SelectMany(die => die.Won).Where(good => good.Code != Good.Marker));
        return
        [
            Ok,
            Describe(dice),
            goods.Count(Good.Coins),
            (int)goods.Count(Roll),
            progress.DoubleEnd == doubleEnd ? 0L : progress.DoubleEnd - Now.ToUnixTimeSeconds(),
            progress.Mania,
            dice.Index()
                .Where(die => die.Item.Wedge != null)
                .Select(die => QuillmarMessages.Group(die.Index, die.Item.Wedge)),
        ];
    }

    private object[] DescribeStage(Belongings goods, SnakesProgress progress) =>
        progress.IsInside
            ?
            [
                Ok,
                goods.List(plan.StageAt(progress.Stage).Prize),
                Describe(_rules.StageTilesOf(progress.Stage)),
                _rules.IsAtStageEnd(progress) ? States.Complete : States.InProgress,
                progress.StageTile,
                (int)goods.Count(Good.Gems),
                _rules.PriceOf(progress),
                progress.Stage + 1,
            ]
            : [Refused];

    private object[] RollInside(Belongings goods, SnakesProgress progress)
    {
        // Gems are taken only after the other checks, and a price of 0 skips Take, so a free roll
        // needs no gems.
        if (
            !progress.IsInside
            || _rules.IsAtStageEnd(progress)
            || (_rules.PriceOf(progress) is var price && price > 0 && !goods.Take(Good.Gems, price))
        )
            return [Refused];
        var die = _rules.RollInside(progress);
        goods.Give(die.Won);
        // The price is read again after the roll, so the client learns what the next one costs.
        return [Ok, Describe([die]), goods.Count(Good.Coins), (int)goods.Count(Good.Gems), _rules.PriceOf(progress)];
    }

    /// <summary>Lets the player leave the exclusive stage, unless its prize is still to be collected.</summary>
    private object[] LeaveStage(Belongings goods, SnakesProgress progress)
    {
        // A player who is already outside gets Ok, so asking twice does no harm.
        if (progress.IsInside && _rules.IsAtStageEnd(progress))
            return [Refused];
        progress.IsInside = false;
        return [Ok];
    }

    private object[] Collect(Belongings goods, SnakesProgress progress, MMessage request)
    {
        var which = request.GetInt(0);
        var prize = which switch
        {
            TierPrize => _rules.CollectTier(progress),
            PlanPrize => _rules.CollectPlan(progress),
            _ => _rules.CollectStage(progress),
        };
        // Only null refuses; an empty prize still counts as collected.
        if (prize is null)
            return [Refused];
        goods.Give(prize);
        return [Ok, which, goods.Count(Good.Coins), goods.List(prize)];
    }

    private static object[] EndGuide(Belongings goods, SnakesProgress progress)
    {
        progress.IsGuided = true;
        return [Ok];
    }

    /// <summary>
    /// The last value is the number of points still unmarked: with 5 points and 2 marked, it is 3.
    /// </summary>
    protected override void Tell(long player, GameAward award, SnakesProgress progress) =>
        Send(player, "Z2", award, progress.GameItems, progress.Marked, plan.Points.Length - progress.Marked.Count);

    private static IEnumerable<Param> Describe(IEnumerable<Good> tiles) => tiles.Select(tile => Good.List([tile]));

    private static IEnumerable<Param> Describe(IEnumerable<SnakesDie> dice) =>
        dice.Select(die => QuillmarMessages.Group(die.Value, die.Stops, Good.List(die.Won)));
}
