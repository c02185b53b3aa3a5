/*
 * Answers the bingo commands H1 to H9 and pays balls after each finished game. A handler gets the
 * player's goods and plan progress, lets the rules change the progress, moves the goods that this
 * costs or earns, and returns the reply as a list of values. The rules never touch goods, so
 * whatever they report as found or paid has to be handed over here. Cards exist only once the
 * two-argument Welcome has run, so it comes before anything that reads or marks them.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>The bingo: games and packs bring balls, balls mark cards, and completed cards bring prizes.</summary>
public sealed partial class BingoDesk(FeatureHost host, BingoPlan plan, Random chance)
    : PlanDesk<BingoProgress>(host, "bingo", plan.Days, shift: 1)
{
    public const string Ball = "BI";

    /// <summary>The number by which clients know the plans of the bingo.</summary>
    public const int Type = 8;

    /// <summary>
    /// Stands where Ok would be, and is then the reply's only value.
    /// </summary>
    private const int Refused = 3;

    /// <summary>
    /// Fills the place of a small card that a draw hasn't replaced, so that the reply keeps one
    /// entry for each small card.
    /// </summary>
    private static readonly CompositeParam Nothing = new();

    private readonly BingoRules _rules = new(plan, chance);

    public BingoDesk(FeatureHost host)
        : this(host, BingoPlan.Load(), host.Chance) { }

    protected override int PlanType => Type;

    /// <summary>
    /// Rarities count from 1, so rarity 1 reads the first entry. Zero, or a rarity beyond the list,
    /// throws.
    /// </summary>
    public static int BallsInPack(int rarity) => BingoPlan.Load().Packs[rarity - 1];

    public override void Register(CommandTable commands)
    {
        AnswerPlan(commands, "H1", DescribePlan);
        Answer(commands, "H2", DescribeProgress);
        Answer(commands, "H3", Draw);
        Answer(commands, "H4", CollectCard);
        Answer(commands, "H5", CollectPlan);
        Answer(commands, "H6", BreakBlock);
        Answer(commands, "H7", Link);
        Answer(commands, "H8", UseJoker);
        Answer(commands, "H9", EndGuide);
    }

    protected override IEnumerable<ResultPart> OnResult(GameFinished game)
    {
        // Steps count from 1, and the lists of balls from 0. Both lists are read at the same
        // index, so each needs an entry for every step.
        var step = FeedIn(game).At(game.Table) - 1;
        var balls = (game.HasWon ? plan.Won : plan.Lost)[step] * BoostIn(game);
        var described = Do(
            game.Player,
            (goods, progress) =>
            {
                // The balls are given before the plan is described, because the description
                // contains the player's current count.
                goods.Give(new Good(Ball, balls));
                return DescribePlan(goods, progress);
            }
        );
        // The player gets the same message that answers H1, here without having asked for it.
        Send(game.Player, "H1", described);
        return [];
    }

    /// <summary>
    /// What a plan owes the player at its end: the prizes of completed cards, and the plan's prize if it is won but not paid.
    /// </summary>
    protected override IEnumerable<Good> Settle(BingoProgress last)
    {
        // Collecting a card raises Collected, and the plan's prize depends on that number. ToList
        // makes this happen before CollectPlan looks: with 10 cards required, 9 collected and one
        // completed, the count reaches 10 and the great prize is paid too. The card laid out in
        // place of a collected one has no marks, and its index isn't visited again.
        var cards = Enumerable.Range(0, last.Cards.Count).SelectMany(card => _rules.Collect(last, card) ?? []).ToList();
        return [.. cards, .. _rules.CollectPlan(last) ?? []];
    }

    protected override void FollowClock(BingoProgress progress)
    {
        // Bombs can't be changed, so each is replaced by a copy under its own tile. No tile is
        // added or removed during the loop.
        foreach (var card in progress.Cards)
        foreach (var (tile, bomb) in card.Bombs)
            card.Bombs[tile] = bomb with { End = EndWithin(bomb.End, TimeSpan.FromSeconds(plan.Bomb.Seconds)) };
    }

    private object[] DescribePlan(Belongings goods, BingoProgress progress) =>
        [
            Ok,
            progress.Plan.Id,
            progress.Plan.Start.ToUnixTimeSeconds(),
            progress.Plan.End.ToUnixTimeSeconds(),
            Skin(Name),
            plan.Required,
            plan.Many,
            goods.List(plan.Prize),
            (int)Welcome(goods, progress),
            1, // ball for a single draw
        ];

    /// <summary>
    /// Runs before every description and draw, and may be repeated: Lay only fills empty places and
    /// leaves existing cards alone. The call with three arguments goes to the inherited method, not
    /// back to this one. The balls are counted last, so that a gift is included.
    /// </summary>
    private long Welcome(Belongings goods, BingoProgress progress)
    {
        Welcome(goods, progress, new Good(Ball, plan.Welcome));
        _rules.Lay(progress);
        return goods.Count(Ball);
    }

    private object[] DescribeProgress(Belongings goods, BingoProgress progress)
    {
        // Has to come first, since it lays out the cards that are listed below.
        var balls = (int)Welcome(goods, progress);
        // IsPaid is checked first, because Collected stays at or above the required number after
        // the prize is paid.
        return
        [
            Ok,
            progress.IsPaid ? States.Again
            : progress.Collected >= plan.Required ? States.Complete
            : States.InProgress,
            (int)goods.Count(Good.Gems),
            balls,
            1,
            plan.Many,
            progress.Collected,
            progress.Cards.Select(card => Describe(goods, card)),
            progress.Minis.Select(card => Describe(card)),
            progress.Points,
            plan.Bar.Threshold,
            BarBoosters(progress),
            Inventory(goods),
            progress.IsGuided,
            plan.Welcome,
        ];
    }

    private object[] Draw(Belongings goods, BingoProgress progress, MMessage request)
    {
        // Any value other than 1 draws a single ball.
        var count = request.GetInt(0) == 1 ? plan.Many : 1;
        Welcome(goods, progress);
        // Numbers are drawn only once the balls are paid for. They all differ within one draw, as
        // they are cut from a shuffled row of 1 to 75.
        return goods.Take(Ball, count) ? Draw(goods, progress, _rules.DrawNumbers(count)) : [Refused];
    }

    private object[] Draw(Belongings goods, BingoProgress progress, int[] balls)
    {
        // Balls found in crates would count twice if they were included, since the client adds them itself.
        var left = (int)goods.Count(Ball);
        // Changes the progress itself, so everything read from it below is the state after the
        // draw. A completed bingo card stays in its place until it is collected, which keeps cards
        // and changes paired by index.
        var drawn = _rules.Draw(progress, balls, Now);
        goods.Give(drawn.Boosters.Concat(drawn.Cards.SelectMany(card => card.Found)));
        return
        [
            Ok,
            left,
            drawn.Balls,
            progress.Cards.Zip(drawn.Cards, (card, change) => Describe(card, change)),
            drawn.Minis.Select(tiles => QuillmarMessages.Group(tiles)),
            progress.Minis.Select(
                (_, index) => (drawn.NewMinis.TryGetValue(index, out var next) ? Describe(next) : Nothing)
            ),
            drawn.Points,
            progress.Points,
            plan.Bar.Threshold,
            BarBoosters(progress),
            Inventory(goods),
        ];
    }

    private object[] CollectCard(Belongings goods, BingoProgress progress, MMessage request)
    {
        var card = request.GetInt(0);
        // The rules also return null for an index outside the list, so the client's number needs
        // no check here. On success another card already lies at this index; the reply doesn't
        // contain it, but the next answer to H2 does.
        if (_rules.Collect(progress, card) is not { } prize)
            return [Refused];
        goods.Give(prize);
        return [Ok, card, goods.List(prize)];
    }

    private object[] CollectPlan(Belongings goods, BingoProgress progress)
    {
        // Succeeds once in a plan, since the rules set IsPaid along with returning the prize.
        if (_rules.CollectPlan(progress) is not { } prize)
            return [Refused];
        goods.Give(prize);
        return [Ok, goods.List(prize)];
    }

    private object[] BreakBlock(Belongings goods, BingoProgress progress, MMessage request)
    {
        var (card, tile) = (request.GetInt(0), request.GetInt(1));
        return Use(goods, BingoRules.BlockBreaker, () => _rules.BreakBlock(progress, card, tile) ? [card, tile] : null);
    }

    private object[] Link(Belongings goods, BingoProgress progress, MMessage request)
    {
        // Both tiles come inside the second parameter, and the reply groups them in the same way.
        var (card, tile, other) = (request.GetInt(0), request.GetInt(1, 0), request.GetInt(1, 1));
        return Use(
            goods,
            BingoRules.Magnet,
            () => _rules.Link(progress, card, tile, other) ? [card, QuillmarMessages.Group(tile, other)] : null
        );
    }

    private object[] UseJoker(Belongings goods, BingoProgress progress, MMessage request)
    {
        var (card, tile) = (request.GetInt(0), request.GetInt(1));
        return Use(
            goods,
            BingoRules.Joker,
            () =>
            {
                // Null leaves the joker unspent. Otherwise the mark may have gone on to a linked
                // tile or set off a bomb, so the change can hold more than this tile.
                if (_rules.UseJoker(progress, card, tile, Now) is not { } change)
                    return null;
                // Happens before Use counts the boosters left, so any jokers found in a crate are
                // in that number.
                goods.Give(change.Found);
                return [card, tile, Describe(progress.Cards[card], change)];
            }
        );
    }

    /// <summary>Takes a booster if it has any effect, and returns that effect and the number of boosters left.</summary>
    private static object[] Use(Belongings goods, int booster, Func<object[]?> use) =>
        goods.Count(Good.BingoBooster, booster) > 0 && use() is { } used && goods.Take(Good.BingoBooster, 1, booster)
            ? [Ok, .. used, (int)goods.Count(Good.BingoBooster, booster)]
            : [Refused];

    private static object[] EndGuide(Belongings goods, BingoProgress progress)
    {
        progress.IsGuided = true;
        return [Ok];
    }

    /// <summary>
    /// The next payment and the one after it, wrapping around at the end of the list: with 3
    /// boosters and 5 turns, these are indexes 2 and 0. After a draw that filled the bar, the
    /// payment just made is no longer shown.
    /// </summary>
    private CompositeParam BarBoosters(BingoProgress progress) =>
        Good.List([_rules.BarBooster(progress), _rules.BarBooster(progress, later: 1)]);

    /// <summary>
    /// Lists all three boosters in a fixed order, even those of which the player has none.
    /// </summary>
    private static CompositeParam Inventory(Belongings goods) =>
        Good.List(
            new[] { BingoRules.BlockBreaker, BingoRules.Magnet, BingoRules.Joker }.Select(id => new Good(
                Good.BingoBooster,
                goods.Count(Good.BingoBooster, id),
                id
            ))
        );

    private string StateOf(BingoCard card) => _rules.IsComplete(card) ? States.Complete : States.InProgress;

    private CompositeParam Describe(Belongings goods, BingoCard card)
    {
        // Kind keeps rising with every card laid out, and CardAt holds it at the last entry: with
        // 4 cards in the plan, kind 9 reads index 3.
        var kind = plan.CardAt(card.Kind);
        // A magnet is stored from both ends, so only the entry with the lower tile first is sent:
        // 3 to 17, but not 17 to 3. Bombs that have run out may still be stored, and are left out.
        return QuillmarMessages.Group(
            StateOf(card),
            card.Bingos,
            kind.Bingos,
            card.Numbers,
            card.Marked,
            card.Stars,
            card.Ice,
            card.Magnets.Where(pair => pair.Key < pair.Value)
                .Select(pair => QuillmarMessages.Group(QuillmarMessages.Group(pair.Key, pair.Value))),
            card.Bombs.Where(bomb => bomb.Value.End > Now).Select(bomb => Describe(bomb.Key, bomb.Value)),
            card.Crates.Select(crate => Describe(crate.Key, crate.Value)),
            goods.List(kind.Prize)
        );
    }

    /// <summary>
    /// State and bingos describe the whole card, the other values only what has just changed. Goods
    /// found in crates aren't among them.
    /// </summary>
    private CompositeParam Describe(BingoCard card, CardChange change) =>
        QuillmarMessages.Group(
            StateOf(card),
            card.Bingos,
            change.Marked,
            change.Melted,
            change.Bombs.Select(bomb => Describe(bomb.Tile, bomb.Bomb)),
            change.Crates.Select(crate => Describe(crate.Key, crate.Value)),
            change.RandomlyMarked,
            change.Exploded.Select(bomb => Describe(bomb.Tile, bomb.Bomb))
        );

    private static CompositeParam Describe(MiniCard card) =>
        QuillmarMessages.Group(card.Numbers, card.Marked, Good.List([new Good(Good.BingoBooster, 1, card.Booster)]));

    /// <summary>Describes a bomb with the seconds that it has left. Its time ends with the plan.</summary>
    private Param Describe(int tile, Bomb bomb) =>
        QuillmarMessages.Group(
            tile,
            bomb.Pattern,
            Math.Clamp((long)(bomb.End - Now).TotalSeconds, 0, SecondsUntil(Plan.End)),
            bomb.Kind
        );

    private static Param Describe(int tile, Good[] crate) => QuillmarMessages.Group(tile, Good.List(crate));
}
