/*
 * Lets checkers earn pieces in games and lets players spend them on uncovering pictures. Begin
 * marks the checkers at the start of a game, Count takes the marks off as the player's turns are
 * followed, and Tell reports the result to the client. The answer to "BE" goes through Open, which
 * takes pieces and pays prizes. All of this state lives in PuzzleProgress, where Tier selects the
 * picture and Open holds its uncovered parts.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The picture puzzle: some checkers bring pieces when they move in games, and pieces uncover pictures, one after the other. Each
/// picture has a prize, and all of them together another one.
/// </summary>
public sealed partial class PuzzleDesk(FeatureHost host, PuzzlePlan plan)
    : GameGoodsDesk<PuzzleProgress, TurnPlayed>(
        host,
        "Puzzle",
        plan.Days,
        shift: 2,
        plan.Rewards,
        bar: 1,
        new(Pieces, 1)
    )
{
    public const string Pieces = "PA";

    private const int Refused = 3;
    /// <summary>
    /// Stands in the list of costs where a part is already uncovered, so no cost in the plan may be
    /// -1.
    /// </summary>
    private const int IsOpen = -1;

    public PuzzleDesk(FeatureHost host)
        : this(host, PuzzlePlan.Load()) { }

    public override void Register(CommandTable commands)
    {
        AnswerPlan(commands, "BA", DescribePlan);
        AnswerTables(commands, "BC", (_, feed) => [Ok, Plan.Id, plan.Rewards.Describe(feed)]);
        Answer(commands, "BD", DescribeProgress);
        Answer(commands, "BE", (goods, progress, request) => Open(goods, progress, request.GetInt(0)));
    }

    /// <summary>
    /// LayOn replaces the whole list, so marks left over from an earlier game are gone.
    /// </summary>
    protected override void Begin(PuzzleProgress progress, GameJoined game) =>
        progress.LayOn(game.Table.IsShort ? plan.MarksOfShortGames : plan.Marks, game.Side);

    /// <summary>
    /// Follow returns the size of Collected, which it never empties, so each turn needs a freshly
    /// loaded progress. With 4 checkers left on a point, a mark on checker 4 or higher pays, and
    /// one on checker 3 stays.
    /// </summary>
    protected override int Count(Belongings goods, PuzzleProgress progress, TurnPlayed turn) =>
        progress.Follow(turn.Steps);

    protected override void Tell(GameNews news, int won, PuzzleProgress progress) =>
        Send(
            news.Player,
            "BB",
            plan.Rewards.Award(Plan.Id, news, won) with
            {
                Total = progress.Owed,
            },
            progress.Owed,
            Describe(progress.Collected),
            Describe(progress.Marked)
        );

    protected override void TellPaid(long player, long game, long pieces) => Send(player, "BF", game, pieces);

    /// <summary>Gives the player the first pieces of the plan.</summary>
    protected override void Prepare(Belongings goods, PuzzleProgress progress) =>
        Welcome(goods, progress, new Good(Pieces, plan.Welcome));

    private object[] DescribePlan(Belongings goods, PuzzleProgress progress) =>
        [
            Ok,
            progress.Plan.Id,
            SecondsUntil(progress.Plan.End),
            goods.Count(Pieces),
            plan.Welcome,
            Skin("puzzle"),
            CostsOf(progress),
        ];

    private object[] DescribeProgress(Belongings goods, PuzzleProgress progress)
    {
        // With three pictures, tier 3 means that Open has paid the plan's prize; pictures then
        // start over, each for the prize Again.
        var isPaid = progress.Tier >= plan.Pictures.Length;
        return
        [
            Ok,
            isPaid ? States.Again : States.InProgress,
            States.InProgress,
            goods.Count(Pieces),
            CostsOf(progress),
            progress.Tier + 1,
            goods.List(isPaid ? [] : plan.Prize),
            goods.List(plan.PrizeAt(progress.Tier)),
            plan.Pictures.Length,
        ];
    }

    /// <summary>Uncovers a piece of the picture, and pays the prizes for which only this piece was missing.</summary>
    private object[] Open(Belongings goods, PuzzleProgress progress, int piece)
    {
        var costs = CostsOf(progress);
        // Take comes last because it spends the pieces; a refusal by the earlier checks costs
        // nothing.
        if (piece < 0 || piece >= costs.Length || costs[piece] == IsOpen || !goods.Take(Pieces, costs[piece]))
            return [Refused];
        progress.Open.Add(piece);
        // The costs were listed before the piece was added, so this copy must be updated for the
        // count and the answer.
        costs[piece] = IsOpen;
        Good[] prize = [];
        Good[] greatPrize = [];
        if (progress.Open.Count == costs.Length)
        {
            // The prize must be read before the tier rises, since PrizeAt expects the number of
            // pictures finished earlier.
            prize = plan.PrizeAt(progress.Tier);
            progress.Tier++;
            progress.Open.Clear();
            // Equality instead of "at least" pays this prize once: with three pictures at tier 3,
            // but not at tier 4.
            greatPrize = progress.Tier == plan.Pictures.Length ? plan.Prize : [];
            goods.Give([.. prize, .. greatPrize]);
        }
        return [Ok, goods.Count(Pieces), costs, goods.List(greatPrize), goods.List(prize)];
    }

    private int[] CostsOf(PuzzleProgress progress) =>
        [.. plan.At(progress.Tier).Costs.Select((cost, piece) => progress.Open.Contains(piece) ? IsOpen : cost)];

    /// <summary>Describes checkers for clients, which count points from 0.</summary>
    private static IEnumerable<Param> Describe(IEnumerable<PuzzlePlan.Mark> marks) =>
        marks.Select(mark => QuillmarMessages.Group(mark.Point - 1, mark.Checker));
}
