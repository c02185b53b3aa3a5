using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The picture puzzle: some checkers bring pieces when they move in games, and pieces uncover pictures, one after the other. Each
/// picture has a prize, and all of them together another one.
/// </summary>
public sealed partial class PuzzleDesk(FeatureHost host, PuzzlePlan plan)
    : PlanDesk<PuzzleProgress>(host, "Puzzle", plan.Days, shift: 2)
{
    public const string Pieces = "PA";

    private const int Refused = 3;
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

    /// <summary>True, since what a game has brought is paid however it ends.</summary>
    protected override bool HearsOfHollowGames => true;

    protected override void OnGame(GameNews news)
    {
        var pieces = plan.Rewards.At(news.Table, FeedIn(news));
        switch (news)
        {
            case GameJoined joined:
                Enter(joined);
                break;
            case TurnPlayed turn when pieces > 0:
                Reward(turn, pieces);
                break;
            case GameFinished:
                PayGame(news.Player);
                break;
        }
    }

    /// <summary>Gives the player the first pieces of the plan.</summary>
    protected override void Prepare(Belongings goods, PuzzleProgress progress)
    {
        if (!progress.IsWelcomed)
            goods.Welcome(new Good(Pieces, plan.Welcome));
        progress.IsWelcomed = true;
    }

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
        if (piece < 0 || piece >= costs.Length || costs[piece] == IsOpen || !goods.Take(Pieces, costs[piece]))
            return [Refused];
        progress.Open.Add(piece);
        costs[piece] = IsOpen;
        Good[] prize = [];
        Good[] greatPrize = [];
        if (progress.Open.Count == costs.Length)
        {
            prize = plan.PrizeAt(progress.Tier);
            progress.Tier++;
            progress.Open.Clear();
            greatPrize = progress.Tier == plan.Pictures.Length ? plan.Prize : [];
            goods.Give([.. prize, .. greatPrize]);
        }
        return [Ok, goods.Count(Pieces), costs, goods.List(greatPrize), goods.List(prize)];
    }

    private int[] CostsOf(PuzzleProgress progress) =>
        [.. plan.At(progress.Tier).Costs.Select((cost, piece) => progress.Open.Contains(piece) ? IsOpen : cost)];

    private void Enter(GameJoined joined)
    {
        // The last game isn't paid yet if its end didn't count, as when two people have played it too quickly.
        if (Do(joined.Player, (_, progress) => progress.Game != joined.Game))
            PayGame(joined.Player);
        if (plan.Rewards.At(joined.Table, FeedIn(joined)) == 0)
            return;
        var progress = Do(
            joined.Player,
            (_, progress) =>
            {
                var marks = joined.Table.IsShort ? plan.MarksOfShortGames : plan.Marks;
                progress.LayOn(marks, joined.Game, joined.Side);
                return progress;
            }
        );
        Tell(joined, 0, progress, []);
    }

    private void Reward(TurnPlayed turn, int pieces)
    {
        var (collected, progress) = Do(
            turn.Player,
            (_, progress) =>
            {
                // If the player's progress is newer than the game, no pieces lie on the checkers.
                var collected = progress.Game == turn.Game ? progress.Follow(turn.Steps) : [];
                progress.Owed += collected.Count * pieces;
                return (collected, progress);
            }
        );
        if (collected.Count > 0)
            Tell(turn, collected.Count * pieces, progress, collected);
    }

    private void PayGame(long player)
    {
        var (pieces, game) = Do(
            player,
            (goods, progress) =>
            {
                var owed = progress.Owed;
                goods.Give(new Good(Pieces, owed));
                progress.Owed = 0;
                return (owed, progress.Game);
            }
        );
        if (pieces > 0)
            Send(player, "BF", game, pieces);
    }

    private void Tell(GameNews news, int won, PuzzleProgress progress, IEnumerable<PuzzlePlan.Mark> collected) =>
        Send(
            news.Player,
            "BB",
            plan.Rewards.Award(Plan.Id, news, won) with
            {
                Total = progress.Owed,
            },
            progress.Owed,
            Describe(collected),
            Describe(progress.Marked)
        );

    /// <summary>Describes checkers for clients, which count points from 0.</summary>
    private static IEnumerable<Param> Describe(IEnumerable<PuzzlePlan.Mark> marks) =>
        marks.Select(mark => QuillmarMessages.Group(mark.Point - 1, mark.Checker));
}
