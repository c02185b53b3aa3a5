/*
 * Runs a code-breaking game on top of GameGoodsDesk: throws in games add up to guesses, a guess
 * lays an orb in the current row, and a found code pays essence, raises the tier and hides the
 * next code. Register ties message codes to handlers, which take the player's Belongings and
 * FormulaProgress and return the values of the reply. FormulaRules decides what a guess does to
 * the progress, while this class moves goods to match and describes the outcome. Prepare must have
 * hidden a first code before anything reads the code.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>The formula: dice thrown in games bring guesses, and each guess lays an orb to find out a code.</summary>
public sealed partial class FormulaDesk(FeatureHost host, FormulaPlan plan, Random chance)
    : GameGoodsDesk<FormulaProgress, DiceThrown>(
        host,
        "Formula",
        plan.Days,
        shift: 3,
        plan.Rewards,
        plan.Bar,
        new(Guesses, plan.Guesses)
    )
{
    public const string Guesses = "FG";

    /// <summary>
    /// The letters that stand for essence in messages. Players win it by breaking codes, and spend it in the formula's store.
    /// </summary>
    public const string Essence = "FS";

    /// <summary>
    /// Status of a reply that carries nothing else, sent when a request can't be met, such as
    /// laying an orb without a guess.
    /// </summary>
    private const int Refused = 3;
    /// <summary>
    /// Sent as the color of an empty place, so that a row keeps its length and clients can go by
    /// position.
    /// </summary>
    private const int NoColor = -1;

    private readonly FormulaRules _rules = new(plan, chance);

    public FormulaDesk(FeatureHost host)
        : this(host, FormulaPlan.Load(), host.Chance) { }

    /// <summary>The state of an orb in the bank, numbered as clients know it.</summary>
    private enum OrbState
    {
        Free = 0,
        Laid = 1,
        Right = 2,
    }

    public override void Register(CommandTable commands)
    {
        AnswerPlan(commands, "TA", DescribePlan);
        // The fill of the bar is what remains of all items after full bars: with a bar of 100, 250
        // items show as 50.
        AnswerTables(
            commands,
            "TC",
            (player, feed) =>
                [
                    Ok,
                    Plan.Id,
                    plan.Rewards.Describe(feed),
                    Do(player, (_, progress) => progress.Items % plan.Bar),
                    plan.Bar,
                ]
        );
        Answer(commands, "TD", DescribeProgress);
        Answer(commands, "TE", (goods, progress, request) => Lay(goods, progress, request.GetInt(0)));
        Answer(commands, "TF", (goods, progress, request) => TakeBack(goods, progress, request.GetInt(0)));
        Answer(commands, "TH", (goods, progress, request) => Buy(goods, progress, request.GetInt(0)));
    }

    /// <summary>
    /// Returns the sum of the dice until the plan's limit of throws is reached. With a limit of 50,
    /// the 50th throw still counts, because Events is 49 when checked; the 51st brings 0 and leaves
    /// Events at 50.
    /// </summary>
    protected override int Count(Belongings goods, FormulaProgress progress, DiceThrown thrown)
    {
        if (progress.Events >= plan.Throws)
            return 0;
        progress.Events++;
        return thrown.Roll.Sum;
    }

    protected override void Tell(GameNews news, int won, FormulaProgress progress) =>
        Send(
            news.Player,
            "TB",
            plan.Rewards.Award(Plan.Id, news, won) with
            {
                Bar = plan.Bar,
                Total = progress.Items,
            },
            0, // items of this game, which clients add up
            progress.Events,
            plan.Throws
        );

    protected override void TellPaid(long player, long game, long guesses) => Send(player, "TG", Ok, guesses, game);

    /// <summary>The guesses for orbs in an unfinished row, which the player could have taken back until the end.</summary>
    protected override IEnumerable<Good> Settle(FormulaProgress last) =>
        [new(Guesses, Enumerable.Range(0, last.Row.Count).Count(place => FormulaRules.TakeBack(last, place) != null))];

    /// <summary>Gives the player the first guesses of the plan, and hides its first code.</summary>
    protected override void Prepare(Belongings goods, FormulaProgress progress)
    {
        Welcome(goods, progress, new Good(Guesses, plan.Welcome));
        // Prepare may run on progress that already has a code, as the cheats do, and must not
        // replace a code that the player is working on.
        if (progress.Code.Count == 0)
            _rules.Hide(progress);
    }

    private object[] DescribePlan(Belongings goods, FormulaProgress progress) =>
        [
            Ok,
            progress.Plan.Id,
            SecondsUntil(progress.Plan.End),
            goods.Count(Guesses),
            plan.History,
            Skin("formula"),
            plan.Guesses,
        ];

    /// <summary>
    /// Tiers count from 0 in the progress but from 1 in messages, hence the added 1.
    /// </summary>
    private object[] DescribeProgress(Belongings goods, FormulaProgress progress) =>
        [
            Ok,
            States.InProgress,
            progress.Tier + 1,
            Bank(progress),
            Row(progress),
            goods.Count(Essence),
            goods.Count(Guesses),
            Misses(progress),
            progress.Gifts.Select(gift => gift.Place).ToArray(),
            Offers(goods, progress),
            Good.List(Jackpot(progress)),
            List(progress.History, Row),
        ];

    private object[] Lay(Belongings goods, FormulaProgress progress, int orb)
    {
        // Counted before the rules change the row. Places that are already right cost nothing
        // more: a row of five with two right ones uses up three guesses when it is judged.
        var open = progress.Row.Count(place => !place.IsRight);
        // The count is checked first, so that the rules don't touch the progress of a player
        // without guesses.
        if (goods.Count(Guesses) == 0 || _rules.Lay(progress, orb) is not { } guess)
            return [Refused];
        goods.Set(Guesses, goods.Count(Guesses) - 1);
        // Orbs can be taken back until their row is judged, so their guesses are used up only then.
        if (guess.Judged != null)
            goods.Spent.Add(new(Guesses, open));
        var gifts = guess.Gifts ?? [];
        goods.Give(gifts.SelectMany(gift => gift.Goods));
        // Read while Tier still points to the code just found; after the increase below it would
        // be the next tier's jackpot.
        Good[] prize = guess.IsFound ? Jackpot(progress) : [];
        goods.Give(prize);
        // Built before the tier changes, since Hide prepares the next code and the reply has to
        // show the row and bank of this one.
        object[] answer =
        [
            Ok,
            orb,
            // Guesses from the bar of misses would count twice if they were included, since the client adds them itself.
            goods.Count(Guesses),
            Row(progress),
            Bank(progress),
            Misses(progress),
            Good.List(guess.Guesses > 0 ? [new(Guesses, guess.Guesses)] : []),
            List(gifts, gift => QuillmarMessages.Group(gift.Place, goods.List(gift.Goods))),
            Good.List(prize),
            Row(guess.Judged ?? []),
            guess.Place,
        ];
        // Given only after the reply has taken its count: with 4 guesses left and 2 from the bar,
        // the reply says 4 and 2, and the client arrives at the stored 6.
        if (guess.Guesses > 0)
            goods.Give(new Good(Guesses, guess.Guesses));
        if (guess.IsFound)
        {
            progress.Tier++;
            _rules.Hide(progress);
        }
        return answer;
    }

    /// <summary>
    /// Gives back the guess that Lay took for the orb, so that a count of 5 goes to 4 and returns
    /// to 5. When the rules return null, no guess is given.
    /// </summary>
    private static object[] TakeBack(Belongings goods, FormulaProgress progress, int place)
    {
        if (FormulaRules.TakeBack(progress, place) is not { } orb)
            return [Refused];
        goods.Give(new Good(Guesses, 1));
        return [Ok, place, goods.Count(Guesses), Row(progress), Bank(progress), orb];
    }

    private object[] Buy(Belongings goods, FormulaProgress progress, int place)
    {
        if (place < 0 || place >= plan.Store.Length)
            return [Refused];
        // Fixed before Bought changes, so that price, goods and reply belong to the same offer,
        // while Offers in the reply already shows the one that follows.
        var offer = OfferAt(progress, place);
        if (!goods.Take(Essence, offer.Price))
            return [Refused];
        goods.Give(offer.Goods);
        // Rebuilt to the length of the store, since Bought may be shorter or empty: with three
        // places, a first purchase at place 2 turns an empty list into 0, 0, 1.
        progress.Bought = [.. plan.Store.Select((_, other) => TimesBought(progress, other) + (other == place ? 1 : 0))];
        return [Ok, goods.Count(Essence), goods.Count(Good.Coins), Offers(goods, progress), goods.List(offer.Goods)];
    }

    private Good[] Jackpot(FormulaProgress progress) => [new(Essence, plan.TierAt(progress.Tier).Jackpot)];

    /// <summary>
    /// Each purchase leads to the place's next offer, and the last one repeats: with three offers,
    /// 0, 1 and 2 purchases give offers 0, 1 and 2, and 5 purchases still give offer 2.
    /// </summary>
    private FormulaPlan.Offer OfferAt(FormulaProgress progress, int place) =>
        plan.Store[place][Math.Min(TimesBought(progress, place), plan.Store[place].Length - 1)];

    /// <summary>
    /// A place beyond the end of Bought counts as never bought.
    /// </summary>
    private static int TimesBought(FormulaProgress progress, int place) => progress.Bought.ElementAtOrDefault(place);

    private CompositeParam Offers(Belongings goods, FormulaProgress progress) =>
        List(
            plan.Store.Select((_, place) => OfferAt(progress, place)),
            offer => QuillmarMessages.Group(offer.Price, goods.List(offer.Goods))
        );

    private CompositeParam Misses(FormulaProgress progress) => QuillmarMessages.Group(progress.Misses, plan.Misses.Cap);

    private static CompositeParam Bank(FormulaProgress progress) =>
        List(
            progress.Bank.Index(),
            orb =>
            {
                // An orb's state isn't stored in the bank but follows from the row that refers to
                // it by index. Empty places hold no index and so match no orb.
                var state = progress.Row.Find(place => place.Orb == orb.Index) switch
                {
                    null => OrbState.Free,
                    { IsRight: true } => OrbState.Right,
                    _ => OrbState.Laid,
                };
                return QuillmarMessages.Group((int)state, orb.Item);
            }
        );

    /// <summary>
    /// Places of the current row hold indexes into the bank, which are turned into colors here; the
    /// overload below takes judged rows, which hold colors already.
    /// </summary>
    private static CompositeParam Row(FormulaProgress progress) =>
        List(progress.Row, place => Orb(place.Orb is { } orb ? progress.Bank[orb] : NoColor, place.IsRight));

    private static CompositeParam Row(List<FormulaProgress.Orb> row) => List(row, orb => Orb(orb.Color, orb.IsRight));

    private static CompositeParam Orb(int color, bool isRight) => QuillmarMessages.Group(isRight ? 1 : 0, color);

    /// <summary>Describes a list at once, so that later changes don't show in it.</summary>
    private static CompositeParam List<T>(IEnumerable<T> things, Func<T, CompositeParam> describe) =>
        new() { Params = [.. things.Select(describe)] };
}
