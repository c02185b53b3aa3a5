using Kestrune.Wire;
using Neighbour = Kestrune.LocalServer.Features.CraftingProgress.Neighbour;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The village: games bring spins of a machine. The machine brings tokens to build with, shields, and attacks and raids on
/// neighbours, who also attack and raid the player's village.
/// </summary>
public sealed partial class CraftingDesk(FeatureHost host, CraftingPlan plan, Random chance)
    : PlanDesk<CraftingProgress>(host, "crafting", plan.Days, shift: 5)
{
    public const string Spin = "CP";
    public const string Token = "CK";
    public const string Shield = "CS";

    private const int Refused = 3;
    private const string Look = "crafting";

    private readonly CraftingRules _rules = new(plan, chance);

    public CraftingDesk(FeatureHost host)
        : this(host, CraftingPlan.Load(), host.Chance) { }

    protected override int PlanType => 11;

    public override void Register(CommandTable commands)
    {
        AnswerPlan(commands, "J1", DescribePlan);
        AnswerTables(commands, "J2", (player, feed) => [Ok, DescribeTables(feed, BoostOf(player))]);
        Answer(commands, "J3", DescribeProgress);
        AnswerInVillage(commands, "J4", Build);
        AnswerInVillage(commands, "J5", Turn);
        Answer(
            commands,
            "J6",
            (_, progress) => Aim(progress, progress.Neighbours.Count > 0 ? _rules.FindTarget(progress) : null)
        );
        Answer(
            commands,
            "J7",
            (_, progress, request) =>
                Aim(progress, progress.Neighbours.Find(neighbour => neighbour.Person.Id == request.GetLong(0)))
        );
        Answer(commands, "J8", (goods, progress, request) => Attack(goods, progress, request.GetInt(0)));
        Answer(commands, "J9", Raid);
        Answer(commands, "JA", (goods, progress, request) => CollectTier(goods, progress, request.GetInt(0)));
        Answer(commands, "JB", CollectPlan);
        Answer(commands, "JD", (session, _) => session.Send("JD", Ok));
    }

    /// <summary>Gives the player spins after some turns of a game, or when the game is won before that.</summary>
    protected override void OnGame(GameNews news)
    {
        if (news is not (TurnPlayed or GameFinished { HasWon: true }))
            return;
        var (table, boost) = (plan.Games.Tables[FeedIn(news).At(news.Table) - 1], BoostIn(news));
        var (spins, balance) = Do(
            news.Player,
            (goods, progress) =>
            {
                Welcome(goods, progress);
                var won = IsDue(progress, news) ? _rules.SpinsOf(table) * boost : 0;
                goods.Give(new Good(Spin, won));
                return (won, goods.Count(Spin));
            }
        );
        if (spins > 0)
            Send(news.Player, "JN", Ok, news.Game, spins, balance);
    }

    /// <summary>
    /// What a plan owes the player at its end: the prize of a complete village, and the plan's prize if all villages are
    /// complete.
    /// </summary>
    protected override IEnumerable<Good> Settle(CraftingProgress last)
    {
        // The player's picture only matters when neighbours are drawn, which has happened already.
        const string avatar = "";
        return last.IsWelcomed
            ? [.. _rules.CollectTier(last, avatar) ?? [], .. _rules.CollectPlan(last, avatar) ?? []]
            : [];
    }

    /// <summary>Welcomes the player first, since a village without buildings would count as complete.</summary>
    protected override void Prepare(Belongings goods, CraftingProgress progress) => Welcome(goods, progress);

    private bool IsDue(CraftingProgress progress, GameNews news)
    {
        if (progress.Game != news.Game)
            (progress.Game, progress.GameTurns) = (news.Game, 0);
        if (progress.GameTurns >= plan.Games.Turns)
            return false;
        progress.GameTurns = news is GameFinished ? plan.Games.Turns : progress.GameTurns + 1;
        return progress.GameTurns == plan.Games.Turns;
    }

    private void Welcome(Belongings goods, CraftingProgress progress)
    {
        if (Welcome(goods, progress, plan.Welcome))
            _rules.Begin(progress, goods.Avatar);
    }

    /// <summary>
    /// Called when the player logs in, and when the client asks for the plan or the village. An attack or a raid that was left
    /// open is carried out, and then the visits of neighbours that are due.
    /// </summary>
    private void Arrive(Belongings goods, CraftingProgress progress)
    {
        Welcome(goods, progress);
        if (progress.Owed is { IsRaid: true })
            Raid(goods, progress);
        else if (progress.Owed is not null)
        {
            var target = _rules.FindTarget(progress);
            progress.Target = target.Person.Id;
            Attack(goods, progress, Array.FindIndex(target.Levels, level => level > 0));
        }
        _rules.Receive(goods, progress, Now, isHere: false);
    }

    /// <summary>Answers a request, and tells the player of a neighbour who comes to the village at this moment.</summary>
    /// <param name="act">Returns the answer to a request with the given number.</param>
    private void AnswerInVillage(
        CommandTable commands,
        string code,
        Func<Belongings, CraftingProgress, int, object[]> act
    ) =>
        Answer(
            commands,
            code,
            (session, request) =>
            {
                var (answer, visits) = Do(
                    session.PlayerId,
                    (goods, progress) =>
                    {
                        Welcome(goods, progress);
                        var answer = act(goods, progress, request.GetInt(0));
                        var visits = _rules.Receive(goods, progress, Now, isHere: true);
                        return (answer, visits.Select(visit => Describe(progress, visit)).ToArray());
                    }
                );
                session.Send(code, answer);
                foreach (var visit in visits)
                    session.Send("JM", Ok, visit);
            }
        );

    /// <summary>Builds or repairs one level of a building.</summary>
    private object[] Build(Belongings goods, CraftingProgress progress, int index)
    {
        if (
            index < 0
            || index >= progress.Buildings.Count
            || _rules.PriceOf(progress, index) is not (> 0 and var price)
            || !goods.Take(Token, price)
        )
            return [Refused];
        var balance = goods.Count(Token);
        goods.Give(_rules.Build(progress, index));
        return
        [
            Ok,
            _rules.IsComplete(progress) ? States.Complete : States.InProgress,
            index,
            Describe(progress, index),
            balance,
        ];
    }

    private object[] Turn(Belongings goods, CraftingProgress progress, int bet)
    {
        var slot = _rules.Spin();
        if (Turn(goods, progress, bet, slot) is not { } won)
            return [Refused];
        var good = plan.Prizes[slot].Good;
        return
        [
            Ok,
            goods.Count(Token),
            (int)goods.Count(Shield),
            goods.Count(Spin),
            Good.List([good, good, good]),
            Good.List([won])[0],
        ];
    }

    /// <summary>Turns the machine to a prize of the plan.</summary>
    /// <returns>What the turn has won; null when the player can't turn the machine for this stake now.</returns>
    private Good? Turn(Belongings goods, CraftingProgress progress, int bet, int slot)
    {
        if (!plan.Bets.Contains(bet) || progress.Owed != null || !goods.Take(Spin, bet))
            return null;
        var good = plan.Prizes[slot].Good;
        if (CraftingRules.IsAttack(good) || CraftingRules.IsRaid(good))
        {
            progress.Owed = new(CraftingRules.IsRaid(good), bet);
            return good;
        }
        var won = good with { Quantity = good.Quantity * bet };
        if (good.Code == Shield)
            return good with { Quantity = _rules.GiveShields(goods, (int)won.Quantity) };
        goods.Give(won);
        return won;
    }

    private object[] Aim(CraftingProgress progress, Neighbour? neighbour)
    {
        if (progress.Owed is not { IsRaid: false } || neighbour == null || neighbour.Levels.All(level => level == 0))
            return [Refused];
        progress.Target = neighbour.Person.Id;
        return
        [
            Ok,
            0L, // id in another network
            neighbour.Person.Id,
            neighbour.Person.Name,
            neighbour.Person.Avatar,
            QuillmarMessages.Group(plan.Villages[neighbour.Village].Skin),
            neighbour.Levels.Select(level =>
                QuillmarMessages.Group(
                    level == plan.Top ? States.Complete : States.InProgress,
                    level,
                    level,
                    plan.Top,
                    0,
                    new CompositeParam(),
                    new CompositeParam()
                )
            ),
            Others(hasCome: true),
            Others(hasCome: false),
        ];

        IEnumerable<Param> Others(bool hasCome) =>
            progress.Neighbours.Where(other => other.HasCome == hasCome).Select(Describe);
    }

    private object[] Attack(Belongings goods, CraftingProgress progress, int building)
    {
        if (
            progress.Owed is not { IsRaid: false } turn
            || progress.Neighbours.Find(neighbour => neighbour.Person.Id == progress.Target) is not { } target
            || building < 0
            || building >= target.Levels.Length
            || target.Levels[building] == 0
        )
            return [Refused];
        var (tokens, wasShielded) = _rules.Attack(target, building);
        (progress.Owed, progress.Target) = (null, 0);
        var won = new Good(Token, tokens * turn.Bet);
        goods.Give(won);
        return [Ok, goods.Count(Token), Good.List([new(Token, tokens)]), Good.List([won]), wasShielded ? 1 : 0];
    }

    private object[] Raid(Belongings goods, CraftingProgress progress)
    {
        if (progress.Owed is not { IsRaid: true } turn)
            return [Refused];
        progress.Owed = null;
        var victim = _rules.FindTarget(progress).Person;
        var size = _rules.Raid();
        var won = new Good(Token, plan.Raid[size].Tokens, size);
        var multiplied = won with { Quantity = won.Quantity * turn.Bet };
        goods.Give(multiplied);
        return
        [
            Ok,
            0L, // id in another network
            victim.Name,
            victim.Avatar,
            goods.Count(Token),
            Good.List([won]),
            Good.List([multiplied]),
            // The greatest prize comes first. The others follow, so that the player knows what each treasure brings.
            Good.List([.. plan.Raid.Select((loot, i) => new Good(Token, loot.Tokens * turn.Bet, i)).Reverse()]),
        ];
    }

    private object[] CollectTier(Belongings goods, CraftingProgress progress, int tier) =>
        tier == progress.Village + 1 && _rules.CollectTier(progress, goods.Avatar) is { } prize
            ? Pay(goods, prize, progress.IsWon ? States.Complete : States.InProgress)
            : [Refused];

    private object[] CollectPlan(Belongings goods, CraftingProgress progress) =>
        _rules.CollectPlan(progress, goods.Avatar) is { } prize ? Pay(goods, prize, States.Awarded) : [Refused];

    private static object[] Pay(Belongings goods, Good[] prize, string state)
    {
        goods.Give(prize);
        return [Ok, state, goods.List(prize)];
    }
}
