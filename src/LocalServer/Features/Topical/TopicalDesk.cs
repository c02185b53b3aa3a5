/*
 * Runs a festival in which hits in games become items, items open chests, and hearts from chests
 * unlock checkpoint prizes. OnGame passes hits to Reward, which adds the items and tells the
 * client. OpenChest and Collect answer the player's commands through Open and TakePrize, and
 * Settle uses the same two methods for what is still owed at the end, so both ways pay by the same
 * rules. TopicalProgress holds the items, the hearts, the index of the chest to open next and the
 * checkpoints already paid.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The festival of lanterns: checkers that are hit in games bring lanterns, lanterns open chests, and hearts from the chests lead
/// to further prizes.
/// </summary>
public sealed partial class TopicalDesk(FeatureHost host, TopicalPlan plan)
    : PlanDesk<TopicalProgress>(host, "topical", plan.Days, shift: 2)
{
    /// <summary>
    /// Hearts in a chest are only counted in the progress: Open takes them out of the goods that
    /// the player is given.
    /// </summary>
    public const string Heart = "PH";

    /// <summary>
    /// Refusal codes, each sent alone: this one when a chest costs more items than the player has,
    /// the next when a checkpoint has no prize to pay.
    /// </summary>
    private const int NotEnough = 3;
    private const int NotReached = 2;

    public TopicalDesk(FeatureHost host)
        : this(host, TopicalPlan.Load()) { }

    public override void Register(CommandTable commands)
    {
        AnswerPlan(commands, "PA", DescribePlan);
        AnswerTables(
            commands,
            "PC",
            (_, feed) =>
                [
                    Ok,
                    Plan.Id,
                    plan.Rewards.Describe(feed, plan.TablesFactor, plan.Tables).Concat(plan.Rewards.Describe(feed)),
                ]
        );
        Answer(commands, "PD", DescribeProgress);
        Answer(commands, "PE", OpenChest);
        Answer(commands, "PG", Collect);
    }

    protected override void OnGame(GameNews news)
    {
        // Joining adds nothing, but still sends the player the present totals. A turn with 2 hits
        // at a table worth 5 items brings 10, and one without hits sends no message.
        if (news is GameJoined)
            Reward(news, 0);
        else if (news is TurnPlayed turn && turn.Steps.Count(step => step.Hit) is > 0 and var hits)
            Reward(news, hits * plan.ItemsAt(news.Table, FeedIn(news)));
    }

    /// <summary>
    /// What a festival owes the player at its end: the content of all chests that the player's lanterns could have opened, and the
    /// uncollected prizes that the player's hearts have reached.
    /// </summary>
    protected override IEnumerable<Good> Settle(TopicalProgress last)
    {
        List<Good> goods = [];
        // Each pass pays for one chest and draws the next, so the price can change from pass to
        // pass. Chests must come before the checkpoints, since their hearts can reach further
        // prizes.
        while (CanOpenChest(last))
            goods.AddRange(Open(last));
        // TakePrize returns null for checkpoints that are out of reach or already paid, and these
        // add nothing.
        for (var place = 0; place < plan.Checkpoints.Length; place++)
            goods.AddRange(TakePrize(last, place) ?? []);
        return goods;
    }

    private void Reward(GameNews news, int items)
    {
        // The change returns the numbers for the message, so the client is told exactly the state
        // that this reward has left.
        var (award, inGame) = Do(
            news.Player,
            (_, progress) =>
            {
                // InGame counts for a single game, so the first reward in another game starts it
                // again from 0, while Items carries on.
                if (progress.Game != news.Game)
                    (progress.Game, progress.InGame) = (news.Game, 0);
                progress.Items += items;
                progress.InGame += items;
                var award = plan.Rewards.Award(Plan.Id, news, items) with
                {
                    Bar = plan.Chests[progress.Chest].Items,
                    Total = progress.Items,
                    Chest = progress.Chest + 1,
                };
                return (award, progress.InGame);
            }
        );
        Send(news.Player, "PB", award, inGame);
    }

    private object[] DescribePlan(Belongings goods, TopicalProgress progress) =>
        [
            Ok,
            QuillmarMessages.Group(
                progress.Plan.Id,
                progress.Plan.Start.ToUnixTimeSeconds(),
                progress.Plan.End.ToUnixTimeSeconds(),
                0, // no preview before the plan
                0 // no time after it
            ),
            Skin(Name),
            plan.Chests.Select((_, chest) => QuillmarMessages.Group(chest + 1, Name, $"{Name}-chest_{chest + 1}")),
            DescribeChests(goods),
        ];

    private object[] DescribeProgress(Belongings goods, TopicalProgress progress) =>
        [
            Ok,
            progress.Items,
            plan.Chests[progress.Chest].Items,
            progress.Chest + 1,
            progress.Hearts,
            DescribeCheckpoints(goods, progress),
            goods.WorthDouble(plan.Tables),
        ];

    /// <summary>
    /// Having exactly the price is enough. Chest is an index into plan.Chests; clients get it
    /// counted from 1.
    /// </summary>
    private bool CanOpenChest(TopicalProgress progress) => progress.Items >= plan.Chests[progress.Chest].Items;

    private object[] OpenChest(Belongings goods, TopicalProgress progress)
    {
        if (!CanOpenChest(progress))
            return [NotEnough];
        // Must be read before Open, which puts the next chest into the progress. The answer lists
        // the goods of the opened chest, hearts included, but the price and number of the next
        // one.
        var chest = plan.Chests[progress.Chest];
        // Given first, so that the coins in the answer include those from the chest.
        goods.Give(Open(progress));
        return
        [
            Ok,
            progress.Items,
            plan.Chests[progress.Chest].Items,
            progress.Chest + 1,
            goods.Count(Good.Coins),
            goods.List(chest.Goods),
            progress.Hearts,
            DescribeCheckpoints(goods, progress),
            DescribeChests(goods),
        ];
    }

    /// <summary>
    /// Opens the chest, and draws the next one. The chest's hearts are added to the player's progress, and its other goods are
    /// returned.
    /// </summary>
    private List<Good> Open(TopicalProgress progress)
    {
        var chest = plan.Chests[progress.Chest];
        // A lookup gives an empty group for a missing key, so chests with only hearts or none need
        // no special case. A chest for 20 items with 3 hearts and 500 coins takes 50 items down to
        // 30, adds 3 hearts and returns the coins.
        var goods = chest.Goods.ToLookup(good => good.Code == Heart);
        progress.Hearts += (int)goods[true].Sum(heart => heart.Quantity);
        progress.Items -= chest.Items;
        progress.Chest = plan.Draw(Chance);
        return [.. goods[false]];
    }

    private object[] Collect(Belongings goods, TopicalProgress progress, MMessage request)
    {
        // Clients count checkpoints from 1. A request for 0 becomes -1, which StateOf reports as
        // in progress, so it is answered with NotReached.
        var place = request.GetInt(0) - 1;
        if (TakePrize(progress, place) is not { } prize)
            return [NotReached];
        goods.Give(prize);
        return [Ok, goods.Count(Good.Coins), goods.List(prize), DescribeCheckpoints(goods, progress), place + 1];
    }

    /// <summary>Marks the prize of a checkpoint as paid and returns it; null when there is none to pay.</summary>
    private Good[]? TakePrize(TopicalProgress progress, int checkpoint)
    {
        // Complete means reached and not yet paid, and this also keeps the index below in range.
        // Adding the checkpoint to Paid makes a second request return null.
        if (StateOf(checkpoint, progress) != States.Complete)
            return null;
        progress.Paid.Add(checkpoint);
        return plan.Checkpoints[checkpoint].Goods;
    }

    /// <summary>
    /// The range is tested first, since the hearts are looked up by index. With 10 hearts and
    /// checkpoints at 5, 10 and 20, of which the first is paid, the states are Awarded, Complete
    /// and InProgress.
    /// </summary>
    private string StateOf(int checkpoint, TopicalProgress progress) =>
        checkpoint < 0 || checkpoint >= plan.Checkpoints.Length || progress.Hearts < plan.Checkpoints[checkpoint].Hearts
            ? States.InProgress
        : progress.Paid.Contains(checkpoint) ? States.Awarded
        : States.Complete;

    /// <summary>
    /// Numbered from 1, as Collect expects them back.
    /// </summary>
    private Param[] DescribeCheckpoints(Belongings goods, TopicalProgress progress) =>
        [
            .. plan.Checkpoints.Select(
                (checkpoint, place) =>
                    QuillmarMessages.Group(
                        place + 1,
                        checkpoint.Hearts,
                        goods.List(checkpoint.Goods),
                        StateOf(place, progress)
                    )
            ),
        ];

    /// <summary>
    /// These numbers match the progress.Chest + 1 in the other answers, by which the client can
    /// find the present chest in this list.
    /// </summary>
    private Param[] DescribeChests(Belongings goods) =>
        [.. plan.Chests.Select((chest, place) => QuillmarMessages.Group(place + 1, goods.List(chest.Goods)))];
}
