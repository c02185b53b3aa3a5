/*
 * Answers clients' league requests, counts finished games and tells the lobby what has changed.
 * Nearly all of it runs through Do, which loads a player's progress, lets the rules advance it to
 * the player's present time, hands it to a function with the season and that time, and stores it
 * again. Those functions change the progress and return the values of a reply; messages are sent
 * after Do has returned, from what it gave back. Standings and payable prizes come from
 * LeaguesRules, while leagues, lines and prizes come from the plan.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>Leagues: games bring points, and at the end of each cycle the best of a group rise and the last ones fall.</summary>
public sealed partial class LeaguesDesk(FeatureHost host, LeaguesPlan plan) : FeatureDesk(host, "Leagues")
{
    /// <summary>
    /// Progress is read, written and purged under this key. With another value, players' stored
    /// progress would no longer be found and they would start anew.
    /// </summary>
    private const string Kind = "leagues";
    private const string Looks = "leagues";

    private readonly LeaguesRules _rules = new(plan, host.Day, host.Chance);

    public LeaguesDesk(FeatureHost host)
        : this(host, LeaguesPlan.Load()) { }

    public override void Register(CommandTable commands)
    {
        Answer(
            commands,
            "IA",
            (player, _) =>
            {
                // Comes first and outside the Do below, so the plan is described from the progress
                // as this payment leaves it.
                PayNow(player);
                return Do(player, DescribePlan);
            }
        );
        // Even the season's id is read through Do, so asking for the tables also advances and
        // stores the player's progress.
        AnswerTables(
            commands,
            "IB",
            (player, feed) => [Ok, Do(player, (_, at) => at.Season.Id), plan.Tables.Describe(feed)]
        );
        Answer(commands, "IC", (player, _) => Do(player, DescribeProgress));
        Answer(commands, "ID", (player, _) => Do(player, (_, at) => DescribeResult(at)));
        Answer(commands, "IE", CollectPrize);
        Answer(commands, "IF", CollectMilestone);
    }

    /// <summary>Brings a player's season up to date, lets a function change it, and stores it, all in one transaction.</summary>
    public T Do<T>(long player, Func<Belongings, Moment, T> change) =>
        Store.Do(work =>
        {
            var account = Accounts.Read(work, player);
            // A player without stored progress starts in the season that the clock gives.
            var progress = work.Read<LeaguesProgress>(Kind, player) ?? new() { Season = _rules.SeasonAt(Now).Id };
            // Refreshed on every call, before the rules run, because JackpotOf offers the first of
            // the plan's dice that isn't in this list. With dice 5, 7 and 9 in the plan and 5
            // owned, it offers 7; once all are owned, it offers 5 again.
            progress.OwnDice = [.. plan.Dice.Where(dice => Skins.HasDice(work, player, dice))];
            // Everything below must use this time and not the clock, or the SkipToEnd cheat, which
            // works by raising Ahead, would have no effect there.
            var now = Now + progress.Ahead;
            (progress, var season) = _rules.Advance(progress, now, account);
            // Built after Advance, since the progress that Advance returns may have another group.
            // The group's measure goes before the account's.
            var goods = new Belongings(work, player) { Measure = progress.Group?.Measure ?? account.PrizeMeasure };
            var result = change(goods, new(progress, season, now));
            // Reached whatever the function returns, so a refusal such as NoPlan still stores the
            // advanced season. If the function throws, nothing is written here.
            work.Write(Kind, player, progress);
            return result;
        });

    /// <summary>
    /// While the feature isn't open to the player, the goods stay owed.
    /// </summary>
    public override void PayOwed(Transaction work, long player)
    {
        if (IsOpenTo(work, player))
            Do(
                player,
                (goods, at) =>
                {
                    EndedPlans.Pay(goods, Name, at.Progress.Owed);
                    // Emptied after the payment and in the same Do, so the next call finds nothing
                    // left to pay.
                    at.Progress.Owed.Clear();
                    return true;
                }
            );
    }

    /// <summary>Sends the plan, the latest result if the player hasn't been told of it, and news for the lobby.</summary>
    protected override void SendPlan(Session session)
    {
        session.Send("IA", Do(session.PlayerId, DescribePlan));
        // Null means that the result has been told before, and then nothing is sent.
        // DescribeResult sets IsToldResult within this same Do, so the next call doesn't repeat
        // the result.
        if (Do(session.PlayerId, (_, at) => at.Progress.IsToldResult ? null : DescribeResult(at)) is { } result)
            session.Send("ID", result);
        Notify(session.PlayerId);
    }

    protected override void OnGame(GameNews news)
    {
        if (news is not GameFinished game)
            return;
        var (points, hasMilestone) = Do(
            game.Player,
            (_, at) =>
            {
                // Must be read before Count adds the points. With milestones at 100 and 250, going
                // from 90 to 110 raises the number reached from 0 to 1, which reports a milestone.
                var before = Reached(at.Progress);
                var points = _rules.Count(at.Progress, game.HasWon, plan.Tables.At(game.Table, FeedIn(game)), at.Now);
                return (points, Reached(at.Progress) > before);
            }
        );
        if (points == 0)
            return;
        Send(game.Player, "IG", Ok, game.Game, points, hasMilestone);
        Notify(game.Player);
    }

    /// <summary>
    /// Counts milestones by points alone, whether or not they have been collected.
    /// </summary>
    private int Reached(LeaguesProgress progress) =>
        plan.Milestones.Count(milestone => progress.Points >= milestone.Points);

    private object[] DescribePlan(Belongings goods, Moment at)
    {
        var (progress, season, now) = at;
        var cycle = season.CycleAt(now);
        // These are never both true: after the season's end CycleAt stays at the last cycle, whose
        // start has passed. So a running cycle, a pause and the time after the season each have
        // their own countdown below, and the others are 0.
        var (isOver, isPause) = (season.IsOverAt(now), season.IsPauseAt(now));
        return
        [
            Ok,
            season.Id,
            isOver ? 0 : Left(season.End),
            progress.League,
            goods.List(plan.JackpotOf(progress)),
            Skin(Looks),
            _rules.HasPrizes(progress),
            isOver || isPause ? 0 : Left(season.EndOf(cycle)),
            isPause ? Left(season.StartOf(cycle)) : 0,
            (long)(isOver ? Left(season.GraceEnd) : 0),
            QuillmarMessages.Group(plan.PromotionLineOf(progress.League, cycle), plan.DemotionLine),
            plan.Cycles,
            plan.Top,
            progress.IsKnown,
        ];

        // A second is added: a client that asks again when its time is up must find the cycle over.
        int Left(DateTimeOffset end) => (int)(end - now).TotalSeconds + 1;
    }

    /// <summary>Describes the present standings. Clients animate the player's points from those seen in the lounge before.</summary>
    private object[] DescribeProgress(Belongings goods, Moment at)
    {
        var (progress, season, now) = at;
        var standings = _rules.Rank(progress, season, now);
        // Kept before it is overwritten below, as the reply needs the points seen the time before.
        var seen = progress.Seen;
        // DescribeResult sets this flag. The next request for the standings then uses it up and
        // leaves Seen and IsKnown alone, so it doesn't pass for a visit to the lounge.
        if (progress.IsAskedByLobby)
            progress.IsAskedByLobby = false;
        else
            (progress.Seen, progress.IsKnown) = (progress.Points, true);
        return
        [
            Ok,
            StateOf(at, season.CycleAt(now)),
            season.CycleAt(now),
            progress.League,
            Enumerable.Range(0, plan.Cycles).Select(cycle => DescribeCycle(goods, at, cycle)).ToArray(),
            plan.Milestones.Select((_, index) => DescribeMilestone(goods, progress, index)).ToArray(),
            LeaguesRules.PlaceOf(standings),
            standings.Select((standing, index) => Describe(goods, progress, standing, index + 1)).ToArray(),
            seen,
        ];
    }

    /// <summary>
    /// A milestone is known by its index in the plan, which is also what PaidMilestones stores.
    /// Reordering the milestones would make players' stored payments point at others.
    /// </summary>
    private CompositeParam DescribeMilestone(Belongings goods, LeaguesProgress progress, int index) =>
        QuillmarMessages.Group(
            plan.Milestones[index].Points,
            goods.List(plan.Milestones[index].Goods),
            progress.PaidMilestones.Contains(index) ? States.Awarded
                : _rules.CanBePaid(progress, index) ? States.Complete
                : States.InProgress
        );

    private static CompositeParam DescribeCycle(Belongings goods, Moment at, int cycle)
    {
        // Without a result the cycle is described as unpaid, with no prize, place 0 and the
        // outcome Stay.
        var result = at.Progress.Results.Find(result => result.Cycle == cycle);
        return QuillmarMessages.Group(
            cycle,
            result?.IsPaid ?? false,
            goods.List(result?.Prize ?? []),
            StateOf(at, cycle) is "M" ? 0 : LeaguesRules.LeagueOf(at.Progress, cycle),
            result?.Place ?? 0,
            StateOf(at, cycle),
            (int)(result?.Outcome ?? LeagueOutcome.Stay)
        );
    }

    /// <summary>
    /// A stored result decides the state; the calendar counts only without one. In the pause after
    /// cycle 0, CycleAt already gives 1, so without results cycle 0 is "M", cycle 1 is "D" and
    /// later ones are locked.
    /// </summary>
    private static string StateOf(Moment at, int cycle)
    {
        var current = at.Season.CycleAt(at.Now);
        if (at.Progress.Results.Find(result => result.Cycle == cycle) is { } result)
            return result.IsPaid ? States.Awarded
                : result.CanBePaid ? States.Complete
                : "P";
        return cycle > current ? States.Locked
            : cycle < current || at.Season.IsOverAt(at.Now) ? "M"
            : at.Season.IsPauseAt(at.Now) ? "D"
            : States.InProgress;
    }

    private CompositeParam Describe(Belongings goods, LeaguesProgress progress, LeagueStanding standing, int place)
    {
        var group = progress.Group;
        // The group's own cycle sets the league and the outcome, since the group can belong to
        // another cycle than the present one. Without a group there is nothing to win or lose: the
        // outcome is Stay and the prize empty.
        var league = group == null ? progress.League : LeaguesRules.LeagueOf(progress, group.Cycle);
        var outcome = group == null ? LeagueOutcome.Stay : plan.OutcomeOf(place, league, group.Cycle);
        // After the last cycle nobody rises: the next season begins lower for all, only less so for the best.
        if (outcome == LeagueOutcome.Promote && group?.Cycle == plan.Cycles - 1)
            outcome = LeagueOutcome.Stay;
        // A rival's points count from the group's Start, so Start is added to make them comparable
        // with the player's season total: with a Start of 120, a rival's 45 points show as 165.
        // This relies on there being no rivals in the standings when there is no group.
        return QuillmarMessages.Group(
            place,
            standing.Rival?.Person.Name ?? goods.Nickname,
            new[] { "", standing.Rival?.Person.Avatar ?? goods.Avatar },
            standing.IsPlayer ? progress.Points : group!.Start + standing.Points,
            goods.List(group == null ? [] : plan.PrizeOf(place)),
            (int)outcome
        );
    }

    /// <summary>Describes the player's latest result, if it is worth telling.</summary>
    private object[] DescribeResult(Moment at)
    {
        var progress = at.Progress;
        if (progress.Results.LastOrDefault() is not { IsNews: true } result)
            return [NoPlan];
        (progress.IsToldResult, progress.IsAskedByLobby) = (true, true);
        return
        [
            Ok,
            plan.After(result.League, result.Outcome),
            result.Place,
            (int)result.Outcome,
            result.Cycle == plan.Cycles - 1,
            result.League,
            result.Prize.Length > 0,
        ];
    }

    /// <summary>Pays the prize of a cycle once.</summary>
    private object[] CollectPrize(long player, MMessage request)
    {
        var cycle = request.GetInt(0);
        return Do<object[]>(
            player,
            (goods, at) =>
            {
                // Turns away both a cycle without a result and a result that can't be paid.
                if (at.Progress.Results.Find(result => result.Cycle == cycle) is not { CanBePaid: true } result)
                    return [NoPlan];
                // Set before the reply is built, so that HasPrizes in DescribePaid judges the
                // state after the payment.
                result.IsPaid = true;
                goods.Give(_rules.PrizeOf(at.Progress, result));
                return [.. DescribePaid(goods, at, result.Prize), cycle];
            }
        );
    }

    private object[] CollectMilestone(long player, MMessage request)
    {
        var index = request.GetInt(0);
        return Do(
            player,
            (goods, at) =>
            {
                // The index comes from the client and is used on the plan's milestones only after
                // this check.
                if (!_rules.CanBePaid(at.Progress, index))
                    return [NoPlan];
                at.Progress.PaidMilestones.Add(index);
                goods.Give(plan.Milestones[index].Goods);
                return DescribePaid(goods, at, plan.Milestones[index].Goods);
            }
        );
    }

    /// <summary>
    /// Call it after the goods are given and the payment is noted, because it reads the coins and
    /// the remaining prizes as they are now.
    /// </summary>
    private object[] DescribePaid(Belongings goods, Moment at, Good[] paid) =>
        [Ok, goods.Count(Good.Coins), goods.List(paid), _rules.HasPrizes(at.Progress)];

    /// <summary>
    /// Tells the lobby which of the <see cref="LeagueNotices"/> have become true for the player since the last time. When some have
    /// only ended, it is told of those that still hold, so that it forgets the others.
    /// </summary>
    private void Notify(long player)
    {
        var (season, hasChanged, news) = Do(
            player,
            (_, at) =>
            {
                var known = at.Progress.Notices;
                var present = at.Progress.Notices = NoticesOf(at);
                // If LastDay was known and PromotionZone joins it, only PromotionZone is reported.
                // If PromotionZone ends and LastDay stays, nothing is added, so LastDay is sent
                // alone and the client sees the other as false.
                var added = present & ~known;
                return (at.Season.Id, present != known, added == LeagueNotices.None ? present : added);
            }
        );
        if (hasChanged)
            Send(
                player,
                "IH",
                Ok,
                season,
                news.HasFlag(LeagueNotices.PromotionZone),
                news.HasFlag(LeagueNotices.LastDay),
                news.HasFlag(LeagueNotices.LastCycle)
            );
    }

    private LeagueNotices NoticesOf(Moment at)
    {
        var (progress, season, now) = at;
        // Clearing the notices here lets Notify report their end, and lets the same ones count as
        // new in a later cycle.
        if (season.IsOverAt(now) || season.IsPauseAt(now))
            return LeagueNotices.None;
        var cycle = season.CycleAt(now);
        // A player who hasn't played in this cycle has no place to lose.
        if (progress.Group is not { Points: > 0 } group || group.Cycle != cycle)
            return LeagueNotices.None;
        var place = LeaguesRules.PlaceOf(_rules.Rank(progress, season, now));
        // The line is 0 in the highest league and in the last cycle, and places count from 1, so
        // PromotionZone can't be set there. LastDay is measured to the end of the cycle, not of
        // the season, and shrinks with a shortened day.
        return (place <= plan.PromotionLineOf(progress.League, cycle) ? LeagueNotices.PromotionZone : 0)
            | (season.EndOf(cycle) - now < season.Day ? LeagueNotices.LastDay : 0)
            | (cycle == plan.Cycles - 1 ? LeagueNotices.LastCycle : 0);
    }

    /// <summary>A player's progress in the leagues, and the season and time that hold for the player.</summary>
    /// <param name="Now">The player's time, which a cheat can put ahead of the clock.</param>
    public sealed record Moment(LeaguesProgress Progress, LeagueSeason Season, DateTimeOffset Now);
}
