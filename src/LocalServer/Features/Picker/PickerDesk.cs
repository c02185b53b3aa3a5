/*
 * Runs the picker for each player: doubles in games add items to the bar, full bars bring hammers,
 * and `PickerBoxes` decides what the hammers win. Progress is kept in `PickerProgress`, while
 * hammers are goods among the player's belongings. Commands read or change both together. At a
 * plan's end the tier is settled before the plan, because collecting the last tier is what marks
 * the plan's prize as won.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>The picker: doubles in games fill a bar, a full bar brings hammers, and hammers open boxes with prizes.</summary>
public sealed partial class PickerDesk(FeatureHost host, PickerPlan plan)
    : PlanDesk<PickerProgress>(host, "picker", plan.Days)
{
    public const string Hammer = "PR";

    /// <summary>
    /// The prize number in a collect request that means the tier; any other number means the plan's
    /// prize.
    /// </summary>
    private const int TierPrize = 0;

    private readonly PickerBoxes _boxes = new(plan, host.Chance);

    public PickerDesk(FeatureHost host)
        : this(host, PickerPlan.Load()) { }

    protected override int PlanType => 5;

    public override void Register(CommandTable commands)
    {
        AnswerPlan(
            commands,
            "P1",
            (goods, progress) => [.. Describe(progress.Plan), (int)goods.Count(Hammer), plan.Hammers]
        );
        AnswerTables(
            commands,
            "P3",
            (player, feed) =>
                [
                    Ok,
                    Plan.Id,
                    plan.Rewards.Describe(feed, BoostOf(player)),
                    Do(player, (_, progress) => progress.Items % plan.Bar),
                    plan.Bar,
                ]
        );
        Answer(commands, "P4", DescribeProgress);
        Answer(commands, "P6", Open);
        Answer(commands, "P7", Collect);
        Answer(commands, "P8", (_, progress) => [Ok, progress.SessionIn(plan.Bar)]);
    }

    /// <summary>
    /// Joining a game awards nothing and only reports the items so far. A throw counts only if it
    /// is a double, with the table's reward multiplied by the boost.
    /// </summary>
    protected override void OnGame(GameNews news)
    {
        if (news is GameJoined)
            Tell(news, awarded: 0, items: Do(news.Player, (_, progress) => progress.Items));
        else if (news is DiceThrown { Roll.IsDouble: true })
            Reward(news, plan.Rewards.At(news.Table, FeedIn(news)) * BoostIn(news));
    }

    /// <summary>
    /// What a plan owes the player at its end: the prizes of the tier and of the plan, if they were won but not collected.
    /// </summary>
    protected override IEnumerable<Good> Settle(PickerProgress last) =>
        [.. _boxes.CollectTier(last) ?? [], .. _boxes.CollectPlan(last) ?? []];

    /// <summary>Gives the player the first hammers of the plan.</summary>
    protected override void Prepare(Belongings goods, PickerProgress progress) =>
        Welcome(goods, progress, new Good(Hammer, plan.Welcome));

    private object[] DescribeProgress(Belongings goods, PickerProgress progress)
    {
        // New progress has no boxes, so the first request for it lays them out. Opened boxes stay
        // in the list as null, so a tier in play is never laid again here. Until boxes are laid,
        // `Open` refuses every box number.
        if (progress.Boxes.Count == 0)
            progress.Lay(plan.Tiers[progress.Tier], Chance);
        return
        [
            Ok,
            progress.IsPlanPaid ? States.Locked
            : progress.IsPlanWon ? States.Complete
            : States.InProgress,
            progress.IsTierWon ? States.Complete : States.InProgress,
            plan.Bar,
            progress.Items % plan.Bar,
            (int)goods.Count(Hammer),
            plan.Multiplier,
            plan.Hammers,
            progress.SessionIn(plan.Bar),
            progress.Looks,
            plan.Tiers.Length,
            progress.Tier + 1,
            plan.MiniJackpots.Select(jackpot => PickerBoxes.Describe(goods, jackpot, progress)),
            goods.List(plan.PrizeOf(progress)),
            goods.List(plan.Prize),
            goods.Count(Good.Gems),
        ];
    }

    private object[] Open(Belongings goods, PickerProgress progress, MMessage request)
    {
        // Limits the hammers to what the plan allows: with a multiplier of 5, a request for 0 uses
        // 1 and a request for 9 uses 5.
        var (box, hammers) = (request.GetInt(0), Math.Clamp(request.GetInt(1), 1, plan.Multiplier));
        // A won prize must be collected before another box can be opened.
        if (progress.IsTierWon || progress.IsPlanWon || box < 0 || box >= progress.Boxes.Count)
            return [(int)BoxStatus.WrongState];
        if (progress.Boxes[box] is null)
            return [(int)BoxStatus.AlreadyOpen];
        // Hammers are taken only after the other checks, so a refused request costs nothing, and
        // before the box is opened, because opening empties it for good.
        if (!goods.Take(Hammer, hammers))
            return [(int)BoxStatus.NoHammers];
        var found = _boxes.Open(progress, box, hammers);
        // Goods are given before the answer is built, so its hammer count includes hammers found
        // in the box.
        goods.Give(found.Goods.Concat(found.JackpotPrize));
        return
        [
            Ok,
            0,
            (int)goods.Count(Hammer),
            found.Jackpots.Select(jackpot => PickerBoxes.Describe(goods, jackpot, progress)).ToArray(),
            goods.List(found.JackpotPrize),
            progress.Looks,
            goods.List(found.Goods),
        ];
    }

    private object[] Collect(Belongings goods, PickerProgress progress, MMessage request)
    {
        var which = request.GetInt(0);
        // Collecting a tier also lays the boxes of the next one. On the last tier it marks the
        // plan as won, unless that prize is already paid, and a second request must then collect
        // it.
        var prize = which == TierPrize ? _boxes.CollectTier(progress) : _boxes.CollectPlan(progress);
        if (prize is null)
            return [NoPlan];
        goods.Give(prize);
        return [Ok, which, 0, goods.List(prize)];
    }

    private void Reward(GameNews news, int items)
    {
        var (all, hammers) = Do(
            news.Player,
            (goods, progress) =>
            {
                // One reward can fill the bar more than once: two fillings at 3 hammers each bring
                // 6.
                var won = progress.Fill(items, plan.Bar) * plan.Hammers;
                goods.Give(new Good(Hammer, won));
                return (progress.Items, won);
            }
        );
        Tell(news, items, all);
        if (hammers > 0)
            Send(news.Player, "P5", hammers);
    }

    /// <summary>
    /// `Total` is the whole count of items, not the remainder in the present bar that P3 and P4
    /// give.
    /// </summary>
    private void Tell(GameNews news, int awarded, int items) =>
        Send(news.Player, "P2", plan.Rewards.Award(Plan.Id, news, awarded) with { Bar = plan.Bar, Total = items });

    /// <summary>Why a box wasn't opened, numbered as clients know it.</summary>
    private enum BoxStatus
    {
        NoHammers = 2,
        AlreadyOpen = 4,
        WrongState = 5,
    }
}
