/*
 * Turns doubles and finished games into quest points and pays the prizes of the stages that those
 * points complete. Prepare settles which quest the player has, OnGame counts a bag for each double
 * that comes before completion, and OnResult adds the points of the game and raises the momentum,
 * which multiplies later points. Prizes leave through TakePrize, either when the player claims
 * them by "B4" or when Settle closes the quest. QuestProgress carries the state between these
 * calls. Stages count from 0 in the code and from 1 in messages.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The dice quest: games bring points, points lead through stages, and the last one pays a great prize, such as dice.
/// </summary>
public sealed partial class QuestDesk(FeatureHost host, QuestPlan plan)
    : PlanDesk<QuestProgress>(host, "dice", plan.Days, shift: 4)
{
    private const int Running = 1;
    private const int Completed = 2;
    /// <summary>
    /// Answers a claim in "B4" for which there is no prize. It shares its number with Completed,
    /// which is a status in descriptions of the quest.
    /// </summary>
    private const int NothingWon = 2;
    /// <summary>
    /// Leaves room for 100 stages in each plan; with more, their ids would run into those of the
    /// next plan.
    /// </summary>
    private const int StageId = 100;

    /// <summary>The number by which the message "B4" claims the prize of a stage.</summary>
    private const int StagePrize = 1;
    /// <summary>
    /// Sent in place of the next step's factor when there is no next step.
    /// </summary>
    private const int LastMomentum = -1;

    /// <summary>
    /// One instance is shared by all messages, so it must stay empty.
    /// </summary>
    private static readonly CompositeParam Nothing = new();

    public QuestDesk(FeatureHost host)
        : this(host, QuestPlan.Load()) { }

    /// <summary>
    /// A chosen place wins over the plan's number. The remainder keeps either within the list: with
    /// 5 quests, plan 12 leads to place 2.
    /// </summary>
    private QuestPlan.Quest QuestOf(QuestProgress progress) =>
        plan.Quests[(progress.Chosen ?? progress.Plan.Id) % plan.Quests.Length];

    public override void Register(CommandTable commands)
    {
        AnswerPlan(commands, "D1", DescribeQuest);
        AnswerTables(commands, "D6", (_, feed) => [DescribeBags(feed)]);
        Answer(commands, "B4", Collect, only: request => request.GetInt(0) == StagePrize);
    }

    /// <summary>
    /// Whether the player has had a prize of a quest. Points aren't enough: the game that opens the quests already brings some.
    /// </summary>
    public override bool IsKnownTo(Transaction work, long player) =>
        IsOpenTo(work, player) && Do(new Belongings(work, player), progress => progress.HasHadPrize);

    protected override void SendPlan(Session session)
    {
        SendTables(session.PlayerId);
        base.SendPlan(session);
    }

    /// <summary>
    /// Chooses the player's quest, unless it has brought points already. Those whose great prize the player has, or can't use yet,
    /// are left out.
    /// </summary>
    protected override void Prepare(Belongings goods, QuestProgress progress)
    {
        // Another quest would change the prize that these points lead to.
        if (progress.Points > 0)
            return;
        // Index is taken before the filter, so that each quest keeps its place in the plan. If
        // places 0, 2 and 3 remain, plan 7 picks 7 % 3 = 1, which is place 2.
        var quests = plan.Quests.Index().Where(quest => IsWanted(goods, quest.Item.Prize)).ToList();
        // An earlier choice stays, even if its prize is no longer wanted. When no quest is left,
        // Chosen stays null and QuestOf falls back to the plan's number.
        if (quests.Count > 0)
            progress.Chosen ??= quests[progress.Plan.Id % quests.Count].Index;
    }

    /// <summary>
    /// Dice and boards are wanted while the player has none. Any other prize is wanted only if
    /// UsableAt gives back an equal good for the player's level.
    /// </summary>
    private static bool IsWanted(Belongings goods, Good prize) =>
        prize.Code is Good.Dice or Good.Board ? goods.Count(prize.Key) == 0 : prize.UsableAt(goods.Level) == prize;

    protected override IEnumerable<StartPart> OnStart(GameJoined game) =>
        Do<StartPart[]>(
            game.Player,
            (_, progress) =>
                IsOver(game, progress)
                    ? []
                    :
                    [
                        new(StartGameField.PLAYER_DICE_QUEST_ID_IDX, progress.Plan.Id),
                        new(StartGameField.PLAYER_CURRENT_QUEST_POINTS_IDX, progress.Points),
                    ]
        );

    protected override void OnGame(GameNews news)
    {
        if (news is not DiceThrown { Roll.IsDouble: true })
            return;
        var bag = plan.BagAt(news.Table, FeedIn(news));
        var (id, points, factor) = Do(
            news.Player,
            (goods, progress) =>
            {
                // The choice must be made before points are added, because Prepare leaves quests
                // with points alone.
                Prepare(goods, progress);
                // A double after completion isn't counted as a bag. Otherwise IsOver would take
                // the quest for one that was completed in this game.
                if (IsDone(progress.Points))
                    return (0, 0, 1.0);
                // The old count must be read before BagsGame changes; in the other order, bags of
                // the previous game would be carried into this one.
                progress.Bags = BagsIn(news, progress) + 1;
                progress.BagsGame = news.Game;
                var factor = MomentumOf(progress).Factor;
                // The bag is counted already, but its points wait for OnResult. Zero points also
                // keep "D5" from being sent.
                if (QuestOf(progress).BagsCountLater)
                    return (0, 0, factor);
                // Fractions are dropped: 5 points at a factor of 1.5 bring 7.
                var points = (int)(plan.Bags[bag].Points * factor);
                // Points stop at the end of the last stage: with an end at 100, 98 + 7 gives 100.
                // The message still names all 7.
                progress.Points = Math.Min(progress.Points + points, plan.Stages[^1].Points);
                return (progress.Plan.Id, points, factor);
            }
        );
        if (points > 0)
            Send(news.Player, "D5", news.Player, news.Game, id, bag + 1, points, factor);
    }

    protected override IEnumerable<ResultPart> OnResult(GameFinished game) =>
        Do<ResultPart[]>(
            game.Player,
            (goods, progress) =>
            {
                Prepare(goods, progress);
                // Both values depend on the bag count, so they must be read before it is reset.
                var (bags, isOver) = (BagsIn(game, progress), IsOver(game, progress));
                progress.Bags = 0;
                if (isOver)
                    return [];
                // Read before this game adds momentum, so the game is multiplied by what earlier
                // games have built up. The call also clears a lapsed momentum, so that the
                // addition below starts from 0.
                var factor = MomentumOf(progress).Factor;
                var points =
                    !game.HasWon ? plan.Loss
                    : game.Result.Win > Win.Regular ? plan.Gammon
                    : plan.Win;
                var bag = plan.BagAt(game.Table, FeedIn(game));
                // With 10 points for a win and 3 bags of 2, points become 16; a factor of 1.5
                // makes them 24 for the quest.
                if (QuestOf(progress).BagsCountLater)
                    points += bags * plan.Bags[bag].Points;
                progress.Points = Math.Min(progress.Points + (long)(points * factor), plan.Stages[^1].Points);
                // Grows by the points before the factor, here 16 and not 24, so that momentum
                // doesn't multiply itself.
                progress.Momentum += points;
                // Must be set before DescribeResult, which calls MomentumOf again: with an end
                // that has passed, the momentum just gained would be cleared.
                progress.MomentumEnd = Now.AddMinutes(plan.MomentumMinutes);
                return
                [
                    new(EndGameField.USER_DICE_QUEST_DATA_IDX, DescribeResult(progress)),
                    new(EndGameField.USER_QUEST_BOOST_MOMENTUM_FACTOR_IDX, MessageWriteExtension.Convert(factor)),
                    new(
                        EndGameField.USER_QUEST_BOOST_DATA_IDX,
                        bags == 0 ? Nothing : QuillmarMessages.Group(QuillmarMessages.Group(bag + 1, bags))
                    ),
                ];
            }
        );

    /// <summary>What a quest owes the player at its end: the uncollected prizes of completed stages.</summary>
    protected override IEnumerable<Good> Settle(QuestProgress last) =>
        plan.Stages.SelectMany((_, stage) => TakePrize(last, stage));

    /// <summary>
    /// Ends are set to MomentumMinutes from the present, so one that lies further ahead shows that
    /// the clock was set back.
    /// </summary>
    protected override void FollowClock(QuestProgress progress) =>
        progress.MomentumEnd = EndWithin(progress.MomentumEnd, TimeSpan.FromMinutes(plan.MomentumMinutes));

    /// <summary>
    /// A count left by another game is worth 0, so a game that never reached OnResult does no harm
    /// to the next.
    /// </summary>
    private static int BagsIn(GameNews news, QuestProgress progress) =>
        progress.BagsGame == news.Game ? progress.Bags : 0;

    private bool IsDone(long points) => points >= plan.Stages[^1].Points;

    /// <summary>
    /// Whether the quest was complete before a game. If a bag has completed it in this very game, the game still tells of it.
    /// </summary>
    private bool IsOver(GameNews news, QuestProgress progress) =>
        IsDone(progress.Points) && BagsIn(news, progress) == 0;

    /// <summary>
    /// Finds the step of the player's momentum, and changes the progress on the way if the time has
    /// run out. With steps that end at 50, 120 and 0, a momentum of 60 passes one step and gives
    /// index 1. The 0 of the last step stops the count there; without it, the index would run past
    /// the array.
    /// </summary>
    private (double Factor, int Index) MomentumOf(QuestProgress progress)
    {
        if (progress.MomentumEnd <= Now)
            progress.Momentum = 0;
        var index = plan.Momentum.TakeWhile(step => step.Points > 0 && step.Points <= progress.Momentum).Count();
        return (plan.Momentum[index].Factor, index);
    }

    /// <summary>
    /// The quest disappears for the client once the last stage's prize is collected, not when it is
    /// completed, since that prize must still be claimed. Prizes of earlier stages that are still
    /// open then remain for Settle.
    /// </summary>
    private object[] DescribeQuest(Belongings goods, QuestProgress progress) =>
        [
            progress.Paid.Contains(plan.Stages.Length - 1) ? Nothing : Describe(goods, progress),
            progress.Plan.End.ToUnixTimeSeconds(),
        ];

    /// <summary>
    /// A bag without tables takes the feed's step at its own index, so the plan must list those
    /// bags first and in the order of the steps. If bags 0 to 2 go by stake and bag 3 has tables,
    /// the order sent is 3, 2, 1, 0.
    /// </summary>
    private IEnumerable<Param> DescribeBags(Feed feed) =>
        // Clients take the first entry that fits, so tables with bags of their own come first, then higher stakes.
        plan
            .Bags.Index()
            .OrderBy(bag => bag.Item.Tables is null)
            .ThenByDescending(bag => bag.Index)
            .Select(bag =>
                QuillmarMessages.Group(
                    feed.Steps[bag.Item.Tables is null ? bag.Index : 0],
                    int.MaxValue,
                    bag.Item.Tables as object ?? TableRewards.EveryTable,
                    Nothing, // all variants of the game
                    "", // special tables and others
                    QuillmarMessages.Group($"{bag.Index + 1}", bag.Item.Points)
                )
            );

    /// <summary>Pays the prize of a stage.</summary>
    private void Collect(Session session, MMessage request)
    {
        // The quest's id is only sent back; the stage's id alone decides what is paid.
        var (questId, stageId) = (request.GetInt(1, 0), request.GetInt(1, 1));
        var (prize, coins) = Do(
            session.PlayerId,
            (goods, progress) =>
            {
                // Subtracting the id of the first stage gives the index: in plan 7, 703 - 701 = 2.
                // An id from plan 6, such as 603, gives -98, which TakePrize turns down.
                var prize = TakePrize(progress, stageId - IdOf(progress, stage: 0));
                goods.Give(prize);
                // Null tells the code below that nothing was paid. The coins are counted after the
                // prize was given, so they include it.
                return (prize.Length == 0 ? null : goods.List(prize), goods.Count(Good.Coins));
            }
        );
        if (prize is null)
            session.Send("B4", NothingWon, StagePrize);
        else
            session.Send("B4", Ok, StagePrize, QuillmarMessages.Group(questId, stageId), prize, coins);
    }

    /// <summary>Marks the prize of a stage as paid and returns it; empty when there is none to pay.</summary>
    private Good[] TakePrize(QuestProgress progress, int stage)
    {
        // The range is checked first, because the index can come from a client's request and the
        // next check reads the array with it. Stages may be collected in any order.
        if (
            stage < 0
            || stage >= plan.Stages.Length
            || plan.Stages[stage].Points > progress.Points
            || progress.Paid.Contains(stage)
        )
            return [];
        // Collect and Settle share this list, so a prize collected by the player isn't paid again
        // at the end.
        progress.Paid.Add(stage);
        return [.. plan.PrizeOf(stage, QuestOf(progress))];
    }

    private CompositeParam Describe(Belongings goods, QuestProgress progress)
    {
        var quest = QuestOf(progress);
        return QuillmarMessages.Group(
            QuillmarMessages.Group(
                progress.Plan.Id,
                plan.Stages.Length,
                quest.Skin,
                progress.Plan.Start.ToUnixTimeSeconds(),
                progress.Plan.End.ToUnixTimeSeconds(),
                0,
                StatusOf(progress),
                CurrentStage(progress),
                Momentum(progress),
                false, // special
                quest.Kind,
                Stages(progress),
                plan.Stages.Select(
                    (_, stage) => QuillmarMessages.Group(stage + 1, goods.List(plan.PrizeOf(stage, quest)))
                ),
                plan.Stages.Select(stage => (int)stage.Points),
                quest.BagsCountLater ? "E" : "I",
                Skin(quest.Looks),
                "", // name
                goods.Reachable(plan.Bags.SelectMany(bag => bag.Tables ?? [])),
                plan.Win
            )
        );
    }

    /// <summary>Describes what a game has changed in the quest.</summary>
    private CompositeParam DescribeResult(QuestProgress progress) =>
        QuillmarMessages.Group(
            progress.Plan.Id,
            StatusOf(progress),
            0, // coins
            CurrentStage(progress),
            Momentum(progress),
            Stages(progress)
        );

    private int StatusOf(QuestProgress progress) => IsDone(progress.Points) ? Completed : Running;

    private CompositeParam CurrentStage(QuestProgress progress)
    {
        // Points that just reach the end of a stage belong to the next one: with ends at 50 and
        // 120, 50 points show the second stage, from 50 to 120. After the last stage the index
        // stays there.
        var stage = plan.StageAt(progress.Points);
        return QuillmarMessages.Group(
            stage + 1,
            plan.StartOf(stage),
            progress.Points,
            plan.Stages[stage].Points,
            "",
            Nothing, // levels
            IdOf(progress, stage)
        );
    }

    /// <summary>Describes the completed stages, and whether their prizes were collected.</summary>
    private CompositeParam Stages(QuestProgress progress) =>
        new()
        {
            Params =
            [
                .. Enumerable
                    .Range(0, plan.Stages.Length)
                    .Where(stage => plan.Stages[stage].Points <= progress.Points)
                    .Select(stage =>
                        QuillmarMessages.Group(
                            IdOf(progress, stage),
                            stage + 1,
                            progress.Paid.Contains(stage) ? States.Awarded : States.Complete
                        )
                    ),
            ],
        };

    private CompositeParam Momentum(QuestProgress progress)
    {
        // Comes before progress.Momentum is read below, so that a lapsed momentum is shown as 0.
        var (factor, index) = MomentumOf(progress);
        // The last step has no follower, so reading the next factor there would go past the array.
        var isLast = index == plan.Momentum.Length - 1;
        return QuillmarMessages.Group(
            index + 1,
            index == 0 ? 0 : plan.Momentum[index - 1].Points,
            progress.Momentum,
            plan.Momentum[index].Points,
            progress.MomentumEnd.ToUnixTimeSeconds(),
            factor,
            isLast ? LastMomentum : plan.Momentum[index + 1].Factor
        );
    }

    /// <summary>
    /// The first stage of plan 7 has the id 701. Collect relies on the ids of a plan being
    /// consecutive.
    /// </summary>
    private static int IdOf(QuestProgress progress, int stage) => progress.Plan.Id * StageId + stage + 1;
}
