/*
 * Runs the tile matching for a player: Register binds each client command to a handler, which gets
 * the player's goods and progress and returns the answer. Handlers check the state first and take
 * the price last, then let TilesRules change the progress, and describe the result afterwards.
 * Dice thrown in games come in through Count, which turns them into items. What a player has
 * reached lives in TilesProgress, and the desk itself keeps only the plan and the rules.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// Tile matching: the player chooses a number, and dice that show it in games bring draws. Draws turn up tiles, three equal tiles
/// turn into stars, and stars fill tiers.
/// </summary>
public sealed partial class TilesDesk(FeatureHost host, TilesPlan plan, Random chance)
    : GameGoodsDesk<TilesProgress, DiceThrown>(
        host,
        "TileMatching",
        plan.Days,
        shift: 4,
        plan.Games.Rewards,
        plan.Games.Items,
        new(Draws, plan.Games.Draws)
    )
{
    public const string Draws = "TF";
    public const string Hammer = "TB";
    public const string Twin = "TW";
    public const string PlusOne = "TX";

    /// <summary>
    /// Sent alone, in place of Ok and the values that would follow it.
    /// </summary>
    private const int Refused = 3;
    /// <summary>
    /// The argument of "HF" that clears the bar for free; any other number pays gems.
    /// </summary>
    private const int GivenUp = 0;
    private const int Sides = 6;

    private static readonly string[] BoosterCodes = [Hammer, Twin, PlusOne];

    /// <summary>
    /// Holds no player's state, so one instance serves all players; what changes is in the progress
    /// passed to it.
    /// </summary>
    private readonly TilesRules _rules = new(plan, chance);

    public TilesDesk(FeatureHost host)
        : this(host, TilesPlan.Load(), host.Chance) { }

    public override void Register(CommandTable commands)
    {
        AnswerPlan(commands, "HA", DescribePlan);
        AnswerTables(
            commands,
            "HB",
            (player, feed) =>
                [
                    Ok,
                    plan.Games.Rewards.Describe(feed),
                    Do(player, (_, progress) => progress.Items % plan.Games.Items),
                    plan.Games.Items,
                ]
        );
        Answer(commands, "HC", DescribeProgress);
        Answer(commands, "HD", DrawTile);
        Answer(commands, "HE", (_, progress, request) => ChooseDie(progress, request.GetInt(0)));
        Answer(commands, "HF", (goods, progress, request) => Revive(goods, progress, request.GetInt(0) != GivenUp));
        Answer(commands, "HG", (goods, progress, request) => BreakTile(goods, progress, request.GetInt(0)));
        Answer(commands, "HH", UseTwin);
        Answer(commands, "HI", OpenPlace);
        // Both go through Collect and differ only in the rule. "HK" is refused until "HJ" has
        // collected the last tier, which sets IsWon, and "HJ" is then refused until "HK" has
        // cleared it.
        Answer(commands, "HJ", (goods, progress) => Collect(goods, progress, _rules.CollectTier));
        Answer(commands, "HK", (goods, progress) => Collect(goods, progress, _rules.CollectPlan));
    }

    protected override int Count(Belongings goods, TilesProgress progress, DiceThrown thrown)
    {
        // Yields 0, 1 or 2 items. With 6 chosen, a roll of 6-6 gives 2 items but counts as one
        // throw towards plan.Games.Most, and a throw without a 6 doesn't count towards it.
        var dice = new[] { thrown.Roll.First, thrown.Roll.Second }.Count(die => die == progress.Die);
        if (dice == 0 || progress.Events >= plan.Games.Most)
            return 0;
        progress.Events++;
        return dice;
    }

    protected override void Tell(GameNews news, int won, TilesProgress progress) =>
        Send(
            news.Player,
            "HL",
            Ok,
            $"{news.Game}",
            won,
            progress.Items,
            plan.Games.Items,
            plan.Games.Draws,
            progress.Events,
            plan.Games.Most,
            progress.Die,
            won > 0 ? plan.Games.Rewards.Event : GameEvents.None
        );

    protected override void TellPaid(long player, long game, long draws) => Send(player, "HM", Ok, draws, game);

    /// <summary>What a plan owes the player at its end: the prizes of all won tiers and of a won plan.</summary>
    protected override IEnumerable<Good> Settle(TilesProgress last)
    {
        // CollectTier returns null while IsWon is set, so CollectPlan gets its turn and clears it,
        // and surplus stars can then win more tiers. With 170 stars on a last tier of 100 and an
        // Again tier of 50, this yields the tier's prize, the plan's prize and one Again prize,
        // and leaves 20 stars. The progress changes only as the caller enumerates.
        while ((_rules.CollectTier(last, Now) ?? _rules.CollectPlan(last, Now)) is { } prize)
            foreach (var good in prize)
                yield return good;
    }

    /// <summary>
    /// The longest time that momentum can have left: a match sets the full seconds, and each
    /// explained kind adds the reading time once. With 60 seconds, 10 for reading and 2 kinds
    /// explained, that is 80.
    /// </summary>
    protected override void FollowClock(TilesProgress progress) =>
        progress.MomentumEnd = EndWithin(
            progress.MomentumEnd,
            plan.Momentum.Seconds + progress.Explained.Count * plan.Momentum.Reading
        );

    /// <summary>Gives the player the first draws of the plan, and follows the momentum.</summary>
    protected override void Prepare(Belongings goods, TilesProgress progress)
    {
        if (Welcome(goods, progress, plan.Welcome))
            // The last tile of the pile is drawn first.
            progress.Pile = [.. plan.First.Reverse()];
        // Matches and revivals multiply stars by the momentum without looking at the clock, so
        // momentum that has run out must be ended before them.
        _rules.Settle(progress, Now);
    }

    private object[] DrawTile(Belongings goods, TilesProgress progress)
    {
        // Take comes last, so a refused request costs no draw. The same order holds in the other
        // handlers that take a price.
        if (_rules.IsWaiting(progress) || !goods.Take(Draws, 1))
            return [Refused];
        var move = _rules.Draw(progress, Now);
        // Given before the answer is built, so that the count of draws includes any found in a
        // gift.
        goods.Give(move.Goods);
        if (move.Booster is { } booster)
            goods.Give(booster);
        // Steps hold the bar before a match is removed, and progress.Bar is the bar after it. If a
        // third equal fruit joins A A B, the step shows A A A B, while the bar is already B.
        return
        [
            Ok,
            TierStateOf(progress),
            goods.Count(Draws),
            move.Tile.Describe(),
            DescribeBar(progress, move.Place, move.Steps),
            DescribeTierBar(progress),
            DescribeBoosterBar(progress),
            Good.List(move.Booster is { } brought ? [brought] : []),
            goods.List(move.Goods),
            _rules.Next(progress).Describe(),
        ];
    }

    /// <summary>
    /// A number outside 1 to 6 leaves the chosen die as it was.
    /// </summary>
    private static object[] ChooseDie(TilesProgress progress, int die) =>
        die is < 1 or > Sides ? [Refused] : [Ok, progress.Die = die];

    private object[] Revive(Belongings goods, TilesProgress progress, bool isPaid)
    {
        if (!_rules.IsFull(progress) || (isPaid && !goods.Take(Good.Gems, plan.Revive)))
            return [Refused];
        // Both ways empty the bar. Paying turns quantities into stars and keeps the momentum:
        // tiles of 1, 2, 1 and 1 at a factor of 2 bring 10 stars. Giving up brings none and ends
        // the momentum.
        if (isPaid)
            _rules.Revive(progress);
        else
            TilesRules.GiveUp(progress);
        return
        [
            Ok,
            isPaid,
            goods.Count(Good.Gems),
            TierStateOf(progress),
            DescribeTierBar(progress),
            DescribeBar(progress),
        ];
    }

    /// <summary>Breaks a tile in the bar with a hammer, which also makes room in a full bar.</summary>
    private object[] BreakTile(Belongings goods, TilesProgress progress, int place)
    {
        // IsWaiting would also refuse a full bar, which a hammer may clear, so its other two
        // conditions are tested here on their own.
        if (
            progress.IsWon
            || _rules.IsTierWon(progress)
            || place < 0
            || place >= progress.Bar.Count
            || !goods.Take(Hammer, 1)
        )
            return [Refused];
        var broken = progress.Bar[place];
        progress.Bar.RemoveAt(place);
        return [Ok, (int)goods.Count(Hammer), broken.Describe(), DescribeBar(progress, place)];
    }

    private object[] UseTwin(Belongings goods, TilesProgress progress)
    {
        // On an empty bar the rules would turn a twin into a random fruit, so the booster is
        // refused there.
        if (_rules.IsWaiting(progress) || progress.Bar.Count == 0 || !goods.Take(Twin, 1))
            return [Refused];
        // The twin becomes the most frequent fruit in the bar, the leftmost on a tie. On A A B it
        // becomes A and completes a match, so the tier can be won here too.
        var move = _rules.AddTwin(progress, Now);
        return
        [
            Ok,
            TierStateOf(progress),
            DescribeTierBar(progress),
            (int)goods.Count(Twin),
            move.Tile.Describe(),
            DescribeBar(progress, move.Place, move.Steps),
        ];
    }

    private object[] OpenPlace(Belongings goods, TilesProgress progress)
    {
        // IsWaiting covers a full bar, so the place must be opened before the bar fills up.
        if (_rules.IsWaiting(progress) || progress.IsWide || !goods.Take(PlusOne, 1))
            return [Refused];
        progress.IsWide = true;
        return [Ok, (int)goods.Count(PlusOne)];
    }

    private object[] Collect(
        Belongings goods,
        TilesProgress progress,
        Func<TilesProgress, DateTimeOffset, Good[]?> collect
    )
    {
        // The rule both checks and changes the progress; null means that nothing was changed.
        // StateOf therefore already reports Complete after the last tier.
        if (collect(progress, Now) is not { } prize)
            return [Refused];
        goods.Give(prize);
        return [Ok, StateOf(progress), goods.List(prize)];
    }
}
