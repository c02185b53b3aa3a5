using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The dice board: checkers that reach certain points in games bring rolls, and rolls lead around a loop of tiles. Some tiles hit
/// the boss who guards the prize.
/// </summary>
public sealed partial class DiceBoardDesk(FeatureHost host, DiceBoardPlan plan, Random chance)
    : RollsDesk<DiceBoardProgress>(host, "monopoly", Type, Roll, plan.Days, shift: 2, plan.Source)
{
    public const string Roll = "MR";

    /// <summary>The code of the good that frees the player from the prison.</summary>
    public const string PrisonKey = "PB";

    private const int Type = 7;
    private const int Refused = 3;
    private const int TierPrize = 0;

    private readonly DiceBoardRules _rules = new(plan, chance);

    public DiceBoardDesk(FeatureHost host)
        : this(host, DiceBoardPlan.Load(), host.Chance) { }

    public override void Register(CommandTable commands)
    {
        AnswerPlan(commands, "Q1", DescribePlan);
        AnswerTables(commands, "Q3", DescribeTables);
        Answer(commands, "Q4", DescribeProgress);
        Answer(commands, "Q5", RollDie);
        Answer(commands, "Q6", Collect);
        Answer(commands, "Q7", OpenChest);
        Answer(commands, "Q8", LeavePrison);
        // Nothing is sent back, since the client would take a reply for the beginning of the introduction.
        Answer(commands, "Q9", (session, _) => Do(session.PlayerId, (_, progress) => progress.IsGuided = true));
    }

    /// <summary>Sends the plan, and the rolls of the introduction if it is still to be shown.</summary>
    protected override void SendPlan(Session session)
    {
        base.SendPlan(session);
        if (!Do(session.PlayerId, (_, progress) => progress.IsGuided))
            session.Send("Q9", Ok, plan.Welcome);
    }

    /// <summary>
    /// What a plan owes the player at its end: the prize for a beaten boss, the plan's prize if it is won, and the chests of
    /// full bars.
    /// </summary>
    protected override IEnumerable<Good> Settle(DiceBoardProgress last)
    {
        List<Good> goods = [.. _rules.CollectTier(last) ?? [], .. _rules.CollectPlan(last) ?? []];
        while (_rules.OpenChest(last) is { } chest)
            goods.AddRange(chest.Goods);
        return goods;
    }

    protected override void FollowClock(DiceBoardProgress progress)
    {
        progress.PrisonEnd = EndWithin(progress.PrisonEnd, plan.Prison.Seconds);
        progress.DoubleEnd = EndWithin(progress.DoubleEnd, plan.DoubleSeconds);
    }

    private object[] DescribePlan(Belongings goods, DiceBoardProgress progress) =>
        [
            Ok,
            progress.Plan.Id,
            progress.Plan.Start.ToUnixTimeSeconds(),
            progress.Plan.End.ToUnixTimeSeconds(),
            Welcome(goods, progress),
            Skin("diceboard"),
            plan.Go.Chests.Select(chest => QuillmarMessages.Group(chest.Rarity, Good.List(chest.Goods))),
            plan.Rolls,
        ];

    private object[] DescribeProgress(Belongings goods, DiceBoardProgress progress)
    {
        UseKeys(goods, progress);
        var rolls = Welcome(goods, progress);
        // While the plan's prize waits, the client is still shown the last tier.
        var tier = progress.IsWon ? progress.Tier - 1 : progress.Tier;
        var isInPrison = progress.PrisonEnd > Now.ToUnixTimeSeconds();
        return
        [
            Ok,
            progress.IsWon ? States.Complete
            : progress.IsPaid ? States.Again
            : States.InProgress,
            !progress.IsWon && _rules.IsBossDead(progress) ? States.Complete : States.InProgress,
            plan.Prison.Number,
            rolls,
            progress.Tile,
            tier + 1,
            goods.List(plan.Prize),
            goods.List(plan.TierAt(tier).Prize),
            plan.TierAt(tier).Boss,
            progress.IsWon ? plan.TierAt(tier).Boss : progress.Damage,
            isInPrison ? progress.PrisonEnd : 0L,
            isInPrison ? progress.PrisonPrice : 0,
            progress.DoubleEnd,
            plan.Tiers.Length,
            plan.Go.Threshold,
            progress.Points,
            plan.Wheel.Select(wedge => (Param)goods.List(wedge)),
            (int)goods.Count(Good.Gems),
            plan.Tiles.Select((_, tile) => (Param)goods.List(_rules.GoodsOn(progress, tile))),
            plan.Rolls,
        ];
    }

    private object[] RollDie(Belongings goods, DiceBoardProgress progress)
    {
        UseKeys(goods, progress);
        Welcome(goods, progress);
        if (_rules.IsWaiting(progress) || !goods.Take(Roll, 1))
            return [Refused];
        var rolled = _rules.Roll(progress, Now);
        // Double prizes end with the plan, and their clock says so.
        progress.DoubleEnd = Math.Min(progress.DoubleEnd, progress.Plan.End.ToUnixTimeSeconds());
        goods.Give(rolled.Won);
        return
        [
            Ok,
            rolled.Die,
            goods.Count(Good.Coins),
            (int)goods.Count(Roll),
            goods.List(rolled.Won),
            progress.Damage,
            rolled.Reached,
            rolled.End,
            progress.PrisonEnd,
            progress.PrisonPrice,
            progress.DoubleEnd,
            progress.Points,
            rolled.Wedge,
        ];
    }

    private object[] Collect(Belongings goods, DiceBoardProgress progress, MMessage request)
    {
        var which = request.GetInt(0);
        var prize = which == TierPrize ? _rules.CollectTier(progress) : _rules.CollectPlan(progress);
        if (prize is null)
            return [Refused];
        goods.Give(prize);
        return [Ok, which, goods.Count(Good.Coins), goods.List(prize)];
    }

    private object[] OpenChest(Belongings goods, DiceBoardProgress progress)
    {
        if (_rules.OpenChest(progress) is not { } chest)
            return [Refused];
        goods.Give(chest.Goods);
        return [Ok, chest.Rarity, goods.List(chest.Goods), progress.Points];
    }

    /// <summary>Lets the player out of the prison for gems. Somebody who is free already pays nothing.</summary>
    private object[] LeavePrison(Belongings goods, DiceBoardProgress progress)
    {
        UseKeys(goods, progress);
        if (progress.PrisonEnd > Now.ToUnixTimeSeconds() && !goods.Take(Good.Gems, progress.PrisonPrice))
            return [Refused];
        DiceBoardRules.Free(progress);
        return [Ok, (int)goods.Count(Good.Gems)];
    }

    /// <summary>Uses up all the player's prison keys, even if the player isn't in prison.</summary>
    private static void UseKeys(Belongings goods, DiceBoardProgress progress)
    {
        var keys = goods.Count(PrisonKey);
        if (keys > 0 && goods.Take(PrisonKey, keys))
            DiceBoardRules.Free(progress);
    }

    protected override void Tell(long player, GameAward award, DiceBoardProgress progress) =>
        Send(player, "Q2", award, progress.GameItems, progress.Marked);

    protected override void OnRolls(long player, int rolls) => Send(player, "QB", rolls);
}
