/*
 * Turns what happens in games into keys for the player's passes, answers requests about these
 * passes, and sells their premium sides as packages. OnGame leads to Reward during a game and to
 * Finish at its end. Both store keys through Do, which reads the progress, adds keys from adverts,
 * applies the change and writes the result in one unit of work; Read alone stores nothing. Rewards
 * left from an ended plan wait in Owed, and SendPlan shows the pass as ended until PayArrears has
 * paid them. SendPlan then also starts the boosters that PayArrears has put aside.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The battle passes: games bring keys, which lead from stage to stage. Each stage has a free reward, and another one for players
/// who have bought the pass, even if they buy it later.
/// </summary>
public sealed partial class BattlepassDesk(FeatureHost host, PassPlan plan) : FeatureDesk(host, "battlepass")
{
    /// <summary>
    /// The type of the pass that gets keys while a game is still running. The plan must contain a
    /// pass of this type, since its lookups here don't expect null.
    /// </summary>
    private const int Main = 14;
    /// <summary>
    /// Claim's answer when the pass exists but pays nothing: it isn't open to the player, or the
    /// stage has no reward to claim. An unknown type of pass gets NoPlan instead.
    /// </summary>
    private const int Refused = 3;

    /// <summary>The price that clients strike through: none, since nobody has ever paid more than the present one.</summary>
    private const int NoOldPrice = 0;

    public BattlepassDesk(FeatureHost host)
        : this(host, PassPlan.Load()) { }

    /// <summary>The premium sides of all passes, as packages for sale.</summary>
    public override IEnumerable<Package> Packages =>
        plan.Passes.Select(pass => new Package(
            pass.Package,
            pass.Price,
            pass.Bonus.ToDictionary(good => good.Key, good => good.Quantity)
        )
        {
            IsFor = sale =>
                IsOpenTo(sale.Work, sale.Player, pass) && !Read(sale.Work, sale.Player, pass, sale.Plan).IsPremium,
            Plan = sale => Change(sale.Work, sale.Player, pass, _ => { }, sale.Plan).Plan,
            OnGiven = (sale, bought) =>
                Change(
                    sale.Work,
                    sale.Player,
                    pass,
                    progress => (progress.IsPremium, progress.BoughtMeasure) = (true, Account.PrizesBy(bought.Measure)),
                    sale.Plan
                ),
        });

    protected override int PlanType => Main;

    /// <summary>True, since hits have brought keys in a game that was then given up too early.</summary>
    protected override bool HearsOfHollowGames => true;

    public override void Register(CommandTable commands)
    {
        AnswerForPass(commands, "F1", (session, pass) => SendPlan(session.PlayerId, pass));
        Answer(commands, "F2", (session, _) => SendLastGame(session.PlayerId, Find(Main)!));
        AnswerTables(
            commands,
            "F3",
            (player, feed) => [Ok, PlanOf(Find(Main)!).Id, plan.Rewards.Describe(feed, BoostOf(player))]
        );
        AnswerForPass(commands, "F4", SendProgress);
        Answer(commands, "F5", Claim);
        Answer(commands, "F6", (session, _) => PayArrears(session));
        AnswerForPass(commands, "F8", SendOffer);
    }

    protected override void SendPlan(Session session)
    {
        foreach (var pass in plan.Passes)
            if (Store.Do(work => IsOpenTo(work, session.PlayerId, pass)))
                SendPlan(session.PlayerId, pass);
    }

    /// <summary>
    /// Until a game ends, its keys go to the main pass alone; the end brings keys to all passes
    /// that are open to the player. A turn without hits sends nothing. Two hits at a rate of 3 with
    /// a boost of 2 bring 12 keys.
    /// </summary>
    protected override void OnGame(GameNews news)
    {
        // Joining brings no keys, but the client still gets the state of the bar, and keys from
        // adverts are added on the way.
        if (news is GameJoined)
            Reward(news, keys: 0);
        else if (news is TurnPlayed turn && turn.Steps.Count(step => step.Hit) is > 0 and var hits)
            Reward(news, hits * plan.Rewards.At(news.Table, FeedIn(news)) * BoostIn(news));
        else if (news is GameFinished game)
            foreach (var pass in plan.Passes)
                Finish(game, pass);
    }

    /// <summary>Gives the player keys for the main pass during a game, and tells the client.</summary>
    private void Reward(GameNews news, int keys)
    {
        var pass = Find(Main)!;
        // The message is built from the progress that Do returns, so it shows the right bar even
        // when these keys have led to another stage.
        var progress = Do(news.Player, pass, progress => Count(progress, pass, news, keys));
        Send(news.Player, pass, progress, plan.Rewards.Award(Main, news, keys));
    }

    /// <summary>Tells the player how many keys their last game has brought.</summary>
    private void SendLastGame(long player, PassPlan.Pass pass)
    {
        // This only looks: keys from adverts stay where they are, and a change to the next plan
        // isn't stored yet.
        var progress = Store.Do(work => Read(work, player, pass));
        Send(player, pass, progress, new(Main, progress.Game));
    }

    private void Send(long player, PassPlan.Pass pass, PassProgress progress, GameAward award) =>
        Send(player, "F2", award with { Bar = pass.KeysAt(progress.Stage), Total = progress.Keys }, progress.InGame);

    /// <summary>Gives the player the keys for a finished game in one pass, and tells how far they have led.</summary>
    private void Finish(GameFinished game, PassPlan.Pass pass)
    {
        if (!Store.Do(work => IsOpenTo(work, game.Player, pass)))
            return;
        // A hollow game brings 0 keys but is still counted and reported. The boost applies to the
        // main pass alone: if a win is worth 10 keys and the boost is 2, the main pass gets 20 and
        // another pass 10.
        var keys = game.IsHollow ? 0 : (game.HasWon ? plan.Win : plan.Loss) * (pass.Type == Main ? BoostIn(game) : 1);
        var progress = Do(game.Player, pass, progress => Count(progress, pass, game, keys));
        Send(
            game.Player,
            "F7",
            Ok,
            progress.CountWaiting(),
            progress.Keys,
            pass.KeysAt(progress.Stage),
            progress.InGame,
            pass.Type,
            progress.Stage
        );
    }

    /// <summary>
    /// Books the keys twice: for the game, whose sum clients are shown, and for the pass, where
    /// they lead to stages. Keys from adverts skip the first step, since Change gives them to Add
    /// directly, so they don't appear as won in a game.
    /// </summary>
    private static void Count(PassProgress progress, PassPlan.Pass pass, GameNews news, int keys)
    {
        progress.Count(news.Game, keys);
        progress.Add(pass, keys);
    }

    /// <summary>Sends a pass to the player. It is shown as ended until the rewards of earlier plans are paid.</summary>
    private void SendPlan(long player, PassPlan.Pass pass)
    {
        // PayArrears stores boosters with Set, which doesn't start them. Taking the stored seconds
        // out and giving them back as a good does: 600 stored seconds become a booster of 600
        // seconds that begins now.
        Store.Do(work =>
        {
            var goods = new Belongings(work, player);
            var seconds = goods.Count(Good.Booster, pass.Type);
            if (seconds > 0 && goods.Take(Good.Booster, seconds, pass.Type))
                goods.Give(new Good(Good.Booster, seconds, pass.Type));
        });
        // The empty change still has effects: Do replaces an ended plan, adds keys from adverts
        // and stores both, so that the message matches what later requests find.
        var (now, progress) = (PlanOf(pass), Do(player, pass, _ => { }));
        var left = (int)SecondsUntil(now.End);
        // Decides which of two numbers carries the remaining time. With 3600 seconds left, the
        // client gets 3600 and 0, but 0 and 3600 while something is owed.
        var hasEnded = !progress.Owed.IsNothing;
        var product = ProductOf(pass, player);
        Send(
            player,
            "F1",
            Ok,
            now.Id,
            pass.Type,
            hasEnded ? 0 : left,
            hasEnded ? left : 0,
            progress.CountWaiting(),
            progress.Keys,
            pass.KeysAt(progress.Stage),
            (double)pass.Price,
            NoOldPrice,
            product.ExternalId,
            product.Id,
            "",
            Skin(Name)
        );
    }

    private void SendProgress(Session session, PassPlan.Pass pass)
    {
        var seen = new PassProgress.Sight(0, 0, 0);
        var progress = Do(
            session.PlayerId,
            pass,
            progress =>
            {
                // The old sight has to be kept before it is overwritten, because the answer holds
                // both states: what the player saw last and what is true now. A second request
                // without new keys finds them equal.
                seen = progress.Seen;
                progress.Seen = new(progress.Stage, progress.Keys, progress.Fills);
            }
        );
        var player = Store.Do(work => Accounts.Read(work, session.PlayerId));
        // Before a purchase, premium prizes and the vault are shown at the player's present
        // measure; afterwards at the one that the purchase has fixed.
        var measure = progress.IsPremium ? progress.BoughtMeasure : player.PrizeMeasure;
        // The flag after the seen stage and keys is true once, when a pass with a vault has
        // reached its last stage since the player's last look. With 30 stages, that is a step from
        // 29 seen to 30 now; the next request has 30 for both.
        session.Send(
            "F4",
            Ok,
            States.InProgress,
            Describe(isPremium: false, pass.Stages.Select(stage => stage.Free.For(progress.Measure))),
            Describe(isPremium: true, pass.Stages.Select(stage => stage.Premium.For(measure))),
            progress.Stage,
            progress.Keys,
            pass.KeysAt(progress.Stage),
            progress.IsPremium,
            Good.List([new(Good.PassKey, 1, pass.Type)]),
            pass.Vault != null,
            Good.CoinsOf(progress.Vault, measure),
            Good.CoinsOf(pass.Vault?.Full ?? 0, measure),
            Good.List(pass.Vault is { } vault ? [new(Good.Coins, Good.CoinsOf(vault.Coins, measure))] : []),
            "",
            seen.Stage,
            seen.Keys,
            seen.Stage < pass.Stages.Length && progress.Stage == pass.Stages.Length && pass.Vault != null,
            progress.Fills,
            seen.Fills,
            pass.KeysAt(seen.Stage),
            pass.Type
        );

        // A prize's place in the sequence is its stage number, the same that Claim gets from the
        // client, so the stages must not be filtered or sorted on the way here.
        IEnumerable<Param> Describe(bool isPremium, IEnumerable<Good> prizes) =>
            prizes.Select(
                (prize, stage) =>
                    QuillmarMessages.Group(
                        progress.StateOf(stage, isPremium),
                        Good.List([prize.UsableAt(player.Level)])
                    )
            );
    }

    private object[] Claim(long player, MMessage request)
    {
        var (stage, isPremium) = (request.GetInt(1), request.GetBool(2));
        if (Find(request.GetInt(0)) is not { } pass)
            return [NoPlan];
        // Marking the reward as claimed and giving it belong to the same unit of work, so that
        // neither is stored without the other.
        var (prize, coins) = Store.Do(work =>
        {
            if (!IsOpenTo(work, player, pass))
                return (null, 0);
            var goods = new Belongings(work, player);
            Good? prize = null;
            Change(work, player, pass, progress => prize = TakePrize(pass, progress, stage, isPremium));
            prize = prize is null ? null : goods.AsGiven(prize);
            goods.Give(prize is null ? [] : [prize]);
            // Counted after the giving, so that the client's new balance includes the reward.
            return (prize, goods.Count(Good.Coins));
        });
        return prize is null
            ? [Refused]
            : [Ok, PlanOf(pass).Id, stage, isPremium, coins, Good.List([prize]), pass.Type];
    }

    /// <summary>Marks a stage's reward as claimed and returns it; null when there is nothing to claim.</summary>
    private static Good? TakePrize(PassPlan.Pass pass, PassProgress progress, int stage, bool isPremium)
    {
        // Negative stages are turned away here; for the upper end, the indexing below relies on
        // StateOf reporting Complete for existing stages alone.
        if (stage < 0 || progress.StateOf(stage, isPremium) != States.Complete)
            return null;
        (isPremium ? progress.Premium : progress.Free).Add(stage);
        return isPremium
            ? pass.Stages[stage].Premium.For(progress.BoughtMeasure)
            : pass.Stages[stage].Free.For(progress.Measure);
    }

    /// <summary>Pays unclaimed rewards of earlier plans, and a full vault, which can then fill again.</summary>
    private void PayArrears(Session session)
    {
        var (free, premium, vault, coins) = Store.Do(work =>
        {
            var goods = new Belongings(work, session.PlayerId);
            var (free, premium, vault) = (new List<Good>(), new List<Good>(), 0L);
            // What is owed in a pass that isn't open to the player stays there for later.
            foreach (var pass in plan.Passes.Where(pass => IsOpenTo(work, session.PlayerId, pass)))
                Change(
                    work,
                    session.PlayerId,
                    pass,
                    progress =>
                    {
                        free.AddRange(progress.Owed.Free.Select(goods.AsGiven));
                        premium.AddRange(progress.Owed.Premium.Select(goods.AsGiven));
                        // This amount is already in coins, while the running vault below must
                        // first be converted with the bought measure.
                        vault += progress.Owed.Vault;
                        // Cleared in the same change that collects it, so a repeated request finds
                        // nothing more to pay.
                        progress.Owed = new([], [], 0);
                        if (!progress.IsVaultFull(pass))
                            return;
                        vault += Good.CoinsOf(progress.Vault, progress.BoughtMeasure);
                        progress.Vault = 0;
                    }
                );
            // Splits boosters from all other goods. A lookup returns an empty sequence for a
            // missing key, so neither group needs a check. Several boosters with one key add up:
            // 600 stored seconds and 300 new ones make 900.
            var prizes = free.Concat(premium).ToLookup(good => good.Code == Good.Booster);
            goods.Give([.. prizes[false], new(Good.Coins, vault)]);
            // Boosters begin when the player has collected them, and the client asks for the next pass.
            foreach (var booster in prizes[true])
                goods.Set(booster.Key, goods.Count(booster.Key) + booster.Quantity);
            return (free, premium, vault, goods.Count(Good.Coins));
        });
        session.Send(
            "F6",
            Ok,
            coins,
            Good.List(free),
            Good.List(vault > 0 ? [new(Good.Coins, vault)] : []),
            Good.List(premium)
        );
        // Clients ask for the main pass themselves, once they have shown what was paid.
        foreach (var pass in plan.Passes.Where(pass => pass.Type != Main))
            if (Store.Do(work => IsOpenTo(work, session.PlayerId, pass)))
                SendPlan(session.PlayerId, pass);
    }

    private void SendOffer(Session session, PassPlan.Pass pass)
    {
        var product = ProductOf(pass, session.PlayerId);
        session.Send(
            "F8",
            Ok,
            Good.List(Package.Contents(product.Goods)),
            (double)pass.Price,
            NoOldPrice,
            product.ExternalId,
            product.Id,
            "",
            pass.Type
        );
    }

    /// <summary>
    /// Takes the first package with the pass's id, so passes must not share one.
    /// </summary>
    private Package ProductOf(PassPlan.Pass pass, long player) =>
        Packages.First(package => package.Id == pass.Package).For(Store.Do(work => Accounts.Read(work, player)));

    private PassPlan.Pass? Find(int type) => Array.Find(plan.Passes, pass => pass.Type == type);

    /// <summary>
    /// For callers that must name an existing pass, such as cheats. Requests from clients use Find
    /// and answer an unknown type with a code instead of an exception.
    /// </summary>
    private PassPlan.Pass FindKnown(int type) => Find(type) ?? throw new FormatException($"There is no pass {type}.");

    /// <summary>
    /// Worked out from the clock at each call, with the pass's own length and shift, so passes can
    /// change plans at different moments.
    /// </summary>
    private Plan PlanOf(PassPlan.Pass pass) => Plan.At(Now, pass.Days, pass.Shift);

    /// <summary>
    /// Whether the player has the level for battle passes, and for the pass's own feature if it belongs to one.
    /// </summary>
    private bool IsOpenTo(Transaction work, long player, PassPlan.Pass pass) =>
        IsOpenTo(work, player)
        && (pass.Feature is null || Accounts.Read(work, player).Level >= FeatureLevels.Of(pass.Feature));

    /// <summary>Adds the handler of a request whose first value is the type of a pass.</summary>
    private void AnswerForPass(CommandTable commands, string code, Action<Session, PassPlan.Pass> answer) =>
        Answer(
            commands,
            code,
            (session, request) =>
            {
                // Unknown passes and those not yet open get the same answer, so handlers
                // registered this way can rely on an open pass.
                if (Find(request.GetInt(0)) is { } pass && Store.Do(work => IsOpenTo(work, session.PlayerId, pass)))
                    answer(session, pass);
                else
                    session.Send(code, NoPlan);
            }
        );
}
