/*
 * Keeps the picture number, the balance and the piece prices in memory and builds positional
 * answers from them, starting with 0 on success. Opened pieces and cheats change this state, so
 * the next plan or progress answer shows their effect.
 */
namespace Kestrune.Client.Features.Puzzle;

/// <summary>Answers the requests of the picture puzzle, and of its cheats, without a server.</summary>
public sealed class TestPuzzleComms : MockComms
{
    private const int Day = 86_400;
    private const int Refused = 3;
    private const int BasePieceCost = 10;
    private const int CostIncrement = 5;
    private const int TierPieces = 5;
    private const int PlanPieces = 25;

    private static readonly int[] PiecesPerTier = [6, 9, 12, 16, 20, 24];

    private int _tier = 1;
    private int _balance = 89_900;
    private int[] _costs = GetPuzzleCostsForTier(1);

    /// <summary>
    /// Piece counts repeat after six pictures, and prices start at 10 and rise by 5: picture 7 has
    /// 6 pieces again, costing 10 to 35. Each call creates a new array, since opening pieces
    /// overwrites its entries.
    /// </summary>
    public static int[] GetPuzzleCostsForTier(int tier) =>
        tier < 1
            ? []
            :
            [
                .. Enumerable
                    .Range(0, PiecesPerTier[(tier - 1) % PiecesPerTier.Length])
                    .Select(piece => BasePieceCost + piece * CostIncrement),
            ];

    [Answer("BA")]
    private object[] CreateMockPlan() =>
        [
            0,
            1, // plan
            Day,
            _balance,
            3, // pieces for the introduction
            QuillmarMessages.Group(new[] { "puzzle", "puzzle" }, new[] { "puzzle-icon", "puzzle-button" }),
            _costs,
        ];

    [Answer("BC")]
    private static object[] CreateMockTables() => [0, 1, new CompositeParam()];

    [Answer("BD")]
    private object[] CreateMockProgress() =>
        [0, "I", "I", _balance, _costs, _tier, PlanPrize, TierPrize, PiecesPerTier.Length];

    [Answer("BE")]
    private object[] CreateMockUnlockPiece(MMessage request)
    {
        var piece = request.GetInt(0);
        // An open piece is stored as -1, so the negative test refuses to open it twice. A price
        // equal to the balance is accepted.
        if (!_costs.ContainsIndex(piece) || _costs[piece] < 0 || _costs[piece] > _balance)
            return [Refused];
        _balance -= _costs[piece];
        _costs[piece] = BasePuzzleController.UNLOCKED_PIECE_COST;
        // Begin puts a new array into the field, so this reference lets the answer still show the
        // finished picture, with -1 for each piece.
        var costs = _costs;
        var none = new CompositeParam();
        if (!costs.All(cost => cost < 0))
            return [0, _balance, costs, none, none];
        // The picture number keeps rising across rounds, so 6, 12 and 18 all win the plan prize.
        // Such a picture adds 5 + 25 = 30 pieces, before the balance goes into the answer.
        var isLast = _tier % PiecesPerTier.Length == 0;
        _balance += TierPieces + (isLast ? PlanPieces : 0);
        Begin(_tier + 1);
        return [0, _balance, costs, isLast ? PlanPrize : none, TierPrize];
    }

    [Answer("BX")]
    private object[] Change(MMessage request)
    {
        switch (request.GetInt(0))
        {
            case 0:
                Begin(1);
                break;
            case 1:
                Begin(Math.Max(1, request.GetInt(1)));
                break;
            case 2:
                // The length stops short of the last entry: with 6 pieces, indices 0 to 4 become
                // -1 and index 5 stays as it was.
                Array.Fill(_costs, BasePuzzleController.UNLOCKED_PIECE_COST, 0, _costs.Length - 1);
                break;
            default:
                _balance = Math.Max(0, request.GetInt(1));
                break;
        }
        return [0];
    }

    private static CompositeParam TierPrize =>
        QuillmarMessages.Group(
            QuillmarMessages.Group("C", 50_000),
            QuillmarMessages.Group("G", 20),
            QuillmarMessages.Group("PA", TierPieces)
        );

    private static CompositeParam PlanPrize =>
        QuillmarMessages.Group(
            QuillmarMessages.Group("C", 500_000),
            QuillmarMessages.Group("G", 100),
            QuillmarMessages.Group("PA", PlanPieces)
        );

    private void Begin(int tier) => (_tier, _costs) = (tier, GetPuzzleCostsForTier(tier));
}
