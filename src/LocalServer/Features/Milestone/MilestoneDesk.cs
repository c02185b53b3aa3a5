using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The road of milestones: each game turns a wheel that brings steps. Every milestone has a prize, and so have each tier and the
/// end of the road.
/// </summary>
public sealed partial class MilestoneDesk(FeatureHost host, MilestonePlan plan)
    : PlanDesk<MilestoneProgress>(host, "Milestone", plan.Days, shift: 3)
{
    private const string QuestType = "P";
    private const int NotReached = 3;

    public MilestoneDesk(FeatureHost host)
        : this(host, MilestonePlan.Load()) { }

    public override void Register(CommandTable commands)
    {
        AnswerPlan(commands, "CA", DescribePlan);
        AnswerTables(commands, "CB", DescribeTables);
        Answer(commands, "CC", DescribeProgress);
        Answer(commands, "CD", CollectStage);
        Answer(commands, "CE", (goods, progress) => Collect(goods, progress, TakeTierPrize(progress)));
        Answer(commands, "CF", (goods, progress) => Collect(goods, progress, TakePlanPrize(progress)));
    }

    protected override void OnGame(GameNews news)
    {
        if (news is not GameJoined)
            return;
        var award = Do(news.Player, (_, progress) => progress.IsAtEnd ? null : Award(news, progress));
        if (award != null)
            Send(news.Player, "CG", award);
    }

    /// <summary>
    /// What a road owes the player at its end: the prizes that were reached but not collected, which can be on several tiers.
    /// </summary>
    protected override IEnumerable<Good> Settle(MilestoneProgress last)
    {
        List<Good> goods = [];
        Good[]? tier;
        do
        {
            for (var stage = 0; stage < plan.Tiers[last.Tier].Stages.Length; stage++)
                goods.AddRange(TakeStagePrize(last, stage) ?? []);
            tier = TakeTierPrize(last);
            goods.AddRange(tier ?? []);
        } while (tier != null);
        return [.. goods, .. TakePlanPrize(last) ?? []];
    }

    /// <summary>
    /// Turns the wheel at the beginning of a game, and gives the player its steps. A player who comes back to a game finds the
    /// same result.
    /// </summary>
    private object[] Award(GameNews news, MilestoneProgress progress)
    {
        if (progress.Game != news.Game)
        {
            (progress.Game, progress.Wedge, progress.Factor) = (
                news.Game,
                plan.Draw(Chance),
                plan.FactorAt(news.Table, FeedIn(news))
            );
            progress.Steps += plan.Wheel[progress.Wedge].Steps * progress.Factor;
        }
        var (stage, steps) = progress.PlaceIn(plan);
        return
        [
            Ok,
            $"{news.Game}",
            plan.Wheel[progress.Wedge].Steps * progress.Factor,
            steps,
            plan.Tiers[progress.Tier].Stages[stage].Steps,
            plan.Wheel.Select(wedge => wedge.Steps).ToArray(),
            progress.Wedge,
            progress.Factor,
            plan.ShowOnTurn,
            progress.HasPrizeIn(plan),
        ];
    }

    /// <summary>
    /// Describes by how much each table multiplies the steps. The road's own tables come first, since clients take the first
    /// entry that fits. After the road's end no table brings steps.
    /// </summary>
    private object[] DescribeTables(long player, Feed feed) =>
        [
            Ok,
            Do(player, (_, progress) => progress.IsAtEnd)
                ? []
                : plan.Factors.Describe(feed, plan.TablesFactor, plan.Tables).Concat(plan.Factors.Describe(feed)),
        ];

    private object[] DescribePlan(Belongings goods, MilestoneProgress progress) =>
        [
            Ok,
            progress.Plan.Id,
            progress.PlanState,
            SecondsUntil(progress.Plan.End),
            progress.HasPrizeIn(plan),
            progress.Tier + 1,
            plan.Tiers.Select(tier => Skin(tier.Looks)),
        ];

    private object[] DescribeProgress(Belongings goods, MilestoneProgress progress)
    {
        var tier = plan.Tiers[progress.Tier];
        var (stage, steps) = progress.PlaceIn(plan);
        return
        [
            Ok,
            progress.PlanState,
            progress.TierStateIn(plan),
            progress.StagesIn(plan).ToArray(),
            QuestType,
            stage + 1,
            steps,
            tier.Stages[stage].Steps,
            goods.List(plan.Goods),
            goods.List(tier.Goods),
            tier.Stages.Select(one => goods.List(one.Goods)),
            progress.IsAtEnd ? [] : goods.WorthDouble(plan.Tables),
        ];
    }

    private object[] CollectStage(Belongings goods, MilestoneProgress progress, MMessage request)
    {
        var stage = request.GetInt(0);
        if (TakeStagePrize(progress, stage - 1) is not { } prize)
            return [NotReached];
        goods.Give(prize);
        return [Ok, progress.PlanState, progress.TierStateIn(plan), stage, goods.List(prize)];
    }

    private static object[] Collect(Belongings goods, MilestoneProgress progress, Good[]? prize)
    {
        if (prize is null)
            return [NotReached];
        goods.Give(prize);
        return [Ok, progress.PlanState, goods.List(prize)];
    }

    /// <summary>Marks the prize of a stage as paid and returns it; null when there is none to pay.</summary>
    private Good[]? TakeStagePrize(MilestoneProgress progress, int stage)
    {
        if (progress.StagesIn(plan).ElementAtOrDefault(stage) != States.Complete)
            return null;
        progress.Paid.Add(stage);
        return plan.Tiers[progress.Tier].Stages[stage].Goods;
    }

    /// <summary>
    /// Returns the prize of a tier whose stages are all paid, and moves the player on to the next tier or the end of the road;
    /// null when there is no prize to pay.
    /// </summary>
    private Good[]? TakeTierPrize(MilestoneProgress progress)
    {
        if (progress.TierStateIn(plan) != States.Complete)
            return null;
        var tier = plan.Tiers[progress.Tier];
        if (progress.Tier + 1 == plan.Tiers.Length)
            progress.IsAtEnd = true;
        else
            GoTo(progress, progress.Tier + 1, progress.Steps - tier.Length);
        return tier.Goods;
    }

    private Good[]? TakePlanPrize(MilestoneProgress progress)
    {
        if (progress.PlanState != States.Complete)
            return null;
        progress.IsOver = true;
        return plan.Goods;
    }

    private static void GoTo(MilestoneProgress progress, int tier, int steps)
    {
        (progress.Tier, progress.Steps) = (tier, steps);
        progress.Paid.Clear();
    }
}
