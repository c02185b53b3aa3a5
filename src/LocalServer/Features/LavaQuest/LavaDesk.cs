using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The lava quest: a group sets out over stones that sink. Each won game is a jump. A lost one ends the quest for a player who
/// doesn't buy a revival, and all who reach the island share a prize.
/// </summary>
public sealed partial class LavaDesk(FeatureHost host, LavaPlan plan)
    : PlanDesk<LavaProgress>(host, "LavaQuest", plan.Days, shift: 1)
{
    private const int Refused = 3;
    private const string Looks = "lava";

    private readonly LavaRules _rules = new(plan, host.Chance);

    public LavaDesk(FeatureHost host)
        : this(host, LavaPlan.Load()) { }

    public override void Register(CommandTable commands)
    {
        AnswerPlan(commands, "QA", Describe);
        AnswerTables(commands, "QD", DescribeTables);
        Answer(commands, "QE", Look);
        Answer(commands, "QF", Join);
        Answer(commands, "QG", Collect);
        Answer(commands, "QH", Revive);
        Answer(commands, "QI", (_, progress) => LeaveLava(progress));
    }

    /// <summary>
    /// Sends the plan. A player who has lost a game may have missed its end: a message about game 0 makes the client offer the
    /// revival again.
    /// </summary>
    protected override void SendPlan(Session session)
    {
        base.SendPlan(session);
        var lost = Do(
            session.PlayerId,
            (_, progress) => progress.Lost == null ? null : DescribeGame(progress, game: 0)
        );
        if (lost != null)
            session.Send("QJ", lost);
    }

    protected override void OnGame(GameNews news)
    {
        switch (news)
        {
            case GameJoined:
                Begin(news);
                break;
            case GameFinished game when !game.HasWon || !game.IsHollow:
                Do(news.Player, (_, progress) => _rules.Count(progress, news.Game, game.HasWon));
                break;
        }
    }

    /// <summary>True, since games that were given up early count as lost: nobody avoids the lava by giving up.</summary>
    protected override bool HearsOfHollowGames => true;

    /// <summary>Keeps a quest whose prize was won and not collected, even if its plan has ended.</summary>
    protected override LavaProgress? Renew(LavaProgress last) =>
        last is { HasArrived: true, IsPaid: false } ? last : null;

    /// <summary>
    /// Tells a player who sits down, or comes back to a game, how far the quest has come. A player who has lost a game and bought
    /// no revival falls now, and is told that instead.
    /// </summary>
    private void Begin(GameNews news)
    {
        var told = Do<(string Code, object[] Values)?>(
            news.Player,
            (goods, progress) =>
                progress.Lost != news.Game && LavaRules.Fall(progress) ? ("QA", Describe(goods, progress))
                : progress.IsUnderWay ? ("QJ", DescribeGame(progress, news.Game))
                : null
        );
        if (told is var (code, values))
            Send(news.Player, code, values);
    }

    private object[] Describe(Belongings goods, LavaProgress progress) =>
        [
            Ok,
            progress.Plan.Id,
            SecondsUntil(progress.Plan.End),
            progress.State,
            plan.ReviveAt(progress.Stage),
            goods.List(plan.Prize),
            Skin(Looks),
        ];

    private object[] DescribeGame(LavaProgress progress, long game) =>
        [Ok, game, plan.ReviveAt(progress.Stage), progress.Stage, plan.Stages];

    private object[] DescribeTables(long player, Feed feed) =>
        Do(player, (_, progress) => progress.IsUnderWay) ? [Ok, Plan.Id, plan.Tables.Describe(feed)] : [NoPlan];

    /// <summary>
    /// Returns what has happened in the quest since the player last looked. A player who has lost a game and bought no revival
    /// falls now. The client is told of the fall until it has shown it.
    /// </summary>
    private object[] Look(Belongings goods, LavaProgress progress)
    {
        if (progress.Group == null)
            return [NoPlan];
        LavaRules.Fall(progress);
        var (left, fallen) = _rules.GroupOf(progress);
        object[] seen =
        [
            Ok,
            progress.State,
            progress.Seen,
            progress.Stage,
            goods.List(plan.Prize),
            plan.Rivals + 1,
            plan.Stages,
            goods.List(progress.HasArrived ? _rules.ShareOf(progress) : []),
            Describe(left),
            Describe(fallen),
        ];
        progress.Seen = progress.Stage;
        return seen;
    }

    private object[] Join(Belongings goods, LavaProgress progress)
    {
        if (progress.HasFallen)
            Forget(progress);
        if (progress.Group != null)
            return [Refused];
        _rules.Join(progress, goods.Avatar);
        return [Ok, progress.State, plan.Stages, goods.List(plan.Prize), plan.ReviveAt(0), Describe(progress.Group!)];
    }

    /// <summary>Pays the player's share of the prize once.</summary>
    private object[] Collect(Belongings goods, LavaProgress progress)
    {
        if (!progress.HasArrived || progress.IsPaid)
            return [NoPlan];
        var share = _rules.ShareOf(progress);
        goods.Give(share);
        // After a prize from an earlier plan, the player can still take part in this one.
        if (progress.SetOutIn == progress.Plan.Id)
            progress.IsPaid = true;
        else
            Forget(progress);
        return [Ok, goods.Count(Good.Coins), goods.List(share)];
    }

    /// <summary>
    /// Lets the player go on after a lost game, for gems. It costs nothing to ask again when the reply was lost.
    /// </summary>
    private object[] Revive(Belongings goods, LavaProgress progress)
    {
        if (progress.IsUnderWay)
            return [Ok, goods.Count(Good.Gems)];
        if (progress.Lost == null)
            return [NoPlan];
        if (!goods.Take(Good.Gems, plan.ReviveAt(progress.Stage)))
            return [Refused];
        progress.Lost = null;
        return [Ok, goods.Count(Good.Gems)];
    }

    private static object[] LeaveLava(LavaProgress progress)
    {
        if (progress.HasFallen)
            Forget(progress);
        return [Ok];
    }

    private static void Forget(LavaProgress progress)
    {
        (progress.Group, progress.Lost) = (null, null);
        (progress.Stage, progress.Seen) = (0, 0);
        progress.HasFallen = progress.HasArrived = progress.IsPaid = false;
    }

    private static IEnumerable<Param> Describe(List<Rival> rivals) =>
        rivals.Select(rival => QuillmarMessages.Group("", rival.Avatar));
}
